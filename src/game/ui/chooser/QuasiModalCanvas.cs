namespace Cindervale;

/// <summary>Lets one player choose a reward at a demon statue. The others wait.</summary>
public sealed partial class QuasiModalCanvas : CinderBehaviour, ITakesInput
{
    private static readonly SoundEffectProfile openSound = new("chooser_open");
    private static readonly SoundEffectProfile closeSound = new("chooser_close");
    private static readonly SoundEffectProfile swapSound = new("chooser_swap"), swapBackSound = new("chooser_swap_back");
    private static readonly SoundEffectProfile rewardSound = new("skill_learned");

    private RewardSet? rewardSet;
    private int current;
    private int total; // of its choices; the bonus is none

    private static GameState_UsingQuasiModalCanvas GameState => db2.gameState_usingQuasiModalCanvas;

    public bool IsVisible => Object.Active;

    public void BeginShowingForPlayer(Player player, DungeonRoomObject chosenAt, RewardSet newRewardSet)
    {
        rewardSet = newRewardSet;
        total = newRewardSet.rewards.Length - (newRewardSet.OffersBonus ? 1 : 0);
        if (total == 0)
            return;
        game.bigRoomName.HideImmediately();
        openSound.PlaySoundEffect();
        GameState.SetQuasiModalVars(player, chosenAt);
        GameState.AddToStack();
        Object.Active = true;
        ShowSet(player);
        Select(0);
        InputPreventer.PreventInput();
    }

    public void CancelAndClose()
    {
        if (GameState.IsOnStack)
            closeSound.PlaySoundEffect();
        CloseQuasiModalCanvas();
    }

    public void CloseQuasiModalCanvas()
    {
        if (GameState.IsOnStack)
            GameState.RemoveFromStack();
        Object.Active = false;
    }

    public override void Frame()
    {
        if (!GameState.IsOnStack || GameState.Player?.creature is not { } creature || !creature.Exists() || !creature.body.Exists() || creature.creatureStruct is not { IsAlive: true })
            CloseQuasiModalCanvas();
    }

    #region Input

    public bool TakesInputFrom(Player player) => IsVisible && game.GameState == GameState;

    public void ProcessInputForPlayer(Player player)
    {
        if (player != GameState.Player)
            return;
        int touched = Array.FindIndex(choices, static choice => choice.touchArea.IsUp);
        if (touched >= 0 && touched < total && touched != current)
            Step(touched - current);
        else if (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame)
            Step(-1);
        else if (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame)
            Step(1);
        else if (player.menusGoBack.isUp || button_cancel.touchArea.IsUp)
            CancelAndClose();
        else if (player.menusGoForward.isUp || button_confirm.touchArea.IsUp)
            Confirm(player);
        else
            return;
        InputPreventer.PreventInput();
    }

    private void Step(int by)
    {
        Select((current + by + total) % total);
        (by < 0 ? swapBackSound : swapSound).PlaySoundEffect();
    }

    private void Confirm(Player player)
    {
        var record = player.creature!.creatureStruct;
        if (Others.Decide(Network.message_grantDemonStatueRewardToCreature, new(record.netID, (byte)current)))
            return;
        var reward = rewardSet!.rewards[current];
        rewardSound.PlaySoundEffect();
        player.AddVibration_AcquireLevelUpReward();
        record.pendingRewardSets.Remove(rewardSet);
        rewardSet.GetBonusRewardFromRegularReward(reward)?.RewardToCreature(record, rescuedBackerKitten: false);
        reward.RewardToCreature(record, rescuedBackerKitten: false);
        CloseQuasiModalCanvas();
    }

    #endregion
}
