/*
 * Lets the picture of a collected piece fly to its receiver, while the piece itself goes back to
 * its container. Show takes a waiting object from the game's free list or makes one, copies
 * picture, place and size, and starts it. Frame then moves it until the timer is done or the
 * receiver's body is gone, and returns it to the list.
 */
namespace Cindervale;

/// <summary>The last moment of a coin: it is counted already, and is seen to leap to whoever took it.</summary>
public sealed class CollectedPiece : CinderBehaviour
{
    private const float Duration = 0.16f; // seconds
    private const float Arc = 0.45f; // units above the straight way
    private const float EndSize = 0.4f;

    private readonly Timer timer = new();
    private Sprite look = null!;
    private Creature? receiver;
    private Vector2 start;
    private float size;

    public static void Show(Sprite piece, Creature receiver)
    {
        var shown = game.collectedPieces.Take() ?? Make();
        (shown.receiver, shown.start, shown.size) = (receiver, piece.Object.Position, piece.Object.LocalScale.Y);
        shown.look.Picture = piece.Picture;
        shown.timer.SetNewDuration(Duration);
        shown.Frame();
        shown.Object.Active = true;
    }

    private static CollectedPiece Make()
    {
        var thing = new SceneObject("CollectedPiece", game.particles.Object, active: false);
        return thing.Add(new CollectedPiece { look = thing.Add(new Sprite { SortingLayer = SortingLayers.GibsFront }) });
    }

    public override void Frame()
    {
        if (timer.IsDone || receiver is not { body: { } body } || !body.Exists())
        {
            // A waiting object must not hold on to a creature.
            receiver = null;
            Object.Active = false;
            game.collectedPieces.Return(this);
            return;
        }

        float part = timer.PercentageDone;
        // The factor 4 * part * (1 - part) is 0 at both ends and 1 halfway, so the rise is 0.34
        // units at a quarter of the way and 0.45 in the middle.
        Object.Position = Vector2.Lerp(start, body.CenterPointPosition, part) + new Vector2(0f, Arc * 4f * part * (1f - part));
        Object.LocalScale = new Vector2(size * float.Lerp(1f, EndSize, part));
    }
}

public sealed partial class Game
{
    internal readonly FreeList<CollectedPiece> collectedPieces = new();
}
