/*
 * Fills three inventory pages, each with a panel of its own: a hero's attributes, the blessings of
 * the run and his journal. Each fill method fetches the current hero or run anew, gets a container
 * from the panel, lets it show the data and returns its bottom point. With nothing to show it
 * returns null before any container is asked for. Source boils the data down to one number, taken
 * from the hero's network ID or the version of the blessings.
 */
namespace Cindervale;

/// <summary>All that a hero is good at.</summary>
public sealed class Category_Inventory_CoreAttributes : ScrollableCategory
{
    public override CategoryID ID => CategoryID.Inventory_CoreAttributes;
    public override string Name => GetString("CoreAttribute_CoreAttributes");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_CoreAttributes;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.CoreAttributes;
    public override bool LogWarningIfCategoryIsEmpty => false;

    /// <summary>
    /// Stands for the hero alone: another hero changes the number, while a change in his attributes
    /// does not. Without a hero it is 0.
    /// </summary>
    protected override int Source => canvasMenu.CurrentPlayer?.CreatureStruct is { } hero ? hero.netID.GetHashCode() : 0;

    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return null;
        var attributes = panel.Content(CoreAttributeContainer.Make);
        attributes.ShowCoreAttributes(hero.AlterantTracker);
        return attributes.BottomPoint;
    }
}

/// <summary>What rescued kittens have brought.</summary>
public sealed class Category_Inventory_Blessings : ScrollableCategory
{
    public override CategoryID ID => CategoryID.Inventory_Blessings;
    public override string Name => GetString("Blessing_Blessings");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_Blessings;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.Blessings;
    public override bool LogWarningIfCategoryIsEmpty => false;
    /// <summary>
    /// In a collectathon the message is a tally: 3 rescued and 1 slain give a line with 3 and the
    /// total, a blank line and a line with 1, while 0 slain leaves the second part out. Any other
    /// mode, and a missing game, get the hint instead.
    /// </summary>
    public override string EmptyCategoryMessage => game.currentGameStruct is { gameMode.IsKittenCollectathon: true } run
        ? Count("KittensCollected", $"{run.TotalKittensRescued} / {GameMode_KittenCollectathon.TotalKittens}")
            + (run.totalKittensSlain > 0 ? "\n\n" + Count("KittensSlain", $"{run.totalKittensSlain}") : "")
        : $"{GetString("Blessing_YouHaveNotReceivedAnyBlessingsYet")}\n\n"
            + $"<size=16><color=#a58fc0>{GetString("Blessing_PerhapsAKittenCouldHelpYouOut")}</color></size>";

    protected override int Source => game.currentGameStruct.BlessingsVersion;

    /// <summary>
    /// The label's key is put together here, so "KittensSlain" looks up
    /// "KittenCollectathon_KittensSlain". A new count needs a text under that prefix.
    /// </summary>
    private static string Count(string what, string number) => GetString("KittenCollectathon_" + what) + Language.Current.ColonAndSpace + number;

    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        var run = game.currentGameStruct;
        if (run.acquiredBlessings.Count == 0)
            return null;
        var blessings = panel.Content(CoreAttributeContainer.Make);
        blessings.ShowBlessings(run);
        return blessings.BottomPoint;
    }
}

/// <summary>What a hero has done in this run.</summary>
public sealed class Category_Inventory_Journal : ScrollableCategory
{
    public override CategoryID ID => CategoryID.Inventory_Journal;
    public override string Name => GetString("Journal_Journal");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_Journal;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.Journal;
    public override bool LogWarningIfCategoryIsEmpty => false;

    protected override int Source => canvasMenu.CurrentPlayer?.CreatureStruct is { } hero ? hero.netID.GetHashCode() : 0;

    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return null;
        var journal = panel.Content(JournalContainer.Make);
        // The entries go in before the bottom point is read, so that the returned point belongs to
        // this filling.
        journal.UpdateAndShowJournalEntries(hero, game.currentGameStruct);
        return journal.BottomPoint;
    }
}
