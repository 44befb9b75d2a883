namespace Cindervale;

// One of the great who shoots, throws or casts wants no hero at arm's length. So before he threatens anybody who hasn't struck him, he makes
// room: he leaps back, and burns on his way down, or, where there is no place for that, throws the hero back with a roar, and shoots into the room that he has won. Nor does anybody
// great lift a blade over a hero who stands in his figure, in a pit or before a wall: he roars first, and goes after him. A katana
// takes its owner past the hero, and a ball flies over him: neither needs that.
public sealed partial class CreatureAI
{
    private const float NeedsRoomOf = 3.2f; // units to a hero
    private const float BeginsBefore = 0.6f; // seconds: he uses the end of his rest for it
    private const float BetweenRoars = 6f; // seconds, or he would do nothing else in a den

    private float madeRoomAt = float.NegativeInfinity, roaredForRoomAt = float.NegativeInfinity; // game time

    /// <summary>Which nobody does at arm's length.</summary>
    private bool ThrowsBombs => Weapon is RangedWeapon { IsLobbed: true };

    /// <summary>He shoots down from a leap, or a staff comes down on whoever stands there.</summary>
    private bool ShootsBeside(Vector2 hero) => ShootsFromLeap || Weapon is ElementalStaff && MathF.Abs(hero.Y - Centre.Y) < HeightOfStep;

    private bool ShootsFromAfar => ComesOn && Weapon is RangedWeapon && (Way == WayOfTheGreat.Row || Way == WayOfTheGreat.Feat && Weapon is not BoomerangWeapon);

    /// <summary>Once for each attack: whoever comes after him at once has earned his place there.</summary>
    /// <returns>True if he does so now, and threatens nobody before that.</returns>
    private bool MakesRoom()
    {
        if (Weapon is null || IsBloat || !creature.IsElite || Body.IsBoss || IsSecond || state != CreatureAIState.Pursuing || madeRoomAt >= threatenedAt
            || restTimer.SecondsRemaining > BeginsBefore || IsOutOfBreath || IsOutOfStep || HandIsEmpty
            || visiblePlayerCreature is not { IsAffectedByStunDebuff: false, body: { IsHurled: false, CenterPointPosition: var hero } body } || !CanLeap)
        {
            return false;
        }

        if (RoarsIntoPit(body))
            return true;
        if (Weapon is Flail or MeleeWeapon { hunterMarkAoeModule: not null })
            return false;
        if (Weapon is not RangedWeapon)
            return Body.HasInFigure(body) && RoarsForRoom();
        if (Vector2.Distance(Centre, hero) > NeedsRoomOf || ShootsBeside(hero) || BlowsInARow > 0) // whoever strikes him has his answer there
            return false;
        var place = ShootsFromAfar && FindGroundToShoot(hero) is { } far ? far : FindLanding(Centre, Centre, least: FarthestDrop, lowest: -1, awayFrom: hero); // a duel stays on one floor
        if (place is { } back && MathF.Abs((FindColumn(Centre, back) ?? Centre.X) - Centre.X) >= AtColumn)
            place = null; // from under an edge, he would come out towards the hero first
        madeRoomAt = Clock.Time;
        if (place is { } free)
        {
            justGotHitTimer.Reset(); // or he would fall back at once
            LeapTo(Centre, free);
            getsOut = Flies; // no blow ends that
            return true;
        }

        return RoarsForRoom();
    }

    private bool RoarsForRoom(float again = BetweenRoars)
    {
        if (Clock.Time - roaredForRoomAt < again)
            return false;
        roaredForRoomAt = Clock.Time;
        Body.motion.RoarIn(0f);
        SendTellState(NetworkMessage_SetCreatureTellState.Gathers, sendNetworkMessage: true);
        return true;
    }
}
