namespace Cindervale;

// A stun bomb that one of the great has thrown among others: it comes down beside a hero, and leaps on at him from there.
public partial class Projectile
{
    /// <summary>Seconds from the floor to where he stands then.</summary>
    internal const float LeapsFor = 0.55f;

    private const float TrailOfLeap = 0.8f; // seconds: one sees from where it has come
    private const float BroaderInLeap = 1.6f;
    private const float OffFloor = 0.02f; // units

    private bool leapsOn, isOneOfFan;

    /// <param name="from">Where one has seen it last.</param>
    /// <param name="leaps">It does so once, from the floor; else it bursts there.</param>
    internal void FlyInFan(Vector2 from, bool leaps)
    {
        (leapsOn, isOneOfFan) = (leaps, true);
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
        if (!leapsOn || targetCreature?.body is not { } hero || !hero.Exists())
            return false;
        leapsOn = false;
        var place = new Vector2(Object.Position.X, contactPoint.Y + circleCollider.WorldRadius + OffFloor);
        Object.Position = place;
        Velocity = Game.GetDesiredVelocity(place, hero.CenterPointPosition, LeapsFor);
        game.particles.Play("bombLeapsOn", contactPoint);
        PlayBounceSound();
        return true;
    }

    private void LeaveFan()
    {
        if (!isOneOfFan)
            return;
        leapsOn = isOneOfFan = false;
        if (trail != null && trailCore != null)
            trail.Seconds = trailCore.Seconds = profile.trailDuration;
    }
}
