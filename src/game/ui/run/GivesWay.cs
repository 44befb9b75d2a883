namespace Cindervale;

/// <summary>Letters over the room: they are gone while somebody is behind them, and faint before traps and the ways out.</summary>
public sealed class GivesWay : CinderBehaviour
{
    /// <summary>Of their light, for words that are soon gone and stand before everybody: who is behind them is seen, and they are not cut to pieces.</summary>
    public const float BeforeSomebody = 0.35f;

    private const float Faint = 0.45f, StillRead = 0.75f; // somebody may be dying, or ask why no key answers

    private UIGroup group = null!;
    private UIText words = null!;
    private bool isAlarm;

    /// <param name="whole">Fades with the words.</param>
    /// <param name="words">Their letters count, and not the room that they could take.</param>
    /// <param name="isAlarm">Meant for a hero: his display and the rim of the screen tell the same.</param>
    public static void AddTo(UIRect whole, UIText words, bool isAlarm = false) =>
        whole.Object.Add(new GivesWay { group = whole.Object.Add<UIGroup>(), words = words, isAlarm = isAlarm });

    public override void Late()
    {
        var letters = LettersOf(words);
        bool isInWay = HudGround.SomebodyFights && HudGround.AnythingIsBehind(words.Rect, letters);
        bool isGone = isAlarm && CoversNames(words) || HudGround.SomebodyIsBehind(words);
        group.Alpha = HudGround.StepBack(group.Alpha, isGone ? 0f : !isInWay ? 1f : isAlarm ? StillRead : Faint);
    }

    /// <summary>Or what a hero could do there: two words over each other can't be read.</summary>
    public static bool CoversNames(UIText words) => HudGround.SomebodyFights && LettersOf(words) is var letters
        && game.creatureNameCanvas.AnyIsIn(new Box(words.Rect.ToPixel(letters.Min), words.Rect.ToPixel(letters.Max)));

    /// <summary>The part of its rectangle that a single line takes.</summary>
    public static Box LettersOf(UIText words)
    {
        float width = MathF.Min(1f, words.PreferredWidth / words.Rect.Width), start = (1f - width) * words.Align.Share(axis: 0);
        return new Box(new Vector2(start, 0f), new Vector2(start + width, 1f));
    }
}
