namespace Cindervale;

// Pictures are drawn when somebody wants to see them, and that takes a moment. What the next keys lead to is drawn while he still reads.
public sealed partial class CanvasMenu
{
    private const int RowsAhead = 12, LargeRowsAhead = 2; // a sheet of them, in either direction

    /// <summary>On the title screen, as soon as it rests: most people open this page first.</summary>
    internal void PrepareFirstPage() => rightPanelStage.BuildAhead(StageRoom.Of(game.FindCategory(CategoryID.Play2_Singleplayer)));

    /// <summary>The signs of the next rows, and what would stand large beside the nearest ones.</summary>
    private static void LoadRowsAhead(Category page)
    {
        var rows = page.Items;
        int chosen = page.CurrentSelectedItemIndex, reach = Math.Min(RowsAhead, rows.Count / 2);
        for (int away = -reach; away <= reach && chosen >= 0; away++)
        {
            var action = rows[(chosen + away + rows.Count) % rows.Count].action; // after the last one comes the first
            if ((action.SkillSprite ?? action.InventoryItemStruct?.Picture) is not { } picture)
                continue;
            Pictures.Load(picture);
            if (Math.Abs(away) <= LargeRowsAhead)
                Pictures.Load(Pictures.Enlarge(picture));
        }
    }

    private void LoadTabsAhead()
    {
        foreach (var tab in currentTabs)
            MenuStage.Load(StageRoom.Of(tab.Profile!.childCategory));
    }
}
