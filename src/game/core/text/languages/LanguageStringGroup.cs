/*
 * Decides by a group's name whether its texts are to be translated; the importer reports gaps only
 * in groups that are ready.
 */
namespace Cindervale;

public enum TranslationStatus : sbyte
{
    ReadyForTranslation = 0,
    Uncertain = -1,
    QuillmarkOnly = -50,
    DoNotTranslate = -100,
}

/// <summary>All texts whose IDs begin with the same word.</summary>
public sealed class LanguageStringGroup(string name)
{
    // What only developers read.
    private static readonly string[] neverTranslated = ["Debug", "DebugPanel", "DevCommand", "DungeonRoomEditor"];

    public string Name { get; } = name;

    /// <summary>
    /// The whole name must match, case included: "Debug" is kept out, while "DebugMenu" would be
    /// ready.
    /// </summary>
    public readonly TranslationStatus translationStatus =
        neverTranslated.Contains(name) ? TranslationStatus.DoNotTranslate : TranslationStatus.ReadyForTranslation;

    public bool IsReadyForTranslation => translationStatus == TranslationStatus.ReadyForTranslation;
}
