namespace Cindervale;

// Arrows stay in a foe for as long as he lives: one sees what he has taken, and from whom.
public sealed partial class BodyMotion
{
    private const int MostArrows = 4; // then the first one falls out
    private const float OutOfMiddle = 0.28f; // units that the tip is nearer to whoever has shot
    private const float BetweenArrows = 0.17f; // units, up and down
    private const int BeforeHim = 98, BehindHim = -5; // from then on only the feathers are seen: in a crowd, his face and what he is about to do matter more

    // Of one that has just struck.
    private const float StaysBefore = 0.3f; // seconds
    private const float Larger = 0.9f; // less and less, as its trembling
    private const float Swing = 14f; // degrees
    private const float HalfSwings = 9f;

    private readonly Sprite?[] arrows = new Sprite?[MostArrows];
    private int arrowsTaken;
    private Sprite? newArrow;
    private float newArrowAngle; // degrees
    private float newArrowAt; // game time

    /// <param name="way">In which it flew.</param>
    /// <param name="elementID">Of its magic.</param>
    public void KeepArrow(Vector2 way, ElementID elementID)
    {
        newArrow?.SortingOrder = BehindHim;
        int place = arrowsTaken++ % MostArrows;
        var arrow = arrows[place] ??= puppet.Body.AddChild("Arrow")
            .Add(new Sprite { Picture = Pictures.Get("fx/arrow_stuck"), SortingLayer = SortingLayers.Creatures, SortingOrder = BehindHim });
        arrow.Tint = elementID is ElementID.Null or ElementID.Physical ? Color.White : elementID.LightColor;
        var middle = puppet.Object.ToLocal(creatureBody.CenterPointPosition); // as he stood: the arrow has already thrown him back
        way = Vector2.Normalize(puppet.Object.ToLocal(creatureBody.CenterPointPosition + way) - middle);
        float height = ((place * 3 + 1) % MostArrows - 1.5f) * BetweenArrows;
        (newArrow, newArrowAngle, newArrowAt) = (arrow, Turn.AngleOf(way) - height * 40f, Clock.Time);
        arrow.Object.SetLocalPlacement(middle - way * OutOfMiddle + new Vector2(0f, height), newArrowAngle, new Vector2(1f + Larger));
        arrow.SortingOrder = BeforeHim;
    }

    /// <summary>One sees it stick and tremble before it is one of many.</summary>
    private void ShakeNewArrow()
    {
        if (newArrow is not { } arrow)
            return;
        float done = MathF.Min(1f, (Clock.Time - newArrowAt) / StaysBefore);
        arrow.Object.LocalAngle = newArrowAngle + Swing * (1f - done) * MathF.Sin(done * HalfSwings * MathF.PI);
        arrow.Object.LocalScale = new Vector2(1f + Larger * (1f - done));
        if (done < 1f)
            return;
        arrow.SortingOrder = BehindHim;
        newArrow = null;
    }
}
