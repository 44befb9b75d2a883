/*
 * Runs a revival in co-op play, from the press of the button until the fallen hero gets up or the
 * helper stops. OnCreatureFellOver makes the object active and OnCreatureStoodUp inactive; in
 * between, Enabled and creaturePerformingRevive mark a revival in progress. StartReceivingRevival
 * takes the helper and starts the timers, then Frame fills the bar and either completes or stops.
 * Both ends go through DisableAllTheThings, which undoes what the start did to labels, state and
 * canvas.
 */
namespace Cindervale;

/// <summary>Lets friends help a fallen hero up: whoever stands over him and holds the action button for long enough.</summary>
public sealed class CreatureReviveTrigger : InteractableObject
{
    // Seconds.
    private const float TimerDuration = 3f;
    /// <summary>
    /// The pause between two humps shrinks from 0.425 seconds at the start towards 0.425 - 0.225 =
    /// 0.2 at full progress.
    /// </summary>
    private const float HopTimerDuration = 0.425f;
    private const float HopTimerGain = 0.225f; // by the end
    private const float ShakeDuration = 0.2f;

    private const float BlipPitchMin = 0.5f, BlipPitchMax = 1.5f;
    private const float Reach = 1f; // units
    private const float HeightOfCanvas = 1.9f;

    private static readonly SoundEffectProfile blipSound = new("revive_blip");

    private readonly Timer timer = new();
    private readonly Timer hopTimer = new();
    private Creature creatureToRevive = null!;
    private Creature? creaturePerformingRevive;
    private UICanvas canvas = null!;
    private UIRect mainRectTransform = null!, rectTransform_frontBar = null!;
    private UIText text_visible = null!;
    private Scaler scaler = null!;

    public CreatureReviveTrigger() => Enabled = false;

    public static CreatureReviveTrigger AddTo(CreatureBody body)
    {
        var thing = new SceneObject("ReviveTrigger", body.centerPoint, active: false) { Layer = Layer.Interactable };
        thing.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        var trigger = new CreatureReviveTrigger { creatureToRevive = body.creature };
        // The canvas has to be there before anybody calls OnCreatureStoodUp, since
        // DisableAllTheThings uses it without a check.
        trigger.BuildCanvas(thing);
        thing.Add(new Interactable { interactableObject = trigger, priority = 30, tooltipHeight = 1.7f });
        return thing.Add(trigger);
    }

    /// <summary>The word and the bar above him who lies there.</summary>
    private void BuildCanvas(SceneObject thing)
    {
        canvas = new SceneObject("canvas", thing, active: false) { Layer = Layer.UI }.Add(new UICanvas { SortingLayer = SortingLayers.World });
        mainRectTransform = Widgets.Group("shown", canvas.Rect, new Vector2(0.5f), Vector2.Zero, new Vector2(130f, 50f));
        scaler = mainRectTransform.Object.Add(new Scaler { scaleA = Vector2.Zero, duration = 0.15f });
        text_visible = Widgets.Heading("caption", mainRectTransform, 17);
        text_visible.Rect.Place(new Vector2(0.5f), new Vector2(0f, 17f), new Vector2(300f, 26f));
        var bar = Widgets.Image("bar", mainRectTransform, "ui/bar_plain", Widgets.Ink);
        bar.Rect.Place(new Vector2(0.5f), new Vector2(0f, -6f), new Vector2(130f, 16f));
        var inside = UIRect.Make("inside", bar.Rect).Stretch(new UIEdges(3f));
        rectTransform_frontBar = Widgets.Image("front", inside, "ui/bar_plain", Color.Hex("#8df07a")).Rect;
    }

    /// <summary>
    /// StartReceivingRevival asks for co-op once more, because it is public and can be reached
    /// without this question.
    /// </summary>
    public override bool CanInteractWith(CreatureStruct creatureStruct) => game.currentGameStruct.IsCoop;

    public override string GetInteractableActionStringForCreature(Creature creature) =>
        GetString("COMMON_HoldToReviveName").Replace("[name]", UIText.Plain(creatureToRevive.PlayerStruct?.name ?? ""), StringComparison.Ordinal);

    public override void OnCreaturePressedActionToInteract(Creature creature) => StartReceivingRevival(creature, sendNetworkMessage: true);

    public void OnCreatureFellOver() => Object.Active = true;

    public void OnCreatureStoodUp()
    {
        // A revival may still be running; this gives back the labels and frees the helper from his
        // state before the object goes inactive.
        DisableAllTheThings();
        Object.Active = false;
    }

    public void StartReceivingRevival(Creature reviver, bool sendNetworkMessage)
    {
        // One helper at a time: while the first one exists, a second press changes nothing. A
        // helper who no longer exists does not block the place.
        if (!game.currentGameStruct.IsCoop || creaturePerformingRevive.Exists() || !reviver.Exists())
            return;
        creaturePerformingRevive = reviver;
        // DisableAllTheThings takes this state away again, however the revival ends.
        CreatureState.AffectCreature(db.creatureState_revivingCreature, reviver, duration: -1f);
        if (sendNetworkMessage)
            Others.Hear(Network.message_startRevivingCreature, new(reviver.NetID, creatureToRevive.NetID, (byte)CreatureReviveAction.Starting));
        text_visible.Text = GetString("COMMON_Reviving").InCapitals();
        creatureToRevive.NameLabel?.AddThingToHideLabel(ThingHidingLabel.Revival);
        reviver.NameLabel?.AddThingToHideLabel(ThingHidingLabel.Revival);
        timer.SetNewDuration(TimerDuration);
        canvas.Object.Active = Enabled = true;
        scaler.scaleB = new Vector2(app.options.uiScale.UpscalePercentage); // its canvas counts in pixels
        scaler.BeginScaling();
        // Hump sets hopTimer before Frame reads it, or Frame could find the old one done and hump
        // by itself. Frame then draws the bar anew at once, instead of leaving it as the last
        // attempt left it, and may already stop if the button is up.
        Hump(0f);
        Frame();
    }

    /// <summary>Faster and higher, the nearer he is to life.</summary>
    private void Hump(float progress)
    {
        // At progress 0.5, after 1.5 of the 3 seconds, the next hump comes after 0.425 - 0.1125 =
        // 0.3125 seconds, and the blip sounds at pitch 1.
        hopTimer.SetNewDuration(HopTimerDuration - HopTimerGain * progress);
        creaturePerformingRevive!.body?.hopper.Hop();
        creatureToRevive.body?.shaker.Shake(ShakeDuration);
        creaturePerformingRevive.player?.AddVibration_RevivalHump();
        creatureToRevive.player?.AddVibration_RevivalHump();
        blipSound.PlaySoundEffect(float.Lerp(BlipPitchMin, BlipPitchMax, progress));
    }

    public override void Frame()
    {
        // The button counts only for a helper who has a player here. If player is null the pattern
        // does not match, and the revival runs on until StopPrematurelyFromNetworkMessage is
        // called or the timer is done.
        if (!creaturePerformingRevive.Exists() || !creaturePerformingRevive.IsAlive || creaturePerformingRevive.player is { interact.isHeld: false })
        {
            StopPrematurely(); // he still lies there: it can begin anew
            return;
        }

        float progress = timer.PercentageDone;
        rectTransform_frontBar.AnchorMax = new Vector2(progress, 1f);
        if (timer.IsDone)
            Complete(creaturePerformingRevive);
        else if (hopTimer.IsDone)
            Hump(progress);
    }

    // He may be pushed about meanwhile.
    public override void Late()
    {
        if (Camera.Main.Exists())
            mainRectTransform.Object.Position = Camera.Main.ToPixel(creatureToRevive.body!.CenterPointPosition.PlusY(HeightOfCanvas));
    }

    /// <summary>Online he gets up when the server answers. If it does not, because the helper has just fallen, others can still help him.</summary>
    private void Complete(Creature reviver)
    {
        if (reviver.player.Exists())
            game.account.OnRevivedTeammate();
        // If Decide returns false, he is stood up here and now; if it returns true, this machine
        // only clears away the revival.
        if (!Others.Decide(Network.message_reviveCreature, new(creatureToRevive.NetID, reviver.PlayerStruct?.netID ?? NetID.zero)))
            creatureToRevive.StandUp(reviver.PlayerStruct);
        DisableAllTheThings();
    }

    /// <summary>His machine says that he has let go.</summary>
    public void StopPrematurelyFromNetworkMessage() => DisableAllTheThings();

    private void StopPrematurely()
    {
        if (creaturePerformingRevive.Exists() && creaturePerformingRevive.player.Exists()) // only he knows that he has let go
        {
            Others.Hear(Network.message_startRevivingCreature,
                new(creaturePerformingRevive.NetID, creatureToRevive.NetID, (byte)CreatureReviveAction.StoppingPrematurely));
        }

        DisableAllTheThings();
    }

    /// <summary>
    /// May be called with no revival running: creaturePerformingRevive is null then, so no label or
    /// state is given back twice, and only the canvas is hidden and Frame kept off.
    /// </summary>
    private void DisableAllTheThings()
    {
        // Asks for the reference and not for Exists: if the helper has vanished meanwhile, the
        // label of the fallen hero must still come back, though nothing can be done for the helper
        // himself.
        if (creaturePerformingRevive != null)
            creatureToRevive.NameLabel?.RemoveThingToShowLabel(ThingHidingLabel.Revival);
        if (creaturePerformingRevive.Exists())
        {
            creaturePerformingRevive.NameLabel?.RemoveThingToShowLabel(ThingHidingLabel.Revival);
            creaturePerformingRevive.RemoveCreatureState(CreatureStateID.RevivingCreature);
        }

        // Opens the place for the next helper; StartReceivingRevival turns others away while this
        // one is set.
        creaturePerformingRevive = null;
        canvas.Object.Active = Enabled = false;
    }
}
