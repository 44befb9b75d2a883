namespace Cindervale;

// Whoever outlives three blows in a row is thrown back by more than his own width, so that a row earns ground and time. The great reel, but not
// out of a blow that they have announced. If they are open, they kneel, and each blow of the row drives them further, until they answer (CreatureAI.Exchanging.cs).
public sealed partial class CreatureBody
{
    internal const int BlowsToReel = 3;
    private const float InARow = 1.5f; // seconds from one to the next, at most: enough for a shield in between
    private const float ReelsFor = 0.2f, ReelsLongFor = 0.36f, ReelsLongestFor = 0.75f, HelplessOnKnees = 1.1f; // seconds
    private const float OwesBlowFor = 4f; // seconds, or who can't strike would never give way again
    private const float DrivenBy = 0.45f; // units, by the first blow on one who is open; the second drives him twice as far
    private const float HalfAStep = 0.5f; // units
    private static readonly Vector2 thrownByRow = new(4.2f, 2.8f); // units a second

    private int blowsInARow;
    private bool reelsLongest; // he was open to it, or thrown against a wall
    private int blowsWhileOpen; // of the great, in a row
    private float struckAt = float.NegativeInfinity, reeledAt = float.NegativeInfinity; // game time

    internal bool HasJustReeled => reeledAt == Clock.Time;

    /// <summary>The blow that strikes now is the third of a row.</summary>
    internal bool WillReel => blowsInARow == BlowsToReel - 1 && Clock.Time - struckAt < InARow;

    /// <summary>0 to 1: each blow of a row sounds lower than the one before, and moves him more, until he is thrown.</summary>
    internal float PartOfRow => HasJustReeled && blowsWhileOpen == 0 ? 1f : (float)(HasJustReeled ? blowsWhileOpen : blowsInARow) / BlowsToReel;

    /// <summary>Game time: so long the last blow of a row holds one of the great down.</summary>
    internal float OpenUntil => blowsWhileOpen > 0 ? reeledAt + SecondsOfReeling : float.NegativeInfinity;

    internal float SecondsOfReeling => reelsLongest || !IsGreat && reeledAt == brokenAt ? ReelsLongestFor : IsGreat ? ReelsLongFor : ReelsFor;

    /// <summary>For so long it can only be struck. From its knees, it rises with a blow.</summary>
    internal bool IsHelpless => IsOnItsKnees && Clock.Time - beatenAt < HelplessOnKnees || Clock.Time - reeledAt < SecondsOfReeling && risenAt < reeledAt;

    /// <summary>The hit that he has just taken doesn't stop what he has announced: he stands like a rock, and what struck him is thrown back.</summary>
    internal bool IsFirm => (tell is { Threatens: true } || HasBegunAnswer) && creature.IsAlive && !BelongsToAPlayer && !IsBoss
        && (creature.ai.Enabled || creature.ai.IsSetOnBlow) // elsewhere it may be stopped yet
        || motion.Gathers || creature.ai.ComesThroughFire;

    /// <summary>It strikes back: that comes, also while a ball on a chain is only being lifted and, of one of the great, while another's blow is still in its way.</summary>
    private bool HasBegunAnswer => tell is { IsShowing: true, IsAnswer: true, IsDark: false } && (creature.IsElite || tell is { IsSure: true, IsSeen: true });

    /// <summary>It was thrown or beaten back, and has not struck since: the great fall out of step once, or some would do nothing else until they are dead.</summary>
    private bool OwesBlow => OwesBlowSince(MathF.Max(reeledAt, beatenAt));

    private bool OwesBlowSince(float thrownAt) => Clock.Time - thrownAt < OwesBlowFor && !HasStruckSince(thrownAt);

    /// <param name="time">Game time.</param>
    internal bool HasStruckSince(float time) => tell is { } own && Clock.Time - own.SecondsSinceBlow > time;

    /// <summary>
    /// It pants, sees stars or is spent: whoever has waited for that gets a whole row in, and throws it further than at any other time.
    /// </summary>
    private bool IsOpen => creature.IsElite && (creature.IsAffectedByStunDebuff || creature.ai is { IsOutOfBreath: true } or { IsOffBalance: true, IsSpent: true });

    /// <summary>A row of blows reaches one of the great, and holds him down for a moment after each.</summary>
    internal bool IsHeldOpen => (blowsWhileOpen > 0 || reelsLongest) && Clock.Time - reeledAt < SecondsOfReeling && risenAt < reeledAt;

    /// <summary>One of the great is open, reels or kneels: whoever may choose strikes him now.</summary>
    internal bool IsToBeStruckNow => IsOpen || creature.IsElite && IsHelpless;

    /// <summary>A hero has struck it.</summary>
    /// <returns>Whether it reels. If nothing stops its blow any more, that comes first, and it reels at the next hit.</returns>
    internal bool ReelIfNeeded(float fromX)
    {
        if (BelongsToAPlayer || profile.IsFlyer || IsBloat || creature.ai.GetsOut || creature.Template is { usesAI: false }) // a dummy stays where it was put
            return false;
        if (IsFlung || motion.Gathers && !IsOnItsKnees || creature.ai.Answers) // whoever has just lost a third of his health still gives way to a whole row
            return false;
        bool isHelpless = IsHelpless, comesAnyway = tell is { Threatens: true, IsSure: true } || HasBegunAnswer;
        if (!comesAnyway && (IsOpen || isHelpless && creature.IsElite && (blowsWhileOpen > 0 || IsOnItsKnees)))
            return ReelWhileOpen(fromX);
        bool isBroken = HasJustBroken && !IsGreat; // nothing that he had begun outlives that
        if (isHelpless && !isBroken)
            return false;
        blowsInARow = Clock.Time - struckAt < InARow ? blowsInARow + 1 : 1;
        struckAt = Clock.Time;
        if (!isBroken && (blowsInARow < BlowsToReel || comesAnyway || creature.IsElite && OwesBlow || creature.ai.StandsUnderFire))
            return false;
        Reel();
        if (IsBoss)
            return true;
        if (IsGreat || isBroken)
            game.particles.Play("greatOneFalters", ColliderBottomWorldPosition, size: motion.ShareOfBurst);
        reelsLongest = BeThrown(fromX, thrownByRow * ShareOfGround(fromX));
        return true;
    }

    /// <summary>His blow comes all the same, but each third one that he stands drives him half a step.</summary>
    internal void StepBackUnderRow(float fromX)
    {
        if (struckAt == Clock.Time && blowsInARow % BlowsToReel == 0 && IsGrounded)
            GiveGround(fromX, HalfAStep);
    }

    /// <summary>Each blow of the row drives him further than the one before, until he answers.</summary>
    private bool ReelWhileOpen(float fromX)
    {
        int blow = blowsWhileOpen > 0 && Clock.Time - struckAt < InARow ? blowsWhileOpen + 1 : 1;
        (struckAt, skids) = (Clock.Time, false);
        Reel();
        (blowsWhileOpen, reelsLongest) = (blow, true);
        ground = MathF.CopySign(DrivenBy * blow, Object.Position.X - fromX) * ShareOfGround(fromX);
        return true;
    }

    /// <summary>However open he is, he has taken all that he takes.</summary>
    /// <param name="seconds">Until then, at most.</param>
    internal void AnswerWithRoar(float seconds)
    {
        creature.RemoveCreatureState(CreatureStateID.Stunned);
        motion.RoarIn(seconds, gathersFor: 0f);
    }

    private bool sawStars;

    /// <summary>Stars have held one of the great who had not struck anybody for a while, or never: he rises with his roar, or there would be no fight.</summary>
    private void RiseFromStars()
    {
        bool seesStars = creature.IsAffectedByStunDebuff;
        if (sawStars && !seesStars && creature.IsElite && !profile.IsFlyer && !IsBloat && !HasStruckSince(Clock.Time - OwesBlowFor) && !motion.HasYetToRoar)
            motion.RoarIn(0f);
        sawStars = seesStars;
    }

    /// <summary>The machine that leads him sees him strike: he neither reels nor kneels.</summary>
    internal void EndOpening()
    {
        (blowsWhileOpen, reelsLongest) = (0, false);
        motion.ForgetRoar();
    }

    private void Reel()
    {
        (blowsInARow, blowsWhileOpen, reeledAt, reelsLongest) = (0, 0, Clock.Time, false);
        if (IsGrounded && !IsBoss)
            game.EmitDustClouds(Object.Position, this);
    }
}
