namespace Cindervale;

/// <summary>
/// Whoever is too far from a friend on the same couch for one picture is outside of it (<see cref="HeroInView.HasLeft"/>). Before he has left it, a window opens in a
/// corner, if possible on his side, over rock and where nobody fights. It keeps its size and its place as long as it is needed, and the picture leads the fights of his
/// friends past it (<see cref="Covers"/>). Only where that is not enough it changes to another corner, in one frame: each hero is always seen. As soon as he is back, it goes.
/// </summary>
public sealed class FarFriendWindow : CinderBehaviour
{
    // Pixels at the usual size.
    private const float Rim = 5f, Margin = 20f, SizeOfArrow = 30f, BeyondRim = 6f;
    private const float RoomForFoes = 150f; // between it and his friends
    private static readonly Vector2 size = new(460f, 290f);

    private const float MostOfPicture = 0.34f; // of its height
    private const float Distance = 0.95f; // of the usual one: blows are read here
    private const float DurationOfComing = 0.1f, Duration = 0.15f; // seconds, the second in which it goes
    private const float ComesAfter = 0.1f; // seconds
    private const float StaysBeside = 0.55f; // likewise, after he has been seen again: at the edge he goes to and fro
    private const float NearEdge = 1.4f, IsBack = 1f; // units to it: whoever leaves can't see what strikes him there, whoever comes back is seen again
    private const float IsInside = 2f; // likewise: nobody is seen in two places while he fights among his friends
    private const float HidesHeroFor = 0.1f, HidesFoeFor = 0.4f; // seconds
    private const float Air = 1f; // units around whom it hides
    private const float PriceOfDistance = 1f; // from the line to him; one that hides no rock, but the open room, costs as much
    private const float PriceOfOtherSide = 4f; // nobody looks for him there
    private const float PriceOfFight = 20f, PriceOfMoving = 5f;

    private Player player = null!;
    private UIGroup group = null!;
    private UIImage rim = null!, view = null!, arrow = null!;
    private UIText number = null!;
    private Camera eye = null!;
    private readonly Timer stays = new();
    private bool isOpen;
    private float outside, hidesHero, hidesFoe; // seconds
    private Vector2 corner; // -1 or 1 on each axis

    /// <summary>Where the room is seen, in pixels.</summary>
    private static Box Free => new(Canvas_ScreenBounds.Seen.Min with { Y = GameCamera.HeightOfDisplays }, Canvas_ScreenBounds.Seen.Max);

    private static float ScaleOfWindow => MathF.Min(app.options.uiScale.UpscalePercentage, MostOfPicture * Free.Height / size.Y);

    /// <summary>How much of the room it shows, in units: who is further away must not strike.</summary>
    public static Vector2 Sight => size * ScaleOfWindow * (2f * GameCamera.DefaultSize * Distance / Screen.Height);

    public bool IsShown => group.Alpha > 0f;

    /// <summary>How many pixels it takes from the left and from the right side of the picture, with room for whoever attacks his friends from there.</summary>
    public Vector2 Covers
    {
        get
        {
            float width = isOpen ? (size.X + Margin + RoomForFoes) * ScaleOfWindow : 0f;
            return corner.X < 0f ? new Vector2(width, 0f) : new Vector2(0f, width);
        }
    }

    public static FarFriendWindow Make(SceneObject canvas, Player player)
    {
        var rect = UIRect.Make("far friend", canvas).Place(new Vector2(0.5f), Vector2.Zero, size);
        var window = rect.Object.Add(new FarFriendWindow { player = player, group = rect.Object.Add(new UIGroup { Alpha = 0f }) });
        window.arrow = Widgets.Image("arrow", rect, "ui/offscreen_arrow");
        Widgets.Image("ground", rect, "ui/plate");
        window.view = Widgets.Image("view", rect, null);
        window.view.Rect.Stretch(new UIEdges(Rim));
        window.rim = Widgets.Image("rim", rect, "ui/plate_rim");
        window.number = Widgets.Heading("number", rect, 18);
        window.number.Rect.Place(new Vector2(0f, 1f), new Vector2(10f, -8f), new Vector2(24f));
        window.eye = new SceneObject("eye", rect.Object).Add(new Camera { Background = Widgets.Night, LayerMask = ~(uint)Layer.UI_Bitmask, LastOfScenery = SortingLayers.Block, Order = -4, Enabled = false });
        return window;
    }

    public override void Late()
    {
        var hero = player.creature?.body;
        bool mayShow = hero.Exists() && hero!.Object.ActiveInTree && !db.gameState_showingCutscene.IsOnStack && !game.dungeonRoomTransitioner.IsActiveOrFading;
        bool isNeeded = mayShow && IsOutside(hero!);
        outside = isNeeded ? outside + Clock.Delta : 0f;
        if (!isOpen && outside > ComesAfter) // perhaps his name comes, and says enough
            FindCorner(hero!);
        if (isNeeded)
            stays.SetNewDuration(StaysBeside);
        else if (mayShow && IsSeen(hero!, IsInside))
            stays.Reset();
        isOpen = mayShow && (outside > ComesAfter || isOpen && (isNeeded || stays.IsRunning));
        if (isOpen)
            Lay(hero!);
        group.Alpha = isOpen ? MathF.Min(1f, group.Alpha + Clock.UnscaledDelta / DurationOfComing) : MathF.Max(0f, group.Alpha - Clock.UnscaledDelta / Duration);
        bool begins = !eye.Enabled;
        eye.Enabled = IsShown && hero.Exists();
        if (!eye.Enabled)
            return;
        if (begins)
            number.Text = $"{game.activeHumanPlayers.IndexOf(player) + 1}";
        FitTexture();
        eye.Object.Position = hero!.CenterPointPosition + player.inView.ToFight;
        eye.Hush = Camera.Main!.Hush;
        eye.Size = GameCamera.DefaultSize * Distance * view.Rect.PixelBox.Height / Screen.Height;
        rim.Tint = arrow.Tint = player.creature!.ColorOfPlayer.creatureLabelBackgroundColor;
    }

    private bool IsOutside(CreatureBody hero)
    {
        if (!isOpen && !player.inView.HasLeft || NameIsSeen)
            return false;
        return !IsSeen(hero, player.inView.HasLeft ? NearEdge : IsBack);
    }

    /// <param name="fromEdge">Units between him and the edge of the picture.</param>
    private static bool IsSeen(CreatureBody hero, float fromEdge)
    {
        var figure = hero.ColliderBounds.Enlarged(fromEdge);
        return Free.Contains(Camera.Main!.ToPixel(figure.Min)) && Free.Contains(Camera.Main.ToPixel(figure.Max));
    }

    /// <summary>It stays at the edge while he waits in a way out, or has fallen.</summary>
    private bool NameIsSeen => player.creature?.NameLabel is { Object.ActiveInTree: true, StaysInPicture: true } label && Free.Contains(label.PixelBox.Centre);

    private void FitTexture()
    {
        var pixels = size * Object.LocalScale;
        var (width, height) = (Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
        if (eye.Target is { } target && target.Width == width && target.Height == height)
            return;
        eye.Target?.Free();
        view.Texture = eye.Target = new RenderTexture(width, height);
    }

    private void Lay(CreatureBody hero)
    {
        Object.LocalScale = new Vector2(ScaleOfWindow);
        var part = PartBehind(corner);
        hidesHero = HudGround.HeroIsBehind(game.canvas_room.Rect, part) ? hidesHero + Clock.Delta : 0f;
        hidesFoe = HudGround.FightIsIn(InRoom(part)) ? hidesFoe + Clock.Delta : 0f;
        if (hidesHero > HidesHeroFor || hidesFoe > HidesFoeFor)
            FindCorner(hero);
        Object.Get<UIRect>()!.Size = size;
        Object.Position = CentreIn(corner);
        var way = Camera.Main!.ToPixel(hero.CenterPointPosition) - Object.Position;
        if (way.LengthSquared() < 1f)
            return;
        arrow.Rect.Place(new Vector2(0.5f), way * ShareWithin(size * 0.5f, way) + Vector2.Normalize(way) * BeyondRim, new Vector2(SizeOfArrow));
        arrow.Object.LocalAngle = Turn.AngleOf(way) - 90f;
    }

    /// <summary>Where no friend fights; then on his side, over rock, and not far from the line to him.</summary>
    private void FindCorner(CreatureBody hero)
    {
        (hidesHero, hidesFoe) = (0f, 0f);
        var way = Camera.Main!.ToPixel(hero.CenterPointPosition) - Free.Centre;
        var towardsHim = way * ShareWithin(Room, way) / Room; // from -1 to 1 on each axis
        var best = corner;
        float least = float.PositiveInfinity;
        for (int i = 0; i < 4; i++)
        {
            var next = new Vector2(i % 2 * 2 - 1, i / 2 * 2 - 1);
            float price = PriceOf(next) + PriceOfDistance * Vector2.Distance(next, towardsHim) + (Vector2.Dot(next, towardsHim) > 0f ? 0f : PriceOfOtherSide)
                + (isOpen && next != corner ? PriceOfMoving : 0f);
            if (price < least)
                (best, least) = (next, price);
        }

        corner = best;
    }

    /// <summary>Whoever lives, hurts or leads out must be seen in the room itself.</summary>
    private float PriceOf(Vector2 corner)
    {
        var (canvas, part) = (game.canvas_room.Rect, PartBehind(corner));
        var covered = InRoom(part);
        return game.dungeonRoom.OpenPartOf(covered) + (HudGround.AnythingIsBehind(canvas, part) ? 1f : 0f)
            + PriceOfFight * (HudGround.PriceOf(canvas, part) + (HudGround.FightIsIn(covered.Enlarged(Air)) ? 1f : 0f));
    }

    private static Box InRoom(in Box part) =>
        new(Camera.Main!.ToWorld(game.canvas_room.Rect.ToPixel(part.Min)), Camera.Main.ToWorld(game.canvas_room.Rect.ToPixel(part.Max)));

    /// <summary>From the middle of what is free.</summary>
    private static Vector2 Room => Vector2.Max(Free.Size * 0.5f - (size * 0.5f + new Vector2(Margin)) * ScaleOfWindow, Vector2.One);

    private static Vector2 CentreIn(Vector2 corner) => Free.Centre + corner * Room;

    /// <summary>Of the screen.</summary>
    private static Box PartBehind(Vector2 corner)
    {
        var (centre, half, whole) = (CentreIn(corner), size * 0.5f * ScaleOfWindow, game.canvas_room.Rect.PixelBox);
        return new Box((centre - half - whole.Min) / whole.Size, (centre + half - whole.Min) / whole.Size);
    }

    /// <summary>How much of a way from the middle of a box lies inside it.</summary>
    private static float ShareWithin(Vector2 half, Vector2 way) => MathF.Min(half.X / MathF.Max(1f, MathF.Abs(way.X)), half.Y / MathF.Max(1f, MathF.Abs(way.Y)));
}
