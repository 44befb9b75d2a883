/*
 * Carries out what an extension does to its drinker, apart from the healing. An extension with a
 * debuffID gives a timed state and is done; the others go by their id to gold, to a lasting
 * reward, or to a mystery mixture, which draws another extension and runs this same method on it.
 */
namespace Cindervale;

public sealed partial class VesselExtension
{
    /// <summary>What happens to whoever drinks it.</summary>
    /// <param name="creatureStruct">The drinker.</param>
    /// <param name="intensity">Of the potion.</param>
    /// <param name="mysteryMixtureSeed">Decides what a mystery mixture does, so that it is the same on every machine.</param>
    public void ExecuteExtensionBuffOrEffect(CreatureStruct creatureStruct, VesselIntensity intensity, int mysteryMixtureSeed)
    {
        if (creatureStruct.GameStruct is not { } run)
            return;
        if (debuffID != DebuffID.Null)
        {
            var profile = new DamageProfile_Debuff(debuffID, run.Ruleset.GetSpecialPotionBuffDuration(id));
            // Without a creature in the world there is nothing to apply the state to, so the
            // record keeps it instead.
            if (creatureStruct.creature.Exists())
                creatureStruct.ApplyDebuff(profile, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: device is { isOnline: true });
            else
                creatureStruct.KeepDebuff(profile);
            return;
        }

        switch (id)
        {
            case VesselExtensionID.LiquidGold_InstantlyGainGold:
                creatureStruct.IncreaseGold(GetLiquidGoldAmount(intensity, run.Ruleset));
                break;
            case VesselExtensionID.MysteryMixture:
                // A fresh factory started from the potion's own seed gives the same draw wherever
                // the same ruleset and game mode hold, and takes no numbers from other draws.
                var seedFactory = new SeedFactory();
                seedFactory.InitSeedFactory(mysteryMixtureSeed);
                // Leaving out its own id keeps the call from going more than one level deep. If
                // nothing is wanted, Draw gives null and nothing happens.
                Draw(seedFactory, run.Ruleset, other => other.id != id && (run.gameMode.EnemiesDropGold || !other.relatedToGold))
                    ?.ExecuteExtensionBuffOrEffect(creatureStruct, intensity, mysteryMixtureSeed);
                break;
            default:
                // An id without a reward does nothing.
                if (PotionReward.IDOf(id) is not RewardID.Null and var rewardID)
                    new PotionReward(rewardID, run) { intensity = intensity }.RewardToCreature(creatureStruct, rescuedBackerKitten: false);
                break;
        }
    }
}
