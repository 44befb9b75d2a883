namespace Cindervale.Engine;

/// <summary>One of the layers of the picture, from back to front. The game names them; their indexes decide the order.</summary>
/// <param name="GivesWay">What lies in it is as large as who fights, and has outlines as well: in a hush (<see cref="Camera.Hush"/>) the wall shines through it.</param>
public readonly record struct SortingLayer(int Index, string Name, bool GivesWay = false)
{
    public override string ToString() => Name;
}
