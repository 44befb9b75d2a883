namespace Cindervale;

/// <summary>
/// Whoever is too far from a friend on the same couch for one picture is outside of it (<see cref="HeroInView.HasLeft"/>). In a corner on his side, over rock if
/// there is any, a small window shows where he is, so that he finds his way back. It grows when he fights. It never lies on a hero, nor on whoever fights him: before
/// they get there it shrinks, or goes and comes again in another corner; where all are taken, it stays away.
/// </summary>
public sealed class FarFriendWindow : CinderBehaviour
{
    // Pixels at the usual size.
    private const float Rim = 5f, Margin = 20f, SizeOfArrow = 30f, BeyondRim = 6f;
    private static readonly Vector2 usual = new(260f, 170f), inFight = new(490f, 320f);

    private const float MostOfPicture = 0.5f;
    private const float Distance = 1.1f; // of the usual one
    private const float Duration = 0.15f; // seconds
    private const float GrowingPace = 5f, ShrinkingPace = 20f; // part of the way for each second
    private const float ComesAfter = 0.1f, StaysFor = 3f; // seconds
    private const float NearEdge = 0.8f; // units: whoever is cut off there can't see what strikes him
    private const float HidesFor = 1f; // seconds: a foe who runs past it, far from all heroes, does not make it go
    private const float GrowsAfter = 2.5f; // seconds in which there was room for more: it must not go to and fro with the fight
    private const float AirWhenItComes = 1f; // units, beyond what it needs later: whoever hops about there would let it blink
    private const float PriceOfDistance = 1f; // from the line to him; one that hides no rock, but the open room, costs as much
    private const float PriceOfOtherSide = 20f; // nobody looks for him there: only where it could not be seen at all else
    private const float PriceOfSmallness = 8f; // for all of its size

    private Player player = null!;
    private UIGroup group = null!;
    private UIImage rim = null!, view = null!, arrow = null!;
    private UIText number = null!;
    private Camera eye = null!;
    private readonly Timer stays = new();
    private bool isOpen;
    private float outside, hides; // seconds
    private Vector2? corner; // -1 or 1 on each axis; it has none while fights are in all of them
    private float share = 1f, wishedShare = 1f; // of its size
    private Vector2 towardsHim; // from -1 to 1 on each axis, from the middle to the rim
    private float hasRoom; // seconds
    private float growth; // from 0 to 1
    private Vector2 size; // before it gives way

    private static readonly float[] shares = [1f, 0.75f, 0.55f];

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
        window.eye = new SceneObject("eye", rect.Object).Add(new Camera { Background = Widgets.Night, LayerMask = ~(uint)Layer.UI_Bitmask, LastOfScenery = SortingLayers.Block, Order = -4, Enabled = false });
        return window;
    }

    public override void Late()
    {
        var hero = player.creature?.body;
        bool mayShow = hero.Exists() && hero!.Object.ActiveInTree && !db.gameState_showingCutscene.IsOnStack && !game.dungeonRoomTransitioner.IsActiveOrFading;
        outside = mayShow ? Math.Clamp(outside + (IsOutside(hero!) ? Clock.Delta : -Clock.Delta), 0f, ComesAfter) : 0f;
        if (!isOpen && outside == ComesAfter)
            stays.SetNewDuration(StaysFor);
        isOpen = mayShow && (outside == ComesAfter || isOpen && (outside > 0f || stays.IsRunning));
        if (isOpen)
            Lay(hero!);
        group.Alpha = Math.Clamp(isOpen && corner != null ? 1f : 0f, group.Alpha - Clock.UnscaledDelta / Duration, group.Alpha + Clock.UnscaledDelta / Duration);
        bool begins = !eye.Enabled;
        eye.Enabled = IsShown && hero.Exists();
        if (!eye.Enabled)
            return;
        if (begins)
            number.Text = $"{game.activeHumanPlayers.IndexOf(player) + 1}";
        FitTexture();
        eye.Object.Position = hero!.CenterPointPosition;
        eye.Hush = Camera.Main!.Hush;
        eye.Size = GameCamera.DefaultSize * Distance * view.Rect.PixelBox.Height / (share * Screen.Height);
        rim.Tint = arrow.Tint = player.creature!.ColorOfPlayer.creatureLabelBackgroundColor;
    }

    private bool IsOutside(CreatureBody hero)
    {
        var (free, figure) = (Free, hero.ColliderBounds.Enlarged(NearEdge));
        return player.inView.HasLeft && !NameIsSeen && !(free.Contains(Camera.Main!.ToPixel(figure.Min)) && free.Contains(Camera.Main.ToPixel(figure.Max)));
    }

    /// <summary>It stays at the edge while he waits in a way out, or has fallen.</summary>
    private bool NameIsSeen => player.creature?.NameLabel is { Object.ActiveInTree: true, StaysInPicture: true } label && Free.Contains(label.PixelBox.Centre);

    private void FitTexture()
    {
        var pixels = inFight * Object.LocalScale; // while it grows as well
        var (width, height) = (Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
        if (eye.Target is { } target && target.Width == width && target.Height == height)
            return;
        eye.Target?.Free();
        view.Texture = eye.Target = new RenderTexture(width, height);
    }

    private void Lay(CreatureBody hero)
    {
        bool isNew = group.Alpha == 0f;
        Object.LocalScale = new Vector2(ScaleOfWindow);
        growth = float.Lerp(growth, player.inView.Fights ? 1f : isNew ? 0f : growth, isNew ? 1f : MathF.Min(1f, GrowingPace * Clock.UnscaledDelta));
        size = Vector2.Lerp(usual, inFight, growth);
        var target = Camera.Main!.ToPixel(hero.CenterPointPosition);
        var (way, room) = (target - Free.Centre, RoomFor(1f));
        towardsHim = way * ShareWithin(room, way) / room;
        if (isNew)
            FindCorner();
        else if (corner is { } mine)
            GiveWay(mine);
        Object.Get<UIRect>()!.Size = size * share;
        if (corner is { } here)
            Object.Position = CentreIn(here, share);
        way = target - Object.Position;
        if (way.LengthSquared() < 1f)
            return;
        arrow.Rect.Place(new Vector2(0.5f), way * ShareWithin(size * share * 0.5f, way) + Vector2.Normalize(way) * BeyondRim, new Vector2(SizeOfArrow));
        arrow.Object.LocalAngle = Turn.AngleOf(way) - 90f;
    }

    /// <summary>On his side, where it leaves the middle free: as large as it can be, over rock, and not far from the line to him.</summary>
    private void FindCorner()
    {
        (corner, hasRoom, hides) = (null, 0f, 0f);
        float least = float.PositiveInfinity;
        foreach (float possible in shares)
        {
            for (int i = 0; i < 4; i++)
            {
                var next = new Vector2(i % 2 * 2 - 1, i / 2 * 2 - 1);
                if (IsTaken(next, possible, AirWhenItComes))
                    continue;
                float price = PriceOf(next, possible) + PriceOfDistance * Vector2.Distance(next, towardsHim) + PriceOfSmallness * (1f - possible)
                    + (IsOnHisSide(next) ? 0f : PriceOfOtherSide);
                if (price < least)
                    (corner, share, wishedShare, least) = (next, possible, possible, price);
            }
        }
    }

    private bool IsOnHisSide(Vector2 corner) => Vector2.Dot(corner, towardsHim) > 0f;

    /// <summary>It can shrink into its corner, and no fight is ever behind it on its way: else it goes at once.</summary>
    private void GiveWay(Vector2 mine)
    {
        float largest = 0f;
        foreach (float possible in shares)
        {
            if (largest == 0f && !IsTaken(mine, possible, possible > wishedShare ? AirWhenItComes : 0f))
                largest = possible;
        }

        hasRoom = largest > wishedShare ? hasRoom + Clock.Delta : 0f;
        if (largest < wishedShare || hasRoom > GrowsAfter)
            (wishedShare, hasRoom) = (largest, 0f);
        hides = HudGround.PriceOf(game.canvas_room.Rect, PartBehind(mine, share)) > 0 ? hides + Clock.Delta : 0f;
        if (wishedShare == 0f || hides > HidesFor && AnotherIsFree(mine))
        {
            corner = null;
            return;
        }

        share = float.Lerp(share, wishedShare, MathF.Min(1f, (wishedShare < share ? ShrinkingPace : GrowingPace) * Clock.UnscaledDelta));
    }

    private bool AnotherIsFree(Vector2 mine)
    {
        for (int i = 0; i < 4; i++)
        {
            var other = new Vector2(i % 2 * 2 - 1, i / 2 * 2 - 1);
            if (other != mine && IsOnHisSide(other) && !IsTaken(other, wishedShare, AirWhenItComes)
                && HudGround.PriceOf(game.canvas_room.Rect, PartBehind(other, wishedShare)) == 0)
            {
                return true;
            }
        }

        return false;
    }

    private bool IsTaken(Vector2 corner, float share, float air) => HudGround.FightIsIn(InRoom(PartBehind(corner, share)).Enlarged(air));

    /// <summary>Whoever lives, hurts or leads out must be seen in the room itself.</summary>
    private float PriceOf(Vector2 corner, float share)
    {
        var (canvas, part) = (game.canvas_room.Rect, PartBehind(corner, share));
        return game.dungeonRoom.OpenPartOf(InRoom(part)) + HudGround.PriceOf(canvas, part) + (HudGround.AnythingIsBehind(canvas, part) ? 1f : 0f);
    }

    private static Box InRoom(in Box part) =>
        new(Camera.Main!.ToWorld(game.canvas_room.Rect.ToPixel(part.Min)), Camera.Main.ToWorld(game.canvas_room.Rect.ToPixel(part.Max)));

    /// <summary>From the middle of what is free.</summary>
    private Vector2 RoomFor(float share) => Vector2.Max(Free.Size * 0.5f - (size * share * 0.5f + new Vector2(Margin)) * ScaleOfWindow, Vector2.One);

    private Vector2 CentreIn(Vector2 corner, float share) => Free.Centre + corner * RoomFor(share);

    /// <summary>Of the screen.</summary>
    private Box PartBehind(Vector2 corner, float share)
    {
        var (centre, half, whole) = (CentreIn(corner, share), size * share * 0.5f * ScaleOfWindow, game.canvas_room.Rect.PixelBox);
        return new Box((centre - half - whole.Min) / whole.Size, (centre + half - whole.Min) / whole.Size);
    }

    /// <summary>How much of a way from the middle of a box lies inside it.</summary>
    private static float ShareWithin(Vector2 half, Vector2 way) => MathF.Min(half.X / MathF.Max(1f, MathF.Abs(way.X)), half.Y / MathF.Max(1f, MathF.Abs(way.Y)));
}
