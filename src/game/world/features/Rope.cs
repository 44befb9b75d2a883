namespace Cindervale;

/// <summary>
/// A rope, a chain or a bridge between two places, or hanging from one. It sways when somebody passes, and rests otherwise. Each link is a picture that hangs
/// from the one before it.
/// </summary>
public sealed class Rope : CinderBehaviour
{
    private const float Damping = 0.985f; // of the speed that is left after a step
    private const float Push = 2.2f; // how much of their own speed passers-by give to it
    private const float Still = 0.0004f; // units in a step
    private const int StepsUntilRest = 20; // it also stands still where it turns back
    private const int Rounds = 6; // of pulling the links back to their length
    private const float Reach = 0.7f; // of those who pass

    public Vector2[] nodes = [new(-3f, 0f), new(3f, 0f)]; // in its object
    public string[] SegmentsTemplates = [];
    public float segmentLength = 0.34f; // units
    public LineOverflowMode OverflowMode = LineOverflowMode.Round;
    public bool HangLastSegment;

    /// <summary>Its pictures lie across it, each on the middle of its link.</summary>
    public bool isBridge;

    public SortingLayer SortingLayer = SortingLayers.RoomBack;

    /// <summary>What hangs from its end.</summary>
    public SceneObject? load;

    /// <summary>Hears when somebody begins to pass, and each push of what is unseen.</summary>
    public SoundEffectMovementTrigger? voice;

    private readonly Timer shakeTimer = new();

    /// <summary>Something unseen pushes it to and fro, by so many units a second.</summary>
    public float shaking;

    private Sprite[] segments = [];
    private Vector2[] places = [], before = []; // in the world; one more than there are links
    private int stillSteps;
    private bool wasPassed;

    public override void FirstFrame() => UpdateRope();

    /// <summary>Builds it anew along its nodes.</summary>
    public void UpdateRope()
    {
        foreach (var segment in segments)
            segment.Object.Destroy();
        var all = new List<Vector2> { Object.ToWorld(nodes[0]) };
        for (int i = 1; i < nodes.Length; i++)
        {
            var (from, to) = (Object.ToWorld(nodes[i - 1]), Object.ToWorld(nodes[i]));
            float links = Vector2.Distance(from, to) / segmentLength;
            int count = (int)(OverflowMode switch
            {
                LineOverflowMode.Shrink => MathF.Floor(links),
                LineOverflowMode.Extend => MathF.Ceiling(links),
                _ => MathF.Round(links),
            });
            for (int link = 1; link <= count; link++)
                all.Add(Vector2.Lerp(from, to, link / (float)count));
        }

        places = [.. all];
        before = [.. all];
        segments = new Sprite[places.Length - 1];
        for (int i = 0; i < segments.Length; i++)
            segments[i] = Object.AddPicture(SegmentsTemplates[i % SegmentsTemplates.Length], Vector2.Zero, SortingLayer, i % 2);
        Show();
    }

    public override void Fixed()
    {
        if (segments.Length == 0 || !segments[0].IsVisible && !segments[^1].IsVisible)
            return;
        bool isPassed = BePushed(), isShaken = BeShaken();
        if (isPassed && !wasPassed || isShaken)
            voice?.OnTouched();
        wasPassed = isPassed;
        if (stillSteps >= StepsUntilRest && !isPassed && !isShaken)
            return;
        float moved = 0f;
        for (int i = 1; i < places.Length; i++)
        {
            var step = (places[i] - before[i]) * Damping;
            before[i] = places[i];
            places[i] += step + new Vector2(0f, -Physics.Gravity * Clock.Delta * Clock.Delta);
        }

        var end = Object.ToWorld(nodes[^1]);
        for (int round = 0; round < Rounds; round++)
        {
            if (HangLastSegment)
                places[^1] = end;
            for (int i = 1; i < places.Length; i++)
            {
                var link = places[i] - places[i - 1];
                var excess = link * (1f - segmentLength / MathF.Max(link.Length(), 0.001f));
                if (i == 1)
                {
                    places[i] -= excess;
                    continue;
                }
                places[i - 1] += excess * 0.5f;
                places[i] -= excess * 0.5f;
            }
        }

        for (int i = 1; i < places.Length; i++)
            moved = MathF.Max(moved, Vector2.Distance(places[i], before[i]));
        stillSteps = moved < Still ? stillSteps + 1 : 0;
        Show();
    }

    private bool BePushed()
    {
        var (low, high) = (places[0], places[0]);
        foreach (var place in places)
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        var box = new Box(low, high);
        bool isPushed = false;
        foreach (var collider in Physics.InBox(box, Layer.Creature_Bitmask))
        {
            if (collider.Creature?.body is not { PassingVelocity: var velocity } || velocity.LengthSquared() < 0.25f)
                continue;
            for (int i = 1; i < places.Length; i++)
            {
                if (Vector2.DistanceSquared(places[i], collider.Bounds.Centre) > Reach * Reach)
                    continue;
                before[i] -= velocity * (Push * Clock.Delta * Clock.Delta);
                isPushed = true;
            }
        }

        return isPushed;
    }

    private bool BeShaken()
    {
        if (shaking == 0f || !shakeTimer.IsDone)
            return false;
        var chance = game.seedFactory_generic;
        shakeTimer.SetNewDuration(chance.GetRandomFloat(0.15f, 0.3f));
        float push = chance.GetRandomFloat(-shaking, shaking) * Clock.Delta;
        for (int i = 1; i < places.Length; i++)
            before[i].X += push * i / places.Length;
        return true;
    }

    private void Show()
    {
        for (int i = 0; i < segments.Length; i++)
        {
            var way = places[i + 1] - places[i];
            segments[i].Object.Position = isBridge ? places[i] + way * 0.5f : places[i];
            segments[i].Object.Angle = MathF.Atan2(way.Y, way.X) * 180f / MathF.PI + (isBridge ? 0f : 90f);
        }

        if (load == null)
            return;
        load.Position = places[^1];
        load.Angle = segments[^1].Object.Angle;
    }
}

/// <summary>A chain from the ceiling, however high that is, with the light by which the kittens sleep.</summary>
public sealed class DungeonRoomObject_Chain : DungeonRoomObject
{
    private const float LowestLink = -1.2f; // units from its place
    private const float Shaking = 3.5f;

    private Rope rope = null!;

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        var cell = new Vector2(MathF.Round(spawnVector.X), MathF.Round(spawnVector.Y));
        var open = room.CurrentDungeonRoomStruct!.wallVectors;
        while (open.Contains(cell + Vector2.UnitY))
            cell += Vector2.UnitY;
        float ceiling = (cell.Y + 0.5f - spawnVector.Y) * DungeonRoom.Scale;
        rope = Object.Add(new Rope
        {
            nodes = [new(0f, ceiling), new(0f, LowestLink)],
            SegmentsTemplates = ["prop/chain_link", "prop/chain_link_side"],
            load = MakeLamp(),
            voice = Object.Add(new SoundEffectMovementTrigger()),
        });
    }

    public void StartShaking() => rope.shaking = Shaking;
    public void StopShaking() => rope.shaking = 0f;

    private SceneObject MakeLamp()
    {
        var lamp = Object.AddPicture("prop/hanging_lamp", Vector2.Zero, SortingLayers.RoomBack, 2);
        lamp.Object.LocalScale = new Vector2(0.7f);
        var light = lamp.Object.AddPicture("fx/glow", lamp.Picture!.Socket("at-glow-fire")!.Value / 100f, SortingLayers.RoomBack);
        (light.Blend, light.Tint) = (Blend.Additive, Color.Hex("#ff9a3c").WithAlpha(0.45f));
        light.Object.LocalScale = new Vector2(3f / light.Picture!.WorldSize.X);
        return lamp.Object;
    }
}

/// <summary>Planks on a rope from post to post. Too old to carry anybody, but it sways when somebody jumps through.</summary>
public sealed class DungeonRoomObject_Bridge : DungeonRoomObject
{
    private const float HalfWidth = 3f; // units
    private const float Plank = 0.88f;
    private const float Height = 0.25f; // of its ends above the feet of the posts

    private static readonly Vector2 floor = new(0f, -1f); // of the cell

    public static DungeonRoomObject_Bridge Build(SceneObject thing)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            thing.AddPicture(
                "prop/bridge_post", floor + new Vector2(side * (HalfWidth + 0.15f), 0f), SortingLayers.RoomBack, 4).Object.LocalScale = new Vector2(-side, 1f);
        }

        var left = floor + new Vector2(-HalfWidth, Height);
        new SceneObject("Planks", thing).Add(new Rope
        {
            nodes = [left, left.PlusX(2f * HalfWidth)],
            SegmentsTemplates = ["prop/bridge_plank"],
            segmentLength = Plank,
            OverflowMode = LineOverflowMode.Extend,
            HangLastSegment = true,
            isBridge = true,
        });
        return thing.Add(new DungeonRoomObject_Bridge());
    }
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind chain = new(DungeonRoomObjectID.HomeRoomChain_Single, static thing => thing.Add(new DungeonRoomObject_Chain()));
    public static readonly RoomObjectKind bridge = new(DungeonRoomObjectID.ChainLinkBridge, DungeonRoomObject_Bridge.Build);
}

public enum LineOverflowMode : byte
{
    Round = 0,
    Shrink = 1,
    Extend = 2,
}
