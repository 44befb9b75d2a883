/*
 * Builds a pedestal's scene objects, dresses them from its PedestalStruct and carries out the
 * bargain. Build makes the bare parts; OnInstantiatedAfterReceivingStructValues then chooses stone
 * and light and lays the offering on top, or hides both if there is nothing to accept. A press
 * leads to DoOpeningSequence directly, or only to a message while Others.Listen is true.
 * PedestalStruct.Accept has the last word there, and OnScriptedSequenceFinished hides what the
 * scene has left.
 */
namespace Cindervale;

/// <summary>
/// Presents an offering. Whoever accepts it has it for the whole run, and everybody has the curse that comes with it. Until then a panel tells what both are;
/// afterwards the pedestal is empty for ever.
/// </summary>
public sealed partial class Pedestal : DungeonRoomObject, IPopUpInfo
{
    private const float Lift = 0.06f; // units up and down
    private const float LiftDuration = 1.2f; // seconds each way
    private const float PopupHeight = 1.75f; // units above the middle of the cell

    private static readonly Vector2 Floor = new(0f, -1f); // of the cell

    public Interactable interactable = null!;
    public Sprite stone = null!;

    /// <summary>Holds the offering. Scenes raise it.</summary>
    public SceneObject fakeObjectContainer = null!;
    public SceneObject popupPoint = null!;

    /// <summary>Light and sparkles around the offering.</summary>
    public SceneObject presentingContainer = null!;
    public Sprite presentingGlow = null!;
    public ParticleSystem presentingRays = null!;
    public ParticleSystem presentingSparkles = null!;

    [Own] public PedestalStruct pedestalStruct = null!;

    /// <summary>What lies on it.</summary>
    [Own] public Offering? offering;

    public static Pedestal Build(SceneObject thing)
    {
        var pedestal = new Pedestal { stone = thing.AddPicture("prop/pedestal", Floor, SortingLayers.RoomFront) };
        // The socket counts in hundredths of a unit from the floor of the cell: one at (0, 80)
        // would put the top at (0, -0.2). The picture must have this socket, or building fails
        // here.
        var top = Floor + pedestal.stone.Picture!.Socket("at-offering")!.Value / 100f;
        // Glow, rays and sparkles all hang under this object, so switching it off hides the three
        // at once.
        pedestal.presentingContainer = new SceneObject("Presenting", thing) { LocalPosition = top + new Vector2(0f, 0.45f) };
        pedestal.presentingGlow = Lights.AddGlow(pedestal.presentingContainer, Vector2.Zero, 1.5f, Color.White, SortingLayers.RoomFront, -2);
        pedestal.presentingRays = AddParticles("presentingRays", -1);
        pedestal.presentingSparkles = AddParticles("presentingSparkles", 4);
        pedestal.fakeObjectContainer = new SceneObject("Offering", thing) { LocalPosition = top };
        pedestal.popupPoint = new SceneObject("PopupPoint", thing) { LocalPosition = new Vector2(0f, PopupHeight) };
        pedestal.interactable = pedestal.AddReach(thing, tooltipHeight: 1.75f);
        return thing.Add(pedestal);

        // Reads presentingContainer from the pedestal, so it may be called only after that has
        // been set.
        ParticleSystem AddParticles(string recipe, int order) => new SceneObject(recipe, pedestal.presentingContainer)
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get(recipe), SortingLayer = SortingLayers.RoomFront, SortingOrder = order });
    }

    public override bool MustBeGrounded => true;

    #region How it looks

    // The stone, and the colour of the light over it.
    private static (string Picture, string? Light) LookOf(PedestalPresentingStyle style) => style switch
    {
        PedestalPresentingStyle.BasicWhite => ("prop/pedestal", "#ffffff"),
        PedestalPresentingStyle.UncommonBlue => ("prop/pedestal_uncommon", "#6fd8ff"),
        PedestalPresentingStyle.Rusted => ("prop/pedestal_rusted", "#e07a3a"),
        PedestalPresentingStyle.Golden => ("prop/pedestal_golden", "#ffd060"),
        _ => ("prop/pedestal", null),
    };

    /// <summary>
    /// Needs objectStruct to be set already, and to be a pedestal's. An offering ID without a
    /// profile leaves an empty pedestal with the stone from Build.
    /// </summary>
    public override void OnInstantiatedAfterReceivingStructValues()
    {
        pedestalStruct = objectStruct!.ThisPedestalStruct!;
        if (OfferingProfile.Get(pedestalStruct.offeringStruct.offeringID) is not { } profile)
        {
            DisableFakeObjectAndInteractable();
            DisablePresentingGlowsImmediately();
            return;
        }

        var (picture, light) = LookOf(profile.pedestalPresentingStyle);
        stone.Picture = Pictures.Get(picture);
        // Checked only after the stone has been chosen, so a pedestal that was emptied earlier
        // still shows the stone of its offering's style, but no light and nothing to press.
        if (pedestalStruct.offeringHasBeenAccepted)
        {
            DisableFakeObjectAndInteractable();
            DisablePresentingGlowsImmediately();
            return;
        }

        // Styles that LookOf does not list have no colour, and for them the whole light stays off.
        presentingContainer.Active = light != null;
        if (light != null)
        {
            presentingGlow.Tint = Color.Hex(light).WithAlpha(0.4f);
            presentingRays.Color = presentingSparkles.Color = Color.Hex(light);
        }

        // The bobbing moves this inner object and not fakeObjectContainer, so it adds to whatever
        // height a scene gives the container.
        var levitator = new SceneObject("Levitator", fakeObjectContainer);
        offering = Offering.Make(profile, levitator);
        levitator.Add(new LocalPositionLerper_Updatable { positionB = new Vector2(0f, Lift), duration = LiftDuration, curve = Curve.Eased }).RestartLevitator();
    }

    public void DisableFakeObjectAndInteractable() => fakeObjectContainer.Active = interactable.Object.Active = false;
    public void DisablePresentingGlowsImmediately() => presentingContainer.Active = false;

    #endregion
    #region The bargain

    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("Offerings_AcceptOffering");
    public override void UpdatePopupUI(HUD hud, Creature creature) => game.offeringPopup.SetPopUpInfo(this);

    public SceneObject PopUpPoint => popupPoint;

    /// <summary>
    /// The offering must have a profile, because its name and description are read without a check
    /// for null. The curse may be null: the panel is shown even then, but with the lucky text.
    /// </summary>
    public void GetStringsAndColors(
        out string title, out string description, out bool showCursePanel, out string curseDescription, out bool curseIsLucky,
        out OfferingPopupColorProfile colorProfile, out float newWorldYOffset, out bool forceCursePanelTextOrange)
    {
        var profile = OfferingProfile.Get(pedestalStruct.offeringStruct.offeringID)!;
        var curse = Curse.Get(pedestalStruct.offeringStruct.curseID);
        (title, description, colorProfile) = (profile.Name, profile.Description, profile.PopupColorProfile);
        (showCursePanel, curseIsLucky) = (true, curse == null);
        // The missing curse is tested first, so the mask counts only where there is a curse. A
        // masked curse hides its sentence, yet curseIsLucky is still false, so the player learns
        // that there is one.
        curseDescription = curse == null ? GetString("Curse_LuckIsOnYourSide")
            : pedestalStruct.maskCurse ? GetString("Curse_TheCurseIsObscured")
            : curse.Sentence;
        (newWorldYOffset, forceCursePanelTextOrange) = (0f, false);
    }

    /// <summary>Online, the server lets one press begin the bargain for everybody.</summary>
    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        if (!pedestalStruct.CanBeActivatedByCreatureStruct(creature.creatureStruct, out _))
            return;
        if (!Others.Listen)
        {
            DoOpeningSequence();
            return;
        }

        // Add succeeds only while the ID is not yet in the set, so further presses send nothing
        // until DoOpeningSequence takes it out. Nothing has been accepted at this point.
        if (device.objectStructNetIDsWeAreWaitingFor.Add(pedestalStruct.netID))
        {
            Others.Hear(Network.message_manageCutscene, new(
                creature.creatureStruct.parentPlayerNetID, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering,
                pedestalStruct.netID, NetID.zero));
        }
    }

    /// <summary>The party accepts, once: whoever presses later comes too late.</summary>
    public void DoOpeningSequence()
    {
        // Comes before the test, so that the waiting ends even if Accept refuses.
        device.objectStructNetIDsWeAreWaitingFor.Remove(pedestalStruct.netID);
        // Accept returns true just once for a pedestal, which keeps a second call from adding the
        // offering again or starting the scene twice.
        if (!pedestalStruct.Accept(game.currentGameStruct))
            return;
        // Only the reach goes now. The offering and its light stay visible for the scene, until
        // OnScriptedSequenceFinished puts them out.
        interactable.Object.Active = false;
        ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.ActivatePedestalOffering, pedestalStruct: pedestalStruct);
    }

    #endregion
    #region For its scene

    public void OnScriptedSequenceFinished()
    {
        DisableFakeObjectAndInteractable();
        DisablePresentingGlowsImmediately();
    }

    #endregion
}

public partial class RoomObjectKind
{
    /// <summary>
    /// A pedestal made this way starts with a default offering and no mask;
    /// Pedestal.RollNewPedestalStruct is what makes one with a rolled offering and curse.
    /// </summary>
    public static readonly RoomObjectKind pedestal = new(
        DungeonRoomObjectID.Pedestal, Pedestal.Build, static (_, cell) => new PedestalStruct(cell, default, NetID.zero, maskCurse: false));
}
