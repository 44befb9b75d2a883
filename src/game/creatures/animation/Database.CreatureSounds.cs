/*
 * Adds to the database the sound profiles for creatures, each built once with the database and
 * shared by whoever reads it. The single fields name one sound each, while the two kitten arrays
 * are pools from which Throat draws at random.
 */
namespace Cindervale;

// What creatures are heard with, whatever body they have.
public partial class Database
{
    public readonly SoundEffectProfile footstepBloodSoundProfile = new("puddle");
    public readonly SoundEffectProfile goreSounds_punch = new("gore_punch");
    public readonly SoundEffectProfile goreSounds_squish = new("gore_squish");
    public readonly SoundEffectProfile goreSounds_splash = new("gore_splash");
    public readonly SoundEffectProfile goreSound_critical = new("critical");
    public readonly SoundEffectProfile stunnedSound = new("stunned");
    public readonly SoundEffectProfile potionSound_drink = new("potion_open");
    public readonly SoundEffectProfile potionSounds_gulp = new("potion_gulp");
    public readonly SoundEffectProfile reviveDoneSound = new("revive_done");
    public readonly SoundEffectProfile electricityHitSound = new("electric_hit");
    public readonly SoundEffectProfile bloatChirpingSound = new("toad_chirp");
    /// <summary>
    /// Throat takes the array itself as its pool and draws an index below its length, so entries
    /// may be added or removed, but one must stay.
    /// </summary>
    public readonly SoundEffectProfile[] kittenSounds_distressed =
        [new("kitten_distressed"), new("kitten_distressed_long"), new("kitten_neutral"), new("kitten_quiet")];
    public readonly SoundEffectProfile[] kittenSounds_homeRoomSqueaks = [new("kitten_squeak"), new("kitten_trill")];
}
