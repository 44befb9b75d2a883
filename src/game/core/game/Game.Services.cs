namespace Cindervale;

// Small answers that many ask for.
public sealed partial class Game
{
    private const string Alphanumerics = "bcdfghjklmnpqrstvwxyz0123456789"; // without vowels nobody reads a word in it

    /// <summary>Somebody only looks at something: the present run has no file.</summary>
    public bool isTrialRun;

    private HolidayID? currentHolidayID;

    /// <summary>While developers try things out, nothing is saved and nothing counts.</summary>
    public bool DevCheatsAreActive => cheatLinesCanvas is { IsActive: true } || isTrialRun || device is { isOnline: true } && app.options.useDevCommandServers.IsEnabled;

    /// <summary>As it was when somebody first asked: a feast does not end in the middle of the night.</summary>
    public HolidayID CurrentHolidayID => currentHolidayID ??= HolidayOn(Clock.LocalTime);

    public bool CurrentHolidayIsChristmas => CurrentHolidayID == HolidayID.Christmas;

    private static HolidayID HolidayOn(DateTime day) => day is { Month: 12, Day: >= 22 } or { Month: 1, Day: <= 5 } ? HolidayID.Christmas : HolidayID.NoHoliday_LeaveAlone;

    public string GetRandomAlphanumerics(int count)
    {
        var text = new StringBuilder(count);
        for (int i = 0; i < count; i++)
            text.Append(Alphanumerics[seedFactory_generic.GetRandomInt(0, Alphanumerics.Length)]);
        return text.ToString();
    }

    /// <summary>Green, orange or red: how long a message takes, in milliseconds.</summary>
    public static string WrapStringWithPingColor(string text, int ping) =>
        $"<color={(ping <= 100 ? "#11b200" : ping <= 250 ? "#d68800" : "#be0000")}>{text}{StringConsts.ClosingColorTag}";
}

public enum HolidayID : ushort
{
    NoHoliday_LeaveAlone = 0,
    NoHoliday_DisableThis = 1,
    NoHoliday_EnableThis = 2,
    Christmas = 12000,
}
