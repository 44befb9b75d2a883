#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>A key or the like that a creature carries in place of its weapon, until it throws it away.</summary>
public sealed partial class TemporaryItem : CinderBehaviour
{
    public TemporaryItemID id;

    /// <summary>Of what its carrier runs without it.</summary>
    public float speedModifier = 1f;

    /// <summary>Traps that look along the floor do not see its carrier.</summary>
    public bool blocksHorizontalLineOfSightTraps;

    public bool IsActive => Object.Active;

    /// <summary>Null if nothing of that kind can be carried.</summary>
    public static TemporaryItem? InstantiateTemporaryItem(GibID gibID, SceneObject container)
    {
        Unfinished.Note("keys in the hand");
        return null;
    }

    public void OnCreatureBodyUpdate(CreatureBody body) => Unfinished.Note("keys in the hand");
    public void CreateGibAndThrowGib_OfflineOnly(CreatureBody body, TemporaryItemThrowEvent throwEvent) => Unfinished.Note("keys in the hand");
    public void ReturnTemporaryItemToPool() => Object.Destroy();
}
