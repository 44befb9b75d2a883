namespace Cindervale;

/// <param name="creature">Who is to die.</param>
/// <param name="fromPosition">Where the last blow came from; its parts fly away from there.</param>
/// <param name="forceZavivuExplosionNow">It has finished its fall.</param>
public readonly record struct QueuedCreatureSlayerData(Creature creature, Vector2 fromPosition, bool forceZavivuExplosionNow);

/// <summary>Deaths in the middle of a physics step wait here for the next frame, so that nothing is made or destroyed while bodies are on their way.</summary>
public sealed class QueuedCreatureSlayer : CinderBehaviour
{
    [Own] public readonly List<QueuedCreatureSlayerData> queuedDatas = [];

    public QueuedCreatureSlayer() => Enabled = false;

    public void QueueCreatureForSlaying(Creature? creature, Vector2 fromPosition, bool forceZavivuExplosionNow)
    {
        if (!creature.Exists())
            return;
        int at = queuedDatas.FindIndex(data => data.creature == creature);
        if (at < 0)
            queuedDatas.Add(new QueuedCreatureSlayerData(creature, fromPosition, forceZavivuExplosionNow));
        else if (forceZavivuExplosionNow)
            queuedDatas[at] = queuedDatas[at] with { forceZavivuExplosionNow = true };
        Enabled = true;
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        bool isOnTitleScreen = game.GameState == db.gameState_showingTitleScreen;
        while (queuedDatas.Count > 0)
        {
            var (creature, fromPosition, forceZavivuExplosionNow) = queuedDatas[^1];
            queuedDatas.RemoveAt(queuedDatas.Count - 1);
            if (!creature.Exists())
                continue;
            if (isOnTitleScreen)
                creature.ReturnCreatureToPool(reloadingScene: false);
            else
                creature.SlayOrFallOver(fromPosition, forceZavivuExplosionNow);
        }
    }

    public override void Late() => Enabled = queuedDatas.Count > 0;
}

public sealed partial class Game
{
    public QueuedCreatureSlayer queuedCreatureSlayer = null!;
}
