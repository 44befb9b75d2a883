namespace Cindervale;

/// <summary>One text that players read: in English, and in the language that is applied.</summary>
public sealed class LanguageString(string stringID, string english, LanguageStringGroup group) : CinderClass
{
    public string StringID { get; } = stringID;
    public string english { get; } = english;
    public LanguageStringGroup Group { get; } = group;

    /// <summary>Null while English is applied, and where the translation lacks it.</summary>
    public string? nonEnglish;

    public string LocalisedString => GetStringForLanguage(Language.Current.id);

    /// <summary>Somebody has asked for it since the start.</summary>
    internal bool WasRead { get; private set; }

    public string GetStringForLanguage(LanguageID language)
    {
        WasRead = true;
        return language != LanguageID.English && nonEnglish.HasLength() ? nonEnglish : english;
    }

    public void NullifyNonEnglishString() => nonEnglish = null;

    /// <summary>What the code replaces, such as "x" for "[x]". Every version of the text must hold each of them.</summary>
    public IEnumerable<string> requiredVariables => VariablesIn(english);

    /// <summary>Null if a translation has the same variables as the English text, else what is wrong with it.</summary>
    public string? FaultOf(string translation)
    {
        foreach (string variable in requiredVariables)
        {
            if (!translation.Contains($"[{variable}]"))
                return $"WARNING: StringID {StringID}: string {translation} is missing variable [{variable}]";
        }

        foreach (string variable in VariablesIn(translation))
        {
            if (!english.Contains($"[{variable}]"))
                return $"WARNING: StringID {StringID}: string {translation} has a variable [{variable}] that nobody fills in";
        }

        return null;
    }

    private static IEnumerable<string> VariablesIn(string text)
    {
        for (int start = text.IndexOf('['); start >= 0; start = text.IndexOf('[', start + 1))
        {
            int end = text.IndexOf(']', start);
            if (end < 0)
                yield break;
            yield return text[(start + 1)..end];
        }
    }

    public override string ToString() => $"{StringID}: {LocalisedString}";
}
