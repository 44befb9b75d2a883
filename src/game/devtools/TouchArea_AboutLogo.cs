namespace Cindervale;

/// <summary>The logo on the page about the game. Whoever taps it often enough, and reads nothing else meanwhile, gets the tab for developers.</summary>
public sealed class TouchArea_AboutLogo : TouchArea
{
    private const int TapsNeeded = 7;

    private static readonly SoundEffectProfile fullHealGlimmerSound = new("heal_glimmer");

    private int taps;

    public override void OnDisabled()
    {
        base.OnDisabled();
        taps = 0;
    }

    public override void Late()
    {
        if (!IsDown || canvasMenu is not { IsActive: true, CurrentCategory: Category_About } || Category_Debug.IsWanted || ++taps < TapsNeeded)
            return;
        taps = 0;
        InputPreventer.PreventInput();
        NotificationSystem.CreateNotification(
            game.notificationSystem.icon_hazard, "SUPER SECRET", "Debug tab added.", NotificationSystem.colorProfile_default, duration: 5f);
        game.debugTabWasFound = true;
        canvasMenu.RebuildTabs();
        foreach (var tab in canvasMenu.currentTabs)
            tab.SetColors(TabID.Notes_About, animate: false, makeBrightAndFocusedIfNeeded: false);
        fullHealGlimmerSound.PlaySoundEffect();
    }
}

public sealed partial class Game
{
    /// <summary>Until the program ends.</summary>
    public bool debugTabWasFound;
}
