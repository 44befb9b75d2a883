namespace Cindervale;

// In the lower right corner: what the hero has already, beside what the page is about. Or who plays in a saved run.
public sealed partial class CanvasMenu
{
    /// <summary>Somebody wants to see it, whichever row he goes to.</summary>
    [Own] public bool itemComparisonPopUp_show, onlineSavedGamePopUp_show;

    /// <param name="equippedItemStruct">Null hides it.</param>
    /// <param name="playSoundEffect">For players who asked; not if it only follows the chosen row.</param>
    public void ShowItemComparison(InventoryItemStruct? equippedItemStruct, bool playSoundEffect)
    {
        if (equippedItemStruct == null)
        {
            DisableItemComparisonPanel(forget: true, playSoundEffect);
            return;
        }

        needToDisableModifierUIGroupContainer = false;
        itemComparisonPopUp_show = true;
        comparison_modifierUIGroupContainer.Object.Active = true;
        SetWidthOfFacts(isBesideComparison: true);
        ShowHeadOfComparison(equippedItemStruct);
        comparison_modifierUIGroup.ProcessInventoryItemStruct(
            equippedItemStruct, CurrentPlayer?.playerStruct?.CreatureStruct, InventoryActionIntention.SelfManaging, isForBuyback: false);
        StandBelowFacts(comparison_modifierUIGroupContainer.Width);
        if (playSoundEffect)
            sound_comparisonShow.PlaySoundEffect();
    }

    /// <param name="run">It waits on a server. Null hides the panel.</param>
    /// <param name="playSoundEffect">For players who asked; not if it only follows the chosen row.</param>
    public void ShowOnlineCoopSavedGameInfoPanel(GameStruct? run, bool playSoundEffect)
    {
        onlineSavedGamePopUp_show = run != null;
        if (run == null)
        {
            DisableItemComparisonPanel(forget: false, playSoundEffect);
            return;
        }

        needToDisableModifierUIGroupContainer = false;
        comparison_modifierUIGroupContainer.Object.Active = true;
        ShowHeadOfComparison(run);
        comparison_modifierUIGroup.ProcessOnlineCoopSavedGame(run);
        if (playSoundEffect)
            sound_comparisonShow.PlaySoundEffect();
    }

    /// <param name="forget">It does not come back with the next row.</param>
    /// <param name="playSoundEffect">For players who asked.</param>
    public void DisableItemComparisonPanel(bool forget, bool playSoundEffect)
    {
        if (forget)
            itemComparisonPopUp_show = onlineSavedGamePopUp_show = false;
        needToDisableModifierUIGroupContainer = true;
        if (playSoundEffect)
            sound_comparisonHide.PlaySoundEffect();
    }

    private void HideComparisonIfNobodyWantsIt()
    {
        if (!needToDisableModifierUIGroupContainer)
            return;
        needToDisableModifierUIGroupContainer = false;
        if (!comparison_modifierUIGroupContainer.Object.Active)
            return;
        comparison_modifierUIGroupContainer.Object.Active = false;
        SetWidthOfFacts(isBesideComparison: false);
        StandBelowFacts(takenByComparison: 0f);
    }

    /// <summary>Where letters are large, facts begin below the picture of the thing, and the card is narrower.</summary>
    private void SetWidthOfFacts(bool isBesideComparison)
    {
        const float Least = 150f, TextBelowPicture = 34f, BesideFacts = 20f; // canvas units
        bool isTight = isBesideComparison && rightPanelRectTransform.Width - TextBesidePicture - WidthOfComparison - BesideFacts < Least;
        var card = comparison_modifierUIGroupContainer;
        card.Width = isTight ? LeastWidthOfComparison : WidthOfComparison;
        modifierUIGroupContainer.Stretch(
            new UIEdges(isTight ? TextBelowPicture : TextBesidePicture, isBesideComparison ? card.Width + BesideFacts : 10f, FactsTop, 0f));
    }
}
