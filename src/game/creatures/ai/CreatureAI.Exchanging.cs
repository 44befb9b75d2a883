namespace Cindervale;

// A duel with one of the great is a row of exchanges: he attacks; if nothing comes of it, he is open for two blows, or for three if his heaviest, stars or a lost third of his health have brought him down; and the last of them he answers at once,
// whatever has opened him. Whoever stands beside him is thrown clear by his roar, and sees the next blow burn before he has landed. At whoever strikes from afar, he comes.
public sealed partial class CreatureAI
{
    private const int BlowsOfExchange = 2, BlowsOnKnee = 3;
    private const float OneBlow = 0.12f; // seconds: what strikes twice within that counts once
    private const float FeelsBlowFor = 0.08f, FeelsLossFor = 0.35f; // seconds until he roars: one sees what has struck him, or a third of his health break off him
    private const float AnswersFor = 2.5f; // seconds, at most: who finds no way to strike roars once more

    private int blowsOfExchange, mostOfExchange; // that he has taken since he has struck, and that he takes
    private float countedAt = float.NegativeInfinity, answeredAt = float.NegativeInfinity; // game time

    /// <summary>From his roar to his blow: nothing throws or holds him, or two heroes would.</summary>
    internal bool Answers => Clock.Time - answeredAt < AnswersFor && !Body.HasStruckSince(answeredAt);

    /// <summary>On all machines, as each one throws its own heroes. Not of flyers, who have no answer, and would only cut anew.</summary>
    private void CountExchange()
    {
        if (!creature.IsElite || Body.profile.IsFlyer || Clock.Time - countedAt < OneBlow)
            return;
        if (Clock.Time - countedAt > RemembersBlow || Body.HasStruckSince(countedAt))
            blowsOfExchange = 0;
        mostOfExchange = IsDown ? BlowsOnKnee : blowsOfExchange == 0 ? BlowsOfExchange : mostOfExchange;
        countedAt = Clock.Time;
        CountBlowThere();
        if (IsBloat || Body.tell is { Threatens: true } || Answers && !Body.motion.WillRoar || ++blowsOfExchange < mostOfExchange) // it stamps; he answers already
            return;
        answeredAt = Clock.Time;
        if (Body.motion.WillRoar || Body.HasHeroInRoar)
            Body.AnswerWithRoar(Body.HasJustBroken ? FeelsLossFor : FeelsBlowFor);
        else if (Enabled)
            ComeAtOnce();
    }

    /// <summary>By his heaviest blow, by stars, or by what he has lost: a quick weapon gets one more in.</summary>
    private bool IsDown => Body.IsOnItsKnees || creature.IsAffectedByStunDebuff || IsOffBalance && IsSpent;

    /// <summary>Game time: a hero has struck him.</summary>
    internal float StruckAt => countedAt;

    /// <summary>No roar reaches that far.</summary>
    private void ComeAtOnce()
    {
        if (IsCommitted)
            return;
        LoseStep(0f);
        FindBalance();
        comesOnAgain = true;
    }
}
