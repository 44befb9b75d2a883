namespace Cindervale;

/// <summary>What only the bodies of bosses have.</summary>
public sealed class Boss : CinderBehaviour
{
    public BossID id;

    /// <summary>Shapes that reach into the walls.</summary>
    public Collider[] colliderCollection = [];

    public void OnInstantiated()
    {
        if (game.dungeonRoom.Object.GetBelow<MergedBlocks>() is not { } walls)
            return;
        foreach (var collider in colliderCollection)
            collider.Ignore(walls);
    }
}
