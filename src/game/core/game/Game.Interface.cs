namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Everything that lies over the game: boxes, menus, the title.</summary>
    internal void BuildInterface()
    {
        var container = new SceneObject("Interface");
        alertBox = Part<AlertBox>(container);
        canvasMenu = Part<CanvasMenu>(container);
        notificationSystem = Part<NotificationSystem>(container);
        titleScreen = Part<TitleScreen>(container, active: false);
        miniPauseMenu = Part<MiniPauseMenu>(container, active: false);
    }

    private static T Part<T>(SceneObject container, bool active = true) where T : Component, new() =>
        new SceneObject(typeof(T).Name, container, active).Add<T>();
}
