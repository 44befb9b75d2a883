namespace Cindervale;

/// <summary>Marks every foe around a hero whose weapon can reach them all.</summary>
public sealed class HunterMarkAoeModule : CinderBehaviour
{
    public Weapon parentWeapon = null!;
    [Own] public readonly List<Creature> markedCreatures_currentFrame = [];
    [Own] public readonly List<Creature> markedCreatures_previousFrame = [];

    /// <summary>The one of them to whom the next blow leads. He is chosen beforehand, so that a mark can tell: only his is seen.</summary>
    [Own] public Creature? nextTarget;

    public void MarkNearbyCreatures()
    {
        if (parentWeapon is not { creature: { player: not null, OpposingFaction: { } opposing } owner, CreatureBody: { } body } || !owner.player.Exists() ||
            app.options.bullshotMode.IsEnabled)
        {
            return;
        }

        foreach (var collider in Physics.InCircle(body.CenterPointPosition, Katana.Radius, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { creatureStruct: { IsAlive: true, isGuardingKitten: false } record } other && other != owner &&
                record.factionID == opposing.id &&
                record.tagID != TagID.LockedAreaKitten && !markedCreatures_currentFrame.Contains(other))
            {
                owner.hunterMarkSystem.MarkCreature(other);
                markedCreatures_currentFrame.Add(other);
            }
        }

        if (nextTarget == null || !markedCreatures_currentFrame.Contains(nextTarget) || MayBurst(nextTarget) && CountSafe() > 0)
            nextTarget = ChooseTarget();
    }

    /// <summary>The burning ring around it says so: nobody wants to be taken there.</summary>
    private static bool MayBurst(Creature foe) => foe is { body.bloatModule.MayBurst: true };

    private int CountSafe()
    {
        int count = 0;
        foreach (var marked in markedCreatures_currentFrame)
            count += MayBurst(marked) ? 0 : 1;
        return count;
    }

    /// <summary>The blow after this one leads to somebody else, or to him again.</summary>
    public Creature? TakeNextTarget()
    {
        var target = markedCreatures_currentFrame.Count > 0 ? nextTarget : null;
        nextTarget = ChooseTarget();
        return target;
    }

    private Creature? ChooseTarget()
    {
        if (markedCreatures_currentFrame.Count == 0)
            return null;
        int safe = CountSafe();
        int left = game.seedFactory_generic.GetRandomInt(0, safe > 0 ? safe : markedCreatures_currentFrame.Count);
        foreach (var marked in markedCreatures_currentFrame)
        {
            if ((safe == 0 || !MayBurst(marked)) && left-- == 0)
                return marked;
        }

        return null;
    }

    public void ReturnAllMarks()
    {
        parentWeapon.creature?.hunterMarkSystem.ReturnMarksToPool();
        markedCreatures_currentFrame.Clear();
        markedCreatures_previousFrame.Clear();
        nextTarget = null;
    }

    /// <summary>Who is out of reach loses his mark; all do if their hero cannot strike at present.</summary>
    public override void Late()
    {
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
