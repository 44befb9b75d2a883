#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>A stroke of lightning from a hand or a trap to its victim, in several steps.</summary>
public sealed partial class LightningBoltGroup : CinderBehaviour
{
    /// <summary>Another stroke of the same cast strikes this one.</summary>
    public Creature? creatureToExclude;

    public static LightningBoltGroup CreateLightningBoltGroup(
        CreatureState? castingState, Weapon? weapon, Vector2 from, Vector2 to, int seed, Trap? trap, Creature? otherCaster, ProjectileSizeID boltSize, DamageSource damageSource)
    {
        Unfinished.Note("lightning that strikes");
        castingState?.ReturnCreatureStateToPool();
        Database.Global.lightningCastSoundProfile.PlaySoundEffect();
        Game.Global.particles.Play("lightningStrikes", to);
        return new LightningBoltGroup();
    }
}
