/*
 * Spreads a hit as lightning from one creature to living others of its faction within the radius.
 * ShockNearbyCreatures picks the targets, and ReceiveShock lets each block or take the damage.
 */
namespace Cindervale;

public sealed partial class Creature
{
    private const float ShockRadius = 2f;

    /// <summary>The hit jumps over to others of its side nearby.</summary>
    public void ShockNearbyCreatures(DamageBlob damageBlob)
    {
        if (!body.Exists())
            return;
        DoElectricDamageCosmeticEffects(createBloodDecal: true, createScorchMark: false);
        var from = body.CenterPointPosition;
        // The shock counts as lightning whatever the element of the hit was; its amount stays.
        damageBlob.elementID = ElementID.Lightning;
        // Credited to the side opposing the victims, with no weapon.
        var lastHit = new LastHitInfo(InventoryItemID.Null, ElementID.Lightning, creatureStruct.factionID.Opposing());
        foreach (var collider in Physics.InCircle(from, ShockRadius, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { IsAlive: true } other && other.Exists() && other != this && other.creatureStruct.factionID == creatureStruct.factionID)
                other.ReceiveShock(from, damageBlob, lastHit);
        }
    }

    private void ReceiveShock(Vector2 from, in DamageBlob damageBlob, LastHitInfo lastHit)
    {
        // A block ends it here: the shield is told the amount and the creature's health is not
        // touched.
        if (CanBlockDamageFromXPosition(from.X))
        {
            game.MakeGibsFly(CurrentShield!.Object.Position, ShockRadius);
            CurrentShield.OnBlockedDamage(damageBlob.amount);
            CurrentShield.DoOnBlockedLightningBoltCosmeticEffects();
            return;
        }

        if (!body.Exists())
            return;
        game.MakeGibsFly(body.CenterPointPosition, ShockRadius);
        // Blood and electric effects follow only if the damage was accepted.
        if (!creatureStruct.ReceiveDamage(null, from, damageBlob, null, lastHit))
            return;
        game._SplashBlood(body.CenterPointPosition, body.bloodType, BloodSplashIntensity.Default);
        DoElectricDamageCosmeticEffects(createBloodDecal: true, createScorchMark: false);
    }
}
