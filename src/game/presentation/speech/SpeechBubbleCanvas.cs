/*
 * Keeps each bubble either among the current ones or in the free list, and its canvas active only
 * while one is lent. CreateSpeechBubble lends one, and SpeechBubble.ReturnToPool hands it back
 * through Return.
 */
namespace Cindervale;

/// <summary>Lends speech bubbles to whoever has something to say.</summary>
public sealed class SpeechBubbleCanvas : CinderBehaviour
{
    private readonly List<SpeechBubble> currentBubbles = [];
    private readonly FreeList<SpeechBubble> availableBubbles = new();
    private UICanvas canvas = null!;

    public override void OnCreated() => canvas = Widgets.Canvas("canvas", Object, SortingLayers.World, order: 1, active: false, fillsScreen: true);

    public bool SomebodySpeaks => currentBubbles.Count > 0;

    /// <summary>
    /// The bubble comes back bound to the voice box but without text: ShowSentence has to follow.
    /// </summary>
    public SpeechBubble CreateSpeechBubble(VoiceBox voiceBox)
    {
        var bubble = availableBubbles.Take() ?? SpeechBubble.Make(canvas.Rect);
        currentBubbles.Add(bubble);
        canvas.Object.Active = true;
        bubble.Begin(voiceBox);
        return bubble;
    }

    internal void Return(SpeechBubble bubble)
    {
        currentBubbles.Remove(bubble);
        availableBubbles.Return(bubble);
        canvas.Object.Active = currentBubbles.Count > 0;
    }

    /// <summary>Whatever was being said no longer matters, and nobody has to listen any more.</summary>
    public void ReturnSpeechBubblesToPool()
    {
        // Ends because ReturnToPool calls Return, which shortens the list.
        while (currentBubbles.Count > 0)
            currentBubbles[^1].ReturnToPool();
        // ReturnToPool, unlike FadeOut, leaves this state on the stack.
        db.gameState_performingConversation_restrictive.RemoveFromStack();
    }
}
