/*
 * Sets up the objects of the world and lets the rest of the game throw out particles, blood and
 * decals at a place. BuildWorld has to run before the emitting methods, since it fills the
 * particles field that they read without a null check. They pick an effect by name and either play
 * a whole moment or emit a given number from one recipe. Blood splits into two steps, a burst in
 * the air and a decal, and the type of blood decides what each of them shows.
 */
namespace Cindervale;

// What everybody may let fly in the room: dust, sparks, blood.
public sealed partial class Game
{
    public SoundEffectPlayer soundEffectPlayer = null!;
    public SpeechPlayer speechPlayer = null!;

    /// <summary>Bursts of particles by the names of their moments and recipes.</summary>
    public SharedParticles particles = null!;

    /// <summary>Whatever stands in the world and not over it.</summary>
    internal void BuildWorld()
    {
        BuildCameras();
        dungeonRoom = new SceneObject("DungeonRoom").Add<DungeonRoom>();
        queuedCreatureSlayer = new SceneObject("QueuedCreatureSlayer").Add<QueuedCreatureSlayer>();
        creatureTracker = new SceneObject("CreatureTracker").Add<CreatureTracker>();
        importantGibPoller = new SceneObject("ImportantGibPoller").Add<ImportantGibPoller>();
        soundEffectPlayer = new SceneObject("SoundEffects").Add<SoundEffectPlayer>();
        speechPlayer = new SceneObject("Speech").Add<SpeechPlayer>();
        musicPlayer = new SceneObject("Music").Add<MusicPlayer>();
        // Sits on the same object as the music player, so the two share its lifetime.
        musicPlayer.Object.Add<AmbiencePlayer>();
        particles = new SceneObject("Particles").Add(new SharedParticles { Front = SortingLayers.WorldEffects, Behind = SortingLayers.GibsBehind });
    }

    /// <summary>Who stands in a puddle splashes instead.</summary>
    public void EmitDustClouds(Vector2 position, CreatureBody? body)
    {
        if (body is { IsStandingOnPuddle: true })
            particles["splashParticles"].Emit(3, position);
        else
            particles["dustClouds"].Emit(2, position);
    }

    /// <summary>
    /// Mechanical passes through both steps too, but gives only a burst: the second step leaves
    /// nothing for it.
    /// </summary>
    public void SplashBloodAndCreateDecal(Vector2 position, BloodType bloodType)
    {
        _SplashBlood(position, bloodType, BloodSplashIntensity.Default);
        _CreateBloodDecalOnWall(position, bloodType);
    }

    public void _SplashBlood(Vector2 position, BloodType bloodType, BloodSplashIntensity intensity)
    {
        // Asked before the blood option, so machines bleed even where blood is switched off.
        // Otherwise a fallen corpse gives 13 drops, and any other intensity 25.
        if (bloodType == BloodType.Mechanical)
            particles.Play("machineBleeds", position);
        else if (app.options.blood.IsEnabled)
            particles["bloodSplash"].Emit(intensity == BloodSplashIntensity.FallenCorpse ? 13 : 25, position);
    }

    public void _CreateBloodDecalOnWall(Vector2 position, BloodType bloodType)
    {
        if (bloodType == BloodType.Red)
            db.decalGroup_bloodSplats.CreateDecal(position, out _);
    }

    /// <summary>A drop more on the floor.</summary>
    public void CreateBloodPuddle(Vector2 position) => Decal.CreatePuddleAtPositionIfNeeded(db.decalGroup_bloodPuddles, position);

    public void EmitHomeRoomMysteryParticlesOneOff(Vector2 position) => particles.Play("homeRoomMystery", position);

    /// <summary>Somebody or something appears or leaves in a flash of blue.</summary>
    public void CreateWaypointFlare(Vector2 position)
    {
        particles.Play("waypoint", position);
        db.waypointBlipSoundProfile.PlaySoundEffect();
    }

    public void EmitFamilyFriendlySmokePuffs(Vector2 position) => particles.Play("diesWithoutBlood", position);
}
