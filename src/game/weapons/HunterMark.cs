/*
 * Shows one mark above a creature and keeps it there while both sides of the hunt last. Take draws
 * a mark from the game's free list or builds one, binds it to a system and a target, and places it
 * at once. Late follows the target until it, its body, the system or the living hero is gone; then
 * the mark leaves the system's list and goes back to the free list.
 */
namespace Cindervale;

/// <summary>Floats above somebody whom a hero's weapon will strike.</summary>
public sealed class HunterMark : CinderBehaviour
{
    private const float PopDuration = 0.175f; // seconds
    private const float PopSize = 1.4f;

    // Units above the point where exclamations stand.
    private const float RegularYOffset = -0.1f;
    private const float IndicatorOffset = 0.5f;
    private const float ExclamationOffset = 0.8f;

    private readonly Timer timer = new();
    private HunterMarkSystem? parentSystem;
    private Sprite look = null!;

    [Own] public Creature? targetCreature;

    public static HunterMark Take(HunterMarkSystem system, Creature target)
    {
        var mark = game.availableHunterMarks.Take() ?? Make();
        (mark.parentSystem, mark.targetCreature) = (system, target);
        mark.look.Tint = system.parentCreature.SoulColors.soulColor_body;
        mark.timer.SetNewDuration(PopDuration);
        mark.Object.Active = true;
        // A reused mark still stands where its last target was, so it is placed and scaled here
        // and not left for the next update.
        mark.Late();
        return mark;
    }

    private static HunterMark Make()
    {
        var thing = new SceneObject("HunterMark", game.hunterMarkContainer, active: false);
        var look = thing.Add(new Sprite { Picture = Pictures.Get("fx/hunter_mark"), SortingLayer = SortingLayers.WorldMarks });
        return thing.Add(new HunterMark { look = look });
    }

    // After everybody has moved, or it would lag behind its victim.
    public override void Late()
    {
        if (!targetCreature.Exists() || targetCreature.body is not { } body || !body.Exists() || !parentSystem.Exists() || !parentSystem.parentCreature.IsAlive)
        {
            // Must come before ReturnToPool, which clears parentSystem; otherwise the system would
            // keep a mark that is already free for others.
            parentSystem?.Forget(this);
            ReturnToPool();
            return;
        }

        // An exclamation wins over the stun sign. With RegularYOffset the mark stands 0.7 above
        // the point, 0.4 for the stunned, and 0.1 below it if neither shows.
        float offset = body.HasExclamation ? ExclamationOffset : body.IsShownAsStunned ? IndicatorOffset : 0f;
        Object.Position = body.ExclamationPointPosition.PlusY(RegularYOffset + offset);
        // Shrinks from 1.4 to 1 over 0.175 seconds; at a smoothed half it is 1.2.
        Object.LocalScale = new Vector2(float.Lerp(PopSize, 1f, timer.PercentageDoneSmoothStep));
    }

    public void ReturnToPool()
    {
        targetCreature = null;
        parentSystem = null;
        Object.Active = false;
        game.availableHunterMarks.Return(this);
    }
}

public sealed partial class Game
{
    internal readonly FreeList<HunterMark> availableHunterMarks = new();

    internal SceneObject hunterMarkContainer => field ??= new SceneObject("HunterMarks", Object);
}
