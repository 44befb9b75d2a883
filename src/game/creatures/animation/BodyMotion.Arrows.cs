namespace Cindervale;

// Arrows stay in a foe for as long as he lives: one sees what he has taken, and from whom.
public sealed partial class BodyMotion
{
    private const int MostArrows = 4; // then the first one falls out
    private const float OutOfMiddle = 0.28f; // units that the tip is nearer to whoever has shot
    private const float BetweenArrows = 0.17f; // units, up and down
    private const int BehindHim = -5; // only the feathers are seen: in a crowd, his face and what he is about to do matter more

    private readonly Sprite?[] arrows = new Sprite?[MostArrows];
    private int arrowsTaken;

    /// <param name="way">In which it flew.</param>
    /// <param name="color">Of its magic.</param>
    public void KeepArrow(Vector2 way, Color color)
    {
        int place = arrowsTaken++ % MostArrows;
        var arrow = arrows[place] ??= puppet.Body.AddChild("Arrow")
            .Add(new Sprite { Picture = Pictures.Get("fx/arrow_stuck"), SortingLayer = SortingLayers.Creatures, SortingOrder = BehindHim });
        arrow.Tint = color;
        var middle = puppet.Object.ToLocal(creatureBody.CenterPointPosition); // as he stood: the arrow has already thrown him back
        way = Vector2.Normalize(puppet.Object.ToLocal(creatureBody.CenterPointPosition + way) - middle);
        float height = ((place * 3 + 1) % MostArrows - 1.5f) * BetweenArrows;
        arrow.Object.SetLocalPlacement(middle - way * OutOfMiddle + new Vector2(0f, height), Turn.AngleOf(way) - height * 40f, Vector2.One);
    }
}
