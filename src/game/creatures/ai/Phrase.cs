namespace Cindervale;

/// <summary>
/// Conducts the foes around a hero. They come in phrases: one-two, then one-two-three, each flame a beat after the one before and, if somebody is there, from the other side. When the
/// last blow is over, all who have struck are open, and those of the next phrase run in meanwhile.
/// </summary>
/// <remarks>Only where several could come, and on the machine that leads them. One of the great has his duel instead, and nobody else comes into it.</remarks>
internal sealed class Phrase(Creature hero)
{
    private const int Longest = 3;
    private const float SingleBelow = 1f / 3f; // of his health

    // Seconds.
    internal const float Beat = 0.2f; // from flame to flame: whom the first strikes is spared by the second
    internal const float Harvest = 0.3f;
    private const float LongestBlow = 1.6f;
    private const float CallsAgainAfter = 0.5f; // if nobody whom it has called comes
    private const float HasYetToComeNear = 6f; // of waiting: whoever could strike from there is called before him
    private const int MostAsked = 5; // at a time

    private const float LosesOpponentIn = 4f; // out of his reach
    private const float BetweenLeapsFromAbove = 4f;

    // Units.
    private const float Near = 10f;
    private const float WithinReach = 4f;
    private const float OtherHeight = 2f;
    private const float BesideHero = 5f, OtherSide = 3f;

    private readonly Creature?[] foes = new Creature?[Longest]; // who have begun
    private int begun, length = 2;
    private int calledNext; // while the last of this one strikes
    private float beganAt = float.NegativeInfinity, callsAt; // game time
    private int conductedIn = -1; // frame
    private Creature? wounded;
    private float reachedAt; // game time
    private float fromAboveAt; // likewise

    /// <summary>The first of it has begun, and the last has yet to strike.</summary>
    internal bool IsOn => begun > 0;

    /// <summary>Several could come.</summary>
    internal bool IsConducted { get; private set; }

    /// <summary>Whom the hero has wounded: a place beside him is his until he falls, or has been out of reach for a while.</summary>
    internal Creature? Opponent => wounded is { IsAlive: true, body: not null } && wounded.Exists() && Clock.Time - reachedAt < LosesOpponentIn ? wounded : null;

    /// <summary>Of several, he stays at the one who is nearest to his end.</summary>
    internal void NoteWound(Creature foe)
    {
        if (Opponent is { } other && other != foe && other.creatureStruct.GetHealthPercentage < foe.creatureStruct.GetHealthPercentage)
            return;
        (wounded, reachedAt) = (foe, Clock.Time);
    }

    internal bool Holds(Creature foe)
    {
        for (int i = 0; i < begun; i++)
        {
            if (foes[i] == foe)
                return true;
        }

        return false;
    }

    /// <summary>Whoever isn't in it yet.</summary>
    internal bool MayBegin(Creature foe) => !IsOn || begun < length && Clock.Time >= beganAt + Beat && !Holds(foe);

    /// <summary>Now and then somebody small comes through the roof: if all did, stones that fly would tell nothing.</summary>
    internal bool MayComeFromAbove => Clock.Time >= fromAboveAt;

    internal void ComesFromAbove() => fromAboveAt = Clock.Time + BetweenLeapsFromAbove;

    /// <summary>He begins to burn.</summary>
    internal void Join(Creature foe)
    {
        if (!IsConducted || begun == Longest || Holds(foe) || hero.duellist == foe)
            return;
        foes[begun++] = foe;
        foe.ai.BeginPhrase();
        beganAt = Clock.Time;
        callsAt = Clock.Time; // the next one is on his way meanwhile
    }

    /// <summary>Once a frame, whoever asks.</summary>
    internal void Conduct()
    {
        if (conductedIn == Clock.FrameNumber)
            return;
        conductedIn = Clock.FrameNumber;
        if (Opponent is { body.CenterPointPosition: var his } && hero.body is { CenterPointPosition: var own } && Vector2.Distance(his, own) < WithinReach)
            reachedAt = Clock.Time;
        CountFoes(out int ready, out int around);
        IsConducted = ready > 1;
        if (!IsConducted)
        {
            (begun, calledNext) = (0, 0);
            if (around > 1 && Clock.Time >= callsAt)
                Call(length); // others stand around, and have no way to him on foot
            return;
        }

        ReplaceWhoHasLeft();
        if (IsOn && !SomebodyStrikes())
        {
            End();
        }
        else if (begun < length)
        {
            if (Clock.Time >= callsAt)
                Call(IsOn ? 1 : length);
        }
        else if (calledNext < NextLength && Clock.Time >= callsAt)
        {
            calledNext += Call(NextLength - calledNext);
        }
    }

    private int NextLength => hero.creatureStruct.GetHealthPercentage < SingleBelow ? 1 : length == Longest ? Longest - 1 : Longest;

    /// <param name="ready">They see him.</param>
    /// <param name="around">Likewise, or there is rock between them.</param>
    private void CountFoes(out int ready, out int around)
    {
        ready = around = 0;
        if (hero is not { IsAlive: true, IsInDuel: false, IsAffectedByStunDebuff: false, body.CenterPointPosition: var there })
            return;
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe != hero.duellist && foe.Exists() && foe is { IsAlive: true, IsIncapacitated: false, body: { } body, ai: { Enabled: true, IsBloat: false } ai } && ai.Opponent == hero
                && Vector2.Distance(body.CenterPointPosition, there) < Near)
            {
                around++;
                ready += ai.Prey == hero ? 1 : 0;
            }
        }
    }

    /// <summary>Nothing comes of his blow: the next one takes his place.</summary>
    private void ReplaceWhoHasLeft()
    {
        for (int i = begun - 1; i >= 0; i--)
        {
            if (foes[i] is { IsAlive: true, ai.HasLeftPhrase: false } foe && foe.Exists())
                continue;
            begun--;
            (foes[i], foes[begun]) = (foes[begun], null);
            callsAt = Clock.Time;
        }
    }

    private bool SomebodyStrikes()
    {
        if (Clock.Time > beganAt + LongestBlow)
            return false;
        for (int i = 0; i < begun; i++)
        {
            if (foes[i] is { IsAlive: true, ai.IsAboutToStrike: true } foe && foe.Exists())
                return true;
        }

        return false;
    }

    /// <summary>All who have struck are open at once, and the next ones come in.</summary>
    private void End()
    {
        for (int i = 0; i < begun; i++)
        {
            if (foes[i] is { IsAlive: true } foe && foe.Exists())
                foe.ai.BeOpenAfterPhrase();
        }

        length = NextLength;
        begun = 0;
        if (calledNext < length)
            Call(length - calledNext);
        calledNext = 0;
    }

    /// <summary>Whoever has waited longest and has a way to him, on foot, in a leap or through the air, in turn from both sides: the first one from where the hero's opponent is not.</summary>
    /// <returns>How many come.</returns>
    private int Call(int count)
    {
        callsAt = Clock.Time + (IsOn ? Beat : CallsAgainAfter);
        var there = hero.body!.CenterPointPosition;
        float side = Opponent is { body.CenterPointPosition.X: var his } ? MathF.Sign(his - there.X) : 0f;
        int called = 0;
        for (int asked = 0; called < count && asked < MostAsked; asked++)
        {
            Creature? next = null;
            float longest = float.PositiveInfinity;
            foreach (var foe in db.faction_dark.CreaturesInFight)
            {
                if (!foe.Exists() || foe is not { IsAlive: true, IsIncapacitated: false, body: { } body, ai: { Enabled: true } ai } || ai.Opponent != hero || !ai.MayBeCalled
                    || Vector2.Distance(body.CenterPointPosition, there) >= Near)
                {
                    continue;
                }

                float since = ai.WaitsSince + ((body.CenterPointPosition.X - there.X) * side > 0f ? CreatureAI.WorthOfOtherSideInPhrase : 0f) + (ai.IsCloseEnoughToAttack ? 0f : HasYetToComeNear);
                if (since < longest)
                    (next, longest) = (foe, since);
            }

            if (next == null)
                break;
            float from = side == 0f ? MathF.Sign(next.body!.CenterPointPosition.X - there.X) : -side;
            if (IsFullOn(from, next))
            {
                next.ai.LetOthersCome();
                continue;
            }

            if (!next.ai.ComesIn(hero, from))
                continue;
            side = from;
            called++;
        }

        return called;
    }

    /// <summary>One comes to each side: whoever would be the second there waits until the first has struck. In narrows, the place of the hero's opponent is his as long as he lives.</summary>
    private bool IsFullOn(float side, Creature next)
    {
        if (next.body is { profile.IsFlyer: true } || next.CurrentWeapon is RangedWeapon)
            return false;
        var there = hero.body!.CenterPointPosition;
        if (Physics.LineCast(there, there.PlusX(-side * OtherSide), Layer.Block_Bitmask).Any)
            return false; // he stands at a wall: all come from here
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe != next && foe.Exists() && foe is { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { } ai } && (ai.HasYetToStrike || foe == Opponent && hero.IsInNarrows)
                && (ai.Landing ?? body.CenterPointPosition) - there is var way && way.X * side > 0f && MathF.Abs(way.X) < BesideHero && MathF.Abs(way.Y) < OtherHeight)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The next one comes from elsewhere than the last, and the first from elsewhere than the hero's opponent.</summary>
    internal bool IsFromElsewhere(Vector2 place)
    {
        if ((begun == 0 ? Opponent : foes[begun - 1]) is not { body.CenterPointPosition: var last } || hero.body is not { CenterPointPosition: var there })
            return false;
        return (place.X - there.X) * (last.X - there.X) < 0f || MathF.Abs(place.Y - last.Y) > OtherHeight;
    }
}

public sealed partial class Creature
{
    /// <summary>Of the foes around this hero.</summary>
    internal Phrase Phrase => field ??= new(this);
}
