namespace Cindervale.Engine;

/// <summary>
/// Exchanges colours in the text of pictures before they are drawn: the same tiles serve four zones, the same spark every element. Pictures
/// recoloured with the same object are drawn once and shared.
/// </summary>
public sealed class Recolouring(string name, params (string From, string To)[] colors) : IShared
{
    public string Name => name;

    /// <summary>Six digits each, with or without the sign; all are exchanged at once, so two colours may change places.</summary>
    public IReadOnlyList<(string From, string To)> Colors => colors;

    public override string ToString() => name;
}
