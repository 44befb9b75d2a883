namespace Cindervale;

/// <summary>The way of a ball that nobody aims: it leaves the hand level, falls, and leaps back from the rock that it meets.</summary>
public static class BouncingWay
{
    private const float Near = 0.9f; // units, from the middle of whoever it is meant for
    private const float Step = 0.1f; // seconds
    private const float OffRock = 0.02f; // units: where it touches any, it would meet the same again

    /// <summary>Thrown from a hand.</summary>
    public static bool PassesBy(Vector2 target, Vector2 from, ProjectileProfile ball, ProjectileSpeed speed, bool isBouncy)
    {
        var velocity = ball.initialVelocity * speed.Factor;
        velocity.X = MathF.CopySign(velocity.X, target.X - from.X);
        return PassesBy(target, from, velocity, ball, isBouncy, ball.maxTimeAlive);
    }

    /// <summary>Until it flies away from him.</summary>
    public static bool PassesBy(Vector2 target, Vector2 from, Vector2 velocity, ProjectileProfile ball, bool isBouncy, float withinSeconds)
    {
        float bounce = 1f + (isBouncy ? ball.physicsMaterial_bouncy : ball.physicsMaterial_default).Bounce;
        for (float time = 0f; time < withinSeconds && (target.X - from.X) * velocity.X > -Near * MathF.Abs(velocity.X); time += Step)
        {
            var way = (velocity - new Vector2(0f, Physics.Gravity * Step * 0.5f)) * Step;
            float length = way.Length(), part = 1f;
            var rock = Physics.CircleCast(from, from + way, ball.radius, Layer.Block_Bitmask).First;
            if (rock is { } met)
                part = met.Distance / length;
            float nearest = Math.Clamp(Vector2.Dot(target - from, way) / (length * length), 0f, part);
            if (Vector2.DistanceSquared(from + way * nearest, target) < Near * Near)
                return true;
            from += way * part;
            velocity.Y -= Physics.Gravity * Step * part;
            if (rock is { Normal: var normal })
            {
                velocity -= normal * (bounce * MathF.Min(Vector2.Dot(velocity, normal), 0f));
                from += normal * OffRock;
            }
        }

        return false;
    }
}
