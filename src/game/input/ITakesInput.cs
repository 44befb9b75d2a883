namespace Cindervale;

/// <summary>A screen that players steer while it is shown. It takes its place with <see cref="Game.SetInputTaker"/> once it exists.</summary>
public interface ITakesInput
{
    /// <summary>True if nobody behind it in the order may hear this player in this frame.</summary>
    bool TakesInputFrom(Player player);

    void ProcessInputForPlayer(Player player);
}

/// <summary>Who hears a player first. Whoever steers a creature, or the large menu, comes after all of them.</summary>
public enum InputOrder : byte
{
    /// <summary>Only fingers of the system player: a notification that is touched goes away.</summary>
    Notifications,

    /// <summary>The system player opens and steers it; while it shows, nobody else is heard.</summary>
    DevBar,

    /// <summary>Opens with its own action, closes with that, with going back, Escape or a finger; while it shows, nothing else is heard.</summary>
    DevConsole,

    /// <summary>The system player steers it, everybody types in it.</summary>
    FeedbackWindow,
    AlertBox,
    SplashBox,
    ScrollableAlertBox,

    /// <summary>Online only: the system player opens and steers it, everybody types in it.</summary>
    ChatPanel,
    InputPrompt,

    /// <summary>Until its buttons are there, a press skips the intro.</summary>
    TitleScreen,

    /// <summary>Takes everybody's input but hears only the one who chooses.</summary>
    IconChooser,
    GameOverScreen,
    HighScores,

    /// <summary>Only the system player; the others go on.</summary>
    InputDeviceAssigner,
    MiniPauseMenu,

    /// <summary>Only the system player; there is no run.</summary>
    DungeonRoomEditor,
}

public sealed partial class Game
{
    private readonly ITakesInput?[] inputTakers = new ITakesInput?[(int)InputOrder.DungeonRoomEditor + 1];

    /// <param name="place">Its own.</param>
    /// <param name="taker">Null if nobody may have it.</param>
    public void SetInputTaker(InputOrder place, ITakesInput? taker) => inputTakers[(int)place] = taker;

    /// <summary>Whoever hears that player now, before creatures and the large menu do.</summary>
    public ITakesInput? GetInputTakerFor(Player player)
    {
        foreach (var taker in inputTakers)
        {
            if (taker != null && taker.TakesInputFrom(player))
                return taker;
        }

        return null;
    }
}
