namespace Cindervale;

/// <summary>Below the chooser, or beside it: how something locked is earned, and how far the players are.</summary>
internal sealed class UnderneathPanel
{
    // Canvas units.
    private const float UnderneathHeight_Size0 = 55f, UnderneathHeight_Size1 = 87f, UnderneathHeight_Size2 = 104f, UnderneathHeight_Size3 = 121f;
    private const float Gap = 8f, NarrowestBeside = 170f, WidthOfBar = 400f;
    public const float LargestHeight = UnderneathHeight_Size3 + Gap;

    /// <summary>Between the chooser and the edge of the screen, if the room below it belongs to somebody who wants to be seen.</summary>
    public float RoomBeside { get; set; }

    private readonly UIRect whole;
    private readonly UIText text;
    private readonly ProgressBar progressBar;

    public UnderneathPanel(UIRect panel)
    {
        whole = Widgets.Image("underneath", panel, "ui/panel_dark").Rect;
        text = Widgets.Label("how", whole, 17, UIAlign.UpperCentre, Widgets.Lilac);
        progressBar = ProgressBar.Make(whole, ProgressBarType.QuasiModal, new Vector2(0.5f, 0f), new Vector2(0f, 14f), new Vector2(WidthOfBar, 26f));
    }

    /// <param name="sentence">Null for nothing to earn.</param>
    /// <param name="taskID">What counts the progress.</param>
    public void Show(string? sentence, TaskID taskID)
    {
        whole.Object.Active = sentence != null;
        if (sentence == null)
            return;
        var task = db.GetTask(taskID);
        if (task != null)
            progressBar.ShowAndSetProgress(task.CurrentValue, task.maxValue);
        else
            progressBar.HideProgressBar();
        text.Text = sentence;
        if (RoomBeside >= NarrowestBeside)
        {
            PlaceBeside(task != null);
            return;
        }

        float width = whole.Object.Parent!.Get<UIRect>()!.Width - 20f;
        float height = text.HeightAt(width - 40f) switch
        {
            > 50f => UnderneathHeight_Size3,
            > 26f => UnderneathHeight_Size2,
            _ => UnderneathHeight_Size1,
        };
        if (task == null)
            height -= UnderneathHeight_Size1 - UnderneathHeight_Size0; // the room of the bar
        progressBar.Object.Get<UIRect>()!.Width = WidthOfBar;
        whole.Place(new Vector2(0.5f, 0f), new Vector2(0f, -Gap - height), new Vector2(width, height));
        text.Rect.Stretch(new UIEdges(20f, 20f, 16f, 0f));
    }

    private void PlaceBeside(bool hasBar)
    {
        const float Margin = 18f, FromEdges = 12f, RoomOfBar = 46f;
        float width = MathF.Min(RoomBeside - 2f * FromEdges, 250f);
        float height = text.HeightAt(width - 2f * Margin) + 2f * Margin + (hasBar ? RoomOfBar : 0f);
        whole.Place(Vector2.UnitX, new Vector2(width + FromEdges, 0f), new Vector2(width, height));
        text.Rect.Stretch(new UIEdges(Margin, Margin, Margin, 0f));
        progressBar.Object.Get<UIRect>()!.Width = width - 2f * Margin;
    }
}
