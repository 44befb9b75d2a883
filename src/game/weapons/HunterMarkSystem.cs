/*
 * Holds one hero's marks and decides who gets or loses one. Marks come from HunterMark.Take and
 * leave by two ways: this system removes and returns them, or a mark whose target is gone calls
 * Forget and returns itself. Either way it leaves the list before it is pooled.
 */
namespace Cindervale;

/// <summary>The marks that a hero has put on others: whom his weapon will strike.</summary>
public sealed partial class HunterMarkSystem : CinderBehaviour
{
    public Creature parentCreature = null!;

    private readonly List<HunterMark> currentHunterMarks = []; // in the order in which they were placed

    public bool HasMarks => currentHunterMarks.Count > 0;
    public bool CreatureIsMarked(Creature other) => IndexOf(other) >= 0;

    public void MarkCreature(Creature? other)
    {
        // Keeps each creature to one mark, so that removing the first match in the list is enough.
        if (other.Exists() && !CreatureIsMarked(other))
            currentHunterMarks.Add(HunterMark.Take(this, other));
    }

    public void ReturnMarkToPool(Creature other)
    {
        if (IndexOf(other) is >= 0 and var at)
            ReturnMarkToPool(at);
    }

    public void ReturnMarksToPool()
    {
        // Goes from the end, so that no removal shifts the others.
        while (currentHunterMarks.Count > 0)
            ReturnMarkToPool(currentHunterMarks.Count - 1);
    }

    /// <summary>Nobody else keeps a mark.</summary>
    public void MarkOnly(List<Creature> wanted)
    {
        // Order does not count: if A and B are marked and B and A are wanted, nothing happens, and
        // their pop does not start again. Any difference replaces all marks, even of those who
        // stay wanted.
        bool isNew = wanted.Count == 0 || wanted.Count != currentHunterMarks.Count;
        foreach (var other in wanted)
            isNew |= !CreatureIsMarked(other);
        if (!isNew)
            return;
        ReturnMarksToPool();
        foreach (var other in wanted)
            MarkCreature(other);
    }

    public override void OnDisabled() => ReturnMarksToPool();

    /// <summary>It went back by itself.</summary>
    internal void Forget(HunterMark mark) => currentHunterMarks.Remove(mark);

    private void ReturnMarkToPool(int at)
    {
        var mark = currentHunterMarks[at];
        currentHunterMarks.RemoveAt(at);
        mark.ReturnToPool();
    }

    private int IndexOf(Creature other)
    {
        for (int i = 0; i < currentHunterMarks.Count; i++)
        {
            if (currentHunterMarks[i].targetCreature == other)
                return i;
        }

        return -1;
    }
}
