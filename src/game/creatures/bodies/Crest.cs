namespace Cindervale;

/// <summary>
/// The great are the champions of their kind, and each kind has its own mark of one: antlers, a fan of feathers, a crown. It grows out of the head, so one knows him by his outline from
/// the other end of a hall. It is the picture <c>crest</c> in the folder of a figure.
/// </summary>
public static class Crest
{
    private const string OfAnybody = "enemy/elite/crest"; // whoever wears a body that his kind does not have

    private static readonly Dictionary<Picture, Recolouring> worn = [];

    /// <param name="head">In whatever colours.</param>
    /// <param name="folder">Of the figure.</param>
    public static Picture On(Picture head, string folder)
    {
        var crest = Pictures.Find(folder + "/crest") ?? Pictures.Get(OfAnybody);
        if (!worn.TryGetValue(crest, out var growing))
            worn.Add(crest, growing = new Recolouring("below " + crest.Name) { Backing = new(crest) });
        return Pictures.Recolour(head, growing);
    }
}

public sealed partial class CreatureBody
{
    private Picture? bareHead;

    /// <summary>In units, without his crest; null for no head.</summary>
    internal float? WidthOfFace => (bareHead ?? headRenderer?.Picture)?.WorldSize.X;

    /// <summary>Where his head is seen, without his crest; null for no head.</summary>
    internal Box? Face => headRenderer is not { } head ? null
        : bareHead == null ? head.WorldBounds
        : Box.Around(head.Object.ToWorld(bareHead.Frame.Centre / 100f), Vector2.Abs(bareHead.WorldSize * head.Object.WorldScale));

    /// <summary>Where all of his head is seen; his body for no head.</summary>
    internal Box HeadWithCrest => headRenderer is { } head ? head.WorldBounds : ColliderBounds;

    internal void WearCrest()
    {
        if (bareHead != null || headRenderer is not { Picture: { } head })
            return;
        bareHead = head;
        ChangeHead(Crest.On(head, look.folder));
    }

    private void ChangeHead(Picture head)
    {
        if (headRenderer!.Object.Get<EyeBlinker>() is { } blinker)
            blinker.ChangeFace(head);
        else
            headRenderer.Picture = head;
        Pictures.Load(CreatureFigure.Lifeless(head)); // or he would lose his head for a moment when he is slain
        ExpectTouch();
    }
}
