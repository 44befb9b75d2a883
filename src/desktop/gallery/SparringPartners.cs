/*
 * Keeps a list of the creatures to fight and, at N, returns them to the pool and puts two of the
 * next kind in their place. Whoever furnishes the room hands its first creatures to Add, so that N
 * clears those as well.
 */
namespace Cindervale.Desktop;

/// <summary>N sends whoever fights away and calls the next kind of enemy, an ordinary one and an elite.</summary>
internal sealed class SparringPartners : Component
{
    private static readonly CreatureTemplate[] kinds = [.. CreatureTemplate.All.Where(static kind => kind.IsEnemyThatCanLevelUp)];

    public TrainingGround ground = null!;
    private readonly List<Creature> present = [];
    private int next;

    public void Add(Creature creature) => present.Add(creature);

    public override void Frame()
    {
        if (!Keys.WentDown(KeyCode.N))
            return;
        foreach (var creature in present)
        {
            // A creature may be gone by now, and only one that still exists is returned.
            if (creature.Exists())
                creature.ReturnCreatureToPool(reloadingScene: false);
        }

        present.Clear();
        // The count only grows, and the remainder brings the first kind back after the last.
        var kind = kinds[next++ % kinds.Length];
        Log.Info($"Next: {kind.Name}");
        present.Add(ground.AddCreature(kind.id, new Vector2(11f, 2f)));
        present.Add(ground.AddCreature(kind.id, new Vector2(15f, 3f), isElite: true));
    }
}
