namespace Cindervale;

/// <summary>
/// What lies on a pedestal, and its part in the scene in which the party receives it. The scene asks for each step and waits until <c>HasFinished...</c>; most
/// offerings have nothing of their own to do.
/// </summary>
public class Offering : CinderBehaviour
{
    private const int GlassFragments = 15;

    [Own] public OfferingProfile profile = null!;

    /// <summary>All that is seen of the thing itself.</summary>
    [Own] public SceneObject spriteContainer = null!;

    [Own] public Shaker shaker = null!;
    private ParticleSystem localResonatingParticles = null!, worldResonatingParticles = null!;

    /// <param name="profile">What it is.</param>
    /// <param name="into">Held at its foot.</param>
    public static Offering Make(OfferingProfile profile, SceneObject into)
    {
        var thing = new SceneObject($"Offering_{profile.offeringID}", into);
        Offering offering = profile switch
        {
            { NumberOfRoomsToSkip: > 0 } => new Offering_ConchShell(),
            { offeringID: OfferingID.StoneOfDazoviz } => new Offering_StoneOfDazoviz(),
            _ => new Offering(),
        };
        offering.profile = profile;
        var shaking = new SceneObject("shaker", thing);
        offering.shaker = shaking.Add(new Shaker());
        offering.spriteContainer = shaking.AddPicture(profile.Picture, Vector2.Zero, SortingLayers.RoomFront, 2).Object;
        offering.worldResonatingParticles = offering.AddParticles("worldResonatingParticles", thing, 1);
        offering.localResonatingParticles = offering.AddParticles("localResonatingParticles", thing, 3);
        return thing.Add(offering);
    }

    private protected ParticleSystem AddParticles(string recipe, SceneObject thing, int order) =>
        new SceneObject(recipe, thing) { LocalPosition = CentreAboveFoot }
            .Add(
                new ParticleSystem { Recipe = ParticleRecipe.Get(recipe), SortingLayer = SortingLayers.RoomFront, SortingOrder = order, EmissionIsOn = false });

    private Vector2 CentreAboveFoot => profile.Picture.Frame.Centre / 100f;

    public Vector2 Centre => Object.Position + CentreAboveFoot;

    /// <summary>It hums with light.</summary>
    public void BeginResonating() => localResonatingParticles.EmissionIsOn = worldResonatingParticles.EmissionIsOn = true;

    public void StopResonating() => localResonatingParticles.EmissionIsOn = worldResonatingParticles.EmissionIsOn = false;

    /// <summary>It has become the light that flies to the heroes.</summary>
    public void HideForGenericScriptedSequence()
    {
        spriteContainer.Active = false;
        StopResonating();
    }

    #region Steps of the scene

    /// <summary>After it was told what it is.</summary>
    public virtual void BeginSpecialSequence() { }

    public virtual bool HasFinishedDoingSpecialSequence => true;

    /// <summary>At the end of the scene, before the curse.</summary>
    public virtual void BeginShakingAndExploding() { }

    public virtual bool HasFinishedShakingAndExploding => true;
    public virtual void OnOfferingParticlesFinishedLerpingToPlayerCreatures() { }

    /// <summary>For those that leave no time for thanks.</summary>
    public virtual void Shatter()
    {
        HideForGenericScriptedSequence();
        game.particles["glassFragmentParticles"].Emit(GlassFragments, Centre);
        PerformSmokeExplosion(Centre, addCurseStars: true);
    }

    /// <summary>The scene is over, or somebody did not want to see its end: whatever it still had to do is done now.</summary>
    public virtual void OnCutsceneFinishedFadingToBlack() { }

    #endregion

    public static void PerformSmokeExplosion(Vector2 position, bool addCurseStars)
    {
        game.particles.Play(addCurseStars ? "offeringShatters" : "offeringSmokes", position);
        ShakeCamera();
    }

    /// <summary>It stays where it is, and trembles.</summary>
    public static void ShakeCamera()
    {
        game.dummyGameCameraTarget.Position = game.gameCamera.Position;
        game.gameCamera.SetTarget(game.dummyGameCameraTarget, null);
        game.gameCamera.Shake(applyChromaticAberration: false, zoomIn: false, ShakeAmount.StoneOfDazoviz_ZoomedInWithCutscene);
    }
}
