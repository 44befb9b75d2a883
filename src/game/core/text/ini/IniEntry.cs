namespace Cindervale;

/// <summary>One line "key = value".</summary>
public sealed class IniEntry(string key, string value)
{
    public readonly string Key = key;
    public string Value = value;
}
