namespace Cindervale;

// Whoever outlives three blows in a row is thrown back by more than his own width, so that a row earns ground and time. The great reel, but not
// out of a blow that they have announced.
public sealed partial class CreatureBody
{
    internal const int BlowsToReel = 3;
    private const float InARow = 1.5f; // seconds from one to the next, at most: enough for a shield in between
    private const float ReelsFor = 0.2f, ReelsLongFor = 0.36f, ReelsLongestFor = 0.75f, HelplessOnKnees = 1.1f; // seconds
    private const float OwesBlowFor = 4f; // seconds, or who can't strike would never give way again
    private static readonly Vector2 thrownByRow = new(4.2f, 2.8f), thrownWhileOpen = new(5.4f, 3.2f); // units a second

    private int blowsInARow;
    private bool reelsLongest; // he was open to it, or thrown against a wall
    private bool takesRow; // he was open, and stays where he is until the last blow of a row throws him
    private float struckAt = float.NegativeInfinity, reeledAt = float.NegativeInfinity; // game time

    internal bool HasJustReeled => reeledAt == Clock.Time;

    /// <summary>0 to 1: each blow of a row sounds lower than the one before, and moves him more, until he is thrown.</summary>
    internal float PartOfRow => HasJustReeled ? 1f : (float)blowsInARow / BlowsToReel;

    internal float SecondsOfReeling => reelsLongest ? ReelsLongestFor : IsGreat || reeledAt == brokenAt ? ReelsLongFor : ReelsFor;

    /// <summary>For so long it can only be struck. From its knees, it rises with a blow.</summary>
    internal bool IsHelpless => (Clock.Time - beatenAt < HelplessOnKnees || Clock.Time - reeledAt < SecondsOfReeling) && !creature.ai.BreaksOut;

    /// <summary>The hit that he has just taken doesn't stop what he has announced: he stands like a rock, and what struck him is thrown back.</summary>
    internal bool IsFirm => tell is { Threatens: true } && creature.IsAlive && !BelongsToAPlayer && !IsBoss
        && (creature.ai.Enabled || creature.ai.IsSetOnBlow); // elsewhere it may be stopped yet

    /// <summary>It was thrown or beaten back, and has not struck since: the great fall out of step once, or some would do nothing else until they are dead.</summary>
    private bool OwesBlow => OwesBlowSince(MathF.Max(reeledAt, beatenAt));

    private bool OwesBlowSince(float thrownAt) => Clock.Time - thrownAt < OwesBlowFor && !HasStruckSince(thrownAt);

    /// <param name="time">Game time.</param>
    internal bool HasStruckSince(float time) => tell is { } own && Clock.Time - own.SecondsSinceBlow > time;

    /// <summary>
    /// It pants, sees stars or has lost its balance: whoever has waited for that gets a whole row in, and throws it further than at any other time.
    /// </summary>
    private bool IsOpen => creature.IsElite && (creature.IsAffectedByStunDebuff || creature.ai is { IsOutOfBreath: true } or { IsOffBalance: true });

    /// <summary>One of the great is open, reels or kneels: whoever may choose strikes him now.</summary>
    internal bool IsToBeStruckNow => IsOpen || creature.IsElite && IsHelpless;

    /// <summary>A hero has struck it.</summary>
    /// <returns>Whether it reels. If nothing stops its blow any more, that comes first, and it reels at the next hit.</returns>
    internal bool ReelIfNeeded(float fromX)
    {
        if (BelongsToAPlayer || profile.IsFlyer || IsBloat || creature.Template is { usesAI: false }) // a dummy stays where it was put
            return false;
        bool isHelpless = IsHelpless;
        if (isHelpless && !takesRow)
            return false;
        blowsInARow = Clock.Time - struckAt < InARow ? blowsInARow + 1 : 1;
        struckAt = Clock.Time;
        if (isHelpless || IsOpen)
            game.particles.Play("openOneIsStruck", CenterPointPosition);
        if (isHelpless)
        {
            if (blowsInARow < BlowsToReel)
                return false;
            Reel(fromX, thrownWhileOpen);
            return true;
        }

        bool isBroken = HasJustBroken && !IsGreat; // nothing that he had begun outlives that
        bool isOpen = IsOpen;
        if (!isBroken && (blowsInARow < BlowsToReel && !isOpen || tell is { Threatens: true, IsSure: true } || creature.IsElite && OwesBlow))
            return false;
        Reel(fromX, isOpen ? Vector2.Zero : thrownByRow);
        if (isOpen)
            (blowsInARow, takesRow, reelsLongest) = (1, true, true);
        return true;
    }

    private void Reel(float fromX, Vector2 velocity)
    {
        (blowsInARow, reeledAt, reelsLongest, takesRow) = (0, Clock.Time, false, false);
        if (IsBoss)
            return;
        if (IsGreat)
            game.particles.Play("greatOneFalters", ColliderBottomWorldPosition);
        else if (IsGrounded)
            game.EmitDustClouds(Object.Position, this);
        if (velocity != Vector2.Zero)
            reelsLongest = BeThrown(fromX, velocity * ShareOfGround(fromX));
    }
}
