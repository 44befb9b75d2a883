namespace Cindervale;

// How far a hero flies depends on whoever has struck him, and on what with: nobody throws him as far as one of the great, who hurls him with whatever he has.
public sealed partial class CreatureBody
{
    private const float RoomToBeTossed = 1f; // units above his head
    private const float ThrownUpByShot = 4.2f; // units a second
    private static readonly float[] roomBehindShot = [2.4f, 1.6f], roomPastFeet = [2.8f, 2f]; // units, and he slides on
    private static readonly (float Side, float Up)[] pastFeet = [(-1f, ThrownFlat)]; // below what hangs there
    private const float HeightOfHurl = HurledUp * HurledUp / (2f * Physics.Gravity); // units

    /// <summary>In the air since one of the great has struck him: no other force has a part in that.</summary>
    internal bool IsHurled => hurledTo != null;

    /// <summary>His middle: where he is, or will come down.</summary>
    internal Vector2 PlaceAfterHurl => hurledTo ?? CenterPointPosition;

    /// <summary>No floor holds him, and there is room for his figure to fly up: struck from above, it would fly at what has struck it.</summary>
    /// <param name="from">Where the blow came from.</param>
    internal bool IsStruckUp(Vector2 from)
    {
        var own = ColliderBounds;
        var head = own.Centre with { Y = own.Max.Y };
        return !IsGrounded && from.Y < head.Y && !Physics.LineCast(head, head.PlusY(RoomToBeTossed), Layer.Block_Bitmask).Any;
    }

    /// <summary>There others make room already. Null if he steers himself, or only flies up.</summary>
    private Vector2? ComesDownAt => thisRigidbody.Velocity.X != 0f ? hurledTo : null;

    /// <param name="from">Where the blow, the shot or the burst was.</param>
    internal void BeThrownByWeapon(CreatureBody striker, Vector2 from, bool isHeavy)
    {
        if (IsHurled) // a roar, mostly: a shot from behind would leave him beside whoever has roared
            return;
        float centre = CenterPointPosition.X;
        switch (striker.creature.CurrentWeapon)
        {
            case Flail when striker.IsGreat:
            case MeleeWeapon and not Flail when striker.creature.ai.HurlsHeroes || isHeavy && striker.IsGreat:
                FlyOffFrom(striker);
                break;
            case MeleeWeapon and not Flail when isHeavy:
                BeThrownClearOf(striker);
                break;
            case RangedWeapon { IsLobbed: var isLobbed } when striker.creature.IsElite:
                bool isHeavyShot = striker.creature.ai.WayOfBlow == WayOfTheGreat.Rush;
                BeHurled(centre < (isLobbed ? from : striker.CenterPointPosition).X ? -1f : 1f, striker, isHeavyShot ? roomToBeHurled : roomBehindShot, isHeavyShot ? HurledUp : ThrownUpByShot);
                break;
        }
    }

    /// <summary>Far away from one of the great or, with a wall, a pit or a trap behind him, as far as there is room, or past him; if there is none at all, up. Right under a trap only his figure tumbles.</summary>
    private void FlyOffFrom(CreatureBody great)
    {
        float away = CenterPointPosition.X < great.CenterPointPosition.X ? -1f : 1f, lowest = great.ColliderBounds.Min.Y - DeeperThanGreat;
        if (creature.CurrentWeapon is MeleeWeapon and not Flail and var blade)
            blade.ResetToDefaultState(); // its stroke would carry him back
        creature.RemoveCreatureState(CreatureStateID.LeapingTowardsTarget);
        if (BeHurled(away, great, roomToBeHurled, HurledUp))
            return;
        SlipPastFoesWithin(ReachOfRoar);
        if (FliesOff(overGround, away, lowest, roomBeforeRoar) || FliesOff(pastFeet, away, lowest, roomPastFeet) || FliesOff(overGround, away, lowest, roomBetweenTraps))
            return;
        var own = ColliderBounds;
        thisRigidbody.Velocity = Vector2.Zero;
        if (game.dungeonRoom.FindTrapInWay(own.With(Moved(own, new Vector2(0f, HeightOfHurl)))) == null)
            (hurledTo, thisRigidbody.Velocity) = (own.Centre, new Vector2(0f, HurledUp));
    }
}
