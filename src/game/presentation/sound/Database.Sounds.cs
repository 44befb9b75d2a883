using static Cindervale.SoundEffectProfile;

namespace Cindervale;

// Sounds that many parts of the game share. Whoever is alone with a sound keeps it.
public partial class Database
{
    // Fights.
    public readonly SoundEffectProfile deathstrikeSound = Of("deathstrike");
    public readonly SoundEffectProfile deathstrikeSounds_whispers = Of("whisper");
    public readonly SoundEffectProfile goreSounds_punch = Of("gore_punch");
    public readonly SoundEffectProfile goreSounds_squish = Of("gore_squish");
    public readonly SoundEffectProfile goreSounds_splash = Of("gore_splash");
    public readonly SoundEffectProfile footstepBloodSoundProfile = Of("puddle");
    public readonly SoundEffectProfile playerReceiveDamageSoundProfile = Of("hero_hurt");
    public readonly SoundEffectProfile poisonReceiveSoundProfile = Of("poisoned");
    public readonly SoundEffectProfile electricityHitSoundProfile = Of("electric_hit");
    public readonly SoundEffectProfile lightningCastSoundProfile = Of("lightning_cast");
    public readonly SoundEffectProfile meleeWeaponHitBlockSoundProfile = Of("weapon_on_stone");
    public readonly SoundEffectProfile pinwheelShiftSoundProfile = Of("pinwheel_shift");
    public readonly SoundEffectProfile pinwheelDealDamageSoundProfile = Of("pinwheel_hit");

    // Things.
    public readonly SoundEffectProfile potionSound_drink = Of("potion_open");
    public readonly SoundEffectProfile potionSounds_gulp = Of("potion_gulp");
    public readonly SoundEffectProfile potionSound_purchase = Of("potion_buy");
    public readonly SoundEffectProfile potionSound_drinkError = Of("potion_refused");
    public readonly SoundEffectProfile sound_eliteChestUnlocked = Of("elite_unlocked");
    public readonly SoundEffectProfile sound_keyThrow = Of("key_throw");
    public readonly SoundEffectProfile backerSignOpen = Of("sign_open");

    // Kittens and other cats.
    public readonly SoundEffectProfile kittenSounds_curious = Of("kitten_curious");
    public readonly SoundEffectProfile kittenSounds_neutral = Of("kitten_neutral");
    public readonly SoundEffectProfile kittenSounds_quiet = Of("kitten_quiet");
    public readonly SoundEffectProfile kittenSounds_loud = Of("kitten_loud");
    public readonly SoundEffectProfile kittenSounds_distressed = Of("kitten_distressed");
    public readonly SoundEffectProfile kittenSounds_distressed_long = Of("kitten_distressed_long");
    public readonly SoundEffectProfile kittenSounds_hurt = Of("kitten_hurt");
    public readonly SoundEffectProfile kittenSounds_homeRoomSqueaks = Of("kitten_squeak");
    public readonly SoundEffectProfile mrBiggunsSounds_meow = Of("cat_named");
    public readonly SoundEffectProfile sound_instrumental_kittenDied = Of("kitten_died");

    // Menus.
    public readonly SoundEffectProfile filterClickSoundProfile = Of("filter_on");
    public readonly SoundEffectProfile filterCancelSoundProfile = Of("filter_off");
    public readonly SoundEffectProfile sound_inputPrompt_accept = Of("text_accepted");
    public readonly SoundEffectProfile sound_inputPrompt_cancel = Of("menu_back");
    public readonly SoundEffectProfile sound_minimizer_minimize = Of("panel_small");
    public readonly SoundEffectProfile sound_minimizer_condense = Of("panel_fold");
    public readonly SoundEffectProfile sound_minimizer_maximize = Of("panel_large");
    public readonly SoundEffectProfile sound_keyboardWeaponShortcutAssigned = Of("slot_assign");
    public readonly SoundEffectProfile weaponWheel2_sound_open = Of("wheel_open");
    public readonly SoundEffectProfile weaponWheel2_sound_close = Of("wheel_close");
    public readonly SoundEffectProfile sound_gameOver_bronzeMedal = Of("medal_bronze");
    public readonly SoundEffectProfile sound_gameOver_silverMedal = Of("medal_silver");
    public readonly SoundEffectProfile sound_gameOver_goldMedal = Of("medal_gold");
}

public sealed partial class Database2
{
    public readonly SoundEffectProfile doorReceiveDamageSoundProfile = Of("weapon_on_door");
    public readonly SoundEffectProfile onGameSelectedSoundProfile = Of("game_start");
    public readonly SoundEffectProfile waypointBlipSoundProfile = Of("waypoint_blip");
    public readonly SoundEffectProfile waypointTransitionSoundProfile = Of("waypoint_travel");
    public readonly SoundEffectProfile fullHealGlimmerSoundProfile = Of("heal_glimmer");
    public readonly SoundEffectProfile boomerangReceiveSoundProfile = Of("boomerang_catch");
    public readonly SoundEffectProfile bloatSound_chirping = Of("toad_chirp");
    public readonly SoundEffectProfile soundEffect_poisonTick = Of("poison_tick");
    public readonly SoundEffectProfile zavivuExplosionSound = Of("flyer_explosion");
}
