namespace Cindervale;

/// <summary>
/// Whoever walks about far from the fight of a friend on the same couch is outside of their picture (<see cref="HeroInView.HasLeft"/>). At its edge, on the line to
/// him, a small window shows where he is, so that he finds his way back. It is large while he fights himself, too far away for one picture.
/// </summary>
public sealed class FarFriendWindow : CinderBehaviour
{
    // Pixels at the usual size.
    private const float Rim = 5f, Margin = 20f, SizeOfArrow = 30f, BeyondRim = 6f;
    private static readonly Vector2 usual = new(260f, 170f), inFight = new(490f, 320f);

    private const float MostOfPicture = 0.5f;
    private const float Distance = 1.1f; // of the usual one
    private const float Duration = 0.2f; // seconds
    private const float SlidingPace = 5f; // part of the way for each second

    private Player player = null!;
    private UIGroup group = null!;
    private UIImage rim = null!, view = null!, arrow = null!;
    private UIText number = null!;
    private Camera eye = null!;
    private float slides, slidesTo; // pixels along the edge
    private float growth; // from 0 to 1
    private Vector2 size;

    /// <summary>Where the room is seen, in pixels.</summary>
    private static Box Free => new(Canvas_ScreenBounds.Seen.Min with { Y = GameCamera.HeightOfDisplays }, Canvas_ScreenBounds.Seen.Max);

    private static float ScaleOfWindow => MathF.Min(app.options.uiScale.UpscalePercentage, MostOfPicture * Free.Height / inFight.Y);

    /// <summary>How much of the room it shows in a fight, in units: who is further away must not strike.</summary>
    public static Vector2 Sight => inFight * ScaleOfWindow * (2f * GameCamera.DefaultSize * Distance / Screen.Height);

    public bool IsShown => group.Alpha > 0f;

    public static FarFriendWindow Make(SceneObject canvas, Player player)
    {
        var rect = UIRect.Make("far friend", canvas).Place(new Vector2(0.5f), Vector2.Zero, usual);
        var window = rect.Object.Add(new FarFriendWindow { player = player, group = rect.Object.Add(new UIGroup { Alpha = 0f }) });
        window.arrow = Widgets.Image("arrow", rect, "ui/offscreen_arrow");
        Widgets.Image("ground", rect, "ui/plate");
        window.view = Widgets.Image("view", rect, null);
        window.view.Rect.Stretch(new UIEdges(Rim));
        window.rim = Widgets.Image("rim", rect, "ui/plate_rim");
        window.number = Widgets.Heading("number", rect, 18);
        window.number.Rect.Place(new Vector2(0f, 1f), new Vector2(10f, -8f), new Vector2(24f));
        window.eye = new SceneObject("eye", rect.Object).Add(new Camera { Background = Widgets.Night, LayerMask = ~(uint)Layer.UI_Bitmask, Order = -4, Enabled = false });
        return window;
    }

    public override void Late()
    {
        var hero = player.creature?.body;
        bool isShown = hero.Exists() && hero!.Object.ActiveInTree && player.inView.HasLeft && !NameIsSeen
            && !db.gameState_showingCutscene.IsOnStack && Lay(hero);
        group.Alpha = Math.Clamp(isShown ? 1f : 0f, group.Alpha - Clock.UnscaledDelta / Duration, group.Alpha + Clock.UnscaledDelta / Duration);
        eye.Enabled = IsShown && hero.Exists();
        if (!eye.Enabled)
            return;
        FitTexture();
        eye.Object.Position = hero!.CenterPointPosition;
        eye.Size = GameCamera.DefaultSize * Distance * view.Rect.PixelBox.Height / Screen.Height;
        rim.Tint = arrow.Tint = player.creature!.ColorOfPlayer.creatureLabelBackgroundColor;
        number.Text = $"{game.activeHumanPlayers.IndexOf(player) + 1}";
    }

    /// <summary>It stays at the edge while he waits in a way out, or has fallen.</summary>
    private bool NameIsSeen => player.creature?.NameLabel is { Object.ActiveInTree: true } label && Free.Contains(label.PixelBox.Centre);

    private void FitTexture()
    {
        var pixels = inFight * Object.LocalScale; // while it grows as well
        var (width, height) = (Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
        if (eye.Target is { } target && target.Width == width && target.Height == height)
            return;
        eye.Target?.Free();
        view.Texture = eye.Target = new RenderTexture(width, height);
    }

    /// <returns>False if he is in the picture after all.</returns>
    private bool Lay(CreatureBody hero)
    {
        var free = Free;
        float scale = ScaleOfWindow;
        Object.LocalScale = new Vector2(scale);
        float wished = player.inView.Fights ? 1f : 0f;
        growth = group.Alpha == 0f ? wished : float.Lerp(growth, wished, MathF.Min(1f, SlidingPace * Clock.UnscaledDelta));
        Object.Get<UIRect>()!.Size = size = Vector2.Lerp(usual, inFight, growth);
        var (place, figure) = (Camera.Main!.ToPixel(hero.CenterPointPosition), hero.ColliderBounds);
        if (free.Contains(Camera.Main.ToPixel(figure.Min)) && free.Contains(Camera.Main.ToPixel(figure.Max)))
            return false;
        var half = (size * 0.5f + new Vector2(Margin)) * scale;
        var middle = free.Centre;
        var room = Vector2.Max(free.Size * 0.5f - half, Vector2.One);
        var way = place - middle;
        var along = room.X * MathF.Abs(way.Y) > room.Y * MathF.Abs(way.X) ? Vector2.UnitX : Vector2.UnitY;
        var onEdge = way * ShareWithin(room, way);
        if (HidesHowMany(PlaceBeside(slidesTo)) > 0)
            slidesTo = FindFreePlace();
        slides = group.Alpha == 0f ? slidesTo : float.Lerp(slides, slidesTo, MathF.Min(1f, SlidingPace * Clock.UnscaledDelta));
        Object.Position = PlaceBeside(slides);
        way = place - Object.Position;
        arrow.Rect.Place(new Vector2(0.5f), way * ShareWithin(size * 0.5f, way) + Vector2.Normalize(way) * BeyondRim, new Vector2(SizeOfArrow));
        arrow.Object.LocalAngle = Turn.AngleOf(way) - 90f;
        return true;

        Vector2 PlaceBeside(float slide) => middle + Vector2.Clamp(onEdge + along * slide, -room, room);

        float FindFreePlace()
        {
            const int Steps = 24;
            float step = 40f * scale;
            (float found, int least) = (slidesTo, HidesHowMany(PlaceBeside(slidesTo)));
            for (int i = 0; i < Steps && least > 0; i++)
            {
                float slide = (i / 2 + i % 2) * (i % 2 == 0 ? step : -step);
                if (HidesHowMany(PlaceBeside(slide)) is var hidden && hidden < least)
                    (found, least) = (slide, hidden);
            }

            return found;
        }
    }

    /// <summary>Whoever lives, hurts or leads out must be seen in the room itself.</summary>
    private int HidesHowMany(Vector2 place)
    {
        var (canvas, half) = (game.canvas_room.Rect, size * 0.5f * Object.LocalScale);
        var whole = canvas.PixelBox;
        var part = new Box((place - half - whole.Min) / whole.Size, (place + half - whole.Min) / whole.Size);
        return HudGround.AnythingIsBehind(canvas, part) ? 1 + HudGround.PriceOf(canvas, part) : 0;
    }

    /// <summary>How much of a way from the middle of a box lies inside it.</summary>
    private static float ShareWithin(Vector2 half, Vector2 way) => MathF.Min(half.X / MathF.Max(1f, MathF.Abs(way.X)), half.Y / MathF.Max(1f, MathF.Abs(way.Y)));
}
