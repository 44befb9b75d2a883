namespace Cindervale.Engine;

/// <summary>What only the player's own system can tell or do.</summary>
internal interface ISystem
{
    bool Open(Uri page);
}

internal sealed class HeadlessSystem : ISystem
{
    public List<Uri> Opened { get; } = [];

    public bool Open(Uri page)
    {
        Opened.Add(page);
        return true;
    }
}
