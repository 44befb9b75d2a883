namespace Cindervale;

/// <summary>
/// Lets players read a crowd of foes, as on a stage: whoever fights stands in front, at his full size, in full colour and in a thin light, and whoever was struck last before all but
/// those who burn. Those who wait are the night around them: a little smaller, and in dusk, in which their eyes are bright, the darker the farther they are from the heroes. The one
/// who could come next is a step brighter.
/// </summary>
public sealed class FoeInCrowd : CinderBehaviour
{
    private static readonly Stand fights = new(Size: 1f, Flatness: 0f, Height: 0f, Waits: 0f);
    private static readonly Stand isNext = new(Size: 0.86f, Flatness: 0.2f, Height: 0f, Waits: 1f);
    private static readonly Stand waits = new(Size: 0.82f, Flatness: 0.32f, Height: 0f, Waits: 1f);
    private static readonly Stand behind = new(Size: 0.68f, Flatness: 0.7f, Height: 0.35f, Waits: 1f); // his eyes are still seen; higher up he would seem to float

    // Seconds.
    private const float ComesForwardIn = 0.1f, StepsBackIn = 0.35f;
    private const float FightsOnFor = 0.55f; // after he has struck, or was struck, up to the next blow of a row
    private const float StaysInLightFor = 1.3f; // after any of that: nobody flickers
    private const float OverFoesFor = 0.034f, OverFoesAfter = 0.08f; // two pictures before the blow, and after it
    private const float SeenAfterBlow = 0.25f; // before all others: one also looks for who it was
    private const float SeenAfterWound = 0.2f; // before all bursts and sparks: one sees whom one has met
    private const float GrowsIn = 0.034f, StaysLargeFor = 0.1f, ShrinksIn = 0.2f;

    private const int Crowd = 3; // foes, with himself

    // Units.
    private const float CrowdRadius = 3.2f;
    private const float PairRadius = 1.3f; // two who overlap are a crowd as well
    private const float FightRadius = 7f; // who is farther away confuses nobody
    private const float FarthestPicture = 5f, FarthestBall = 8f; // banners of the great reach nearly as far, and the ball of a flail flies half as far
    private const float WidthOfLight = 0.045f; // less than that of any warning
    private const float AroundFlame = 0.05f;

    private const float LightNearHeroes = 0.85f, LightFarAway = 0.6f; // of those who wait; the dusk may be deeper
    private const float Near = 4f, Far = 10f; // units from a hero
    private const float LitWithin = 5f, DarkBeyond = 6.5f; // likewise: whoever fights there has a light edge
    private const float BetweenBlinks = 3.4f, Blinks = 0.12f; // seconds
    private const float SizeOfBlow = 1.4f, SizeOfGreatBlow = 1.22f; // of figure and weapon; the great are as large as that already
    private const float Falling = 2f; // units a second
    private const float SizeInAir = 1.15f; // of who meets nobody: one sees by how much
    private const float LargestInBlow = 1.7f; // in a distant view, where all are drawn larger
    private const float InFlame = 0.12f; // so much of him is covered by whoever burns
    private const float LeavesLight = 0.4f, KeepsLight = 0.2f; // so much of him is in another who fights
    private const float StepsBehind = 0.7f, StepsOut = 0.5f; // so much of him is covered: nobody goes to and fro, and whoever stands beside another keeps his colours
    private const float HiddenByHero = 0.25f, StillHidden = 0.1f; // of the face of whoever burns
    private const float BeginsToStareIn = 0.25f; // seconds
    private const float SizeOfStare = 1.4f; // of his eyes
    private const float LightOfBlink = 0.5f; // of what is left of a bloat

    // Inside their layer, whoever began to burn first stands before all, then whoever fought last, and flyers behind them. The great are so large that they would hide those who fight, but not those who wait.
    private const int BehindAll = -2; // a boss is large enough to be seen
    internal const int BehindFigures = -3;
    private const int Latest = 10_000; // tenths of a second
    private const int Great = Latest + 1, Fighter = Great + 1;

    private static readonly Color shape = Color.Hex("#2a2440"), gap = Color.Hex("#0c0814");
    private static readonly Color ownLight = Color.Hex("#b9b2c6"); // nearly grey, for all colours mean something; only the living have it

    private CreatureBody body = null!;
    private SortGroup group = null!;
    private PuppetRim rim = null!; // keeps him apart from what is behind him
    private SortGroup? headBefore; // while a hero would hide his face
    private SpriteRim? rimOfHead; // likewise
    private bool isBeforeHeroes;
    private Sprite? eyes; // seen while he waits
    private Stand stand = fights, from = fights, shown = fights;
    private float onTheWay = 1f; // 0 to 1, from one stand to the next
    private float covered; // how much of him others hide, from 0 to 1: foes who stand before him, and heroes; nobody hides one of the great
    private float staring; // 0 to 1
    private bool isBackdrop; // he stands in somebody who burns
    private bool isInFighter; // in one outline, only the first is in full light
    private float couldComeAt = float.NegativeInfinity; // game time
    private float foughtAt = float.NegativeInfinity, struckAt = float.NegativeInfinity; // game time
    private float sizeInBlow = 1f;
    private int turn; // the higher, the sooner he strikes; 0 if he only waits
    private int place = 1; // the higher, the later he fought: he keeps it until another does, so that nobody jumps to and fro

    /// <summary>Nothing is on the way between him and a hero.</summary>
    public bool Waits => stand.Waits > 0f;

    /// <summary>Of all his colours.</summary>
    public float Light => group.Light;

    /// <summary>Others fight beside him, and whatever stands out from him would hide them.</summary>
    public bool IsCrowded { get; private set; }

    /// <summary>He is about to strike, has just struck or was struck, comes in, or stands nearest to a hero.</summary>
    public bool Fights => body.IsBoss || Clock.Time - foughtAt < StaysInLightFor || game.greatDuel.IsOf(body.creature) || body.IsInLastChapter;

    /// <summary>From the warning until his blow has passed.</summary>
    internal bool Strikes => turn > 0;

    private bool IsLostInGreat => body.IsLostInGreat && !Strikes;

    /// <summary>He is in the fight from now on, for as long as players remember it.</summary>
    internal void ComeForward() => foughtAt = Clock.Time;

    /// <summary>Of those who wait, he is the one to look for.</summary>
    internal void ComeNext() => couldComeAt = Clock.Time;

    public static void AddTo(SceneObject root, CreatureBody body) => body.inCrowd = root.Add(new FoeInCrowd
    {
        body = body,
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
            Shade = 0f,
            Reach = body.IsBoss ? float.PositiveInfinity : CreatureBody.LargestFigure,
            Enabled = false,
        }),
        headBefore = body.puppet![PuppetPart.Head]?.Add(new SortGroup { LiftedTo = SortingLayers.BeforeHeroes, Enabled = false }),
        rimOfHead = body.puppet[PuppetPart.Head]?.Add(new SpriteRim { SortingLayer = SortingLayers.Wall, Enabled = false }),
    });

    /// <param name="head">Of which that is the place of the eyes.</param>
    internal void AddEyes(SceneObject head, Vector2 place) => eyes = head.AddChild("EyesInDark", place.X / 100f, place.Y / 100f).Add(
        new Sprite { Picture = Pictures.Get("fx/eyes_in_dark"), SortingLayer = SortingLayers.Creatures, SortingOrder = 98, ShinesInDark = true, Enabled = false });

    public override void Frame()
    {
        if (!body.LooksAround && body.tell is not { IsShowingOrFadingOut: true })
            return;
        group.Reach = body.IsBoss ? float.PositiveInfinity : body.creature.CurrentWeapon is Flail ? FarthestBall : FarthestPicture;
        bool strikes = IsStriking, isStruck = body.spriteHitFlasher.IsAtItsBrightest;
        if (strikes || isStruck || body.motion.Enters || body.motion.IsSeenToEnter)
            ComeForward();
        if (isStruck)
            struckAt = Clock.Time;
        StandInOrder(strikes, isStruck);
        if (body.tell is { } tell)
            StandBeforeFoes(tell);
        if (!body.FigureIsSeen)
        {
            rim.Enabled = false;
            return;
        }

        if (isStruck || (Clock.FrameNumber + body.CreatureNetID.ushortValue) % 2 == 0) // nobody steps back in a single frame
        {
            IsCrowded = IsNearAtLeast(1, db.faction_light, FightRadius) && IsInCrowd;
            LookAround();
        }

        StepTo(FallsFromAir ? fights : body.LeavesFight || IsLostInGreat || isBackdrop && !Strikes && Clock.Time - struckAt > FightsOnFor ? behind : Fights && !(isInFighter && !Strikes && Clock.Time - struckAt > SeenAfterBlow) ? fights
            : covered > (stand == behind ? StepsOut : StepsBehind) ? behind
            : !game.fightWatch.IsOnOrBegins ? fights
            : Clock.Time - couldComeAt < FightsOnFor ? isNext : waits, isStruck || strikes || FallsFromAir);
        GrowInBlow();
        float away = Trap.DistanceOfHeroes(body.CenterPointPosition, Far);
        ShowLight(isStruck, away);
        ShowEyes();
        ShowRim(away);
    }

    /// <summary>The blow is larger than its warning: he throws himself into it with all that he has, and only then is he himself again.</summary>
    private void GrowInBlow()
    {
        float wished = 1f;
        if (FallsFromAir)
            wished = SizeInAir;
        else if (body.tell is { Threatens: true, SecondsLeft: <= GrowsIn })
            wished = SizeInAir;
        else if (body.tell is { SecondsSinceBlow: < StaysLargeFor } && body.CreatureStruct.IsAlive)
            wished = body.creature.CurrentWeapon is MeleeWeapon { MeetsNobody: true } ? SizeInAir : body.creature.IsElite ? MathF.Min(SizeOfGreatBlow, body.motion.RoomToGrow) : SizeOfBlow;
        wished = MathF.Min(wished, LargestInBlow / (Camera.Main?.SizeOfFigures ?? 1f));
        float step = (SizeOfBlow - 1f) * Clock.FrameDelta;
        sizeInBlow = Math.Clamp(wished, sizeInBlow - step / ShrinksIn, sizeInBlow + step / GrowsIn);
        bool whirls = body.creature.CurrentWeapon is Flail; // its ball stays where it strikes
        group.Size = body.IsInRoof ? 0f : whirls ? 1f : sizeInBlow;
        body.motion.Swell(whirls ? sizeInBlow : 1f);
    }

    private void StandInOrder(bool strikes, bool isStruck)
    {
        if (!strikes || body.IsBoss)
            turn = 0;
        else if (turn == 0) // whoever began first strikes first
            turn = short.MaxValue - (int)(Clock.Time * 10f % Latest);
        if (turn > 0 || isStruck && body.motion.PlaceInHeap == 0)
            place = 1 + (int)(Clock.Time * 10f % Latest);
        group.SortingOrder = body.creature.hasBeenSlain && (body.profile.IsFlyer || IsBlinking) ? Fighter // it is about to burst
            : body.IsBoss || body.creature.hasBeenSlain || body.LeavesFight ? BehindAll
            : turn > 0 ? turn
            : body.IsInGreat || body.IsLostInGreat ? BehindAll + 1
            : body.profile.IsFlyer && !isStruck && !body.creature.ai.IsThrownBack ? BehindAll + 1 // until it comes down
            : body.creature.IsElite ? Great
            : Fights ? Fighter + place : place;
    }

    /// <summary>Whoever strikes next hides all other foes, and so does his weapon, but no hero.</summary>
    private void StandBeforeFoes(CreatureTell tell)
    {
        body.creature.ai.UpdateTell(tell);
        if (tell.IsBrightest)
            game.fightWatch.SeeFlame(body.CenterPointPosition);
        ComeBeforeHeroes(tell);
        if (body.creature.CurrentWeapon is { ZavivuBuzzsawModule: null } weapon)
        {
            bool burns = tell is { IsUrgent: true, edge.Risen: > 0f } or { StrikesStill: true };
            bool comes = burns && tell.SecondsLeft < OverFoesFor || tell.SecondsSinceBlow < OverFoesAfter;
            weapon.Threaten(comes, burns, tell.Flash, tell.edge?.Risen ?? 1f, isBeforeHeroes);
        }

        bool isFirst = turn > 0 && tell.IsBrightest || tell.SecondsSinceBlow < SeenAfterBlow && !game.fightWatch.SeesFlame;
        group.LiftedTo = body.creature.hasBeenSlain ? SortingLayers.Foes
            : body.FightsInWayOut ? SortingLayers.FoesInDarkness
            : isFirst ? SortingLayers.Danger
            : Clock.Time - struckAt < SeenAfterWound && !body.IsInGreat && body.creature.lastHit.factionID == FactionID.Light ? SortingLayers.Struck : SortingLayers.Foes;
    }

    private static float ShareOf(in Box face, in Box hero)
    {
        var size = Vector2.Max(face.Shared(hero).Size, Vector2.Zero);
        return size.X * size.Y / (face.Width * face.Height);
    }

    /// <summary>Where a hero would hide the face of whoever burns, it comes before him, with the weapon: one sees who strikes, and how. They leave face, shield and light of all heroes free. Where a hero's own face hides most of it, that would be in vain.</summary>
    private void ComeBeforeHeroes(CreatureTell tell)
    {
        if (headBefore == null || rimOfHead == null)
            return;
        isBeforeHeroes = (tell is { Threatens: true } or { StrikesStill: true }) && !body.creature.hasBeenSlain && !body.FightsInWayOut && IsBehindHero(isBeforeHeroes ? StillHidden : HiddenByHero);
        headBefore.Enabled = rimOfHead.Enabled = isBeforeHeroes;
        if (!isBeforeHeroes || tell.edge is not { } edge)
            return;
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (IsWithin(FarthestPicture, hero))
                hero.body!.rim?.ShineThroughFoe(); // also through his weapon
        }

        (rimOfHead.Color, rimOfHead.Core) = (edge.Color, edge.Risen == 1f ? edge.Core : edge.Color);
        rimOfHead.Width = edge.Gap + MathF.Max(edge.Width, edge.Risen == 1f ? edge.RisenWidth : 0f);
        rimOfHead.NotOn = body.spriteHitFlasher.spriteRenderers;
    }

    private bool IsBehindHero(float least)
    {
        if (body.Face is not { } face)
            return false;
        bool isHidden = false;
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || hero.body is not { rim: not null, Face: { } his } other || !other.Exists() || ShareOf(face, other.Outline) < least)
                continue;
            if (face.Contains(his.Centre))
                return false;
            isHidden = true;
        }

        return isHidden;
    }

    private void LookAround()
    {
        (covered, isBackdrop) = (0f, false);
        float byFighter = 0f;
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other == body.creature || !other.Exists() || other.body is not { inCrowd: { group: var its } inCrowd })
                continue;
            bool isFirst = group.LiftedTo == its.LiftedTo ? group.IsBefore(its) : group.LiftedTo?.Index > its.LiftedTo?.Index;
            if (isFirst)
                continue;

            float byHim = body.CoveredBy(other.body);
            covered = MathF.Max(covered, byHim);
            isBackdrop |= byHim > InFlame && other.body.tell is { IsBrightest: true };
            if (inCrowd.Fights && !inCrowd.isInFighter)
                byFighter = MathF.Max(byFighter, byHim);
        }

        isInFighter = byFighter > (isInFighter ? KeepsLight : LeavesLight);

        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (hero.Exists() && hero.body.Exists())
                covered = MathF.Max(covered, body.CoveredBy(hero.body));
        }

        if (body.creature.IsElite || body.IsBoss)
            (covered, isBackdrop, isInFighter) = (0f, false, false);
    }

    /// <summary>Whoever is struck, or begins to burn, is there in the same picture.</summary>
    private void StepTo(in Stand next, bool atOnce)
    {
        if (next != stand)
            (from, stand, onTheWay) = (shown, next, 0f);
        onTheWay = atOnce ? 1f : MathF.Min(1f, onTheWay + Clock.FrameDelta / (stand == fights || IsLostInGreat ? ComesForwardIn : StepsBackIn));
        shown = Stand.Between(from, stand, Timer.SmoothStep(onTheWay));
        body.squisher.size = shown.Size;
        body.glider.Above = shown.Height + body.RiseOverHeroes();
        group.Growth = 1f - shown.Waits; // or in a distant view he would cover those who fight
    }

    private void ShowLight(bool isStruck, float away)
    {
        group.Veil = body.creature is { hasBeenSlain: true } slain && (slain.IsElite && game.greatEnd.IsFlat || game.fightEnd.IsFlat) ? Color.White
            : IsBlinking ? CreatureTellProfile.Red.eyeColor.WithAlpha(LightOfBlink) : shape.WithAlpha(shown.Flatness);
        group.Light = isStruck || IsBlinking || FallsFromAir && body.thisRigidbody.Velocity.LengthSquared() > Falling * Falling ? 1f
            : body.creature.hasBeenSlain ? Gib_BodyPart.LightAtRest // a flyer lies there, or a bloat swells
            : float.Lerp(1f, MathF.Min(float.Lerp(LightNearHeroes, LightFarAway, Math.Clamp((away - Near) / (Far - Near), 0f, 1f)), game.fightDusk.LightOnFoe(body.CenterPointPosition)), shown.Waits);
    }

    /// <summary>They live: now and then he blinks, but never before a hero who sees stars.</summary>
    private void ShowEyes()
    {
        if (eyes == null)
            return;
        bool stares = body.CreatureStruct.IsAlive && body.creature.ai.SurroundsDazed;
        staring = Math.Clamp(staring + (stares ? Clock.FrameDelta : -Clock.FrameDelta) / BeginsToStareIn, 0f, 1f);
        float light = body.CreatureStruct.IsAlive ? MathF.Max(shown.Waits, staring) : 0f;
        eyes.Enabled = light > 0f && (stares || (Clock.Time + body.CreatureNetID.ushortValue * 0.618f) % BetweenBlinks > Blinks);
        if (!eyes.Enabled)
            return;
        eyes.Tint = Color.White.WithAlpha(light);
        eyes.Object.LocalScale = new Vector2(float.Lerp(1f, SizeOfStare, staring));
    }

    /// <summary>A slain flyer has its own colours, and is larger, until it bursts.</summary>
    private bool FallsFromAir => body.creature.hasBeenSlain && body.profile.IsFlyer;

    /// <summary>Slain, and about to burst.</summary>
    private bool IsBlinking => body.bloatModule is { IsLit: true };

    /// <summary>Whoever fights near a hero has a thin light of his own, also before another figure: a dark line would make him one with a dark wall. Only a whole line of fire has a dark gap around it: alone, that would be a sign without a meaning.</summary>
    private void ShowRim(float away)
    {
        float light = body.CreatureStruct.IsAlive && Camera.Main is { Hush: > 0f } camera ? camera.Hush * (1f - shown.Waits) * Math.Clamp((DarkBeyond - away) / (DarkBeyond - LitWithin), 0f, 1f) : 0f;
        float fire = body.tell is { IsOver: false, edge: { Enabled: true, Risen: > 0f } edge } tell && (tell.IsBurning || tell.StrikesStill) ? MathF.Max(edge.Width, edge.Risen == 1f ? edge.RisenWidth : 0f) : 0f;
        float flame = fire > 0f ? body.tell!.edge!.Gap + fire + AroundFlame : 0f;
        rim.Enabled = light > 0f || flame > 0f;
        (rim.Width, rim.Color) = flame > 0f ? (flame, gap) : (WidthOfLight * light, ownLight);
    }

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

    private bool IsWithin(float radius, Creature other) =>
        other.Exists() && other.body.Exists() && Vector2.DistanceSquared(other.body.CenterPointPosition, body.CenterPointPosition) < radius * radius;

    /// <summary>How he is seen: his size, how much of him is a flat shape, how many units higher he stands, and whether he only waits.</summary>
    private readonly record struct Stand(float Size, float Flatness, float Height, float Waits)
    {
        public static Stand Between(in Stand one, in Stand other, float share) => new(
            float.Lerp(one.Size, other.Size, share),
            float.Lerp(one.Flatness, other.Flatness, share),
            float.Lerp(one.Height, other.Height, share),
            float.Lerp(one.Waits, other.Waits, share));
    }
}
