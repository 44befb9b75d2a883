namespace Cindervale;

/// <summary>Marks every foe around a hero whose weapon can reach them all.</summary>
public sealed class HunterMarkAoeModule : CinderBehaviour
{
    private const float MayStray = 0.3f; // units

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

        int best = 0;
        foreach (var marked in markedCreatures_currentFrame)
            best = Math.Max(best, Rank(marked));
        if (nextTarget == null || !markedCreatures_currentFrame.Contains(nextTarget) || Rank(nextTarget) < best)
            nextTarget = ChooseTarget(best);
    }

    /// <summary>
    /// Nobody wants to be taken to whoever may burst (the burning ring around it says so). If there are others, he goes on the way that he walks, and not through rock, where
    /// nobody could follow him with his eyes. One of the great whom he has just laid open comes before others.
    /// </summary>
    private int Rank(Creature foe)
    {
        if (foe.body is not { } body || parentWeapon.CreatureBody is not { } own || body.bloatModule is { MayBurst: true })
            return 0;
        float way = body.CenterPointPosition.X - own.CenterPointPosition.X;
        bool isBehind = own.pendingMovementDirection switch { Direction.East => way < -MayStray, Direction.West => way > MayStray, _ => false };
        return 3 + (body.IsToBeStruckNow ? 1 : 0) - (isBehind ? 1 : 0) - (MeleeWeapon.IsBehindRock(own.CenterPointPosition, foe) ? 1 : 0);
    }

    /// <summary>To whom a blow leads that begins now. For the next one chance decides again.</summary>
    public Creature? TakeTarget()
    {
        var target = markedCreatures_currentFrame.Count > 0 ? nextTarget : null;
        nextTarget = null;
        return target;
    }

    private Creature? ChooseTarget(int rank)
    {
        int count = 0;
        foreach (var marked in markedCreatures_currentFrame)
            count += Rank(marked) == rank ? 1 : 0;
        if (count == 0)
            return null;
        int left = game.seedFactory_generic.GetRandomInt(0, count);
        foreach (var marked in markedCreatures_currentFrame)
        {
            if (Rank(marked) == rank && left-- == 0)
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
