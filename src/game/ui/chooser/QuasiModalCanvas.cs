/*
 * Runs one choice from opening to closing. A BeginShowingForPlayer method fills the offers, then
 * Open hands player, object and mode to the shared game state, puts it on the stack, shows the
 * canvas and selects the first icon. From then on ProcessInputForPlayer turns input into at most
 * one action per call, and Frame closes everything when the choosing creature is lost or dead. The
 * player is kept in the game state, not here, so closing reads him from there.
 */
namespace Cindervale;

/// <summary>
/// Lets one player choose something at a statue, rack, mirror or terminal. The others wait. This part opens and closes it and hears the player; what can be
/// chosen stands in <c>QuasiModalCanvas.Offers.cs</c>, what comes of it in <c>QuasiModalCanvas.Choosing.cs</c>.
/// </summary>
public sealed partial class QuasiModalCanvas : CinderBehaviour, ITakesInput
{
    /// <summary>
    /// StepRow moves by this many, so it has to agree with the rows as they are laid out.
    /// </summary>
    private const int MagicMirror_IconsPerRow = 5;

    private static readonly SoundEffectProfile openSound = new("chooser_open");
    private static readonly SoundEffectProfile closeSound = new("chooser_close");
    private static readonly SoundEffectProfile swapSound = new("chooser_swap"), swapBackSound = new("chooser_swap_back");
    private static readonly SoundEffectProfile rewardSound = new("skill_learned");

    private readonly List<Offer> offers = [];
    private QuasiModalMode mode;
    private int current; // of the offers
    /// <summary>
    /// Noted before the mirror opens, because each step there changes how the creature looks.
    /// Closing with undo puts this one back.
    /// </summary>
    private CreatureBodyID origCreatureBodyID;

    private static GameState_UsingQuasiModalCanvas GameState => db.gameState_usingQuasiModalCanvas;

    public bool IsVisible => Object.Active;

    /// <summary>At a statue.</summary>
    public void BeginShowingForPlayer(Player player, DungeonRoomObject demonStatue, RewardSet rewardSet)
    {
        offers.Clear();
        AddRewards(rewardSet);
        Open(player, demonStatue, QuasiModalMode.Reward);
    }

    /// <summary>At a rack, a mirror or a terminal.</summary>
    public void BeginShowingForPlayer(Player player, DungeonRoomObject chosenAt, QuasiModalMode newMode)
    {
        // Without a creature nothing is touched, not even the offers.
        if (player.CreatureStruct is not { } hero)
            return;
        offers.Clear();
        switch (newMode)
        {
            case QuasiModalMode.StartingWeapon:
                AddWeapons();
                break;
            case QuasiModalMode.Character:
                AddBodies();
                break;
            case QuasiModalMode.Difficulty:
                AddDifficulties();
                break;
        }
        origCreatureBodyID = hero.creatureBodyID;
        Open(player, chosenAt, newMode);
    }

    private void Open(Player player, DungeonRoomObject chosenAt, QuasiModalMode newMode)
    {
        // Besides not opening an empty chooser, this keeps Step from dividing by a count of zero.
        if (offers.Count == 0)
            return;
        mode = newMode;
        game.bigRoomName.HideImmediately();
        openSound.PlaySoundEffect();
        GameState.SetQuasiModalVars(player, chosenAt, newMode);
        GameState.AddToStack();
        game.EnsurePlayerHudsAreVisible(); // they are not, as long as somebody chooses
        Object.Active = true;
        Arrange(player);
        // Opens on what the player already has. FindIndex gives -1 if nothing matches, as with
        // rewards, and Max turns that into the first offer.
        SetCurrentIcon(Math.Max(0, offers.FindIndex(offer => offer.IsHis(player.CreatureStruct!))));
    }

    public void CancelAndClose()
    {
        // Keeps the closing sound from playing when nobody is choosing.
        if (!GameState.IsOnStack)
            return;
        closeSound.PlaySoundEffect();
        CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: true);
    }

    /// <param name="hardReset">Also if nobody is choosing.</param>
    /// <param name="resetAndUndoCreatureBody">Whoever only looked into the mirror is himself again.</param>
    public void CloseQuasiModalCanvas(bool hardReset, bool resetAndUndoCreatureBody)
    {
        // An ordinary close does nothing the second time. A hard one goes on, so that the canvas
        // is hidden even when its state has already left the stack.
        if (!GameState.IsOnStack && !hardReset)
            return;
        // Only the mirror changes the creature while one is still looking, so only there is
        // something to undo.
        if (resetAndUndoCreatureBody && mode == QuasiModalMode.Character && GameState.Player?.creature is { } creature)
            Preview(creature, origCreatureBodyID);
        if (GameState.IsOnStack)
            GameState.RemoveFromStack();
        InputPreventer.PreventInput();
        Object.Active = false;
        game.EnsurePlayerHudsAreVisible();
    }

    /// <summary>
    /// Leaves the creature with the body it was last shown in.
    /// </summary>
    public void HardResetQuasiModalCanvas() => CloseQuasiModalCanvas(hardReset: true, resetAndUndoCreatureBody: false);

    public override void Frame()
    {
        // The first condition covers a state that was taken off the stack elsewhere, which is why
        // the close has to be a hard one.
        if (!GameState.IsOnStack || GameState.Player?.creature is not { } creature || !creature.Exists() || !creature.body.Exists()
            || creature.creatureStruct is not { IsAlive: true })
        {
            CloseQuasiModalCanvas(hardReset: true, resetAndUndoCreatureBody: true);
        }
    }

    #region Input

    private WheelNotches wheel;

    /// <summary>
    /// Being visible is not enough: if the game is in another state, input is not taken here.
    /// </summary>
    public bool TakesInputFrom(Player player) => IsVisible && game.GameState == GameState;

    public void ProcessInputForPlayer(Player player)
    {
        if (player != GameState.Player)
            return;
        FollowMouse(player);
        // Taken before the branches, so the notches are used up even in a call where a touch wins.
        // Above zero goes back, below zero goes on.
        int notches = player.IsUsingKeyboard ? wheel.Take() : 0;
        // The order is the priority: touch, sideways, rows, cancel, confirm. A confirm button that
        // is not clickable falls through to the return, as if nothing had been pressed.
        if (player.HasPointer && FindTouchedIcon() is { } touched)
            SelectByTouch(touched);
        else if (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame || player.HasPointer && arrow_left.IsUp || notches > 0)
            SelectPrevIcon();
        else if (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame || player.HasPointer && arrow_right.IsUp || notches < 0)
            SelectNextIcon();
        else if (player.menusMoveUp.IsDownOrHeldRepeatThisFrame)
            SelectIconAbove();
        else if (player.menusMoveDown.IsDownOrHeldRepeatThisFrame)
            SelectIconBelow();
        else if (player.menusGoBack.isUp || player.Clicks(button_cancel))
            CancelAndClose();
        else if ((player.menusGoForward.isUp || player.Clicks(button_confirm)) && button_confirm.IsClickable)
            Confirm(player);
        else
            return;
        InputPreventer.PreventInput();
    }

    private void SelectPrevIcon() => Step(-1);
    private void SelectNextIcon() => Step(1);
    private void SelectIconAbove() => StepRow(-1);
    private void SelectIconBelow() => StepRow(1);

    /// <summary>
    /// Outside the mirror this moves nothing, though the press still counts as handled. In the
    /// mirror it wraps over the whole list, not within a column: with 12 bodies, down from 10 leads
    /// to 15 % 12 = 3.
    /// </summary>
    private void StepRow(int by)
    {
        if (mode == QuasiModalMode.Character)
            Step(by * MagicMirror_IconsPerRow);
    }

    /// <summary>After the last one comes the first.</summary>
    private void Step(int by)
    {
        // In C# the remainder keeps the sign, so the count is added once more: with 5 offers, one
        // back from 0 is -1, then 4.
        SetCurrentIcon(((current + by) % offers.Count + offers.Count) % offers.Count);
        if (mode == QuasiModalMode.StartingWeapon)
            (by < 0 ? swapBackSound : swapSound).PlaySoundEffect();
        // Comes after SetCurrentIcon, so that the new choice is previewed. The cast holds because
        // in this mode only AddBodies fills the list.
        if (mode == QuasiModalMode.Character && GameState.Player?.creature is { } creature)
            Preview(creature, ((CreatureBodyProfile)offers[current].Thing).id);
    }

    private void SelectByTouch(int offer)
    {
        int by = offer - current;
        // Changes the direction and so the sound, not the goal. With 8 weapons, from 1 to 7 is 6,
        // more than 4, and becomes -2, which Step wraps to 7 again. Exactly half the ring is left
        // as it is.
        if (mode == QuasiModalMode.StartingWeapon && Math.Abs(by) > offers.Count / 2)
            by -= Math.Sign(by) * offers.Count; // on the ring the other way is shorter
        if (by != 0)
            Step(by);
    }

    #endregion
}
