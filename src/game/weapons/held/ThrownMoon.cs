namespace Cindervale;

/// <summary>
/// One of the great whirls his scythe over his head, a wheel in a crescent of light, and throws it: low along the floor, where it hangs at the end of its way, and back over the heads of all
/// who stand. One leaps over it once, and stays down once. He stands there with an empty hand until he has caught it.
/// </summary>
internal sealed class ThrownMoon : CinderBehaviour
{
    // Units.
    private const float Farthest = 8f, BeforeWall = 0.9f;
    private const float LowOverFloor = 0.55f, BetweenLanes = 1.7f;
    private const float Nearest = 1.6f, RoomToWhirl = 2.4f; // to a hero, and over its owner's middle
    private const float Steepest = 0.45f; // up or down, for each unit to the side
    private const float HalfWidth = 1.2f, HalfHeight = 0.45f; // of what wounds: its light is a little larger
    private const float Lifts = 0.35f; // in the middle of its way back
    private const float OverHead = 0.85f; // as he whirls it

    // Seconds.
    private const float FliesOutFor = 0.72f, HangsFor = 0.42f, ComesBackFor = 0.62f;
    private const float ComesDownIn = 0.17f;
    private const float SoundsEvery = 0.17f, DustEvery = 0.05f;

    private const float TurnsBy = 1080f; // degrees a second
    private const float Size = 1.7f, SizeAtFirst = 0.8f, Flatness = 0.42f; // it turns flat in the air
    private const float SizeOfScythe = 1.35f, SizeOfCrescent = 1.25f, SizeOfCore = 1.2f;
    private const float WidthOfLane = 0.13f;
    private const float PitchOfWay = 1.3f, PitchOfWayBack = 1.05f, Loudness = 0.5f;

    private ScytheWeapon scythe = null!;
    private SceneObject disc = null!, wheel = null!; // the first one lies flat, and the second one turns in it
    private Sprite blade = null!;
    private readonly Sprite[] crescents = new Sprite[4];
    private LightLine lane = null!;
    private readonly List<Creature> wounded = [], stopped = [];
    private Vector2 leaves, from, turn, end;
    private float age = -1f, whirledFor; // seconds
    private float soundedAt, dustedAt; // likewise
    private float turnedAt; // seconds, when it came to the end of its way
    private int markedIn; // frame

    public bool Flies => age >= 0f;

    /// <summary>On its way out, along the floor.</summary>
    public bool IsLow => Flies && age < turnedAt;

    public Vector2 Place => disc.Position;

    private bool ComesBack => age > turnedAt + HangsFor;

    public static ThrownMoon Of(ScytheWeapon scythe)
    {
        var place = scythe.Object.AddChild("Moon");
        place.Add(new SortGroup { LiftedTo = SortingLayers.Danger, GrowsAbout = Vector2.Zero, Growth = 0f });
        var moon = new ThrownMoon { scythe = scythe, disc = place.AddChild("Disc") };
        moon.wheel = moon.disc.AddChild("Wheel");
        moon.lane = place.Add(new LightLine { SortingLayer = SortingLayers.GibsBehind, Enabled = false, WidthOfEdge = 0.04f });
        for (int i = 0; i < moon.crescents.Length; i++)
        {
            bool isCore = i % 2 == 1;
            var picture = Pictures.Get(isCore ? i < 2 ? "fx/arc_of_scythe_b" : "fx/arc_of_scythe_c" : i < 2 ? "fx/arc_of_scythe_a" : "fx/arc_of_scythe_b");
            Pictures.Load(picture); // or it would be thrown without light
            var side = moon.wheel.AddChild("Crescent");
            side.SetLocalPlacement(Vector2.Zero, i < 2 ? 0f : 180f, new Vector2(isCore ? SizeOfCore : SizeOfCrescent));
            moon.crescents[i] = side.Add(new Sprite { Picture = picture, SortingLayer = SortingLayers.HeldItems, SortingOrder = isCore ? 1 : 0, Enabled = false });
        }

        var held = moon.wheel.AddChild("Scythe");
        held.SetLocalPlacement(new Vector2(-0.45f * SizeOfScythe, 0f), 0f, new Vector2(SizeOfScythe));
        moon.blade = held.Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = 2, Enabled = false });
        return place.Add(moon);
    }

    /// <summary>There is air for it low and high, also up or down a step.</summary>
    public static bool HasRoom(Vector2 middle, Vector2 hero)
    {
        if (FloorBelow(middle) is not { } floor || FloorBelow(hero) is not { } floorOfHero || MathF.Abs(hero.X - middle.X) < Nearest || MathF.Abs(floorOfHero - floor) > Steepest * MathF.Abs(hero.X - middle.X))
            return false;
        var (low, there) = (new Vector2(middle.X, floor + LowOverFloor), new Vector2(hero.X, floorOfHero + LowOverFloor));
        return IsFree(low, there) && IsFree(low.PlusY(BetweenLanes + HalfHeight), there.PlusY(BetweenLanes + HalfHeight)) && IsFree(middle, middle.PlusY(RoomToWhirl));
    }

    private static bool IsFree(Vector2 start, Vector2 to) => !Physics.LineCast(start, to, Layer.Block_Bitmask).Any;
    private static float? FloorBelow(Vector2 middle) => Physics.LineCast(middle, middle.PlusY(-5f), Layer.Block_Bitmask).First?.Point.Y;

    /// <summary>For this frame: he whirls it, and one sees along which way it will fly out.</summary>
    public void Mark(CreatureBody owner, CreatureTell tell)
    {
        if (Flies)
            return;
        whirledFor = markedIn == Clock.FrameNumber - 1 ? whirledFor + Clock.FrameDelta : 0f;
        markedIn = Clock.FrameNumber;
        FindWay(owner);
        float risen = CreatureTell.RisenAt(tell.SecondsLeft, CreatureTell.FlameDuration);
        ShowLane(from, end, risen, tell.HasFlashed);
        var (color, core) = tell.HasFlashed ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(risen);
        leaves = new Vector2(owner.CenterPointPosition.X, owner.ColliderBottomWorldPosition.Y + owner.motion.HeightOfHeadGrown + OverHead);
        Show(color, core);
        Move(leaves, float.Lerp(SizeAtFirst, Size, risen), whirledFor);
    }

    private void ShowLane(Vector2 start, Vector2 to, float risen, bool comesNow)
    {
        (lane.From, lane.To, lane.Width, lane.WidthAtStart) = (start, Vector2.Lerp(start, to, MathF.Min(1f, 0.25f + 1.5f * risen)), WidthOfLane * (0.6f + 0.4f * risen), WidthOfLane * 0.5f);
        (lane.Color, lane.Core) = comesNow ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(risen);
        lane.Enabled = true;
    }

    private void FindWay(CreatureBody owner)
    {
        var middle = owner.CenterPointPosition;
        float side = owner.IsFacingWest ? -1f : 1f, rises = 0f;
        var start = middle with { Y = owner.ColliderBottomWorldPosition.Y + LowOverFloor };
        if (scythe.creature!.ai.VictimOfFeat?.body is { CenterPointPosition: var hero } && (hero.X - middle.X) * side > Nearest && FloorBelow(hero) is { } floor)
            rises = Math.Clamp((floor + LowOverFloor - start.Y) / MathF.Abs(hero.X - middle.X), -Steepest, Steepest);
        var way = new Vector2(side, rises);
        float length = Physics.LineCast(start, start + way * (Farthest + 1f), Layer.Block_Bitmask).First is { Point.X: var wall } ? MathF.Max(1f, MathF.Abs(wall - start.X) - BeforeWall) : Farthest + 1f;
        (from, end) = (start + way, start + way * length);
        turn = end.PlusY(BetweenLanes);
    }

    public void Throw(CreatureBody owner)
    {
        FindWay(owner);
        (age, soundedAt, dustedAt, turnedAt) = (0f, 0f, 0f, FliesOutFor);
        wounded.Clear();
        stopped.Clear();
        var (color, core) = scythe.ColorsOfFeat;
        Show(color, core);
        lane.Enabled = false;
        Move(leaves, Size, whirledFor);
    }

    private void Show(Color color, Color core)
    {
        blade.Picture = scythe.look.Picture;
        for (int i = 0; i < crescents.Length; i++)
            (crescents[i].Tint, crescents[i].Enabled) = (i % 2 == 1 ? core : color, true);
        blade.Enabled = Enabled = true;
        scythe.look.Object.Active = false;
    }

    public override void Frame()
    {
        if (!Flies)
            return;
        if (scythe.CreatureBody is not { } owner)
        {
            End();
            return;
        }

        age += Clock.FrameDelta;
        var place = PlaceNow(owner, out bool isBack);
        Move(place, Size, whirledFor + age);
        if (isBack)
        {
            End();
            game.particles.Play("moonIsCaught", place);
            return;
        }

        if (age - soundedAt >= SoundsEvery)
        {
            soundedAt = age;
            scythe.row.attackSound?.PlaySofter(Loudness, ComesBack ? PitchOfWayBack : PitchOfWay);
        }

        if (age - dustedAt >= DustEvery && age < turnedAt)
        {
            dustedAt = age;
            game.particles.Play("moonMows", place.PlusY(-LowOverFloor), mirrored: end.X < from.X);
        }

        bool hangs = age >= turnedAt && !ComesBack;
        if (hangs)
            ShowLane(turn, HandOf(owner), Math.Clamp((age - turnedAt) / HangsFor, 0f, 1f), comesNow: age - turnedAt > HangsFor * 0.6f);
        else
            lane.Enabled = false;
        if (!hangs)
            StrikeHeroes(place);
    }

    private static Vector2 HandOf(CreatureBody owner) => new(owner.CenterPointPosition.X, owner.ColliderBottomWorldPosition.Y + LowOverFloor + BetweenLanes);

    /// <summary>It leaves him fast and comes to rest, rises while it hangs there, and comes back faster and faster.</summary>
    private Vector2 PlaceNow(CreatureBody owner, out bool isBack)
    {
        isBack = false;
        if (age < turnedAt)
        {
            float left = 1f - age / FliesOutFor;
            return Vector2.Lerp(from, end, 1f - left * left).PlusY((leaves.Y - from.Y) * (1f - Timer.SmoothStep(MathF.Min(1f, age / ComesDownIn))));
        }

        if (!ComesBack)
            return Vector2.Lerp(end, turn, Timer.SmoothStep((age - turnedAt) / HangsFor));
        float done = MathF.Min(1f, (age - turnedAt - HangsFor) / ComesBackFor);
        isBack = done >= 1f;
        return Vector2.Lerp(turn, HandOf(owner), done * done).PlusY(Lifts * 4f * done * (1f - done));
    }

    private void Move(Vector2 place, float size, float seconds)
    {
        disc.Position = place;
        disc.LocalScale = new Vector2(size, size * Flatness);
        wheel.LocalAngle = (end.X < from.X ? 1f : -1f) * TurnsBy * seconds % 360f;
    }

    /// <summary>Each once; a shield sends it back.</summary>
    private void StrikeHeroes(Vector2 place)
    {
        var blade = Box.Around(place, new Vector2(2f * HalfWidth, 2f * HalfHeight));
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!hero.Exists() || hero is not { IsAlive: true, body: { } body } || !body.Exists() || !body.ColliderBounds.Overlaps(blade) || wounded.Contains(hero) || stopped.Contains(hero))
                continue;
            bool isStopped = !scythe.StrikeFromAfar(hero, ComesBack ? turn : from, Vector2.Lerp(place, body.CenterPointPosition, 0.5f));
            (isStopped ? stopped : wounded).Add(hero);
            if (isStopped && !ComesBack)
                TurnBackAt(place);
            return; // he may be gone, and others with him
        }
    }

    private void TurnBackAt(Vector2 place) => (end, turn, turnedAt) = (place, turn with { X = place.X }, age);

    /// <summary>He hasn't thrown it.</summary>
    public override void Late()
    {
        if (!Flies && markedIn != Clock.FrameNumber)
            End();
    }

    public override void OnDisabled() => End();

    public void End()
    {
        age = -1f;
        foreach (var crescent in crescents)
            crescent.Enabled = false;
        blade.Enabled = lane.Enabled = Enabled = false;
        scythe.look.Object.Active = true;
    }
}
