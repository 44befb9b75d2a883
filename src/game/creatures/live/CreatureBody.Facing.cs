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
    internal const float LargestFigure = 3f; // units from its middle, with what it holds and the way it goes in a moment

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

    /// <summary>
    /// Players see something of its figure, or may in a moment; else nobody needs to move it. Heroes always count, and so does everybody online: weapons strike where
    /// the figure holds them, also in the picture of somebody else.
    /// </summary>
    public bool FigureIsSeen
    {
        get
        {
            if (seen.Frame != Clock.FrameNumber)
                seen = (BelongsToAPlayer || device.isOnline || IsBoss || Camera.AnyShows(CenterPointPosition, Object.Layer, LargestFigure), Clock.FrameNumber);
            return seen.Figure;
        }
    }

    private (bool Figure, int Frame) seen = (false, -1);

    /// <summary>Whoever is out of sight looks around in one of so many frames, and others in those between.</summary>
    internal const int FramesOutOfSight = 2;

    internal bool LooksAround => FigureIsSeen || (Clock.FrameNumber + CreatureNetID.ushortValue) % FramesOutOfSight == 0;

    /// <summary>Its dark swallows whoever leaves, but nobody who fights there.</summary>
    public bool FightsInWayOut => game.fightWatch.IsOnOrNear && !game.dungeonRoomTransitioner.Enabled && game.dungeonRoom.LeadsOut(CenterPointPosition);

    public bool IsCompletelyVisible(bool checkUiObstruction)
    {
        if (!Object.ActiveInTree)
            return false;
        var arm = puppet?[PuppetPart.Arm]; // whoever winds up may lift it over the rim of the screen
        foreach (var sprite in visiblitySpriteRenderers)
        {
            if (!sprite.IsVisible && sprite.Object != arm)
                return false;
        }

        return IsWithinScreenMargin(VisibilityMargin, checkCentre: true) && !(checkUiObstruction && IsBehindHud);
    }

    /// <summary>Its middle, or more than two of its parts.</summary>
    private bool IsBehindHud
    {
        get
        {
            int hidden = 0;
            var centre = Camera.Main!.ToPixel(CenterPointPosition);
            float reach = IsBoss ? float.PositiveInfinity : LargestFigure * Camera.Main.PixelsPerUnit;
            foreach (var covered in game.uiObstructorTracker.pixelSimpleRects)
            {
                if (covered.ContainsPosition(centre))
                    return true;
                if (!new Box(covered.bottomLeft, covered.topRight).IsWithin(reach, centre))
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
