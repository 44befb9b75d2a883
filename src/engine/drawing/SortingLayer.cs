namespace Cindervale.Engine;

/// <summary>One of the layers of the picture, from back to front. The game names them; their indexes decide the order.</summary>
public readonly record struct SortingLayer(int Index, string Name)
{
    public override string ToString() => Name;
}
