namespace Cindervale;

// When one of the great comes into his duel, the room is his: everybody small in the picture is gone in one leap, one after the other as his roar reaches them. Once he is slain, they come down again, all
// together. So a duel is one, and the fight after it is a crowd's.
// With friends on other machines they stay, and only look on: one of them may fight elsewhere.
public sealed partial class CreatureAI
{
    private const float RoarReachesThem = 0.25f, OneAfterTheOther = 0.5f, TheyComeBackWithin = 0.7f, WaitForNextOfGreat = 5f, LongestAway = 30f; // seconds
    private const int Places = 7; // in that order

    private Creature? leavesRingOf; // the hero who fights there
    private float comesBackAt, duelWasAt, leftAt, staysUntil; // game time

    /// <summary>0 to 1: so late among those who leave, or come back.</summary>
    private float PlaceInOrder => creature.NetID.ushortValue % Places / (float)Places;

    private bool MayLeaveRing => !creature.IsElite && !Body.IsBoss && !Body.IsKitten && creature.creatureStruct.factionID == FactionID.Dark && !creature.IsMinion && !creature.IsNPC && !IsLedByScene && !Body.IsDoingBloatSequence;

    /// <returns>True if it leaps now.</returns>
    private bool LeavesRing()
    {
        if (device.isOnline || !MayLeaveRing || Clock.Time < staysUntil || IsCommitted || Body.IsHelpless || HandIsEmpty || !(Body.IsGrounded || Body.RestsOnSomebody || Body.profile.IsFlyer)
            || FindNearestHero(2f * HalfWidthOfPicture) is not { IsInDuel: true, body.CenterPointPosition: var there } hero
            || Clock.Time - hero.duelBeganAt < RoarReachesThem + PlaceInOrder * OneAfterTheOther)
        {
            return false;
        }

        keepsOutOf = there;
        if (!IsInPicture)
            return false;
        changesGround = false;
        LeaveInOneLeap();
        (leavesRingOf, comesBackAt, duelWasAt) = (hero, 0f, Clock.Time);
        return true;
    }

    /// <summary>Until the last of the great has been slain, or the two have gone on.</summary>
    private void ComeBackIntoRing(Creature hero)
    {
        if (!Body.IsOutOfPicture)
            return;
        bool isLate = Clock.Time - leftAt > LongestAway; // perhaps the two can't get at each other, and nobody else would be left to fight
        bool isThere = !isLate && hero.Exists() && hero is { IsAlive: true, body: not null } && Vector2.Distance(hero.body.CenterPointPosition, Body.PlaceBelow) < FollowsWithin;
        if (isThere && hero.HasDuelWithOther(creature))
            duelWasAt = Clock.Time;
        if (isThere && (duelWasAt == Clock.Time || Clock.Time - duelWasAt < WaitForNextOfGreat && HasNextOfGreat(hero.body!.CenterPointPosition)))
        {
            comesBackAt = Clock.Time + PlaceInOrder * TheyComeBackWithin;
            return;
        }

        if (Clock.Time < comesBackAt)
            return;
        if (isLate)
            staysUntil = Clock.Time + LongestAway;
        leavesRingOf = null;
        opponent = hero.Exists() && hero.IsAlive ? hero : null;
        comesToSide = creature.NetID.ushortValue % Places % 2 == 0 ? -1f : 1f; // in turn: of all who carry as much, the numbers are even, or odd
        var place = Body.PlaceBelow;
        if (!Body.profile.IsFlyer && opponent?.body is { CenterPointPosition: var near } && Vector2.Distance(near, place) < ComesDownAt)
            place = FindPlaceToComeDown(near, further: ComesDownAt) ?? place;
        waryTimer.SetNewDuration(StaysWary);
        Body.ComeDownAt(place);
        if (opponent?.body is { CenterPointPosition.X: var x })
            Body.FacePositionXImmediately(x);
        SendTellState(NetworkMessage_SetCreatureTellState.ComesDown, sendNetworkMessage: true);
    }

    /// <summary>Another of the great is away, and comes down to him as soon as he stands.</summary>
    private static bool HasNextOfGreat(Vector2 hero)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe is { IsElite: true, IsAlive: true, body: { LeavesFight: true } body } && Vector2.Distance(hero, body.PlaceBelow) < FollowsWithin)
                return true;
        }

        return false;
    }

    /// <summary>The hero whom it sees has a duel with one of the great, or has yet to come out to it: it keeps quiet, whatever it fights with.</summary>
    internal bool IsKeptOut => !creature.IsElite && (visiblePlayerCreature ?? opponent) is { IsInDuel: true } || LetsHeroComeOut;

    private bool LeavesDuelToOther => IsSecond || IsKeptOut;
}

public sealed partial class Creature
{
    private const float EndOfRing = 7f; // units
    private const float KeepsRingFor = 3f; // seconds without a threat or a blow

    /// <summary>One of the great fights him, in his last third from wherever he does: nobody small comes between them.</summary>
    internal bool IsInDuel => ToDuellist is var away && (duellist is { body.IsInLastChapter: true } ? away < float.PositiveInfinity : Clock.Time - duellistFightsAt < KeepsRingFor && away < EndOfRing);
}
