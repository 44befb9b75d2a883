namespace Cindervale;

/// <summary>Sorts the greatest first.</summary>
public sealed class Comparer_Descending<T> : IComparer<T>
{
    public int Compare(T? x, T? y) => Comparer<T>.Default.Compare(y, x);
}
