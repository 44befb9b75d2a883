/*
 * Holds the profiles of sounds that other code reaches through db, a field for each. They are made
 * together with the Database, and each profile asks Sounds for its sound at once, by the name in
 * quotes, so Sounds must be able to answer by then. A name for which it gives null raises no error
 * here: the profile then plays nothing and its play methods return null. What is not set in braces
 * keeps the profile's defaults: full volume, pitch 1 and no least time between two plays, so quick
 * repeats overlap.
 */
namespace Cindervale;

// Sounds that many parts of the game share. Whoever is alone with a sound keeps it.
public partial class Database
{
    // Fights.
    public readonly SoundEffectProfile deathstrikeSound = new("deathstrike");
    public readonly SoundEffectProfile deathstrikeSounds_whispers = new("whisper");
    public readonly SoundEffectProfile playerReceiveDamageSoundProfile = new("hero_hurt");
    public readonly SoundEffectProfile electricityHitSoundProfile = new("electric_hit");
    public readonly SoundEffectProfile lightningCastSoundProfile = new("lightning_cast");
    public readonly SoundEffectProfile meleeWeaponHitBlockSoundProfile = new("weapon_on_stone");

    // Things.
    public readonly SoundEffectProfile potionSound_purchase = new("potion_buy");
    public readonly SoundEffectProfile potionSound_drinkError = new("potion_refused");
    public readonly SoundEffectProfile sound_eliteChestUnlocked = new("elite_unlocked");
    public readonly SoundEffectProfile sound_keyThrow = new("key_throw");

    // Kittens and other cats.
    public readonly SoundEffectProfile kittenSounds_loud = new("kitten_loud");
    /// <summary>
    /// ConversationStarter plays this before the bubble opens and does not keep the instance: the
    /// meow runs to its end and goes back to the pool by itself.
    /// </summary>
    public readonly SoundEffectProfile mrBiggunsSounds_meow = new("cat_named");
    /// <summary>
    /// Being a tune, it makes the music step behind for as long as the sound lasts, counted from
    /// its start. A play that is refused, or whose source does not start, leaves the music as it
    /// was.
    /// </summary>
    public readonly SoundEffectProfile sound_instrumental_kittenDied = new("kitten_died") { isTune = true };
    public readonly SoundEffectProfile sound_instrumental_kittenRescued = new("kitten_rescued") { isTune = true };

    // Menus.
    public readonly SoundEffectProfile purchaseErrorSoundProfile = new("menu_refused");
    public readonly SoundEffectProfile filterClickSoundProfile = new("filter_on");
    public readonly SoundEffectProfile filterCancelSoundProfile = new("filter_off");
    public readonly SoundEffectProfile sound_minimizer_minimize = new("panel_small");
    public readonly SoundEffectProfile sound_minimizer_condense = new("panel_fold");
    public readonly SoundEffectProfile sound_minimizer_maximize = new("panel_large");
    public readonly SoundEffectProfile sound_keyboardWeaponShortcutAssigned = new("slot_assign");
    public readonly SoundEffectProfile sound_selectSlot = new("slot_select");
    public readonly SoundEffectProfile sound_selectSlot_noItem = new("slot_empty");
    public readonly SoundEffectProfile weaponWheel2_sound_open = new("wheel_open");
    public readonly SoundEffectProfile weaponWheel2_sound_close = new("wheel_close");
    public readonly SoundEffectProfile sound_gameOver_bronzeMedal = new("medal_bronze");
    public readonly SoundEffectProfile sound_gameOver_silverMedal = new("medal_silver");
    public readonly SoundEffectProfile sound_gameOver_goldMedal = new("medal_gold");

    public readonly SoundEffectProfile doorReceiveDamageSoundProfile = new("weapon_on_door");
    public readonly SoundEffectProfile onGameSelectedSoundProfile = new("game_start");
    public readonly SoundEffectProfile waypointBlipSoundProfile = new("waypoint_blip");
    public readonly SoundEffectProfile waypointTransitionSoundProfile = new("waypoint_travel");
    public readonly SoundEffectProfile fullHealGlimmerSoundProfile = new("heal_glimmer");
    public readonly SoundEffectProfile boomerangReceiveSoundProfile = new("boomerang_catch");
    public readonly SoundEffectProfile soundEffect_poisonTick = new("poison_tick");
    public readonly SoundEffectProfile zavivuExplosionSound = new("flyer_explosion");
    public readonly SoundEffectProfile explosionProfile_bloatExplosion = new("explosion_small");
}
