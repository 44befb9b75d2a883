namespace Cindervale;

// The panel over the room.
public sealed partial class ModifierUIGroup
{
    /// <summary>What it covers of the screen.</summary>
    public UIObstructor? obstructor;

    /// <summary>Leaves out the lesser lines, or takes them back, over that time; at once without any.</summary>
    public void Condense(float duration) => Unfinished.Note($"item panels ({duration})");

    /// <inheritdoc cref="Condense"/>
    public void Expand(float duration) => Unfinished.Note($"item panels ({duration})");

    /// <summary>A short flourish when the player has asked for another size.</summary>
    public void Animate(bool withCircle) => Unfinished.Note($"item panels ({withCircle})");

    public void PlaceForCouchCoop() => Unfinished.Note("item panels of several players");
}
