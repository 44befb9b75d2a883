namespace Cindervale;

// Two heroes who are too far from each other for one picture part it: each has his half of the screen, and fights there in a picture of his own. It opens between them
// and closes again without a cut: all the while each is seen once, and goes straight to the middle of his half, or back.
public sealed partial class GameCamera
{
    private const float PartsIn = 0.6f; // seconds
    private const float StaysParted = 2.5f; // seconds at least, unless one comes to the other
    private const float IsBack = 0.8f; // of the distance at which they have parted
    private const float GoesBackInHalf = 3f, ComesNearerInHalf = 0.8f; // part of the way for each second

    private readonly HalfOfPicture[] halves = [new(), new()];
    private readonly Timer staysParted = new();
    private Camera beside = null!;
    private bool isParted, isFirstOnLeft;
    private float parted; // from 0 to 1
    private float sizeOfHalves;
    private (float Size, Vector2 Lean) whole; // what it would show if it were not parted

    /// <summary>Pixels from the left edge of the screen to the line between the two halves; null as long as all heroes are in one picture.</summary>
    public float? LineBetweenHeroes => engineCamera.Beside == null ? null : isFirstOnLeft ? engineCamera.Part!.Value.Max.X : engineCamera.Part!.Value.Min.X;

    /// <summary>From 0 to 1.</summary>
    public float Parted => Timer.SmoothStep(parted);

    /// <summary>Of the two, or null if one of them has fallen and is gone.</summary>
    public Player? PlayerOn(bool left) => game.activeHumanPlayers.Count == 2 ? game.activeHumanPlayers[left == isFirstOnLeft ? 0 : 1] : null;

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
        parted = Math.Clamp(parted + (isParted ? delta : -delta) / PartsIn, 0f, 1f);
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
                halves[i].Look(player, delta, UsualHalf);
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

        return isParted && !SeeEachOther && (staysParted.IsRunning || way.X > most.X * IsBack || way.Y > most.Y * IsBack);
    }

    /// <summary>One of them is in both halves.</summary>
    private bool SeeEachOther
    {
        get
        {
            var seen = UsualHalf * (sizeOfHalves / DefaultSize);
            return Box.Around(halves[0].Middle, seen).Contains(heroes[1].Middle) || Box.Around(halves[1].Middle, seen).Contains(heroes[0].Middle);
        }
    }

    private void BeginParting()
    {
        isFirstOnLeft = heroes[0].Middle.X <= heroes[1].Middle.X;
        for (int i = 0; i < halves.Length; i++)
            halves[i].Begin(game.activeHumanPlayers[i], UsualHalf);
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
        Vector2 first = (halves[0].Middle - middle) / whole.Size, second = (halves[1].Middle - middle) / whole.Size;
        float side = isFirstOnLeft ? -0.5f : 0.5f, above = HeightOfDisplays / engineCamera.PixelSize.Y;
        float line = float.Lerp(Math.Clamp((first.X + second.X) * 0.5f, -ratio, ratio), 0f, share);
        first = Vector2.Lerp(first, new Vector2(side * ratio, above), share);
        second = Vector2.Lerp(second, new Vector2(-side * ratio, above), share);

        engineCamera.Size = beside.Size = size;
        (beside.Object.Position, beside.Object.LocalAngle) = (Object.Position, Object.LocalAngle);
        engineCamera.Lean += halves[0].Middle - first * size - middle;
        beside.Lean = halves[1].Middle - second * size - middle + whole.Lean;
        var (screen, pixel) = (engineCamera.PixelSize, MathF.Round((line / ratio + 1f) * 0.5f * engineCamera.PixelSize.X));
        Box left = new(Vector2.Zero, screen with { X = pixel }), right = new(new Vector2(pixel, 0f), screen);
        (engineCamera.Part, beside.Part) = isFirstOnLeft ? (left, right) : (right, left);
        (beside.Hush, beside.Enabled, engineCamera.Beside) = (engineCamera.Hush, true, beside);
        var moment = engineCamera.For(game.nightOfTriumph.Object.Position);
        engineCamera.LayerMask = moment == engineCamera ? engineCamera.LayerMask | Layer.Moment_Bitmask : engineCamera.LayerMask & ~(uint)Layer.Moment_Bitmask;
        beside.LayerMask = moment == beside ? beside.LayerMask | Layer.Moment_Bitmask : beside.LayerMask & ~(uint)Layer.Moment_Bitmask;
    }
}
