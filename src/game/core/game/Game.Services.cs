namespace Cindervale;

// Small answers that many ask for.
public sealed partial class Game
{
    /// <summary>Somebody only looks at something: the present run has no file.</summary>
    public bool isTrialRun;

    private HolidayID? currentHolidayID;

    /// <summary>While developers try things out, nothing is saved and nothing counts.</summary>
    public bool DevCheatsAreActive =>
        cheatLinesCanvas is { IsActive: true } || isTrialRun || device is { isOnline: true } && app.options.useDevCommandServers.IsEnabled;

    /// <summary>As it was when somebody first asked: a feast does not end in the middle of the night.</summary>
    public HolidayID CurrentHolidayID => currentHolidayID ??= HolidayOn(Clock.LocalTime);

    public bool CurrentHolidayIsChristmas => CurrentHolidayID == HolidayID.Christmas;

    private static HolidayID HolidayOn(DateTime day) =>
        day is { Month: 12, Day: >= 22 } or { Month: 1, Day: <= 5 } ? HolidayID.Christmas : HolidayID.NoHoliday_LeaveAlone;
}

public enum HolidayID : ushort
{
    NoHoliday_LeaveAlone = 0,
    NoHoliday_DisableThis = 1,
    NoHoliday_EnableThis = 2,
    Christmas = 12000,
}
