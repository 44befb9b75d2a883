namespace Cindervale.Engine;

/// <summary>Lends empty lists to code on the main thread that needs one for a moment and must not make garbage.</summary>
public static class Lent<T>
{
    private static readonly Stack<List<T>> free = new();

    public static List<T> Take() => free.TryPop(out var list) ? list : [];

    public static void Return(List<T> list)
    {
        list.Clear();
        free.Push(list);
    }
}
