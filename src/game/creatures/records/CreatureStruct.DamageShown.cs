/*
 * Turns a hit that ReceiveDamage has already worked out into sounds, numbers, particles and
 * movement. FeelHit comes before the health is taken; the other steps come after it, so they see
 * what is left. Survive runs only for a creature still alive and does more than show: it starts
 * the trap cooldowns, pushes the body, has the extra damage recalculated and tells the AI. What
 * goes out to other machines from here is the flight of a struck flyer.
 */
namespace Cindervale;

// How a hit is seen, heard and felt.
public partial class CreatureStruct
{
    private const float MoreOfCritical = 1.5f; // that the figure is thrown back

    /// <summary>
    /// Called before the damage is subtracted, so the vibration is given the health from before the
    /// hit. It also runs when LimitForPlayer has brought the amount down to 0.
    /// </summary>
    private void FeelHit(Creature hurt)
    {
        db.playerReceiveDamageSoundProfile.PlaySoundEffect();
        hurt.Flinch(Creature.FlinchDuration_Default);
        hurt.player!.AddVibration_OnReceiveDamage(CurrentHealth, MaxHealth);
    }

    private static void ShowAmount(CreatureBody body, uint amount, bool isCrit) =>
        game.ShowFloatingNumber(
            body.ExclamationPointPosition, isCrit ? db.floatingTextProfile_enemyReceivedDamage_crit : db.floatingTextProfile_enemyReceivedDamage, '-', amount);

    private void ShowHarm(Creature hurt, in DamageBlob damageBlob)
    {
        if (damageBlob.isCrit)
        {
            game.PlayGoreSound_OnCrit();
            game.particles.Play("criticalHit", hurt.body!.CenterPointPosition);
        }

        // The rest is for a player on this machine who has a HUD; other creatures get no more than
        // the crit effects above.
        if (!hurt.player.Exists() || HUD is not { } hud)
            return;
        hud.SplashBlood();
        if (app.options.shakeUIOnHit.IsEnabled)
            hud.ShakeAllPanels();
    }

    private void ShowHitOfPlayer(Creature? attacker, in DamageBlob damageBlob)
    {
        if (game.TotalHumanPlayers == 1)
            game.ShowHitOnScreen(damageBlob.elementID, hasDied: !IsAlive);
        // The health is already taken here, so a dead player was slain by this hit. It counts as
        // his own doing only if he is the attacker and a weapon is named; with traps the attacker
        // is null and cannot match.
        if (!IsAlive && attacker == creature && damageBlob.parentWeaponItemID != InventoryItemID.Null)
            game.account.OnPlayerSuicided(damageBlob.parentWeaponItemID, game.currentGameStruct.gameModeID);
    }

    /// <summary>Flyers are struck away like balls.</summary>
    private void BounceOff(CreatureBody body, float attackerX, bool tellServer)
    {
        const float Push = 2f; // units per second
        var velocity = body.thisRigidbody.Velocity;
        float way = body.CenterPointPosition.X - attackerX;
        // Sideways he keeps his speed, gains Push and flies away from the attacker: at -3, struck
        // from the left, he leaves at +5. Exactly level with the attacker there is no side to
        // choose, and X stays as it was.
        if (way != 0f)
            velocity.X = MathF.CopySign(MathF.Abs(velocity.X) + Push, way);
        // Turns the vertical speed round and makes it 1 faster: 4 becomes -5, -4 becomes 5, and 0
        // becomes 1, so even a resting flyer is set moving.
        velocity.Y = (velocity.Y > 0f ? -1f : 1f) - velocity.Y;
        body.thisRigidbody.Velocity = velocity;
        if (tellServer)
            SendZavivuRotationToServerIfNeeded();
    }

    /// <summary>Flyers tumble; other machines would soon have them somewhere else.</summary>
    public void SendZavivuRotationToServerIfNeeded()
    {
        if (!IsZavivu || creature is not { body: { } body })
            return;
        var rigidbody = body.thisRigidbody;
        var position = body.Object.Position;
        Others.Hear(Network.message_setCreaturePosition, new(netID, position));
        Others.Hear(
            Network.message_setCreatureRotationAndAngularVelocity, new(netID, rigidbody.Object.Angle, rigidbody.Spin, rigidbody.Velocity, position));
    }

    private void Survive(Creature hurt, Vector2 fromPosition, in DamageBlob damageBlob, Trap? trap)
    {
        var body = hurt.body!;
        bool isPoisonTick = damageBlob.amountIsFromPoisonDebuff;
        (isPoisonTick ? db.soundEffect_poisonTick : body.profile.onHitSoundProfile)?.PlaySoundEffect();
        // Poison has no weapon here even if the blob names one, which also skips the hit sound,
        // the recoil and the mark on the ground further down.
        var weapon = isPoisonTick ? null : WeaponRow.Get(damageBlob.parentWeaponItemID);
        var blow = weapon?.blows[damageBlob.blowInRow] ?? Blow.chop;
        // A crit is left out because ShowHarm has a sound of its own for it.
        if (weapon != null && !damageBlob.isCrit)
            PlayHit(weapon, blow.pitch);
        UpdateEliteHealthbarIfNeeded();
        if (trap.Exists())
            StaySafeFrom(trap, hurt);
        // Poison pushes nobody, and kinematic bodies are not moved by forces.
        if (!isPoisonTick && body.thisRigidbody.Kind != BodyKind.Kinematic)
        {
            // The squared length is compared, so a knockback shorter than 0.00001 counts as none
            // and leaves room for the tiny generic one.
            if (damageBlob.knockback.LengthSquared() >= 1e-10f)
                Game.Knockback(body.thisRigidbody, fromPosition.X, damageBlob.knockback);
            else if (damageBlob.applyGenericTinyKnockback)
                game.MakeCreatureFly_GenericTinyKnockback(fromPosition, hurt);
        }

        body.spriteHitFlasher.FlashSprites_RedHit(isPoisonTick ? "sickens" : body.IsFacingX(fromPosition.X) ? "struck" : "struckFromBehind");
        if (weapon != null)
        {
            // A blow's own push goes before the weapon's. With impact 2 and weight 1 the strength
            // is 2, or 3 for a crit.
            body.motion.Recoil(fromPosition.X, weapon.impact * blow.weight * (damageBlob.isCrit ? MoreOfCritical : 1f), blow.push ?? weapon.push);
            if ((blow.markBelow ?? weapon.markBelow) is { } markBelow && body.IsGrounded)
                game.particles.Play(markBelow, body.ColliderBottomWorldPosition, color: Game.ColorOfMark(damageBlob.elementID));
        }

        hurt.ShakeAndFlinchNeck();
        RecalculateAlterantsForExtraDamage();
        if (hurt.ai.Enabled)
            hurt.ai.OnCreatureReceivedDamage();
    }

    private static void PlayHit(WeaponRow weapon, float pitch)
    {
        if (weapon.hitSound != null)
            weapon.hitSound.PlaySofter(loudness: 1f, pitch);
        else
            game.PlayGoreSound_OnHit(weapon.PitchOfHits * pitch);
    }

    /// <summary>For a moment: nobody is ground to pieces between two teeth of the same trap.</summary>
    private void StaySafeFrom(Trap trap, Creature hurt)
    {
        hurt.trapDamageNullifier.NullifyTrapDamage(trap);
        // The nullifier above is given this one trap. These timers belong to the creature instead:
        // CanReceivePinwheelDamage stays false for it until the time is up, whichever pinwheel
        // comes next.
        switch (trap.trapStruct?.id)
        {
            case DungeonRoomObjectID.Trap_Pinwheel:
                pinwheelDamageCooldownTimer.SetNewDuration(FloatConsts.PinwheelDamageCooldownDuration);
                break;
            case DungeonRoomObjectID.Trap_ElementalSpinner_Fire or DungeonRoomObjectID.Trap_ElementalSpinner_Arcane
                or DungeonRoomObjectID.Trap_ElementalSpinner_Poison:
                elementalSpinnerTrapCooldownTimer.SetNewDuration(FloatConsts.ElementalSpinnerTrapCooldownDuration);
                break;
        }
    }

    public void UpdateEliteHealthbarIfNeeded()
    {
        if (isElite && creature.Exists())
            creature.UpdateEliteHealthbar();
    }
}
