namespace Cindervale;

/// <summary>Souls that circle around whoever collected them.</summary>
public sealed partial class SoulGroup : CinderBehaviour
{
    /// <summary>Null until there are any.</summary>
    public static SoulGroup? InstantiateSoulGroupForCreature(Creature creature)
    {
        Unfinished.Note($"souls that circle around their owner ({creature.Object.Name})");
        return null;
    }

    public void ReturnSoulGroupToPool() => Object.Destroy();
}
