namespace Cindervale;

/// <summary>Sprites of one kind, for example all fades. The next room takes them over. Those that it does not need stay where they are, without a picture: that
/// is cheaper than
/// putting hundreds of them to sleep and waking them again.</summary>
public sealed class RoomPieces(SceneObject container, SortingLayer layer, int order = 0)
{
    private readonly List<Sprite> pieces = [];

    /// <summary>So many belong to the present room.</summary>
    public int Count { get; private set; }

    /// <summary>All are free again, but stand where they were until they are taken.</summary>
    public void Begin() => Count = 0;

    public Sprite Place(Picture picture, Vector2 at, float angle = 0f)
    {
        if (Count == pieces.Count)
            pieces.Add(new SceneObject("piece", container).Add(new Sprite { SortingLayer = layer, SortingOrder = order }));
        var piece = pieces[Count++];
        piece.Picture = picture;
        piece.Object.SetLocalPlacement(at, angle, Vector2.One);
        return piece;
    }

    /// <summary>Whatever was not taken disappears.</summary>
    public void End()
    {
        for (int i = Count; i < pieces.Count && pieces[i].Picture != null; i++)
            pieces[i].Picture = null;
    }

    public void Clear()
    {
        Begin();
        End();
    }
}
