/*
 * Follows the main camera frame by frame: Late asks it for the parting, hides the bar by its alpha
 * if there is none, and otherwise moves, turns and sizes it and tints a strip along each side.
 */
namespace Cindervale;

/// <summary>Stands between two friends who have parted the picture. Each of its sides has the colour of him who is seen there.</summary>
public sealed class LineBetweenHeroes : CinderBehaviour
{
    private const float Width = 10f, WidthOfColour = 3f; // pixels at the usual size

    private UIRect rect = null!;
    private UIGroup group = null!;
    private UIImage first = null!, second = null!;

    public static void Make(SceneObject canvas)
    {
        var rect = UIRect.Make("line between heroes", canvas).Place(new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        var line = rect.Object.Add(new LineBetweenHeroes { rect = rect, group = rect.Object.Add(new UIGroup { Alpha = 0f }) });
        Widgets.Image("ground", rect, null, Widgets.Ink);
        line.first = Widgets.Image("first", rect, null);
        line.second = Widgets.Image("second", rect, null);
    }

    public override void Late()
    {
        var part = Camera.Main is { Beside: not null } eye && !db.gameState_showingCutscene.IsOnStack ? eye.Part : null;
        group.Alpha = part == null ? 0f : 1f;
        if (part is not { } side)
            return;
        // Half of the length is a whole diagonal, so the bar crosses the screen at any angle and
        // from any point on it: at 1920 by 1080 it is about 4406 pixels long.
        float unit = app.options.uiScale.UpscalePercentage * game.gameCamera.Parted, length = 2f * Screen.Size.Length();
        rect.Size = new Vector2(MathF.Round(Width * unit), length);
        (Object.Position, Object.LocalAngle) = (side.Point, Turn.AngleOf(side.Inwards));
        Colour(first, 0, new Vector2(MathF.Round(WidthOfColour * unit), length));
        Colour(second, 1, new Vector2(MathF.Round(WidthOfColour * unit), length));
    }

    private static void Colour(UIImage side, int player, Vector2 size)
    {
        // The bar's x axis lies along Inwards, so player 0 gets the edge at 1 and player 1 the one
        // at 0.
        side.Rect.Place(new Vector2(1f - player, 0.5f), Vector2.Zero, size);
        // Without a hero the strip keeps its last tint.
        if (game.activeHumanPlayers.Count > player && game.activeHumanPlayers[player].creature is { } hero)
            side.Tint = hero.ColorOfPlayer.creatureLabelBackgroundColor;
    }
}
