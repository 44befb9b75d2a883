namespace Cindervale;

/// <summary>Something small that moves only while an <see cref="Updater"/> runs it.</summary>
public interface IUpdatable
{
    void OnUpdate();
    bool IsDone { get; }
}

/// <summary>Runs several small things as one, and rests when all of them are done.</summary>
public sealed class Updater : CinderBehaviour
{
    [Own] public readonly List<IUpdatable> updatables = [];

    public Updater() => Enabled = false;

    public override void Frame()
    {
        foreach (var updatable in updatables)
            updatable.OnUpdate();
        foreach (var updatable in updatables)
        {
            if (!updatable.IsDone)
                return;
        }

        Enabled = false;
    }
}
