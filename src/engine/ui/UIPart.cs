namespace Cindervale.Engine;

/// <summary>Something that belongs to a rectangle of the interface. Added to an object without one, it brings one along.</summary>
public abstract class UIPart : Component
{
    public UIRect Rect => Object.rect!;

    /// <summary>Enabled, whether or not its object is active: layouts may be asked for before anything is shown.</summary>
    internal bool Counts => Enabled && !IsDestroyed;

    internal override void Attached(bool asCopy)
    {
        var rect = Object.rect ?? Object.Add(new UIRect());
        rect.PartsChanged();
        if (!asCopy)
            rect.MarkForLayout();
    }

    internal override void Detached() => Object.rect?.PartsChanged();

    // Whoever overrides these two calls them, too, or its layout does not learn of it.
    public override void OnEnabled() => TellRect();
    public override void OnDisabled() => TellRect();

    /// <summary>Takes over a new value on which sizes depend; they follow at the end of the frame.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SizeChanged();
    }

    /// <summary>Takes over a new value that only changes how it looks.</summary>
    private protected void SetLook<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (HasObject)
            LookChanged();
    }

    private protected virtual void SizeChanged() => TellRect();

    private void TellRect()
    {
        if (!HasObject)
            return;
        Rect.MarkForLayout();
        LookChanged();
    }

    private protected virtual void LookChanged() => Rect.Redraw();
}
