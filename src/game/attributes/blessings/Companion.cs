namespace Cindervale;

/// <summary>Something small that a blessing sends after a hero. It goes with him, and is not seen while he is not.</summary>
public abstract class Companion : CinderBehaviour
{
    [Own] public Creature creature = null!;

    /// <summary>All that is seen of it.</summary>
    protected SceneObject look = null!;

    /// <summary>Below the creature, so that it leaves with it.</summary>
    protected static T Add<T>(Creature creature) where T : Companion, new()
    {
        var thing = new SceneObject(typeof(T).Name, creature.Object);
        var companion = new T { creature = creature, look = new SceneObject("look", thing) };
        thing.Add(companion);
        companion.Build();
        companion.Frame();
        return companion;
    }

    protected abstract void Build();

    protected static bool IsWanted(Creature creature, Companion? current) => creature.Exists() && creature.body.Exists() && !current.Exists();

    public sealed override void Frame()
    {
        if (creature.body is not { } body || !body.Exists())
            return;
        look.Active = body.Object.ActiveInTree;
        if (Clock.Scale > 0f)
            Accompany(body);
    }

    /// <summary>One step, while the game goes on.</summary>
    protected abstract void Accompany(CreatureBody body);
}

public sealed partial class Creature
{
    // What its blessings have sent.
    [Own] public WispBehaviour? currentWispBehaviour;
    [Own] public LeafShieldBehaviour? currentLeafShieldBehaviour;
    [Own] public StormCloudBehaviour? currentStormCloudBehaviour;
}
