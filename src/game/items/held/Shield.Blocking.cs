/*
 * Shows a hit that a shield has stopped, with sparks, movement and sound, then adds what concerns
 * only players and records. OnBlockedDamage works through the owner and goes on to TellPlayer if
 * the owner has a player; the lightning effects ask for no owner and stand apart.
 */
namespace Cindervale;

// What is seen, heard and remembered when a shield holds.
public sealed partial class Shield
{
    private const float BeforeIt = 0.35f; // units: heroes stand before all sparks

    /// <param name="damageNegated">0 if the hit would have done nothing anyway.</param>
    public void OnBlockedDamage(uint damageNegated)
    {
        // Without an owner that exists and has a body nothing happens, not even the sound.
        if (creature is not { body: { } body } owner || !owner.Exists())
            return;
        // Zero skips this text and the journal entry below; sparks, motion and sound still come.
        if (damageNegated > 0)
            game.floatingTextFactory.CreateFloatingText(floatingTextPoint.Position, db.floatingTextProfile_shieldBlocked, GetString("FloatingText_Blocked"));
        // For a shield at x = 10 the sparks appear at 9.65 when facing west, otherwise at 10.35.
        game.particles.Play("shieldHolds", Object.Position.PlusX(body.IsFacingWest ? -BeforeIt : BeforeIt), mirrored: body.IsFacingWest);
        body.motion.Play("shieldHolds");
        db.shieldSound_block.PlaySoundEffect();
        if (owner.player.Exists())
            TellPlayer(owner.player);
        if (damageNegated > 0 && owner.creatureStruct is { GameStruct: { } run } record)
            record.journal?.RecordEvent_BlockedIncomingDamage(run.CurrentRoomNumber, damageNegated);
    }

    private static void TellPlayer(Player player)
    {
        game.account.OnBlockedDamage(game.currentGameStruct.gameModeID);
        // With two or more human players the camera stays still, whatever the option says.
        if (app.options.shakeCameraOnHit.IsEnabled && game.TotalHumanPlayers == 1)
            game.ShakeCamera();
        player.AddVibration_ShieldBlock();
    }

    public void DoOnBlockedLightningBoltCosmeticEffects()
    {
        game.particles.Play("shieldHoldsLightning", Object.Position);
        db.electricityHitSoundProfile.PlaySoundEffect();
        db.decalGroup_scorchMarks.CreateDecal(Object.Position, out _);
    }
}

public partial class Database
{
    public readonly SoundEffectProfile shieldSound_raise = new("shield_raise");
    public readonly SoundEffectProfile shieldSound_lower = new("shield_lower");
    public readonly SoundEffectProfile shieldSound_block = new("shield_block");
}
