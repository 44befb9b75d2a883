namespace Cindervale;

/// <summary>All that a hero is good at.</summary>
public sealed class Category_Inventory_CoreAttributes : Category
{
    public override CategoryID ID => CategoryID.Inventory_CoreAttributes;
    public override string Name => GetString("CoreAttribute_CoreAttributes");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_CoreAttributes;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.CoreAttributes;
    public override bool LogWarningIfCategoryIsEmpty => false;

    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
            return null;
        panel.attributes ??= CoreAttributeContainer.Make(canvasMenu.rightPanel_scrollableContentContainer);
        panel.attributes.ShowCoreAttributes(hero.AlterantTracker);
        return panel.attributes.BottomPoint;
    }
}

/// <summary>What rescued kittens have brought.</summary>
public sealed class Category_Inventory_Blessings : Category
{
    public override CategoryID ID => CategoryID.Inventory_Blessings;
    public override string Name => GetString("Blessing_Blessings");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_Blessings;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.Blessings;
    public override bool LogWarningIfCategoryIsEmpty => false;
    public override string EmptyCategoryMessage => GetString("Blessing_YouHaveNotReceivedAnyBlessingsYet") + StringConsts.NewLine + GetString("Blessing_PerhapsAKittenCouldHelpYouOut");

    protected override int Source => game.currentGameStruct.BlessingsVersion;

    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        var run = game.currentGameStruct;
        if (run.acquiredBlessings.Count == 0)
            return null;
        panel.attributes ??= CoreAttributeContainer.Make(canvasMenu.rightPanel_scrollableContentContainer);
        panel.attributes.ShowBlessings(run);
        return panel.attributes.BottomPoint;
    }
}
