namespace Cindervale;

// How large the plate is: as large as its words, or only as its head and the first row while its owner has other worries.
public sealed partial class ModifierUIGroup
{
    private const float SeatInCorner = 8f; // canvas units above the lower edge, when nothing else is left

    public UIMinimizer minimizer = null!;
    public CondenserState condenserState { get; private set; }

    private readonly Timer condenserTimer = new();
    private Vector2 fullSize, condensedSize;
    private (float Condensed, float Hidden) seen = (-1f, -1f);

    /// <summary>Only what is most important stays, or everything is there again, after that time; at once without any, or if several play.</summary>
    public void Condense(float duration) => Go(CondenserState.Condensing, duration);

    /// <inheritdoc cref="Condense"/>
    public void Expand(float duration) => Go(CondenserState.BecomingFull, duration);

    private void Go(CondenserState next, float duration)
    {
        if (condenserState == CondenserState.Full && next == CondenserState.BecomingFull)
            return;
        condenserState = next;
        condenserTimer.SetNewDuration(game.IsCouchCoop ? 0f : duration);
        UpdateSize();
        PlaceForCouchCoop();
    }

    /// <summary>As it is at the moment.</summary>
    public float Height => Object.Get<UIRect>()!.Height;

    public float FullWidth => fullSize.X;

    /// <summary>Several players see it only for a moment.</summary>
    public void PlaceForCouchCoop() => Object.GetAbove<ModifierUI>()?.RepositionForCouchCoopIfNeeded();

    /// <summary>A short flourish: the plate shrinks into its place, and so does the picture.</summary>
    public void Animate(bool withCircle)
    {
        panelAnimation.BeginScaling();
        if (withCircle)
            iconAnimation.BeginScaling();
    }

    public override void Frame()
    {
        if (id == ModifierUIGroupID.CornerHUD)
            UpdateSize();
    }

    /// <summary>After its words have changed.</summary>
    private void Fit()
    {
        var (rows, first) = (divContainer, divPool2_generic[0]);
        float head = NameX + MathF.Max(text_itemName.PreferredWidth,
            text_stars.Rect.AnchoredPosition.X - NameX + text_stars.PreferredWidth + (comparisonIcon.IsShowing ? 40f : 0f)) + Margin + 4f;
        fullSize.X = Math.Clamp(MathF.Max(head, WordsX + rows.PreferredSize.X + Margin + 4f), SmallestWidth, LargestWidth);
        condensedSize.X = Math.Clamp(MathF.Max(head, WordsX + first.text_name.Rect.PreferredSize.X + Margin + 4f), SmallestWidth, fullSize.X);
        Object.Get<UIRect>()!.Size = fullSize;
        rows.LayoutNow();
        fullSize.Y = HeadHeight + rows.Height + Margin;
        condensedSize.Y = HeadHeight + first.text_name.Rect.Height + Margin;
        seen = (-1f, -1f);
        UpdateSize();
    }

    private void UpdateSize()
    {
        float done = condenserTimer.IsDone ? 1f : condenserTimer.PercentageDoneSmoothStep;
        float condensed = condenserState is CondenserState.Condensing or CondenserState.Condensed ? done : 1f - done;
        if (condenserTimer.IsDone)
            condenserState = condensed == 1f ? CondenserState.Condensed : CondenserState.Full;
        float hidden = 1f - panel.Object.LocalScale.X;
        if (seen == (condensed, hidden))
            return;
        seen = (condensed, hidden);
        var size = Vector2.Lerp(fullSize, condensedSize, condensed);
        Object.Get<UIRect>()!.Size = size;
        seat.AnchoredPosition = seatOffset - new Vector2(0f, hidden * (size.Y + seatOffset.Y - SeatSize - SeatInCorner));
    }
}
