namespace Cindervale;

/// <summary>A key whose name is not simply what is printed on it.</summary>
public sealed record CustomKeyCode(KeyCode keyCode, string stringID_name)
{
    public string LocalisedName => GetString(stringID_name);
}
