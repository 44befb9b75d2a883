/*
 * Tells below the chooser how a locked offer is earned, with a bar for the progress of its task.
 * The constructor builds the parts once; each call of Show fills them again and fits the panel to
 * the height of the sentence.
 */
namespace Cindervale;

/// <summary>Below the chooser: how something locked is earned, and how far the players are.</summary>
internal sealed class UnderneathPanel
{
    // Canvas units.
    private const float UnderneathHeight_Size0 = 55f, UnderneathHeight_Size1 = 87f, UnderneathHeight_Size2 = 104f, UnderneathHeight_Size3 = 121f;
    private const float Gap = 8f;
    public const float LargestHeight = UnderneathHeight_Size3 + Gap;

    private readonly UIRect whole;
    private readonly UIText text;
    private readonly ProgressBar progressBar;

    public UnderneathPanel(UIRect panel)
    {
        whole = Widgets.Image("underneath", panel, "ui/panel_dark").Rect;
        text = Widgets.Label("how", whole, 17, UIAlign.UpperCentre, Widgets.Lilac);
        progressBar = ProgressBar.Make(whole, ProgressBarType.QuasiModal, new Vector2(0.5f, 0f), new Vector2(0f, 14f), new Vector2(400f, 26f));
    }

    /// <param name="sentence">Null for nothing to earn.</param>
    /// <param name="taskID">What counts the progress.</param>
    public void Show(string? sentence, TaskID taskID)
    {
        whole.Object.Active = sentence != null;
        // Hidden, the panel keeps its old words and bar; the next sentence overwrites them.
        if (sentence == null)
            return;
        var task = db.GetTask(taskID);
        if (task != null)
            progressBar.ShowAndSetProgress(task.CurrentValue, task.maxValue);
        else
            progressBar.HideProgressBar();
        text.Text = sentence;
        float width = whole.Object.Parent!.Get<UIRect>()!.Width - 20f;
        // The words must be set before they are measured. The 40 are the margins of 20 on both
        // sides, as in Stretch below. A text 30 high gives 104, one 20 high gives 87 with a bar
        // and 55 without; the two larger sizes ignore whether there is a bar.
        float height = text.HeightAt(width - 40f) switch
        {
            > 50f => UnderneathHeight_Size3,
            > 26f => UnderneathHeight_Size2,
            _ => task != null ? UnderneathHeight_Size1 : UnderneathHeight_Size0,
        };
        whole.Place(new Vector2(0.5f, 0f), new Vector2(0f, -Gap - height), new Vector2(width, height));
        text.Rect.Stretch(new UIEdges(20f, 20f, 16f, 0f));
    }
}
