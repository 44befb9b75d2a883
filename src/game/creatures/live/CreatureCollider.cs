namespace Cindervale;

/// <summary>Leads from a shape that was hit to the creature that it belongs to.</summary>
public sealed class CreatureCollider : CinderBehaviour
{
    public CreatureBody creatureBody = null!;
    public Collider thisCollider = null!;

    public Creature? Creature => creatureBody.creature;
}

public static class CreatureColliderExtensions
{
    extension(Collider collider)
    {
        /// <summary>The creature of which this is a shape, or null.</summary>
        public Creature? Creature => (collider.Owner as CreatureCollider)?.Creature;
    }
}
