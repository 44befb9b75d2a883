/*
 * Maps enum values to string IDs and looks these up in the player's language. Values without a
 * case fall back to a neutral name or a fixed placeholder instead of throwing, so a new enum
 * member needs its own case here to be named properly.
 */
namespace Cindervale;

/// <summary>What values are called in the player's language.</summary>
public static partial class ExtensionMethods
{
    public static string MagnetismName(this MagnetismStrength strength) => GetString(strength switch
    {
        MagnetismStrength.Minor => "COMMON_Minor",
        MagnetismStrength.Strong => "COMMON_Strong",
        MagnetismStrength.Super => "COMMON_Super",
        _ => "COMMON_None",
    });

    /// <summary>
    /// Has its own IDs for the three strengths but shares "COMMON_None" with the plain name for
    /// everything else.
    /// </summary>
    public static string MagnetismNameForItemModifier(this MagnetismStrength strength) => GetString(strength switch
    {
        MagnetismStrength.Minor => "Modifier_Magnetism_Minor",
        MagnetismStrength.Strong => "Modifier_Magnetism_Strong",
        MagnetismStrength.Super => "Modifier_Magnetism_Super",
        _ => "COMMON_None",
    });

    public static string SuccessString(this GameClientFeedbackType type)
    {
        // Null marks a type without a message; it returns the literal placeholder below, with
        // neither a lookup nor the language's period.
        string? stringID = type switch
        {
            GameClientFeedbackType.Manual_GeneralFeedback => "Feedback_FeedbackSubmittedSuccessfully",
            GameClientFeedbackType.Manual_IdeaOrSuggestion => "Feedback_SuggestionSubmittedSuccessfully",
            GameClientFeedbackType.Manual_BugReport => "Feedback_BugReportSubmittedSuccessfully",
            _ => null,
        };
        return stringID == null ? "<GameClientFeedbackType.SuccessString>" : GetString(stringID) + Language.Current.period;
    }

    /// <summary>-1 means as many as possible.</summary>
    public static string ToTargetFrameRateAmountString(this int framesPerSecond) =>
        framesPerSecond == -1 ? GetString("Option_MaximumFPS") : NumberFormatter.FormatNumber(framesPerSecond) + " FPS";
}
