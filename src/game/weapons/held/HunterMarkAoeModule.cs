/*
 * Keeps marks on the foes near a player's hero by comparing two frames. MarkNearbyCreatures has to
 * run again in each frame before Late, since Late takes back the mark of whoever is only in the
 * previous list, then makes the current list the previous one and empties it.
 */
namespace Cindervale;

/// <summary>Marks every foe around a hero whose weapon can reach them all.</summary>
public sealed class HunterMarkAoeModule : CinderBehaviour
{
    public Weapon parentWeapon = null!;
    [Own] public readonly List<Creature> markedCreatures_currentFrame = [];
    [Own] public readonly List<Creature> markedCreatures_previousFrame = [];

    public void MarkNearbyCreatures()
    {
        // Leaving here adds nobody, so the next Late takes back what the last frame marked.
        if (parentWeapon is not { creature: { player: not null, OpposingFaction: { } opposing } owner, CreatureBody: { } body } || !owner.player.Exists() ||
            app.options.bullshotMode.IsEnabled)
        {
            return;
        }

        foreach (var collider in Physics.InCircle(body.CenterPointPosition, Katana.Radius, Layer.Creature_Bitmask))
        {
            // A creature with several colliders turns up once for each; the list lets it be marked
            // once a frame.
            if (collider.Creature is { creatureStruct: { IsAlive: true, isGuardingKitten: false } record } other && other != owner &&
                record.factionID == opposing.id &&
                record.tagID != TagID.LockedAreaKitten && !markedCreatures_currentFrame.Contains(other))
            {
                owner.hunterMarkSystem.MarkCreature(other);
                markedCreatures_currentFrame.Add(other);
            }
        }
    }

    public void ReturnAllMarks()
    {
        // With both lists emptied as well, the next Late returns none of these marks a second
        // time.
        parentWeapon.creature?.hunterMarkSystem.ReturnMarksToPool();
        markedCreatures_currentFrame.Clear();
        markedCreatures_previousFrame.Clear();
    }

    /// <summary>Who is out of reach loses his mark; all do if their hero cannot strike at present.</summary>
    public override void Late()
    {
        // Marked in frame 1 but out of the circle in frame 2, a foe loses his mark in the Late of
        // frame 2.
        foreach (var other in markedCreatures_previousFrame)
        {
            if (!markedCreatures_currentFrame.Contains(other))
                parentWeapon.creature?.hunterMarkSystem.ReturnMarkToPool(other);
        }

        markedCreatures_previousFrame.Clear();
        foreach (var marked in markedCreatures_currentFrame)
        {
            if (marked.Exists())
                markedCreatures_previousFrame.Add(marked);
        }

        markedCreatures_currentFrame.Clear();
    }
}
