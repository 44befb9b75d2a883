namespace Cindervale;

// Two heroes who stay too far from each other for one picture part it: each has the half of the screen above his display, and fights there in a picture of his own. The line
// grows between them, wherever they are, and turns until it stands upright in the middle, while each glides to his half; and so back. It happens rarely, and then it lasts.
public sealed partial class GameCamera
{
    private const float PartsIn = 0.5f; // seconds; it closes as fast
    private const float StaysParted = 4f; // seconds at least
    private const float StaysWhole = 1f; // seconds: who is thrown away, or leaps down after his friend, is back by then
    private const float IsBack = 0.8f, IsLost = 1.25f; // of the distance at which they part; beyond the second one, at once
    private const float Together = 6f; // units
    private const float GoesBackInHalf = 3f, ComesNearerInHalf = 0.8f; // part of the way for each second

    private readonly HalfOfPicture[] halves = [new(), new()];
    private readonly Timer stays = new(); // as it is
    private Camera beside = null!;
    private bool isParted;
    private float parted; // from 0 to 1
    private float turn; // degrees, from the side of the second display to where he is seen from the first hero in one picture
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
        isParted = mode == GameCameraMode.Default && IsTargetingCouchCoopCameraTarget && game.activeHumanPlayers.Count == 2 && heroes.Count == 2 && NeedTwoPictures();
        if (isParted && parted == 0f)
            BeginParting();
        if (wasParted && !isParted && parted == 1f && heroes.Count == 2 && mode == GameCameraMode.Default)
            FitWhole();
        parted = heroes.Count == 2 ? Math.Clamp(parted + (isParted ? delta : -delta) / PartsIn, 0f, 1f) : 0f;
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

    private bool NeedTwoPictures()
    {
        var most = ReachOfTwo(isShot ? LargestShot : LargestForTwo);
        if (MathF.Min(most.X, most.Y) <= 0f) // a very large interface covers the room anyway
            return false;
        var way = Vector2.Abs(heroes[0].Middle - heroes[1].Middle) / most;
        float distance = heroes[0].NeedsPicture && heroes[1].NeedsPicture ? MathF.Max(way.X, way.Y) : 0f;
        if (isParted)
            return stays.IsRunning || distance > IsBack;
        if (distance <= 1f)
            stays.SetNewDuration(StaysWhole);
        if (distance <= 1f || stays.IsRunning && distance < IsLost)
            return false;
        stays.SetNewDuration(StaysParted);
        return true;
    }

    private void BeginParting()
    {
        for (int i = 0; i < halves.Length; i++)
            halves[i].Begin(game.activeHumanPlayers[i], game.activeHumanPlayers[1 - i], UsualHalf);
        sizeOfHalves = MathF.Max(halves[0].Size, halves[1].Size) * DefaultSize;
        FindTurn();
    }

    private void FindTurn()
    {
        var way = heroes[1].Middle - heroes[0].Middle;
        turn = way.Length() < Together ? 0f : Turn.AngleOf(way); // who are together are seen in both halves, and change places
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
        FindTurn();
    }

    private void LayHalves()
    {
        float share = Parted, size = float.Lerp(whole.Size, sizeOfHalves, share);
        var (screen, middle, one, other) = (engineCamera.PixelSize, engineCamera.LooksAt, heroes[0].Middle, heroes[1].Middle);
        // From the middle of the screen, in halves of its height: between them, and from one to the other, in the picture of all and in their halves.
        var (between, way) = ((one + other) * 0.5f, other - one);
        var betweenInHalves = new Vector2(0f, HeightOfDisplays / screen.Y) + (between - (halves[0].Middle + halves[1].Middle) * 0.5f) / sizeOfHalves;
        var wayInHalves = new Vector2(screen.X / screen.Y, 0f) + (way + halves[0].Middle - halves[1].Middle) / sizeOfHalves;
        between = Vector2.Lerp((between - middle) / whole.Size, betweenInHalves, share);
        way = Vector2.Lerp(Turned(way / whole.Size, -turn * share), wayInHalves, share);
        Vector2 first = between - way * 0.5f, second = between + way * 0.5f;

        engineCamera.Size = beside.Size = size;
        (beside.Object.Position, beside.Object.LocalAngle) = (Object.Position, Object.LocalAngle);
        engineCamera.Lean += one - first * size - middle;
        beside.Lean = other - second * size - middle + whole.Lean;
        Vector2 line = ToScreen(between * (1f - share)), inwards = Turn.Direction(turn * (1f - share));
        engineCamera.Part = new PartOfPicture(line, -inwards, ToScreen(first));
        beside.Part = new PartOfPicture(line, inwards, ToScreen(second));
        (beside.Hush, beside.Enabled, engineCamera.Beside) = (engineCamera.Hush, true, beside);
        var moment = engineCamera.For(game.nightOfTriumph.Object.Position);
        engineCamera.LayerMask = moment == engineCamera ? engineCamera.LayerMask | Layer.Moment_Bitmask : engineCamera.LayerMask & ~(uint)Layer.Moment_Bitmask;
        beside.LayerMask = moment == beside ? beside.LayerMask | Layer.Moment_Bitmask : beside.LayerMask & ~(uint)Layer.Moment_Bitmask;
    }

    private static Vector2 Turned(Vector2 way, float by) => Vector2.TransformNormal(way, Matrix3x2.CreateRotation(by * MathF.PI / 180f));

    private Vector2 ToScreen(Vector2 fromMiddle) => (engineCamera.PixelSize + fromMiddle * engineCamera.PixelSize.Y) * 0.5f;
}
