namespace Cindervale.Engine;

/// <summary>Settles everything that was marked since the last frame, once, when all code of the frame has run.</summary>
internal static class Layout
{
    private static readonly List<UIRect> marked = []; // roots with something to settle below them

    public static void Join(UIRect root)
    {
        if (root.awaitsLayout)
            return;
        root.awaitsLayout = true;
        marked.Add(root);
    }

    internal static void Reset()
    {
        marked.Clear();
        UICanvas.HudCamera = null;
        (UIScaler.UIScale, UIScaler.SeenPart) = (100f, Vector2.One);
    }

    public static void Run()
    {
        GlyphAtlas.Tidy();
        UICanvas.FitAll();
        int count = marked.Count; // what joins meanwhile waits for the next pass
        for (int i = 0; i < count; i++)
        {
            marked[i].awaitsLayout = false;
            // Roots that are switched off keep their marks and come back when they are switched on.
            if (marked[i].Exists() && marked[i].Object.ActiveInTree)
                marked[i].Settle();
        }

        marked.RemoveRange(0, count);
    }
}
