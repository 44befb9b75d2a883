namespace Cindervale;

// The room that texts need. A size of -1 means that the layout decides.
public sealed partial class Language
{
    public const float BlessingContainer_GridCellHeight_Tall = 105f;

    /// <summary>Seconds.</summary>
    public float titlePresentsVisibleDuration { get; init; } = 2f;

    public short contextMenuWidth_filterGroup { get; init; } = -1;
    public short alertBox_width { get; init; } = -1;
    public short alertBox_height { get; init; } = -1;
    public short feedbackWindow_width { get; init; } = -1;
    public short quasiModalWidthOverride { get; init; } = -1;
    public byte miniPauseMenu_extraWidth { get; init; }

    public float BlessingContainer_GridCellHeight { get; init; } = 94f;
    public float ItemManagement_SmallConfirmButtonSize { get; init; } = 0.6f;
    public float CanvasMenu_RefreshButtonWidth { get; init; } = 200f;
    public float CoreAttributeCellWidth { get; init; } = 375f;

    /// <summary>Only letters can be larger at the beginning of a word.</summary>
    public bool UsesFancyHeaderSizes => writing == null;

    internal static string Blanks(int count) => new(' ', count);

    /// <summary>Only for writings whose signs differ from those of other languages that share them.</summary>
    public bool UsesCustomFont { get; init; }

    /// <summary>Opened when it is first needed.</summary>
    public UIFont CustomFont => field ??= UIFont.ForWriting(writing ?? IDForFileParsing);
}
