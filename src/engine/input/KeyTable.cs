namespace Cindervale.Engine;

/// <summary>From the keys of the system to ours.</summary>
internal static class KeyTable
{
    private const int NoCharacter = 1 << 30;

    /// <summary>Signs on the keys from 30 on, as an English keyboard has them.</summary>
    private const string EnglishRow = "1234567890\r\u001b\b\t -=[]\\#;'`,./";

    private static readonly KeyCode[] byPlace = new KeyCode[512];

    static KeyTable()
    {
        for (int i = 0; i < 26; i++)
            byPlace[4 + i] = KeyCode.A + i;
        for (int i = 0; i < EnglishRow.Length; i++)
            byPlace[30 + i] = (KeyCode)EnglishRow[i];
        for (int i = 0; i < 12; i++)
            byPlace[58 + i] = KeyCode.F1 + i;
        for (int i = 0; i < 3; i++)
            byPlace[104 + i] = KeyCode.F13 + i;
        for (int i = 0; i < 9; i++)
            byPlace[89 + i] = KeyCode.Keypad1 + i;

        foreach (var (place, key) in new (int, KeyCode)[]
        {
            (57, KeyCode.CapsLock), (70, KeyCode.Print), (71, KeyCode.ScrollLock), (72, KeyCode.Pause), (73, KeyCode.Insert),
            (74, KeyCode.Home), (75, KeyCode.PageUp), (76, KeyCode.Delete), (77, KeyCode.End), (78, KeyCode.PageDown),
            (79, KeyCode.Right), (80, KeyCode.Left), (81, KeyCode.Down), (82, KeyCode.Up), (83, KeyCode.NumLock),
            (84, KeyCode.KeypadDivide), (85, KeyCode.KeypadMultiply), (86, KeyCode.KeypadMinus), (87, KeyCode.KeypadPlus),
            (88, KeyCode.KeypadEnter), (98, KeyCode.Keypad0), (99, KeyCode.KeypadPeriod), (100, (KeyCode)'<'), (101, KeyCode.Menu),
            (103, KeyCode.KeypadEquals), (117, KeyCode.Help), (118, KeyCode.Menu), (154, KeyCode.SysReq), (155, KeyCode.Break),
            (156, KeyCode.Clear), (158, KeyCode.Return), (224, KeyCode.LeftControl), (225, KeyCode.LeftShift), (226, KeyCode.LeftAlt),
            (227, OperatingSystem.IsMacOS() ? KeyCode.LeftCommand : KeyCode.LeftSystem), (228, KeyCode.RightControl),
            (229, KeyCode.RightShift), (230, KeyCode.RightAlt),
            (231, OperatingSystem.IsMacOS() ? KeyCode.RightCommand : KeyCode.RightSystem), (257, KeyCode.AltGr),
        })
        {
            byPlace[place] = key;
        }
    }

    /// <summary>
    /// The character that the key has on this player's keyboard. Letters that we have no code for (ö, я) count as what an English keyboard has
    /// in their place, so that everybody can use every key.
    /// </summary>
    public static KeyCode Find(int place, int symbol)
    {
        if ((symbol & NoCharacter) == 0 && symbol is > 0 and < 128)
            return (KeyCode)symbol;
        return (uint)place < byPlace.Length ? byPlace[place] : KeyCode.None;
    }
}
