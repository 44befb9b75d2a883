namespace Cindervale;

// What is seen of a blow; none of it strikes. From its key to its rest the blade goes from stop to stop: drawn back, down in a picture or two, on, and to where
// it is carried. In whoever it meets it stays for a moment.
public partial class MeleeWeapon
{
    private const float RowEndsAfter = 0.6f; // seconds since the last blow

    // Seconds from one stop to the next.
    private const float StrokeDuration = 0.034f;
    private const float SwingingOnDuration = 0.08f;
    private const float SinkingDuration = 0.2f;
    private const float StuckAtLeast = 0.1f;
    private const float StuckForEachUnit = 0.18f; // of the weapon's impact
    private const float PullingOutDuration = 0.1f;

    private const float ThrownBack = 0.55f; // of the way that it came, by stone and shields
    private const float DepthInBody = 0.4f; // units
    private const float LongestLunge = 0.5f; // of the arm: foes keep half a body's distance
    private const float MeetsAnyway = 35f; // degrees beside its way: so wide are bodies and blades
    private const float MostTurned = 72f; // degrees: in shafts one fights whoever stands above or below
    private const float HandFollows = 0.3f; // units, up or down

    private static readonly Grasp carried = new(-0.26f, -0.16f, -104f); // forward, and a little down: faces stay free

    /// <summary>Where the hand is.</summary>
    public SceneObject hold = null!;

    private readonly Timer untilRowEnds = new();
    private readonly Queue<(Grasp Grasp, float Seconds)> stops = new(4);
    private float sinceStop; // seconds
    private Grasp lastStop = carried;
    private Grasp seen = carried;
    private int blowInRow;
    private float leastTurned; // degrees from its way to the one in whom it stays

    private Blow Blow => row.blows[blowInRow];

    /// <summary>Foes strike the same blow each time: one must know theirs at once.</summary>
    private void ShowDrawingBack()
    {
        blowInRow = untilRowEnds.IsRunning && !IsOfFoe ? (blowInRow + 1) % row.blows.Length : 0;
        Go((Blow.back, PrimitivePauseDuration_PullBackDelay));
    }

    private void ShowComingDown()
    {
        leastTurned = float.PositiveInfinity;
        untilRowEnds.SetNewDuration(RowEndsAfter);
        Go((Blow.end, StrokeDuration), (Blow.through, SwingingOnDuration), (carried, SinkingDuration));
    }

    private void ShowThrownBack() =>
        Go((Blow.end, StrokeDuration), (Grasp.Between(Blow.end, Blow.back, ThrownBack), SwingingOnDuration), (carried, SinkingDuration));

    /// <summary>Of several it stays in the one who is straight before it. If he is above or below, the blow is seen to go there.</summary>
    private void ShowStuckIn(Vector2 wound)
    {
        if (!SwingsPrimitively || CreatureBody is not { } body || transformForMeleeManipulation.Parent is not { } level)
            return;
        var end = Blow.end;
        var (hand, place) = (body.axeDownPoint.LocalPosition + end.Place, level.ToLocal(wound));
        float beside = Turn.Normalised(Turn.AngleOf(place.PlusY(-hand.Y)) - 90f - end.angle);
        float turned = MathF.Abs(beside) < MeetsAnyway ? 0f : Math.Clamp(beside, -MostTurned, MostTurned);
        if (MathF.Abs(turned) >= leastTurned)
            return;
        leastTurned = MathF.Abs(turned);
        float lunge = turned != 0f ? 0f : Math.Clamp(place.X + DepthInBody - hand.X - Turn.Direction(90f + end.angle).X * row.length, 0f, LongestLunge);
        seen = new Grasp(end.x + lunge, end.y + HandFollows * turned / MostTurned, end.angle + turned);
        swoosh.Object.LocalAngle = turned;
        Go((seen, StuckAtLeast + row.impact * StuckForEachUnit), (carried, PullingOutDuration));
    }

    private void Go(params ReadOnlySpan<(Grasp Grasp, float Seconds)> way)
    {
        (lastStop, sinceStop) = (seen, 0f);
        stops.Clear();
        foreach (var stop in way)
            stops.Enqueue(stop);
    }

    private void Carry(CreatureBody body)
    {
        sinceStop += Clock.FrameDelta;
        while (stops.TryPeek(out var reached) && sinceStop >= reached.Seconds)
        {
            sinceStop -= reached.Seconds;
            lastStop = stops.Dequeue().Grasp;
        }

        seen = stops.TryPeek(out var next) ? Grasp.Between(lastStop, next.Grasp, sinceStop / next.Seconds) : lastStop;
        var pose = transformForMeleeManipulation;
        var way = body.axeDownPoint.LocalPosition + seen.Place - pose.LocalPosition;
        hold.LocalPosition = Vector2.Transform(way, Matrix3x2.CreateRotation(-pose.LocalAngle * MathF.PI / 180f));
        hold.LocalAngle = seen.angle - pose.LocalAngle;
    }
}
