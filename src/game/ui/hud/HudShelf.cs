namespace Cindervale;

/// <summary>
/// Holds the displays of several players. The picture of the room ends at its upper edge, as at every other edge of the screen: nobody fights behind numbers.
/// </summary>
public sealed class HudShelf : CinderBehaviour
{
    private const float Rim = 6f; // canvas units above the displays

    private UICanvas canvas = null!;
    private UIRect board = null!;
    private UIGroup group = null!;

    /// <returns>Fades with the corners of the screen.</returns>
    public static UIGroup Make(SceneObject parent)
    {
        var canvas = Widgets.Canvas("shelf", parent, SortingLayers.ScreenTints, order: -1, fillsScreen: true);
        var board = Widgets.Image("board", canvas.Rect, "ui/hud_shelf").Rect;
        (board.AnchorMin, board.AnchorMax, board.Pivot) = (Vector2.Zero, Vector2.UnitX, Vector2.Zero);
        canvas.Object.Add(new HudShelf { canvas = canvas, board = board, group = board.Object.Add<UIGroup>() });
        return canvas.Object.Add<UIGroup>();
    }

    public override void Late()
    {
        var display = game.IsCouchCoop && game.PlayerIsRompingThroughDungeon ? game.activeHumanPlayers[0].hud as HUD_Singleplayer : null;
        bool isShown = display is { IsForCouchCoop: true, IsShown: true };
        if (board.Object.Active != isShown)
            board.Object.Active = isShown;
        if (!isShown)
            return;
        board.SizeDelta = new Vector2(0f, MathF.Round(display!.TopPixel * canvas.Rect.Height / Screen.Height + Rim));
        // With a very large interface the camera can't keep all heroes above it.
        group.Alpha = HudGround.StepBack(group.Alpha, HudGround.HeroIsLostBehind(board) ? HudGround.ClearBar : 1f);
    }
}
