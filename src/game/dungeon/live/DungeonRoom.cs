namespace Cindervale;

/// <summary>The one room that is built in the scene.</summary>
public sealed partial class DungeonRoom : CinderBehaviour
{
    /// <summary>World units of a cell.</summary>
    public const float Scale = 2f;

    /// <summary>All live creatures hang here.</summary>
    [Own] public SceneObject creatureContainer = null!;

    /// <summary>How far the room leans, in degrees.</summary>
    public float tiltedAngle;

    public bool IsReady => true;

    public override void OnCreated() => creatureContainer = new SceneObject("Creatures", Object);
}

public sealed partial class Game
{
    public DungeonRoom dungeonRoom = null!;
}
