namespace Cindervale;

// A blow throws the figure, with all that it holds, away from where it came from. The body stays, so nobody gets out of reach by it.
public sealed partial class BodyMotion
{
    private const float StaysThrown = 0.5f; // of where the blow before has thrown him: the next one meets him halfway
    private const float StaysFor = 0.1f, ForgottenAfter = 0.25f; // seconds since the blow: where the one before it has thrown him, and until something of that is left
    private const float WayForImpact = 1.5f, FurtherForFoes = 0.4f; // units for each of the weapon's impact, and for common foes, whatever strikes: half their width by the lightest
    private const float ClearOfStriker = 2.6f, FurthestClear = 1f; // units from middle to middle, so that one sees both faces; and how far he goes for it
    private const float WayWithBall = 0.2f; // units: a hero keeps the chain in his hand
    private const float LeanInAir = 1.25f; // times that of the motion: nothing holds the feet
    private const float LeanFromWall = 24f; // degrees for each unit that a wall doesn't let through
    private const float PressedForWay = 0.55f; // of the width, for each unit that a wall doesn't let through
    private const float UpWall = 0.5f; // units, for each that a wall doesn't let through: there one still sees him fly
    private const float MostPressed = 0.25f; // likewise: the heaviest blow would leave nothing of him to be seen

    private const float ShareOfHeroes = 0.6f, ShareOfHurtHeroes = 1f; // whoever is played must know where he stands, and what it has cost him
    private const float ShareOfElites = 0.7f; // unless they reel: their friends are seen, too
    private const float ShareOfBosses = 0.35f;

    private const float WayOfReeling = 0.5f; // units, at least; the rest he really goes
    private const float ReelsAtLeast = 0.2f; // seconds: then the next blow is seen as well

    // And with each third of their health, they go to their knees.
    internal const float BeatenFor = 1.4f; // seconds
    private const float RoarsAfter = 0.8f, RisesToRoarIn = 0.15f, RoarsFor = 0.4f; // seconds; the first at most, on his knees
    internal const float RoarsAlone = 0.25f; // seconds: one sees his mouth, and what has thrown the hero back, and then the next flame
    private const float SmallRoar = 0.85f; // loudness, if no third begins
    private const float WayOfBeaten = 0.5f; // units; the rest he really goes
    private const float IsDownAfter = 0.33f; // seconds
    private const float WayOfParried = 0.6f; // units
    private const float SinksWithEach = 0.04f; // of his height, for good
    private const float StoopsWithEach = 8f; // degrees
    private const float LimpsWithEach = 0.07f, FullStep = 15f; // units down on his bad leg, and degrees

    // In the last third, one of the great rears up once more as soon as he has risen.
    private const float RearsUp = 7f, StepOfReared = 10f; // degrees
    private const float RearsUpIn = 0.25f; // seconds
    private static readonly Vector2 sizeOfReared = new(1.12f, 1.1f);

    private readonly Timer recoil = new();
    private Motion push = null!;
    private float share; // of it, that somebody of his size shows
    private bool isEast; // so he is thrown, however he turns meanwhile
    private float thrown; // units, at most
    private float roomBehind; // units, as far as he could be thrown among others
    private float pressed; // units that he would have been thrown further, but for a wall
    private bool isReeling;
    private readonly Timer beaten = new();
    private bool hasRoared;
    private int thirdsRoared;
    private float roaredAt = float.NegativeInfinity; // game time
    private MotionPlayer roar; // whatever else he does meanwhile
    private int shownIn; // frame
    private float wayAtFirst; // units: whoever is struck again on his way back begins there

    private float UsualShare => creatureBody.BelongsToAPlayer ? float.Lerp(ShareOfHeroes, ShareOfHurtHeroes, creatureBody.creature.strengthOfWound) : creatureBody.IsBoss ? ShareOfBosses : 1f;

    /// <param name="fromX">Where whoever struck stands.</param>
    /// <param name="impact">Of his weapon; see <see cref="WeaponRow.impact"/>.</param>
    /// <param name="motion">One of assets/effects/motions.md, below "Giving way".</param>
    public void Recoil(float fromX, float impact, string motion = "staggers")
    {
        if (isReeling && recoil.IsRunning && SecondsSinceBlow < (beaten.IsRunning ? IsDownAfter : ReelsAtLeast) || IsSeenToStrike)
            return; // one sees it first
        isReeling = !Kneels && creatureBody is { HasJustReeled: true, IsGreat: true };
        wayAtFirst = WayNow;
        share = UsualShare;
        float way = WayForImpact * impact * share;
        if (creatureBody.BelongsToAPlayer && WhirlsBall)
            way = MathF.Min(way, WayWithBall);
        if (Kneels)
        {
            (motion, way, share) = (TakeBlowOnKnee(), WayOnKnee, 1f);
        }
        else if (isReeling)
        {
            (motion, way) = ("reels", MathF.Max(way, WayOfReeling * share));
            if (creatureBody.IsGrounded)
                game.EmitDustClouds(creatureBody.Object.Position, creatureBody);
        }
        else if (creatureBody.creature.IsElite)
        {
            float shown = creatureBody.IsBoulder ? ShareOfBosses : ShareOfElites;
            (share, way) = (share * shown, way * shown);
        }
        else if (!creatureBody.BelongsToAPlayer && !creatureBody.IsBoss)
        {
            way += FurtherForFoes / MathF.Max(1f, Motion.Get(motion).Highest("x"));
        }

        BeThrownBy(motion, way, fromX);
    }

    /// <summary>By what has just left his own hand.</summary>
    /// <param name="impact">As of a weapon.</param>
    /// <param name="motion">One of assets/effects/motions.md, below "Giving way".</param>
    internal void BePushedByShot(float impact, string motion)
    {
        (isReeling, wayAtFirst, share) = (false, 0f, UsualShare);
        BeThrownBy(motion, WayForImpact * impact * share, creatureBody.Object.Position.X + (creatureBody.IsFacingEast ? 1f : -1f));
    }

    /// <summary>By a shield: nothing is left of his blow that one would have to see.</summary>
    public void BeParried(float fromX)
    {
        (isReeling, wayAtFirst, share) = (false, 0f, UsualShare);
        bool isFlyer = creatureBody.profile.IsFlyer, losesBalance = creatureBody.creature.ai.IsOpenedByShield;
        if (losesBalance)
            LoseBalance(isParried: true);
        BeThrownBy(isFlyer ? "tumbles" : losesBalance ? "staggers" : "parried", WayOfParried * share, fromX);
    }

    /// <summary>He strikes all the same, and it is the blade that is thrown back. But one sees how heavy it was.</summary>
    public void StandBlow(float fromX, float impact)
    {
        isReeling = false;
        recoil.Reset();
        BeJolted(fromX, impact, isStood: true);
        wound.Play(Motion.Get("isStood"));
        (light, lightsUpAnyway) = (1f, true);
        if (shownIn == Clock.FrameNumber)
            Show(duration: 0f);
    }

    /// <summary>He has lost a third of his health, and one sees him stumble to his knees.</summary>
    public void BeBeatenBack(float fromX)
    {
        (isReeling, wayAtFirst, share, hasRoared) = (true, WayNow, 1f, false);
        beaten.SetNewDuration(BeatenFor);
        game.particles.Play("greatOneFalters", creatureBody.ColliderBottomWorldPosition);
        BeThrownBy("beatenBack", WayOfBeaten, fromX);
    }

    /// <summary>As soon as he has risen.</summary>
    /// <param name="gathersFor">Seconds, at least.</param>
    internal void RoarIn(float seconds, float gathersFor = GathersFor)
    {
        seconds = MathF.Max(seconds, gathersFor);
        if (beaten.IsRunning && !hasRoared)
            seconds = MathF.Min(seconds, SecondsUntilRoar);
        hasRoared = false;
        beaten.SetNewDuration(seconds + BeatenFor - RoarsAfter);
    }

    /// <summary>Where he is led, he has roared by now: he strikes.</summary>
    internal void ForgetRoar()
    {
        if (!WillRoar)
            return;
        beaten.Reset();
        stopped.Reset();
        creatureBody.StopShowingAsSpent();
    }

    /// <summary>He steps into a fight: there is no ring of air, as it throws nobody back.</summary>
    internal void RoarAtHero()
    {
        roaredAt = Clock.Time;
        Roar(SmallRoar);
        ShowEntrance();
    }

    /// <summary>Before that, he goes nowhere.</summary>
    internal bool HasYetToRoar => beaten.IsRunning && (!hasRoared || Clock.Time - roaredAt < RoarsFor);

    /// <summary>Before that, he threatens nobody.</summary>
    internal bool HasYetToThreaten => HasYetToRoar && !StillRoars;

    /// <summary>His roar still sounds, and has thrown back whoever was near.</summary>
    internal bool StillRoars => beaten.IsRunning && hasRoared && Clock.Time - roaredAt is >= RoarsAlone and < RoarsFor;

    /// <summary>
    /// Another third of the fight begins, or he has been struck down before he could do anything: he rises, sooner if somebody goes on striking him, and everybody in the room
    /// knows it.
    /// </summary>
    private void RoarOnceBeaten()
    {
        if (hasRoared || !beaten.IsRunning || creatureBody is not { creature: { IsAlive: true, IsAffectedByStunDebuff: false }, creature.ai.IsCommitted: false })
            return;
        if (SecondsUntilRoar > 0f)
            return;

        (hasRoared, roaredAt) = (true, Clock.Time);
        stopped.Reset(); // he doesn't stand there any more, spent or not
        creatureBody.StopShowingAsSpent();
        if (isReeling && recoil.IsRunning)
            recoil.SetDurationAndPercentageDone(push.Length, MathF.Max(recoil.PercentageDone, 1f - RisesToRoarIn / push.Length));
        creatureBody.ThrowBackHeroes();
        bool beginsThird = creatureBody.PartsLost > thirdsRoared;
        thirdsRoared = creatureBody.PartsLost;
        Roar(beginsThird ? 1f : SmallRoar);
        game.particles.Play("greatOneRoars", creatureBody.CenterPointPosition);
        ShowRoar();
        if (!beginsThird)
            return;
        game.particles.Play("thirdBegins", creatureBody.ColliderBottomWorldPosition);
        game.FeelBlast(creatureBody.CenterPointPosition);
    }

    private void BeThrownBy(string motion, float way, float fromX)
    {
        wayAtFirst = IsThrownOn(fromX) ? StaysThrown * wayAtFirst : 0f;
        isEast = creatureBody.IsFacingX(fromX) != creatureBody.IsFacingEast;
        push = Motion.Get(motion);
        float farthest = MathF.Max(1f, push.Highest("x"));
        roomBehind = FreeWay(isEast, way * farthest * MostFurther) / farthest;
        thrown = MathF.Min(way, roomBehind);
        pressed = way - thrown;
        recoil.SetNewDuration(push.Length);
        FindWhenHeStands();
        if (shownIn == Clock.FrameNumber)
            Show(duration: 0f); // some blows land later than that, and are seen at once all the same
    }

    /// <summary>Whoever has been beaten back stands lower from then on, but for the great: in their last third they rear up.</summary>
    private void Stoop(ref Pose pose)
    {
        int lost = creatureBody.creature.IsElite ? 0 : creatureBody.PartsLost;
        float reared = creatureBody.IsInLastChapter ? Math.Clamp(-beaten.SecondsRemaining / RearsUpIn, 0f, 1f) : 0f;
        if (lost > 0 && stride >= 0.01f && creatureBody.waddler?.legWaddler is { legs: [var leg, ..] })
            pose.Offset.Y -= LimpsWithEach * lost * stride * Math.Clamp(leg.Object.LocalAngle / FullStep, 0f, 1f);
        pose.Lean += float.Lerp(-StoopsWithEach * lost, RearsUp, reared);
        pose.Stretch *= Vector2.Lerp(new Vector2(1f + SinksWithEach * lost, 1f - SinksWithEach * lost), sizeOfReared, reared);
        pose.Leg += StepOfReared * reared;
        pose.FarLeg -= StepOfReared * reared;
    }

    /// <summary>He has come through somebody at whom he looks now, and his figure takes its time to stop.</summary>
    /// <param name="way">Units, or as far as the next wall.</param>
    public void SlidePast(float way) => StandOff(isEast: !creatureBody.IsFacingEast, way);

    /// <summary>His arm is too short for his blow: as long as the blade stays in his foe, he is seen closer to him.</summary>
    /// <param name="way">Likewise.</param>
    public void StepIn(float way) => StandOff(creatureBody.IsFacingEast, way);

    /// <summary>Whoever strikes doesn't hide him: as long as the blow holds him, he is seen beside him, but never in rock, and then glides back.</summary>
    internal void StandClearOf(CreatureBody striker)
    {
        if (creatureBody.creature.IsElite || creatureBody.IsBoss || IsSeenToStrike)
            return;
        var way = creatureBody.CenterPointPosition + creatureBody.glider.Way - striker.CenterPointPosition - striker.glider.Way;
        bool east = creatureBody.Object.Position.X > striker.Object.Position.X;
        float missing = ClearOfStriker - (east ? way.X : -way.X);
        if (missing > 0f && MathF.Abs(way.Y) < ClearOfStriker)
            StandOff(east, MathF.Min(missing, FurthestClear));
    }

    private void StandOff(bool isEast, float way) =>
        creatureBody.glider.StandOff(new Vector2((isEast ? 1f : -1f) * FreeWay(isEast, way), 0f));

    /// <summary>Whoever strikes is seen where he is: his blow begins there.</summary>
    public void StandFast() => recoil.Reset();

    /// <summary>A hero who was tossed about leaps out of it.</summary>
    public void StopTumbling()
    {
        if (recoil.IsRunning && push.Name == "tossed")
            recoil.Reset();
    }

    private float FreeWay(bool isEast, float way)
    {
        var bounds = creatureBody.ColliderBounds;
        float side = isEast ? 1f : -1f;
        var back = new Vector2((isEast ? bounds.Max.X : bounds.Min.X) + creatureBody.glider.Way.X, bounds.Centre.Y);
        return Physics.LineCast(back, back.PlusX(way * side), Layer.Block_Bitmask).First is { } wall ? MathF.Abs(wall.Point.X - back.X) : way;
    }

    private float SecondsSinceBlow => recoil.PercentageDone * push.Length;

    /// <summary>Units to the east.</summary>
    internal float WayNow
    {
        get
        {
            if (!recoil.IsRunning)
                return 0f;
            float most = MathF.Min(roomBehind, thrown * (1f + FurtherInHeap * PlaceInHeap));
            float way = (isEast ? most : -most) * push.At("x", SecondsSinceBlow, 0f);
            float left = wayAtFirst * Math.Clamp((ForgottenAfter - SecondsSinceBlow) / (ForgottenAfter - StaysFor), 0f, 1f);
            return way * left >= 0f && MathF.Abs(left) > MathF.Abs(way) ? left : way;
        }
    }

    /// <summary>From the body to where the figure has been thrown: a blade that strikes the body is seen to strike him.</summary>
    /// <param name="fromX">Where whoever strikes stands: from the other side, he strikes him back to his body.</param>
    public Vector2 WayToFigure(float fromX) => creatureBody.glider.Way.PlusX(IsThrownOn(fromX) ? StaysThrown * WayNow : 0f);

    private bool IsThrownOn(float fromX) => WayNow > 0f == fromX < creatureBody.Object.Position.X;

    private void BeThrown(ref Pose pose)
    {
        if (!recoil.IsRunning)
            return;
        var change = new Pose();
        push.Apply(ref change, SecondsSinceBlow);
        float back = isEast == creatureBody.IsFacingEast ? -1f : 1f; // leans away from the blow
        float free = pressed == 0f ? 1f : thrown / (thrown + pressed);
        float up = change.Offset.Y + HigherInHeap * PlaceInHeap * change.Offset.X;
        float way = WayNow;
        way = creatureBody.WayBeforeFriend(MathF.CopySign(FreeWay(isEast: way > 0f, MathF.Abs(way)), way)); // his body may have come to a wall meanwhile
        pose.Offset += new Vector2(way / creatureBody.flipper.WidthOfFigure, up * share + pressed * UpWall * change.Offset.X);
        pose.Lean += back * share * (change.Lean * free * (creatureBody.IsGrounded ? 1f : LeanInAir) - pressed * LeanFromWall * change.Offset.X);
        pose.Head += back * share * change.Head;
        pose.Arm += share * change.Arm; // of flyers; other arms follow their weapons
        pose.Wing += push.At("wings", SecondsSinceBlow, 0f);
        pose.FarWing += push.At("wings", SecondsSinceBlow, 0f);
        TurnAboutMiddle(ref pose, back * push.At("turn", SecondsSinceBlow, 0f), creatureBody.BelongsToAPlayer ? creatureBody.ColliderBounds.Height * 0.5f : creatureBody.profile.PointOfGrowth.Y);
        pose.Leg += share * change.Leg;
        pose.FarLeg += share * change.FarLeg;
        float press = MathF.Min(MostPressed, pressed * PressedForWay * change.Offset.X);
        pose.Stretch *= (Vector2.One + (change.Stretch - Vector2.One) * share) * new Vector2(1f - press, 1f + 0.7f * press);
    }

    /// <param name="middle">Units above his feet.</param>
    private static void TurnAboutMiddle(ref Pose pose, float degrees, float middle)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
        pose.Lean += degrees;
        pose.Offset += new Vector2(sin, 1f - cos) * middle;
    }

    /// <summary>The ball of a flail strikes where it is seen, so nobody moves it.</summary>
    private bool WhirlsBall => creatureBody.creature.CurrentWeapon is Flail { SecondsUntilBlow: not null };

    private bool IsThrownWithWeapon => (recoil.IsRunning || jolts.IsRunning || winces.IsRunning || creatureBody.creature.IsDucking || letsGo > 0f) && !WhirlsBall;

    /// <summary>Where the hand and what it holds are seen: the weapon belongs to the figure, but doesn't hang on it.</summary>
    private Vector2 Thrown(Vector2 place) => IsThrownWithWeapon ? puppet.Body.ToWorld(puppet.Object.ToLocal(place)) : place;
}
