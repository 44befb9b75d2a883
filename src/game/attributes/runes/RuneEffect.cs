/*
 * Gives a rune item its effects by answering the hooks of Alterant. Each hook first compares
 * RuneID with the one rune it serves and otherwise does nothing, so a single class covers all
 * runes. The berserker skull turns missing health into extra damage, the flash of light strikes
 * enemies around a carrier who is hit, and the giant toe stuns those nearby on landing. Item and
 * carrier are read afresh through parentRuneStruct on each call.
 */
namespace Cindervale;

/// <summary>What a rune does for whoever carries it. What is seen of it elsewhere is a debuff or a number: it remembers nothing itself.</summary>
public sealed partial class RuneEffect(SimpleItemStruct parentRuneStruct) : Alterant
{
    private const float BerserkerSkull_MaxPercentage = 1f; // of the attack power, for the nearly dead
    private const float FlashOfLight_Percentage = 0.1f; // of a blow
    private const float FlashOfLight_Radius = 5f; // units
    private const int FlashOfLight_Particles = 20;
    private const float GiantToe_Radius = 5f;
    private const float GiantToe_StunDuration = 1f; // seconds

    private static readonly SoundEffectProfile flashSound = new("flash_of_light") { intervalBetweenSounds = 0.15f }, landingSound = new("brute_step");

    private InventoryItemID RuneID => parentRuneStruct.itemID;
    private CreatureStruct? ParentCreatureStruct => parentRuneStruct.ParentCreatureStruct;
    /// <summary>
    /// Null unless creature and body both exist, which is what lets the hooks below use
    /// carrier.body without a further check.
    /// </summary>
    private Creature? Carrier => ParentCreatureStruct?.creature is { } creature && creature.Exists() && creature.body.Exists() ? creature : null;

    #region Berserker skull

    public override bool CanAlterAttackPowerWhenUserReceivesDamage => RuneID == InventoryItemID.Rune_BerserkerSkull;

    /// <summary>Being asked also shows or hides the mark of the berserk, since nobody else knows when the wounds change.</summary>
    public override uint ExtraDamage
    {
        get
        {
            if (RuneID != InventoryItemID.Rune_BerserkerSkull || ParentCreatureStruct is not { } carrier)
                return 0;
            // Full health has to be handled before the minimum below, which would otherwise give
            // an unhurt carrier 1 extra damage.
            if (!carrier.IsMissingHealth)
            {
                carrier.QueueDebuffForRemoval(DebuffID.Berserk);
                return 0;
            }

            carrier.ApplyDebuff(new DamageProfile_Debuff(DebuffID.Berserk, -1f), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
            float most = MathF.Ceiling(carrier.AlterantTracker.baseAttackPower * BerserkerSkull_MaxPercentage);
            // The cast cuts off fractions. With a base of 30, half the health missing gives 15; a
            // hundredth missing gives 0.3, cut to 0 and raised to 1, so any wound counts.
            return Math.Max(1, (uint)(most * Math.Clamp(carrier.HealthPercentageMissing, 0f, 1f)));
        }
    }

    /// <summary>
    /// Takes the mark away at once, without waiting for the next time ExtraDamage is read.
    /// </summary>
    public override void OnGainedFullHealth()
    {
        if (RuneID == InventoryItemID.Rune_BerserkerSkull)
            ParentCreatureStruct?.QueueDebuffForRemoval(DebuffID.Berserk);
    }

    #endregion
    #region Flash of light

    public override void OnReceivedDamage(CreatureStruct creatureStructReceivingDamage, bool actuallyReceivedDamage)
    {
        if (RuneID != InventoryItemID.Rune_FlashOfLight || Carrier is not { } carrier)
            return;
        var centre = carrier.body!.CenterPointPosition;
        foreach (var collider in Physics.InCircle(centre, FlashOfLight_Radius, Layer.Creature_Bitmask))
        {
            // The circle finds creatures of all factions, the carrier included; the last test
            // leaves only its opponents.
            if (collider.Creature is not { IsAlive: true } victim || !victim.Exists() || !victim.body.Exists() || victim.Faction != carrier.OpposingFaction)
                continue;
            game.particles["flashOfLightParticles"].Emit(FlashOfLight_Particles, victim.body.CenterPointPosition);
            flashSound.PlaySoundEffect();
            // Rolled anew for each victim. A roll of 34 gives 3.4, rounded to 3; a roll of 3 gives
            // 0.3, rounded to 0, which the minimum of 1 below makes up for.
            ushort amount = (ushort)MathF.Round(FlashOfLight_Percentage * carrier.creatureStruct.AlterantTracker.RandomDamageForDealingDamage);
            // Names no weapon and no element but the physical one, so the flash does not count as
            // a hit with what the carrier holds.
            var lastHit = new LastHitInfo(InventoryItemID.Null, ElementID.Physical, carrier.creatureStruct.factionID);
            victim.creatureStruct.ReceiveDamage(carrier, centre, new DamageBlob(Math.Max((ushort)1, amount)), null, lastHit);
        }
    }

    #endregion
    #region Giant toe

    public override void OnLanded()
    {
        // A raised shield suppresses the whole effect, sound and particles included.
        if (RuneID != InventoryItemID.Rune_GiantToe || Carrier is not { ShieldIsRaised: false } carrier)
            return;
        bool hasStunned = false;
        foreach (var collider in Physics.InCircle(carrier.body!.CenterPointPosition, GiantToe_Radius, Layer.Creature_Bitmask))
        {
            // Whoever is in the air at that moment escapes the stun.
            if (collider.Creature is not { IsAlive: true, body: { IsGrounded: true } } victim || !victim.Exists() || victim.Faction != carrier.OpposingFaction)
                continue;
            victim.creatureStruct.ApplyDebuff(
                new DamageProfile_Debuff(DebuffID.Stunned, GiantToe_StunDuration), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: true);
            hasStunned = true;
        }

        // Sound, particles and shaking come once per landing, however many were stunned, and not
        // at all if nobody was.
        if (!hasStunned)
            return;
        game.particles.Play("giantLands", carrier.body.Object.Position);
        landingSound.PlaySoundEffect();
        // Creatures without a player land without shaking the camera.
        if (carrier.player.Exists() && app.options.shakeCameraOnHit.IsEnabled)
            game.ShakeCamera();
    }

    #endregion

    public override string ToString() => $"RuneEffect of {RuneID}";
}

public sealed partial class SimpleItemStruct
{
    /// <summary>
    /// Asked again on each use of RuneEffect, which builds the effect on first use and then keeps
    /// that one object for the item.
    /// </summary>
    public bool IsRune => itemID.IsRune();

    /// <summary>Null for everything but runes.</summary>
    public RuneEffect? RuneEffect => IsRune ? field ??= new RuneEffect(this) : null;
}
