/*
 * Sorts feedback into manual kinds, 1 to 3, and automatic reports, from 20.
 */
namespace Cindervale;

public enum GameClientFeedbackType : byte
{
    Null = 0,
    Manual_GeneralFeedback = 1,
    Manual_IdeaOrSuggestion = 2,
    Manual_BugReport = 3,
    Auto_BugReport = 20,
    Auto_CheatReport = 21,
}
