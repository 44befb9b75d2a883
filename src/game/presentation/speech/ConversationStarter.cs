/*
 * Lets the player's creature talk to residents who have something to say. AddToIfNeeded gives a
 * body a trigger circle with an Interactable, which points to a ConversationStarter for that body.
 * When a creature presses the action, the starter chooses the closing action, turns the creature
 * to the resident, begins the conversation state and has the voice box open a bubble with the
 * lines from Conversation.With.
 */
namespace Cindervale;

/// <summary>Whoever stands before one of the residents can talk to him.</summary>
public sealed class ConversationStarter : InteractableObject
{
    private const float Reach = 1.2f; // units
    private const byte Priority = 12; // broad things reach up to whoever stands beside them

    public CreatureBody creatureBody = null!;

    private CreatureStruct Npc => creatureBody.CreatureStruct;
    private bool IsMerchant => creatureBody.id == CreatureBodyID.Merchant;

    public static void AddToIfNeeded(CreatureBody body)
    {
        // The bubble is opened through the voice box, so a body without one gets no circle.
        if (!body.creature.IsNPC || body.voiceBox == null || !Conversation.HasSomethingToSay(body.CreatureStruct))
            return;
        var reach = new SceneObject("Reach", body.centerPoint) { Layer = Layer.Interactable };
        reach.Add(new CircleCollider { Radius = Reach, IsTrigger = true });
        reach.Add(new Interactable { interactableObject = reach.Add(new ConversationStarter { creatureBody = body }), priority = Priority });
        if (body.id == CreatureBodyID.LadyCindervale)
            Trigger_LadyCindervale.AddTo(body);
    }

    public override string GetName(NameScope scope) => creatureBody.GetName(scope);

    public override string GetInteractableActionStringForCreature(Creature creature) => InputDevice.ShouldShowTouchscreenButtons
        ? GetName(NameScope.Generic)
        : GetString("COMMON_TalkToName").Replace("[name]", GetName(NameScope.Generic), StringComparison.Ordinal);

    public override Picture InteractIconSprite => Pictures.Get("icon/interact_talk");

    public override bool CanInteractWith(CreatureStruct creatureStruct) => true;

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        // Passes only with a voice box that has no bubble open, so pressing again during a talk
        // does not start a second one.
        if (creatureBody.voiceBox is not { speechBubble: null } voiceBox)
            return;
        InputPreventer.PreventInput();
        Action? actionOnEnd = null;
        if (IsMerchant)
        {
            actionOnEnd = new Action_ShowMerchantMenu(creature.player!, Npc);
            // At home he says his piece once for each visit.
            if (game.currentGameStruct.CurrentRoomNumber == 0)
            {
                // In room 0 the first talk ends in the menu; while the flag is set, later ones
                // open it at once, with no bubble, turning or conversation state. In other rooms
                // the words come each time.
                if (game.homeRoomMerchantDialogue_seen)
                {
                    actionOnEnd.ExecuteAction();
                    return;
                }

                game.homeRoomMerchantDialogue_seen = true;
            }
        }

        if (creatureBody.id == CreatureBodyID.MrBigguns)
            db.mrBiggunsSounds_meow.PlaySoundEffect();
        creature.body!.FlipTowardsPositionX(creatureBody.CenterPointPosition.X);
        game.bigRoomName.BeginFadingOutIfNeeded();
        db.gameState_performingConversation_restrictive.Begin(creature, creatureBody.creature);
        voiceBox.CreateSpeechBubble(Conversation.With(Npc, game.currentGameStruct, actionOnEnd));
    }
}
