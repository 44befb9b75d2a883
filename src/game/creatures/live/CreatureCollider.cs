namespace Cindervale;

/// <summary>Leads from a shape that was hit to the creature that it belongs to.</summary>
public sealed class CreatureCollider : CinderBehaviour, IStrikable
{
    public CreatureBody creatureBody = null!;
    public Collider thisCollider = null!;

    public Creature? Creature => creatureBody.creature;
}
