namespace Cindervale;

public enum Check : byte
{
    /// <summary>Only what lies on the side to which it looks.</summary>
    Front = 0,
    FrontAndBehind = 1,
}

// Which way it looks, and what it sees.
public sealed partial class CreatureBody
{
    private const float VisibilityMargin = 40f; // pixels

    public bool IsFacingWest => flipper.Object.LocalScale.X < 0f;
    public bool IsFacingEast => flipper.Object.LocalScale.X > 0f;

    public bool IsFacingX(float worldX)
    {
        float x = CenterPointPosition.X;
        return worldX > x && IsFacingEast || worldX < x && IsFacingWest;
    }

    public void FacePositionXImmediately(float worldX) => flipper.FaceImmediately(worldX);
    public void FlipTowardsPositionX(float worldX) => flipper.FlipTowardsPositionX(worldX, Flipper.Duration);

    /// <summary>The way to look so that it looks there. None while it turns and shows its edge.</summary>
    public Direction DirectionOfX(float worldX)
    {
        if (IsFacingWest)
            return IsFacingX(worldX) ? Direction.West : Direction.East;
        if (IsFacingEast)
            return IsFacingX(worldX) ? Direction.East : Direction.West;
        return Direction.None;
    }

    public bool IsCompletelyVisible(bool checkUiObstruction)
    {
        if (!Object.ActiveInTree)
            return false;
        foreach (var sprite in visiblitySpriteRenderers)
        {
            if (!sprite.IsVisible)
                return false;
        }

        return IsWithinScreenMargin(VisibilityMargin, checkCentre: true) && !(checkUiObstruction && IsBehindHud);
    }

    /// <summary>Its middle, or more than two of its parts.</summary>
    private bool IsBehindHud
    {
        get
        {
            const float LargestFigure = 4f; // units, but for bosses

            int hidden = 0;
            var centre = Camera.Main!.ToPixel(CenterPointPosition);
            float reach = IsBoss ? float.PositiveInfinity : LargestFigure * Camera.Main.PixelsPerUnit;
            foreach (var covered in game.uiObstructorTracker.pixelSimpleRects)
            {
                if (covered.ContainsPosition(centre))
                    return true;
                if (!new Box(covered.bottomLeft, covered.topRight).Enlarged(reach).Contains(centre))
                    continue; // as nearly everywhere: where each part is takes long to work out
                foreach (var sprite in visiblitySpriteRenderers)
                    hidden += covered.ContainsPosition(Camera.Main.ToPixel(sprite.Object.Position)) ? 1 : 0;
            }

            return hidden > 2;
        }
    }

    /// <summary>Its middle, or its feet, are that many pixels inside the screen, more on large displays.</summary>
    public bool IsWithinScreenMargin(float pixelMargin, bool checkCentre)
    {
        if (!Camera.Main.Exists())
            return false;
        var pixel = Camera.Main.ToPixel((checkCentre ? centerPoint : Object).Position);
        var size = Camera.Main.PixelSize;
        float margin = pixelMargin * app.options.uiScale.UpscalePercentage;
        return pixel.X >= margin && pixel.X <= size.X - margin && pixel.Y >= margin && pixel.Y <= size.Y - margin;
    }

    public bool CanSeeTransform(SceneObject? thing, Check check) =>
        thing.Exists() && CanSee(thing.Position, check, Layer.Block_Bitmask);

    public bool CanSeePosition(Vector2 worldPoint, Check check) => CanSee(worldPoint, check, Layer.BlocksOrTraps);

    private bool CanSee(Vector2 point, Check check, int inTheWay) =>
        (check == Check.FrontAndBehind || IsFacingX(point.X)) && !Physics.LineCast(eyePoint.Position, point, inTheWay).Any;
}
