/*
 * Keeps a pool of starbursts and lights one at each hero's place. Enabling fills the pool as
 * needed, halting stops new particles but leaves the objects active, and clearing halts and then
 * deactivates them. Nothing is removed from the pool here, so the next offering uses the same ones
 * again.
 */
namespace Cindervale;

// Light that rises round everybody after the party was given an offering.
public sealed partial class Game
{
    /// <summary>One for each player, made when they are first needed.</summary>
    private readonly List<ParticleSystem> offeringStarbursts = [];

    public void EnableOfferingPostReceiveParticlesOnPlayerCreatures()
    {
        int i = 0;
        foreach (var player in currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            // The list grows by one at most in each round: with one starburst and two players, the
            // second finds i == 1 == Count and adds his.
            if (i == offeringStarbursts.Count)
                offeringStarbursts.Add(MakeOfferingStarburst());
            // Counted up before the hero is checked, so a player without a body still uses up his
            // place.
            var starburst = offeringStarbursts[i++];
            if (player.CreatureStruct?.creature is not { } hero || !hero.Exists() || !hero.body.Exists())
                continue;
            // Set once: the starburst hangs under the particles object and doesn't follow the
            // hero.
            starburst.Object.Position = hero.body.zeroPoint.Position;
            starburst.Object.Active = true;
            starburst.EmissionIsOn = true;
        }
    }

    /// <summary>What has risen already fades by itself.</summary>
    public void HaltOfferingPostReceiveParticles()
    {
        foreach (var starburst in offeringStarbursts)
            starburst.EmissionIsOn = false;
    }

    public void ClearOfferingPostReceiveParticles()
    {
        HaltOfferingPostReceiveParticles();
        foreach (var starburst in offeringStarbursts)
            starburst.Object.Active = false;
    }

    private ParticleSystem MakeOfferingStarburst() => new SceneObject("Starburst", particles.Object, active: false).Add(
        new ParticleSystem { Recipe = ParticleRecipe.Get("offeringParticles_starburstsPostReceive"), SortingLayer = SortingLayers.GibsBehind });
}
