namespace Cindervale;

// Everything that throws something about.
public sealed partial class Game
{
    private const float ShortestFlight = 0.01f; // seconds
    private const float TooCloseForADirection = 0.00001f;
    private const float ForceOnGibs = 0.5f;

    /// <summary>How fast something must be thrown to come down on a target after that time.</summary>
    public static Vector2 GetDesiredVelocity(Vector2 origin, Vector2 target, float timeToTarget)
    {
        float time = MathF.Max(timeToTarget, ShortestFlight);
        var way = target - origin;
        return new Vector2(MathF.Abs(way.X) > TooCloseForADirection ? way.X / time : 0f, time * Physics.Gravity / 2f + way.Y / time);
    }

    /// <summary>An explosion stirs whatever lies around.</summary>
    public void MakeGibsFly(Vector2 position, float radius)
    {
        foreach (var gib in Physics.InCircle(position, radius, Layer.Gibs))
            MakeGibFly(position, radius, gib, ForceOnGibs);
    }

    public void MakeGibFly(Vector2 position, float radius, Collider gib, float force)
    {
        if (gib.Body is { } body)
            _MakeRigidbodyFly(position, radius, body, force, extraUpwardForce: 0f, isStanding: false);
    }

    /// <summary>The further away inside the radius, the stronger: what lies right in the middle only hops.</summary>
    public void _MakeRigidbodyFly(Vector2 position, float radius, Body body, float force, float extraUpwardForce, bool isStanding)
    {
        var way = body.Position - position;
        float distance = way.Length();
        float strength = radius == 0f ? 0f : Math.Clamp(distance / radius, 0f, 1f) * force;
        var direction = distance > TooCloseForADirection ? way / distance : Vector2.Zero;
        float upward = body.Object.Layer switch
        {
            Layer.Gib_Treasure => 0.3f,
            Layer.Gib_BodyPartOrDebris => 0f,
            Layer.Creature when !isStanding || body.Velocity.Y > 0f => CurrentRuleset.OnHitCreature_UpwardForceIfMidAir,
            Layer.Creature => CurrentRuleset.OnHitCreature_UpwardForceIfGrounded,
            _ => 1.5f,
        };
        body.ApplyImpulse(direction * strength + new Vector2(0f, upward + extraUpwardForce), position);
    }

    /// <inheritdoc cref="_MakeRigidbodyFly"/>
    public void MakeCreatureFly(Vector2 from, float radius, Creature creature, float force, float extraYForce)
    {
        if (creature.body.Exists())
            _MakeRigidbodyFly(from, radius, creature.body.thisRigidbody, force, extraYForce, creature.IsStandingOnSomethingSolidOrAboutToBe);
    }

    /// <summary>The little nudge of a hit that has no force of its own.</summary>
    public void MakeCreatureFly_GenericTinyKnockback(Vector2 from, Creature creature) =>
        MakeCreatureFly(from, radius: 1f, creature, creature.Ruleset?.ExplosionForce_Tiny ?? 0f, extraYForce: 0f);

    /// <summary>Pushes a body away from where something stands.</summary>
    public static void Knockback(Body body, float fromPositionX, Vector2 velocity) =>
        body.Velocity = body.Position.X < fromPositionX ? velocity with { X = -velocity.X } : velocity;
}
