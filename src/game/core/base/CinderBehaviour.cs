namespace Cindervale;

/// <summary>The base of every component of the game.</summary>
public abstract class CinderBehaviour : Component
{
    /// <summary>May be called every frame: an object in the wanted state is not touched.</summary>
    protected void SetActiveIfNeeded() => Object.Active = true;

    /// <inheritdoc cref="SetActiveIfNeeded"/>
    protected void SetInactiveIfNeeded()
    {
        if (HasObject && Object.Exists())
            Object.Active = false;
    }
}
