/*
 * Hangs a trigger circle on a kitten that brings a blessing, so that a player within reach can
 * begin its rescue. Offline the key press goes straight to Begin; online it only sends a request
 * with the kitten's net ID, and no scene starts within that call. Begin turns the living heroes to
 * the kitten, then starts the scene with the kitten's blessing.
 */
namespace Cindervale;

/// <summary>Lets a player begin a scene with somebody: he sets a locked-up kitten free.</summary>
public sealed class ScriptedSequenceStarter : InteractableObject
{
    private const float Reach = 1.1f; // units

    public CreatureBody creatureBody = null!;
    public ScriptedSequence scriptedSequenceTemplate = null!;

    /// <summary>Only kittens that bring a blessing have one.</summary>
    public static void AddIfNeeded(CreatureBody body)
    {
        if (body.CreatureStruct.blessingIDToGrant == BlessingID.Null)
            return;
        var reach = new SceneObject("Reach", body.centerPoint) { Layer = Layer.Interactable };
        reach.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        // Body and template are set before Interactable points here, because names and key presses
        // read both without a null check.
        var starter = reach.Add(new ScriptedSequenceStarter
        {
            creatureBody = body,
            scriptedSequenceTemplate = db.GetScriptedSequence(ScriptedSequenceID.RescueKittenAndReceiveBlessing)!,
        });
        reach.Add(new Interactable { interactableObject = starter, tooltipHeight = 0.9f });
    }

    public override string GetName(NameScope scope) => creatureBody.GetName(scope);
    public override string GetInteractableActionStringForCreature(Creature creature) => scriptedSequenceTemplate.NameForInteractable;

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        // Stands before the checks, so input is held back even when the request is then refused.
        InputPreventer.PreventInput();
        if (!device.isOnline)
        {
            Begin(creatureBody, scriptedSequenceTemplate.id);
            return;
        }

        var presser = creature.creatureStruct.ParentPlayerStruct;
        // A creature without a player is refused. The captain rule counts only for templates that
        // ask for it, as && binds before ||.
        if (presser == null || scriptedSequenceTemplate.mustBeActivatedByHost && !presser.IsCaptainForGame(game.currentGameStruct))
            return;
        if (!creatureBody.CreatureNetID.HasValue)
        {
            Log.Warn("WARNING: ScriptedSequenceStarter.OnCreaturePressedActionToInteract: kittenNetID is zero. Not telling server.");
            return;
        }

        Log.Info("ScriptedSequenceStarter.OnCreaturePressedActionToInteract: Telling server to start sequence.");
        Others.Hear(Network.message_manageCutscene, new(
            presser.netID, (byte)NetworkCutsceneAction.StartCutscene, (ushort)scriptedSequenceTemplate.id, NetID.zero, creatureBody.CreatureNetID));
    }

    /// <summary>Everybody who still stands turns to whom it is about.</summary>
    public static void Begin(CreatureBody about, ScriptedSequenceID id)
    {
        // Asks for IsAlive, which PlayerBodies does not, so the fallen are not turned.
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { IsAlive: true, creature: { body: { } body } } && body.Exists())
                body.FlipTowardsPositionX(about.CenterPointPosition.X);
        }

        ScriptedSequence.StartScriptedSequence(id, about.CreatureStruct.blessingIDToGrant);
    }
}
