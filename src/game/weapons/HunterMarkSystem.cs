namespace Cindervale;

/// <summary>The marks that a creature has put on others: whom its weapon will strike. Only heroes see theirs.</summary>
public sealed partial class HunterMarkSystem : CinderBehaviour
{
    public Creature creature = null!;

    private readonly List<Creature> markedCreatures = []; // in the order in which they were marked

    public bool HasMarks => markedCreatures.Count > 0;
    public bool CreatureIsMarked(Creature other) => markedCreatures.Contains(other);

    public void MarkCreature(Creature? other)
    {
        if (!other.Exists() || CreatureIsMarked(other))
            return;
        markedCreatures.Add(other);
        Unfinished.Note("marks above those whom a weapon will strike");
    }

    public void ReturnMarkToPool(Creature other) => markedCreatures.Remove(other);
    public void ReturnMarksToPool() => markedCreatures.Clear();

    /// <summary>Nobody else keeps a mark.</summary>
    public void MarkOnly(List<Creature> wanted)
    {
        bool isNew = wanted.Count == 0 || wanted.Count != markedCreatures.Count;
        foreach (var other in wanted)
            isNew |= !CreatureIsMarked(other);
        if (!isNew)
            return;
        ReturnMarksToPool();
        foreach (var other in wanted)
            MarkCreature(other);
    }

    public override void Late()
    {
        if (!creature.IsAlive)
            markedCreatures.Clear();
        for (int i = markedCreatures.Count - 1; i >= 0; i--)
        {
            if (!markedCreatures[i].Exists())
                markedCreatures.RemoveAt(i);
        }
    }
}
