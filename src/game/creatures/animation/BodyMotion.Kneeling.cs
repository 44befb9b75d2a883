namespace Cindervale;

// One of the great who is struck down is on one knee, whatever has brought him there: so one picture tells that he is to be struck now. Each blow is seen on him, and he stays there.
// Then light gathers in him, and he breaks free. Nothing else bends him meanwhile, so he is always seen whole.
public sealed partial class BodyMotion
{
    internal const float GathersFor = 0.45f; // seconds before he roars: time to raise a shield, or to step out of his arms

    private const float GoesDownIn = 0.1f, GetsUpIn = 0.13f; // seconds
    private const float LongestHop = 0.35f; // seconds: a shield throws him off the floor for a moment
    private const float StruckFirst = 0.1f; // seconds: one sees what has stopped him before he goes down
    private const float WayOnKnee = 0.34f; // units, for each blow: the rest he really goes
    private const float FarKnee = 30f; // degrees, behind the near one
    private const float PropOfKnee = -12f; // degrees of the weapon on which he leans
    private const float KneelsBy = 0.62f; // of the length of his legs
    private const float SizeOnKnee = 1.14f; // of all of him: also down there he is the great one
    private const float MostBent = 20f, MostBentFace = 32f; // degrees: whoever is struck there doesn't fall over
    private const float InFloor = 0.12f; // units, of his weapon
    private const float BetweenSparks = 0.05f; // seconds

    private float knelt; // 0 to 1
    private float kneelsFor; // seconds
    private float sparksAt; // game time
    private float onFloorAt = float.NegativeInfinity; // likewise
    private bool isLit; // by what gathers

    /// <summary>He was struck while he was open, sees stars, or has yet to break free.</summary>
    internal bool Kneels => creatureBody is { creature: { IsElite: true, IsAlive: true }, IsBloat: false, profile.IsFlyer: false, tell: not { Threatens: true } }
        && !roar.IsPlaying && Clock.Time - onFloorAt < LongestHop
        && (creatureBody.creature.IsAffectedByStunDebuff || creatureBody.IsHeldOpen || WillRoar || knelt > 0f && stopped.IsRunning && !float.IsPositiveInfinity(steamsAt));

    /// <summary>Light gathers in him: he rises in a moment, and no blow moves him any more.</summary>
    internal bool Gathers => WillRoar && SecondsUntilRoar <= GathersFor && creatureBody is { creature: { IsAlive: true, IsAffectedByStunDebuff: false } };

    /// <summary>He will rise with his roar.</summary>
    internal bool WillRoar => beaten.IsRunning && !hasRoared;

    private float SecondsUntilRoar => beaten.SecondsRemaining - (BeatenFor - RoarsAfter);

    private void Kneel(ref Pose pose)
    {
        if (creatureBody.isGrounded)
            onFloorAt = Clock.Time;
        bool kneels = Kneels;
        ShowStrength(kneels && Gathers ? 1f - MathF.Max(0f, SecondsUntilRoar) / GathersFor : 0f);
        kneelsFor = kneels ? kneelsFor + Clock.FrameDelta : 0f;
        knelt = Math.Clamp(knelt + (!kneels ? -Clock.FrameDelta / GetsUpIn : kneelsFor > StruckFirst ? Clock.FrameDelta / GoesDownIn : 0f), 0f, 1f);
        if (knelt == 0f)
        {
            StopStruggling();
            return;
        }

        var down = OnOneKnee(Clock.Time);
        Struggle(ref down);
        if (Gathers)
        {
            float gathered = GathersFor - MathF.Max(0f, SecondsUntilRoar);
            Motion.Get("gathersStrength").Apply(ref down, gathered);
            down.Offset.X += Trembles * MathF.Sin(Clock.Time * BeatOfTrembling) * gathered / GathersFor;
        }

        BeThrown(ref down);
        down.Lean = Math.Clamp(down.Lean, -MostBent, MostBent);
        down.Head = Math.Clamp(down.Lean + down.Head, -MostBentFace, MostBentFace) - down.Lean;
        float share = knelt * knelt * (3f - 2f * knelt);
        var flash = pose.Flash.A > 0f ? pose.Flash : down.Flash;
        pose = Pose.Between(pose, down, share) with { Flash = flash };
        ShowGathering();
    }

    private Pose OnOneKnee(float seconds)
    {
        var down = puppet.Rest;
        down.Stretch = Vector2.One;
        var motion = Motion.Get("isOnOneKnee");
        motion.Apply(ref down, seconds % motion.Length);
        down.Stretch *= SizeOnKnee;
        down.FarLeg -= FarKnee;
        down.Offset.Y -= LegsBentBy;
        return down;
    }

    /// <summary>Units by which he is lower on bent knees.</summary>
    private float LegsBentBy => KneelsBy * ((puppet[PuppetPart.Torso]?.LocalPosition.Y ?? 0f) + (puppet[PuppetPart.Leg]?.LocalPosition.Y ?? 0f));

    /// <summary>He leans on it, and it rests on the floor.</summary>
    private void PropUpOn(Weapon weapon, float share)
    {
        float below = creatureBody.ColliderBottomWorldPosition.Y - InFloor - weapon.look.WorldBounds.Min.Y;
        if (below > 0f)
            weapon.wrist.Position = weapon.wrist.Position.PlusY(below * share);
    }

    /// <param name="gathered">From 0 to 1.</param>
    private void ShowStrength(float gathered)
    {
        if (gathered > 0f || isLit)
            creatureBody.tell?.Gather(gathered);
        isLit = gathered > 0f;
    }

    private void ShowGathering()
    {
        if (!Gathers || Clock.Time < sparksAt)
            return;
        sparksAt = Clock.Time + BetweenSparks;
        game.particles.Play("greatOneGathers", creatureBody.CenterPointPosition);
    }
}
