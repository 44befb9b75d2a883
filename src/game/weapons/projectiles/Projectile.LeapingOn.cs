namespace Cindervale;

// A stun bomb that one of the great has thrown among others: it comes down beside a hero, and leaps on from there to where he stood at the throw.
public partial class Projectile
{
    /// <summary>Seconds from the floor to that place.</summary>
    internal const float LeapsFor = 0.55f;

    private const float TrailOfLeap = 0.8f; // seconds: one sees from where it has come
    private const float BroaderInLeap = 1.6f;
    private const float OffFloor = 0.02f; // units

    private Vector2? leapsTo;
    private bool isOneOfFan;

    /// <param name="from">Where one has seen it last.</param>
    /// <param name="next">There it leaps once, from the floor; null if it bursts where it comes down.</param>
    internal void FlyInFan(Vector2 from, Vector2? next)
    {
        (leapsTo, isOneOfFan) = (next, true);
        Object.Position = positionPreviousFrame = from;
        if (trail == null || trailCore == null)
            return;
        (trail.Seconds, trailCore.Seconds) = (TrailOfLeap, TrailOfLeap);
        (trail.Width, trailCore.Width) = (trail.Width * BroaderInLeap, trailCore.Width * BroaderInLeap);
        trail.Clear(); // it doesn't lead back to his hand
        trailCore.Clear();
    }

    /// <summary>Only off the floor, and not off a wall.</summary>
    private bool LeapsOn(Vector2 contactPoint)
    {
        if (!isOneOfFan || contactPoint.Y > Object.Position.Y)
            return false;
        if (velocity.Y > 0f)
            return true; // it has just done so, and still touches another piece of floor
        if (leapsTo is not { } next)
            return false;
        leapsTo = null;
        var place = new Vector2(Object.Position.X, contactPoint.Y + circleCollider.WorldRadius + OffFloor);
        Object.Position = place;
        Velocity = Game.GetDesiredVelocity(place, next, LeapsFor);
        game.particles.Play("bombLeapsOn", contactPoint);
        PlayBounceSound();
        return true;
    }

    /// <summary>He sees stars, and has no answer to them.</summary>
    private void LetOthersOfFanPass(Creature struck)
    {
        if (!isOneOfFan)
            return;
        foreach (var other in game.dungeonRoom.projectiles)
        {
            if (other == this || !other.isOneOfFan || other.isBeingDestroyed || !WasThrownWith(other))
                continue;
            other.flownThrough = struck.NetID;
            other.ShowDanger();
        }
    }

    private void LeaveFan()
    {
        if (!isOneOfFan)
            return;
        (leapsTo, isOneOfFan) = (null, false);
        if (trail != null && trailCore != null)
            trail.Seconds = trailCore.Seconds = profile.trailDuration;
    }
}
