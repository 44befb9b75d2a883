namespace Cindervale;

/// <summary>Stands between two friends who have parted the picture. Each of its sides has the colour of him who is seen there.</summary>
public sealed class LineBetweenHeroes : CinderBehaviour
{
    private const float Width = 8f, WidthOfColour = 2f; // pixels at the usual size
    private const float ComesWithin = 0.15f; // of the way on which they part

    private UIRect rect = null!;
    private UIGroup group = null!;
    private UIImage left = null!, right = null!;

    public static void Make(SceneObject canvas)
    {
        var rect = UIRect.Make("line between heroes", canvas);
        var line = rect.Object.Add(new LineBetweenHeroes { rect = rect, group = rect.Object.Add(new UIGroup { Alpha = 0f }) });
        Widgets.Image("ground", rect, null, Widgets.Ink);
        line.left = Widgets.Image("left", rect, null);
        line.right = Widgets.Image("right", rect, null);
    }

    public override void Late()
    {
        float? place = game.gameCamera.LineBetweenHeroes;
        group.Alpha = place == null || db.gameState_showingCutscene.IsOnStack ? 0f : MathF.Min(1f, game.gameCamera.Parted / ComesWithin);
        if (place is not { } middle)
            return;
        float unit = app.options.uiScale.UpscalePercentage, width = MathF.Round(Width * unit), lowest = GameCamera.HeightOfDisplays;
        rect.Place(Vector2.Zero, new Vector2(middle - MathF.Round(width * 0.5f), lowest), new Vector2(width, Screen.Height - lowest));
        Colour(left, isLeft: true, unit);
        Colour(right, isLeft: false, unit);
    }

    private static void Colour(UIImage side, bool isLeft, float unit)
    {
        var anchor = new Vector2(isLeft ? 0f : 1f, 0.5f);
        side.Rect.Place(anchor, Vector2.Zero, new Vector2(MathF.Round(WidthOfColour * unit), Screen.Height - GameCamera.HeightOfDisplays));
        if (game.gameCamera.PlayerOn(isLeft)?.creature is { } hero)
            side.Tint = hero.ColorOfPlayer.creatureLabelBackgroundColor;
    }
}
