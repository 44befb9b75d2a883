namespace Cindervale;

// Two heroes who are too far from each other for one picture part it: each has his half of the screen, and fights there in a picture of his own. It opens between them
// and closes again without a cut: each goes straight to the middle of his half, or back, and the line turns with them.
public sealed partial class GameCamera
{
    private const float PartsIn = 0.6f, ClosesIn = 0.45f; // seconds
    private const float StaysParted = 2.5f; // seconds at least, unless one comes to the other
    private const float IsBack = 0.8f, IsSurelyBack = 0.85f; // of the distance at which they have parted; the second one, if they would be seen twice
    private const float SeenTwiceIn = 3.5f; // units: the picture closes before
    private const float GoesBackInHalf = 3f, ComesNearerInHalf = 0.8f; // part of the way for each second

    private readonly HalfOfPicture[] halves = [new(), new()];
    private readonly Timer staysParted = new();
    private Camera beside = null!;
    private bool isParted, isFirstOnLeft;
    private float parted; // from 0 to 1
    private float sizeOfHalves;
    private (float Size, Vector2 Lean) whole; // what it would show if it were not parted

    /// <summary>From 0 to 1: each has the middle of his half.</summary>
    public float Parted => Timer.SmoothStep(parted);

    private void MakeBeside() => beside = new SceneObject("beside").Add(new Camera
    {
        Background = engineCamera.Background,
        LayerMask = engineCamera.LayerMask,
        LastOfScenery = engineCamera.LastOfScenery,
        Order = engineCamera.Order - 1,
        Enabled = false,
    });

    /// <summary>Units that half of the screen shows above the displays, at the default size.</summary>
    private Vector2 UsualHalf => new Vector2(engineCamera.PixelSize.X * 0.5f, engineCamera.PixelSize.Y - HeightOfDisplays) * (2f * DefaultSize / engineCamera.PixelSize.Y);

    private void ForgetParting()
    {
        (isParted, parted) = (false, 0f);
        EndParting();
    }

    private void EndParting()
    {
        engineCamera.Part = null;
        engineCamera.Beside = null;
        beside.Enabled = false;
        engineCamera.LayerMask |= Layer.Moment_Bitmask;
    }

    /// <summary>Before anything moves the picture of all.</summary>
    private void MakeWhole()
    {
        if (engineCamera.Beside != null)
            (engineCamera.Size, engineCamera.Lean) = whole;
    }

    /// <summary>When that has its place.</summary>
    private void Part(float delta)
    {
        bool wasParted = isParted;
        isParted = mode == GameCameraMode.Default && IsTargetingCouchCoopCameraTarget && game.activeHumanPlayers.Count == 2 && heroes.Count == 2 && AreFarApart();
        if (isParted && parted == 0f)
            BeginParting();
        if (wasParted && !isParted && parted == 1f && heroes.Count == 2 && mode == GameCameraMode.Default)
            FitWhole();
        parted = heroes.Count == 2 ? Math.Clamp(parted + (isParted ? delta / PartsIn : -delta / ClosesIn), 0f, 1f) : 0f;
        if (parted == 0f)
        {
            if (engineCamera.Beside != null)
                EndParting();
            return;
        }

        whole = (engineCamera.Size, engineCamera.Lean);
        for (int i = 0; i < halves.Length; i++)
        {
            if (game.activeHumanPlayers.Count == 2 && game.activeHumanPlayers[i] is { creature.body: { } body } player && body.Exists())
                halves[i].Look(player, game.activeHumanPlayers[1 - i], delta, UsualHalf, UsualHalf * (sizeOfHalves / DefaultSize));
        }

        float needed = MathF.Max(halves[0].Size, halves[1].Size) * DefaultSize;
        sizeOfHalves = float.Lerp(sizeOfHalves, needed, Math.Clamp(delta * (needed > sizeOfHalves ? GoesBackInHalf : ComesNearerInHalf), 0f, 1f));
        LayHalves();
    }

    private bool AreFarApart()
    {
        if (!heroes[0].NeedsPicture || !heroes[1].NeedsPicture)
            return false;
        var way = Vector2.Abs(heroes[0].Middle - heroes[1].Middle);
        var most = ReachOfTwo(SeveralFight ? LargestForTwoFights : LargestForTwo);
        if (MathF.Min(most.X, most.Y) <= 0f) // a very large interface covers the room anyway
            return false;
        if (way.X > most.X || way.Y > most.Y)
        {
            if (!isParted)
                staysParted.SetNewDuration(StaysParted);
            return true;
        }

        return isParted && !IsSeenTwice(way, most) && (staysParted.IsRunning || way.X > most.X * IsBack || way.Y > most.Y * IsBack);
    }

    /// <summary>In a moment each of them would be in both halves.</summary>
    private bool IsSeenTwice(Vector2 way, Vector2 most)
    {
        var near = Vector2.Min(UsualHalf * (0.5f * sizeOfHalves / DefaultSize) + new Vector2(SeenTwiceIn), most * IsSurelyBack);
        return way.X < near.X && way.Y < near.Y;
    }

    private void BeginParting()
    {
        isFirstOnLeft = heroes[0].Middle.X <= heroes[1].Middle.X;
        for (int i = 0; i < halves.Length; i++)
            halves[i].Begin(game.activeHumanPlayers[i], game.activeHumanPlayers[1 - i], UsualHalf);
        sizeOfHalves = MathF.Max(halves[0].Size, halves[1].Size) * DefaultSize;
    }

    /// <summary>Nobody has seen the picture of all for a while: it is where it has to be now.</summary>
    private void FitWhole()
    {
        foreach (var hero in heroes)
            hero.Settle();
        LookAtHeroes(0f);
        SetCameraSize(SizeForHeroes);
        goesTo = sharedMiddle = FindSharedMiddle(0f);
        engineCamera.Lean = sharedMiddle - Position;
    }

    private void LayHalves()
    {
        float share = Parted, size = float.Lerp(whole.Size, sizeOfHalves, share), ratio = engineCamera.PixelSize.X / engineCamera.PixelSize.Y;
        // From the middle of the screen, in halves of its height: where each is seen in the picture of all, and in his half.
        var middle = engineCamera.LooksAt;
        float side = isFirstOnLeft ? -0.5f : 0.5f, above = HeightOfDisplays / engineCamera.PixelSize.Y;
        var first = Vector2.Lerp((halves[0].Middle - middle) / whole.Size, new Vector2(side * ratio, above), share);
        var second = Vector2.Lerp((halves[1].Middle - middle) / whole.Size, new Vector2(-side * ratio, above), share);

        engineCamera.Size = beside.Size = size;
        (beside.Object.Position, beside.Object.LocalAngle) = (Object.Position, Object.LocalAngle);
        engineCamera.Lean += halves[0].Middle - first * size - middle;
        beside.Lean = halves[1].Middle - second * size - middle + whole.Lean;
        PlaceLine(first + (heroes[0].Middle - halves[0].Middle) / size, second + (heroes[1].Middle - halves[1].Middle) / size, share);
        (beside.Hush, beside.Enabled, engineCamera.Beside) = (engineCamera.Hush, true, beside);
        var moment = engineCamera.For(game.nightOfTriumph.Object.Position);
        engineCamera.LayerMask = moment == engineCamera ? engineCamera.LayerMask | Layer.Moment_Bitmask : engineCamera.LayerMask & ~(uint)Layer.Moment_Bitmask;
        beside.LayerMask = moment == beside ? beside.LayerMask | Layer.Moment_Bitmask : beside.LayerMask & ~(uint)Layer.Moment_Bitmask;
    }

    /// <summary>Right between the two heroes, wherever they are, and upright as soon as each has his half: so hardly anybody is seen on both sides of it.</summary>
    private void PlaceLine(Vector2 first, Vector2 second, float share)
    {
        var toFirst = first - second;
        toFirst = Vector2.Lerp(toFirst / MathF.Max(0.01f, toFirst.Length()), new Vector2(isFirstOnLeft ? -1f : 1f, 0f), share * share);
        toFirst = toFirst.LengthSquared() > 0.0001f ? Vector2.Normalize(toFirst) : Vector2.UnitY;
        var screen = engineCamera.PixelSize;
        var point = Vector2.Lerp((first + second) * 0.5f, Vector2.Zero, share * share) * (screen.Y * 0.5f) + screen * 0.5f;
        engineCamera.Part = new PartOfPicture(point, toFirst, first * (screen.Y * 0.5f) + screen * 0.5f);
        beside.Part = new PartOfPicture(point, -toFirst, second * (screen.Y * 0.5f) + screen * 0.5f);
    }
}
