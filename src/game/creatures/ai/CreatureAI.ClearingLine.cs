namespace Cindervale;

// A hero moves on while somebody aims at him, perhaps behind an edge. Nobody shoots the rock before his own feet: before he flashes, he leaps to where nothing lies between them, and
// shoots from the air.
public sealed partial class CreatureAI
{
    private const float LeapsToAimBefore = 0.42f, LeapsToAimUntil = 0.18f; // seconds before his shot
    private const float FarthestFloor = 8f; // units below him

    /// <summary>Units towards the hero, and up.</summary>
    private static readonly Vector2[] placesToAimFrom =
        [new(1.5f, 0.4f), new(3f, 0.4f), new(0f, 1.8f), new(1.5f, 1.8f), new(4.2f, 0.6f), new(3f, 1.8f), new(0f, 2.8f), new(-1.5f, 1.8f), new(-3f, 0.6f)];

    /// <summary>At whom it aims: whoever burns also at a hero whom an edge hides from him.</summary>
    internal Creature? Aim => visiblePlayerCreature ?? (Body.tell is { Threatens: true } && opponent is { IsAlive: true } hidden && hidden.Exists() ? hidden : null);

    private void LeapToAim()
    {
        if (Weapon is not RangedWeapon { AI.needsClearLineOfSight: true, IsElementalStaff: false }
            || Body.tell is not { Threatens: true, SecondsLeft: > LeapsToAimUntil and < LeapsToAimBefore and var left } || !Body.IsGrounded || !jumpTimer.IsDone
            || cheats.enemiesStandStill.isEnabled || Aim?.body is not { CenterPointPosition: var hero } || IsFree(Centre, hero) || ShootsFromBelow(hero)
            || ShootsFromLeap && (IsFreeLeap(HighLeap, hero) || IsFreeLeap(LowLeap, hero)))
        {
            return;
        }

        var centre = Centre;
        foreach (var place in placesToAimFrom)
        {
            var way = place with { X = MathF.CopySign(place.X, (hero.X - centre.X) * place.X) };
            if (!CanAimFrom(centre, centre + way, hero))
                continue;
            jumpTimer.SetNewDuration(JumpPause);
            jumpedAt = Clock.Time;
            pouncesAt = way.X / left;
            Body.Leap(new Vector2(pouncesAt, way.Y / left + Body.Fall * left * 0.5f));
            return;
        }
    }

    private bool CanAimFrom(Vector2 centre, Vector2 place, Vector2 hero) =>
        Vector2.Distance(place, hero) > LandsBesideHero && HasRoomToFly(place, hero) && HasRoomToFly(centre, place) && !MeetsTrap(centre, place)
        && Physics.LineCast(place, place.PlusY(-FarthestFloor), Layer.Block_Bitmask).First is { } floor
        && !MeetsTrap(place, floor.Point.PlusY(HalfABodyOnGround));
}
