/*
 * Answers questions about a creature from its record and carries the record over to the live form.
 * The answers are worked out anew at each call, so they follow changes in the record.
 */
#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// What the live creature asks of its record.
public partial class CreatureStruct
{
    public string Name => name.Length > 0 ? name : CreatureTemplate.Get(creatureTemplateID)?.Name ?? "";
    public bool IsEnemyOrMinion => !BelongsToAPlayer;
    /// <summary>
    /// False as well while there is no GameStruct.
    /// </summary>
    public bool CanDropGoldOnDeath => !IsKitten && spawnType == CreatureSpawnType.Regular && GameStruct is { gameMode.EnemiesDropGold: true };
    public bool ShouldSpawnSoulOnDeath => spawnType == CreatureSpawnType.Regular && !IsKitten;

    public void ConsumeBestAvailableVessel() => Unfinished.Note("potions that heal");
    /// <summary>
    /// A quarter, rounded down, but at least 1: of 10 it gives 2, of 3 it gives 1.
    /// </summary>
    public void ReviveHealth() => CurrentHealth = Math.Max(1u, MaxHealth / 4);
    public void UnassignTemporaryItem(bool showMainItem) => Unfinished.Note("keys in the hand");

    /// <summary>Puts its live form where the record says that it is.</summary>
    public void ApplyValuesToCreature(Creature creature)
    {
        // The creature must have its body by now; the record is copied onto it.
        var body = creature.body!;
        body.Object.Position3 = new Vector3(CurrentBodyWorldPosition, 0f);
        body.thisRigidbody.Velocity = velocity;
        // Looks at a point one unit west or east of its own place.
        body.FacePositionXImmediately(CurrentBodyWorldPosition.X + (facingWest ? -1f : 1f));
        if (IsZavivu)
        {
            body.Object.LocalAngle = rigidbodyRotation;
            body.thisRigidbody.Spin = rigidbodyAngularVelocity;
        }

        creature.SetEliteStuff();
        body.throat?.ApplyMode(throatMode);
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }
}
