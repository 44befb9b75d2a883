namespace Cindervale;

// Between his opening and his next blow, one of the great is never without a threat: his way to the hero is his wind-up. He burns from the first picture of his leap on, a mark shows where he
// comes down, and his blow comes as he lands, whatever the hero does meanwhile. Where he can't see the hero, he leaps on from ledge to ledge until he can.
public sealed partial class CreatureAI
{
    private const float StrikesFromLanding = 5f; // units to the hero
    private const float LandsAt = 1.9f; // units from the hero's middle
    private const float LeastOpening = 0.6f, LetsHeroGetUpFor = 1.5f; // seconds; the second one after a heavy blow
    private const float RisesAgainFor = 0.35f; // seconds: who strikes from the top of a leap bounces off the floor for it

    private bool strikesFromThere; // his way has been his wind-up

    /// <summary>It is his duel: he looks on at nothing.</summary>
    private bool ComesOn => creature.IsElite && !IsSecond && !IsBloat && !Body.IsBoss && !Body.profile.IsFlyer;

    /// <summary>He waits for no small one, and they make room where he comes down.</summary>
    private bool FightsDuel => creature.IsElite && !IsSecond && (visiblePlayerCreature ?? opponent) is { } hero && hero.duellist == creature;

    /// <summary>His blow comes at the end of that way.</summary>
    /// <param name="end">Of that way.</param>
    /// <param name="seconds">For which it takes him.</param>
    /// <param name="takesRun">From there he leaps into his blow.</param>
    private void ThreatenOnWay(Vector2 end, float seconds, bool takesRun = false)
    {
        if (!ComesOn || state != CreatureAIState.Pursuing || IsCommitted || HandIsEmpty || !WeaponIsReady || HasToBreathe || device.IsOffline && !CreatureTracker.IsSeen(Centre))
            return;
        CanSeeEnemyCreature(Check.FrontAndBehind);
        if ((visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { CenterPointPosition: var there } } hero || !hero.Exists() || !FightsDuel
            || Vector2.Distance(end, there) > (Weapon is RangedWeapon ? EndOfLine : StrikesFromLanding) || Weapon is RangedWeapon && !IsFree(end, there))
        {
            return;
        }

        StartTell(sendNetworkMessage: true);
        if (Body.tell is not { IsShowing: true })
            return;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        strikesFromThere = !takesRun;
        seconds = MathF.Max(seconds + (ShootsFromLeap ? RisesAgainFor : 0f), TellDuration);
        tellTimer.SetNewDuration(seconds);
        promisedFor = Clock.Time + seconds;
        Body.tell.Lasts = MathF.Max(seconds + WindUp, CreatureTell.FlameDuration);
    }

    /// <summary>An opening that no hero is near enough to use is none: he comes after him.</summary>
    private void GoAfterHero()
    {
        if (!IsOutOfBreath || !ComesOn || !FightsDuel || restTimer.SecondsElapsed < LeastOpening || Clock.Time < hurtHeroWithAllAt + LetsHeroGetUpFor
            || visiblePlayerCreature is { body.CenterPointPosition: var hero } && Vector2.Distance(Centre, hero) < SecondLine + Approach)
        {
            return;
        }

        breathesUntil = Clock.Time;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
    }

    /// <summary>On the floor of the hero, he comes down where his blade reaches him, if there is floor.</summary>
    private Vector2 AtArmsLengthOf(Vector2 place)
    {
        if (!ComesOn || Weapon is RangedWeapon or Katana or ScytheWeapon || (visiblePlayerCreature ?? opponent)?.body is not { CenterPointPosition: var hero } || MathF.Abs(place.Y - hero.Y) > HalfABody
            || MathF.Abs(place.X - hero.X) is var distance && (distance < LandsAt || distance > SecondLine))
        {
            return place;
        }

        var beside = place with { X = hero.X + MathF.CopySign(LandsAt, place.X - hero.X) };
        return game.dungeonRoom.astarGrid is { } grid && grid.IsFloor(grid.GetCellAt(beside)) && !game.dungeonRoom.Endangers(Box.Around(beside, Body.ColliderBounds.Size)) ? beside : place;
    }

    /// <summary>He can't strike from here: no way on foot is as fast as a leap, nor as much to be feared.</summary>
    private bool LeapsOn => ComesOn && !LooksOn && restTimer.SecondsRemaining < RestsInFlight && !CanStrikeFromHere
        && !(Weapon is RangedWeapon or Katana && visiblePlayerCreature is { body.CenterPointPosition: var hero } && Vector2.Distance(Centre, hero) < NeedsRoomOf); // who is too near for his own shot
}
