namespace Cindervale;

/// <summary>
/// Where one of the great will cut, and where he has: first a thin line in the colours of his flame, then light that opens along it, as wide as what it strikes, and closes again. It lies
/// before foes and behind heroes.
/// </summary>
public sealed class LinesOfCut : CinderBehaviour
{
    private const int Lines = 3;
    private const float OpensIn = 0.035f, ClosesIn = 0.3f; // seconds
    private const float WidthAtFirst = 0.07f, WidthAtLast = 0.2f, WidthOfEdge = 0.05f, WidthOfCut = 1.5f, WidthOfLight = 0.55f; // units
    private const float LightAtFirst = 0.55f;
    private const float BetweenSparks = 1.6f; // units

    private static readonly Color hot = Color.Hex("#ff5a2a"), pale = Color.Hex("#fff3cf");

    private readonly LightLine[] lines = new LightLine[Lines];
    private readonly LightLine[] cores = new LightLine[Lines];
    private readonly float[] opened = new float[Lines]; // game time; 0 if it is not open
    private readonly int[] shown = new int[Lines]; // frame

    public static LinesOfCut Of(CreatureBody body) => body.Object.Get<LinesOfCut>() ?? body.Object.Add(Build(body));

    /// <summary>In a group of its own: it neither comes forward nor grows with its owner.</summary>
    private static LinesOfCut Build(CreatureBody body)
    {
        var there = body.Object.AddChild("Cuts");
        there.Add(new SortGroup { LiftedTo = SortingLayers.Danger, GrowsAbout = Vector2.Zero, Growth = 0f });
        var all = new LinesOfCut();
        for (int i = 0; i < Lines; i++)
        {
            all.lines[i] = there.Add(new LightLine { SortingLayer = SortingLayers.Danger, SortingOrder = 2 * i, WidthOfEdge = WidthOfEdge, Enabled = false });
            all.cores[i] = there.Add(new LightLine { SortingLayer = SortingLayers.Danger, SortingOrder = 2 * i + 1, Enabled = false });
        }

        return all;
    }

    /// <summary>For this frame.</summary>
    public void Warn(int which, Vector2 from, Vector2 to, float secondsLeft, float duration)
    {
        shown[which] = Clock.FrameNumber;
        opened[which] = 0f;
        float done = 1f - Math.Clamp(secondsLeft / duration, 0f, 1f);
        var (line, (color, core)) = (lines[which], secondsLeft <= CreatureTell.FlashBefore ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(done));
        (line.From, line.To, line.Enabled, cores[which].Enabled) = (from, to, true, false);
        line.Width = line.WidthAtStart = float.Lerp(WidthAtFirst, WidthAtLast, done * done);
        (line.Color, line.Core) = (color.WithAlpha(float.Lerp(LightAtFirst, 1f, done)), core);
        Enabled = true;
    }

    /// <summary>It strikes now.</summary>
    public void Open(int which, Vector2 from, Vector2 to)
    {
        opened[which] = Clock.Time;
        (lines[which].From, lines[which].To, cores[which].From, cores[which].To) = (from, to, from, to);
        lines[which].WidthAtStart = 0f;
        var way = to - from;
        float length = way.Length(), climb = Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        for (float at = BetweenSparks * 0.5f; at < length; at += BetweenSparks)
            game.particles.Play("cutOpens", from + way * (at / length), mirrored: way.X < 0f, climb: climb);
        Enabled = true;
        Late();
    }

    public override void Late()
    {
        bool isAny = false;
        for (int i = 0; i < Lines; i++)
        {
            float age = Clock.Time - opened[i];
            if (opened[i] > 0f && age < OpensIn + ClosesIn)
                ShowOpen(i, age < OpensIn ? 1f : 1f - (age - OpensIn) / ClosesIn);
            else if (shown[i] != Clock.FrameNumber)
                lines[i].Enabled = cores[i].Enabled = false;
            isAny |= lines[i].Enabled;
        }

        Enabled = isAny;
    }

    private void ShowOpen(int which, float left)
    {
        var (line, core) = (lines[which], cores[which]);
        line.Enabled = core.Enabled = true;
        line.Width = WidthOfCut * left * left;
        (line.Color, line.Core) = (hot.WithAlpha(MathF.Min(1f, 2f * left)), CreatureTellProfile.now.Core.WithAlpha(MathF.Min(1f, 2f * left)));
        core.Width = WidthOfLight * left;
        core.Color = core.Core = pale;
    }
}
