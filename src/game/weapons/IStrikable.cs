namespace Cindervale;

/// <summary>
/// What blades, shots and lightning can strike. It is the <see cref="Collider.Owner"/> of its colliders, so whoever hits one finds it by
/// <c>collider.Struck</c>; what has no owner is a plain wall.
/// </summary>
public interface IStrikable
{
    /// <summary>Who is hurt; null for things.</summary>
    Creature? Creature => null;

    /// <summary>Shots that end at walls end at this, too. Only asked of traps.</summary>
    bool StopsShots => false;

    /// <summary>A blade or a shot rings on it. Creatures are hurt instead: see <see cref="CreatureStruct.ReceiveDamage"/>.</summary>
    void OnStruck() { }
}

public static class StrikableExtensions
{
    extension(Collider collider)
    {
        public IStrikable? Struck => collider.Owner as IStrikable;

        /// <summary>The creature of which this is a shape, or null.</summary>
        public Creature? Creature => collider.Struck?.Creature;
    }
}
