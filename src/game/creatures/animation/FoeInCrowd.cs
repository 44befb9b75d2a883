namespace Cindervale;

/// <summary>
/// Lets players read a crowd of foes: each is one piece with all that he holds, whoever fights stands in front at his full size, and those who only wait step
/// back, smaller, as on a stage. Where two overlap, only the one in front has colours, and the other is a flat, dark shape with a thin rim. Else they hardly lose
/// light: only the dead are dark. Whoever is struck stands before those who wait, unless he is so large that he would hide them, and never before whoever burns.
/// </summary>
public sealed class FoeInCrowd : CinderBehaviour
{
    private const int Crowd = 3; // foes, with himself
    private const float CrowdRadius = 3.2f; // units
    private const float PairRadius = 1.3f; // units: two who overlap are a crowd as well
    private const float FightRadius = 7f; // units: who is farther away confuses nobody, and lies in the dusk (FightDusk)
    private const float ReachOfWeapons = 4.5f; // with a chain
    private const float LightOfOthers = 0.94f; // while others fight
    private const float LightBesideFlame = 0.8f, LightOfRimBesideFlame = 0.55f; // of the others, while one is about to strike
    private const float SizeOfOthers = 0.8f, SizeOfGreat = 0.76f; // each of whom covers two others, but for one near a hero
    private const float Covered = 0.2f, FullyCovered = 0.5f; // from 0 to 1: between them he becomes a flat shape
    private const float Flat = 0.8f; // of its colour; his eyes are still seen
    private const float LightAside = 0.9f, VeilAside = 0.08f; // of whoever only waits away from the heroes, while others fight them
    private const float LightOutsideFight = 0.82f, LightFarFromFight = 0.7f, LightOfRimOutside = 0.6f; // one clear step below whoever fights
    private const float VeilOutside = 0.07f, VeilFarFromFight = 0.5f; // his coat is his own near the heroes; far away it is seen as through much air
    private const float NearFight = 9f, FarFromFight = 15f; // units from a hero
    private const float BesideHero = 2.8f, Aside = 5f; // units from a hero: between them it gets darker
    private const int MostToSee = 2; // foes on the screen: of so few, each counts
    private const float LightOfBlink = 0.5f; // of what is left of a bloat
    private const float WidthOfFigure = 0.8f, HeightOfFigure = 0.55f; // of two bodies: heads are larger
    private const float FarthestPicture = 5f, FarthestBall = 8f; // units: banners of the great reach nearly as far, and the ball of a flail flies half as far
    private const float WidthOfGap = 0.05f; // units
    private const float WidthOfLight = 0.035f; // units: less than that of any warning
    private const float ShadeOfGap = 0.3f; // around it
    private const float AroundFlame = 0.05f; // units

    private const float SizeOutside = 0.8f; // of whoever small is not in the fight
    private const float SizeBehind = 0.75f, AboveFloor = 0.45f; // of whoever stands in another; in units: higher up he would seem to float
    private const float Smallest = 0.58f, SmallestOfGreat = 0.7f;

    // Seconds.
    private const float Duration = 0.18f;
    private const float GetsFlatIn = 0.1f, ComesBackIn = 0.25f;
    private const float ChangesRowsIn = 0.15f;
    private const float WeaponBurnsFor = 0.3f; // until the blow
    private const float OverHeroesFor = 0.034f, OverHeroesAfter = 0.08f; // two pictures before the blow, and after it
    private const float SeenAfterBlow = 0.25f; // before all others: one also looks for who it was

    private const float FightsOnFor = 0.55f, SecondFightsOnFor = 0.2f; // after he has struck, or was struck, up to the next blow of a row; the second one if another of the great has the duel
    private const float IsRememberedFor = 1.2f; // likewise
    private const float LeavesFightIn = 0.4f, JoinsFightIn = 0.12f;
    private const float StepsAsideIn = 0.9f, ComesOnIn = 0.25f; // nobody flickers between two blows

    // Inside their layer.
    private const int BehindAll = -2; // a boss is large enough to be seen
    internal const int BehindFigures = -3;
    private const float MostAnnounced = 20_000f; // tenths of a second
    private const float MostStruck = 10_000f; // likewise
    private const int Great = 12_000; // before all who only wait, and behind whoever strikes: it is his fight

    private static readonly Color air = Color.Hex("#57536c"); // of no landscape: lighter than dark walls, and darker than coats in the light
    private static readonly Color veil = Color.Hex("#6f6cc0"), shape = Color.Hex("#38324f"), gap = Color.Hex("#0c0814");
    private static readonly Color ownLight = Color.Hex("#8a8496"); // grey: all colours mean something

    private CreatureBody body = null!;
    private SortGroup group = null!;
    private PuppetRim rim = null!; // keeps him apart from what is behind him
    private float besideFlame, before; // 0 to 1
    private float flatness; // 0 to 1: another stands in front of him, and he is a flat, dark shape until one of them has stepped aside
    private float row; // 0 in front, 1 behind whoever would hide him
    private float aside; // 0 to 1
    private float seen; // 0 to 1: one of the great is near a hero, and players never lose sight of him
    private bool hasKey; // players look for him
    private float outside; // 0 to 1: others fight
    private float foughtAt = float.NegativeInfinity; // game time
    private int turn; // the higher, the sooner he strikes; 0 if he only waits
    private int place; // among those who only wait: whoever fought last keeps it until another does, so that nobody jumps to and fro

    /// <summary>0 to 1: how far he has stepped back.</summary>
    public float Distance { get; private set; }

    /// <summary>0 to 1: he only waits in a crowd, or away from it.</summary>
    public float Calmness => MathF.Max(Distance, aside);

    /// <summary>Of all his colours.</summary>
    public float Light => group.Light;

    /// <summary>Others fight beside him, and whatever stands out from him would hide them.</summary>
    public bool IsCrowded { get; private set; }

    /// <summary>He is one of those whom players watch now: see <see cref="FightFocus"/>.</summary>
    internal bool IsInFight { get; set; }

    internal bool wasInFight; // in the frame before

    /// <summary>Whether there is room for him or not.</summary>
    internal bool IsSeenToFight => body.IsBoss || Clock.Time - foughtAt < (body.creature.ai.IsSecond ? SecondFightsOnFor : FightsOnFor);

    /// <summary>Of those who wait, he is the next whom players look for.</summary>
    internal bool HasFoughtOfLate => Clock.Time - foughtAt < IsRememberedFor;

    public static void AddTo(SceneObject root, CreatureBody body) => body.inCrowd = root.Add(new FoeInCrowd
    {
        body = body,
        hasKey = body.creature.creatureStruct.gibIDsToSpawnOnDeath.Exists(GibExtension.IsImportant),
        group = root.Add(new SortGroup
        {
            LiftedTo = SortingLayers.Foes,
            SortingOrder = body.IsBoss ? BehindAll : 0,
            GrowsAbout = body.profile.PointOfGrowth,
        }),
        rim = body.puppet!.Object.Add(new PuppetRim
        {
            SortingLayer = SortingLayers.Wall,
            SortingOrder = -1,
            Reach = body.IsBoss ? float.PositiveInfinity : CreatureBody.LargestFigure,
            Enabled = false,
        }),
    });

    public override void Frame()
    {
        group.Reach = body.IsBoss ? float.PositiveInfinity : body.creature.CurrentWeapon is Flail ? FarthestBall : FarthestPicture;
        bool strikes = IsStriking;
        if (!strikes || body.IsBoss)
            turn = 0;
        else if (turn == 0) // whoever began first strikes first
            turn = short.MaxValue - (int)(Clock.Time * 10f % MostAnnounced);

        var flasher = body.spriteHitFlasher;
        bool isGreat = body.creature.IsElite, isSeenStruck = flasher.IsAtItsBrightest && !isGreat && body.motion.PlaceInHeap == 0;
        bool enters = body.motion.Enters || body.motion.IsSeenToEnter;
        if (strikes || flasher.IsAtItsBrightest || enters)
            foughtAt = Clock.Time;
        if (isGreat)
            place = Great;
        else if (turn > 0 || isSeenStruck)
            place = 1 + (int)(Clock.Time * 10f % MostStruck);
        group.SortingOrder = body.IsBoss || body.creature.hasBeenSlain ? BehindAll : turn > 0 ? turn : place;
        if (body.tell is { } tell)
        {
            body.creature.ai.UpdateTell(tell);
            if (tell.IsBrightest)
                game.fightWatch.SeeFlame();
            if (body.creature.CurrentWeapon is { ZavivuBuzzsawModule: null } weapon)
            {
                bool burns = tell is { IsUrgent: true, SecondsLeft: < WeaponBurnsFor } or { StrikesStill: true };
                bool comes = burns && tell.SecondsLeft < OverHeroesFor || tell.SecondsSinceBlow < OverHeroesAfter;
                weapon.Threaten(comes, burns, comes ? HeroBeforeHim?.headRenderer : null, tell.Flash);
            }

            bool isFirst = turn > 0 && tell.IsBrightest || tell.SecondsSinceBlow < SeenAfterBlow && !game.fightWatch.SeesFlame;
            group.LiftedTo = body.creature.hasBeenSlain ? SortingLayers.Foes
                : body.FightsInWayOut ? SortingLayers.FoesInDarkness
                : isFirst ? SortingLayers.Danger : SortingLayers.Foes;
        }

        if (!body.FigureIsSeen)
        {
            rim.Enabled = false;
            return;
        }

        float step = Clock.FrameDelta / Duration;
        bool isCalm = !strikes && !body.IsBoss && !flasher.Enabled;
        IsCrowded = IsNearAtLeast(1, db.faction_light, FightRadius) && IsInCrowd;
        Distance = Math.Clamp(isCalm && IsCrowded && !IsSeenToFight ? 1f : 0f, Distance - step, Distance + step);
        besideFlame = Math.Clamp(game.fightWatch.SeesFlame ? 1f : 0f, besideFlame - step, besideFlame + step);
        bool isSeen = isGreat && (enters || !body.creature.ai.IsSecond && IsNearAtLeast(1, db.faction_light, FightRadius));
        seen = Math.Clamp(isSeen ? 1f : 0f, seen - step, seen + step);
        WaitAside(isCalm && !isSeen);
        StandOut(strikes, step);
        group.Light = flasher.IsAtItsBrightest || IsBlinking ? 1f
            : body.creature.hasBeenSlain ? Gib_BodyPart.LightAtRest // a flyer still tumbles, and a bloat swells
            : MathF.Min(
                float.Lerp(1f, float.Lerp(LightOfOthers, LightBesideFlame, besideFlame), Distance * (1f - seen)),
                float.Lerp(1f, LightAside, aside));
        if (group.LiftedTo == SortingLayers.Foes && !flasher.IsAtItsBrightest)
            group.Light *= float.Lerp(game.fightDusk.LightOnFoe(body.CenterPointPosition), 1f, seen);
        StepOutOfLight();
        ShowRim();
        StandInRow(isGreat);
        group.Growth = 1f - Distance; // or in a distant view he would cover those who fight
    }

    /// <summary>As on a stage: one sees by their size who plays, and nobody has to be looked for in another.</summary>
    private void StandInRow(bool isGreat)
    {
        float size = isGreat ? float.Lerp(1f, SizeOfGreat, Distance * (1f - seen)) : float.Lerp(1f, SizeOfOthers, Distance) * float.Lerp(1f, SizeOutside, outside);
        body.squisher.size = MathF.Max(size * float.Lerp(1f, SizeBehind, row), isGreat ? SmallestOfGreat : Smallest);
        body.glider.Above = AboveFloor * row;
    }

    /// <summary>A step and no slope: one glance tells who fights, and who only waits. But he is somebody: only far from all heroes does he lose his colours.</summary>
    private void StepOutOfLight()
    {
        bool isOutside = game.fightFocus.IsOn && !IsInFight && !hasKey;
        outside = Math.Clamp(isOutside ? 1f : 0f, outside - Clock.FrameDelta / JoinsFightIn, outside + Clock.FrameDelta / LeavesFightIn);
        if (outside == 0f || body.spriteHitFlasher.IsAtItsBrightest || body.creature.hasBeenSlain)
            return;
        float away = Timer.SmoothStep(Math.Clamp((Trap.DistanceOfHeroes(body.CenterPointPosition, FarFromFight) - NearFight) / (FarFromFight - NearFight), 0f, 1f));
        group.Light = float.Lerp(group.Light, MathF.Min(group.Light, float.Lerp(LightOutsideFight, LightFarFromFight, away)), outside);
        group.Veil = Color.Blend(Color.Blend(veil, air, outside), shape, flatness).WithAlpha(MathF.Max(group.Veil.A, float.Lerp(VeilOutside, VeilFarFromFight, away) * outside * (1f - seen)));
    }

    /// <summary>Those who wait on other floors are there, but calm and dim: the eye stays with whoever fights.</summary>
    private void WaitAside(bool isCalm)
    {
        float wished = 0f;
        if (isCalm && !hasKey && Camera.Main is { Hush: var hush } && db.faction_dark.creaturesOnScreen.Count > MostToSee)
            wished = hush * Timer.SmoothStep(Math.Clamp((Trap.DistanceOfHeroes(body.CenterPointPosition, Aside) - BesideHero) / (Aside - BesideHero), 0f, 1f));
        float slowly = Clock.FrameDelta / StepsAsideIn;
        aside = Math.Clamp(wished, aside - (isCalm ? slowly : Clock.FrameDelta / ComesOnIn), aside + slowly);
    }

    /// <summary>Of figures that overlap, only the one in front has colours.</summary>
    private void StandOut(bool strikes, float step)
    {
        bool hides = false;
        float rows = 0f, covered = 0f;
        var own = body.ColliderBounds;
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other == body.creature || !other.Exists() || other.body is not { inCrowd.group: { } its })
                continue;
            bool isFirst = group.LiftedTo == its.LiftedTo ? group.IsBefore(its) : group.LiftedTo?.Index > its.LiftedTo?.Index;
            if (isFirst)
            {
                hides |= Overlap(own, other.body.ColliderBounds);
            }
            else if (other.IsElite || !body.creature.IsElite) // nobody small sends one of the great back
            {
                float share = body.CoveredBy(other.body);
                (rows, covered) = (rows + share, MathF.Max(covered, share));
            }
        }

        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || !hero.body.Exists())
                continue;
            if (body.creature.IsElite || IsSeenToFight && !game.fightWatch.SeesFlame)
                continue;
            float share = body.CoveredBy(hero.body);
            if (game.fightWatch.SeesFlame)
                covered = MathF.Max(covered, share);
            if (!IsSeenToFight)
                rows += share;
        }

        before = Math.Clamp(hides ? 1f : 0f, before - step, before + step);
        rows = strikes ? 0f : MathF.Min(rows, 1f);
        row = Math.Clamp(rows, row - Clock.FrameDelta / ChangesRowsIn, row + Clock.FrameDelta / ChangesRowsIn);
        bool isSeenToStrike = strikes && body.tell is not { IsBurning: true, Threatens: false }; // who only waits for his turn may be as dark as others
        float wished = isSeenToStrike || body.IsBoss ? 0f : Math.Clamp((covered - Covered) / (FullyCovered - Covered), 0f, 1f);
        flatness = isSeenToStrike ? 0f : Math.Clamp(wished, flatness - Clock.FrameDelta / ComesBackIn, flatness + Clock.FrameDelta / GetsFlatIn);
        float flat = Flat * flatness * (1f - seen), calm = VeilAside * aside * (1f - outside);
        group.Veil = IsBlinking ? CreatureTellProfile.Red.eyeColor.WithAlpha(LightOfBlink)
            : body.spriteHitFlasher.IsAtItsBrightest ? Color.Clear
            : Color.Blend(veil, shape, flatness).WithAlpha(MathF.Max(flat, calm));
    }

    /// <summary>Slain, and about to burst.</summary>
    private bool IsBlinking => body.bloatModule is { IsLit: true };

    /// <summary>Before the scenery of a fight he has a thin light of his own, also before another figure: a dark line would make him one with a dark wall. Only a flame has a dark gap around it.</summary>
    private void ShowRim()
    {
        float light = body.CreatureStruct.IsAlive && Camera.Main is { Hush: > 0f } camera ? camera.Hush : 0f;
        rim.Enabled = light > 0f || before > 0f;
        float flame = body.tell is { IsOver: false, edge: { Enabled: true, Risen: > 0f } edge } tell && (tell.IsBurning || tell.StrikesStill) ? edge.RisenWidth + AroundFlame : 0f;
        rim.Width = float.Lerp(WidthOfLight * light, MathF.Max(WidthOfGap, flame), before);
        rim.Shade = ShadeOfGap * before;
        float dimmed = turn > 0 ? group.Light : group.Light * float.Lerp(1f, LightOfRimBesideFlame, besideFlame);
        dimmed = float.Lerp(dimmed, LightOfRimOutside, outside); // in his own colours he is darker than many a wall
        rim.Color = Color.Blend(Color.Blend(Color.Black, ownLight, dimmed), gap, before * (flame > 0f ? 1f : 1f - light));
    }

    private static bool Overlap(in Box one, in Box other) => MathF.Abs(one.Centre.X - other.Centre.X) < (one.Width + other.Width) * WidthOfFigure
        && MathF.Abs(one.Centre.Y - other.Centre.Y) < (one.Height + other.Height) * HeightOfFigure;

    /// <summary>From the warning until the blow has passed.</summary>
    private bool IsStriking =>
        body.tell is { IsBurning: true } or { SecondsSinceBlow: < SeenAfterBlow }
        || body.creature.CurrentWeapon is MeleeWeapon { SwingsPrimitively: true, IsBusySwinging: true };

    private bool IsInCrowd => IsNearAtLeast(Crowd, db.faction_dark, CrowdRadius) || IsNearAtLeast(2, db.faction_dark, PairRadius);

    private bool IsNearAtLeast(int wanted, Faction faction, float radius)
    {
        foreach (var other in faction.creaturesOnScreen)
        {
            if (IsWithin(radius, other) && --wanted == 0)
                return true;
        }

        return false;
    }

    /// <summary>The nearest hero whom his weapon may cover.</summary>
    private CreatureBody? HeroBeforeHim
    {
        get
        {
            (CreatureBody? found, float nearest) = (null, ReachOfWeapons);
            foreach (var hero in db.faction_light.creaturesOnScreen)
            {
                if (IsWithin(nearest, hero))
                    (found, nearest) = (hero.body, Vector2.Distance(hero.body!.CenterPointPosition, body.CenterPointPosition));
            }

            return found;
        }
    }

    private bool IsWithin(float radius, Creature other) =>
        other.Exists() && other.body.Exists() && Vector2.DistanceSquared(other.body.CenterPointPosition, body.CenterPointPosition) < radius * radius;
}
