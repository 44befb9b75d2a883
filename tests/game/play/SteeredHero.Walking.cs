namespace Cindervale.Tests;

// How he finds his way, and which keys that takes.
internal sealed partial class SteeredHero
{
    private const float HalfWidth = 0.48f; // units; he could just touch the walls on both sides
    private const float Arrived = 0.5f; // units
    private const float JumpHeight = 2.1f, JumpWidth = 2.4f; // units
    private const float StepHeight = 0.5f; // units
    private const float BelowLedge = 0.3f; // units from the middle of the next cell
    private const string Detour = "makes a detour";
    private const int LookEvery = 5; // frames, whether he sees his goal
    private const int LooksUpAfter = 300; // frames without progress
    private const int LookAgain = 40; // frames, until then he keeps to his way: at a corner he would turn back and forth

    /// <summary>What does the same on a pad.</summary>
    private static readonly Dictionary<KeyCode, PadControl> padControls = new()
    {
        [KeyCode.A] = PadControl.LeftStickLeft,
        [KeyCode.D] = PadControl.LeftStickRight,
        [KeyCode.Space] = PadControl.South,
        [KeyCode.Left] = PadControl.West,
        [KeyCode.Right] = PadControl.RightTrigger,
        [KeyCode.E] = PadControl.North,
        [KeyCode.Q] = PadControl.LeftTrigger,
        [KeyCode.Down] = PadControl.PadDown,
        [KeyCode.Return] = PadControl.South,
    };

    private static readonly Vector2 sizeOfHero = new(1f, 1.4f);
    private static readonly Vector2[] steps = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private HashSet<KeyCode> held = [];
    private HashSet<KeyCode> wished = [];
    private readonly Dictionary<Vector2, int> distances = []; // to the goal, in cells
    private readonly PriorityQueue<Vector2, int> frontier = new();
    private readonly Dictionary<string, int> closest = []; // how many cells were still to go, for each deed
    private (Astar.Grid? Grid, Vector2 Goal, bool AroundTraps) measured;
    private Vector2 nextPlace;
    private int lookAgain; // frame
    private Vector2 stoodAt;
    private int stoodSince;

    /// <summary>
    /// Follows the shortest way over open cells, straight to the furthest one that he could touch with a staff of his own width. Heroes can jump in the air, so
    /// every open cell can be reached.
    /// </summary>
    private void Go(CreatureBody body, Vector2 goal, string deed)
    {
        if (IsAtHisWitsEnd)
        {
            // From somewhere else he gets around the corner that holds him.
            var cells = Game.dungeonRoom.astarGrid!.Nodes;
            (goal, deed) = (Centre(cells[frame / 900 * 31 % cells.Count].vector), Detour);
        }

        bool isNew = deeds.Count == 0 || deeds[^1] != deed;
        Note(deed);
        var here = body.CenterPointPosition;
        if (frame % LookEvery == 0 && IsClear(here, goal))
            nextPlace = goal;
        if (isNew || frame >= lookAgain || Vector2.Distance(here, nextPlace) < 0.4f)
            (nextPlace, lookAgain) = (NextPlace(here, goal), frame + LookAgain);
        var way = nextPlace - here;
        if (nextPlace == goal && way.Length() < Arrived)
            return; // and waits

        if (Vector2.Distance(here, stoodAt) > 0.3f)
            (stoodAt, stoodSince) = (here, frame);
        int stood = frame - stoodSince;
        if (stood > 30 && stood % 60 < 30)
        {
            // Something holds him: a corner, somebody in the way. From the middle of his cell he can go on.
            float toMiddle = Centre(Cell(here)).X - here.X;
            Walk(MathF.Abs(toMiddle) > 0.15f ? toMiddle : stood / 60 % 2 == 0 ? -way.X : way.X);
            lookAgain = frame;
            if (stood / 120 % 2 == 0)
                Tap(KeyCode.Space, every: 12);
            if (!Hero!.CreatureStructIsHoldingKey)
                Strike();
            return;
        }

        if (MathF.Abs(way.X) > 0.15f && !(frame - LastProgress > LooksUpAfter && MeetsSpikesAbove(body, way.X)))
            Walk(way.X);
        if (MindsTraps)
        {
            JumpOnTheWay(body, way);
            return;
        }

        bool jumpsAtEdges = frame / 240 % 2 == 0; // which helps here and hurts there
        bool fallsShort = way.Y > BelowLedge && frame - LastProgress > LooksUpAfter; // something has thrown him back: he jumps again before he is down
        if ((way.Y > JumpHeight || way.Y > 0.5f && body.IsGrounded || fallsShort || stood > 12 && jumpsAtEdges) && body.thisRigidbody.Velocity.Y < 2f)
            Tap(KeyCode.Space, every: 4); // so that he stands still in the air where he has to turn
    }

    /// <summary>As people do: where it takes a jump, once he is near, and again in the air if that was not enough.</summary>
    private void JumpOnTheWay(CreatureBody body, Vector2 way)
    {
        var here = body.CenterPointPosition;
        if (!body.IsGrounded)
        {
            if (way.Y > BelowLedge && body.thisRigidbody.Velocity.Y < 0f && (MathF.Abs(way.X) < JumpWidth || !HasFloorBelow(here)))
                Tap(KeyCode.Space, every: 6);
            return;
        }

        var ahead = here.PlusX(MathF.CopySign(1f, way.X));
        bool isBarred = MathF.Abs(way.X) > 0.5f && !IsFree(here, ahead);
        bool isGap = MathF.Abs(way.X) > 1f && way.Y > -StepHeight && !HasFloorBelow(ahead) && HasFloorBelow(nextPlace);
        if ((way.Y > StepHeight && MathF.Abs(way.X) < JumpWidth || isBarred || isGap) && !HurtsAt(0f) && !(isGap && HurtsAt(MathF.CopySign(JumpHeight * 0.5f, way.X))))
            Tap(KeyCode.Space, every: 6);

        static bool HasFloorBelow(Vector2 place) => Game.HasBlockOnPoint(place.PlusY(-1.2f)) || Game.HasBlockOnPoint(place.PlusY(-2.2f));

        bool HurtsAt(float x) => Game.dungeonRoom.FindTrapInWay(Moved(body.ColliderBounds, x, JumpHeight * 0.7f)) != null;
    }

    /// <summary>
    /// He still rises, and they hang where he wants to go: whoever comes up into a low passage goes in on his way down, or they throw him out again. Who has them above his
    /// own head meets them anyway.
    /// </summary>
    private static bool MeetsSpikesAbove(CreatureBody body, float direction)
    {
        const float Air = 0.05f; // units
        var (bounds, speed) = (body.ColliderBounds, MathF.Max(body.thisRigidbody.Velocity.Y, 0f));
        var aboveHead = new Box(bounds.Min with { Y = bounds.Max.Y }, bounds.Max.PlusY(speed * speed / (2f * Physics.Gravity) + Air));
        var next = new Vector2(MathF.CopySign(bounds.Width, direction), 0f);
        return !body.IsGrounded && Physics.InBox(new Box(aboveHead.Min + next, aboveHead.Max + next), Layer.Trap_Bitmask).Any
            && !Physics.InBox(aboveHead, Layer.Trap_Bitmask).Any;
    }

    private Vector2 NextPlace(Vector2 here, Vector2 goal)
    {
        if (IsClear(here, goal))
            return goal;
        var cell = Cell(here);
        Measure(Cell(goal), MindsTraps);
        if (MindsTraps && !distances.ContainsKey(cell))
            Measure(Cell(goal), aroundTraps: false);
        if (!distances.TryGetValue(cell, out int left) || left == 0)
            return goal;
        if (deeds[^1] != Detour && left < closest.GetValueOrDefault(deeds[^1], int.MaxValue))
            (closest[deeds[^1]], LastProgress) = (left, frame);
        var place = Centre(cell);
        for (bool isFirst = true; distances[cell] > 0; isFirst = false)
        {
            cell = steps.Select(step => cell + step).Where(distances.ContainsKey).MinBy(next => distances[next] + Effort(cell, next - cell));
            if (!isFirst && !Fits(here, Centre(cell)))
                break;
            place = Centre(cell);
        }

        return place;
    }

    /// <summary>How far all cells are from the goal. People rather walk than fly: to whoever fences, what leads up or through the air is longer.</summary>
    private void Measure(Vector2 goal, bool aroundTraps)
    {
        var grid = Game.dungeonRoom.astarGrid!;
        if (measured == (grid, goal, aroundTraps))
            return;
        measured = (grid, goal, aroundTraps);
        distances.Clear();
        frontier.Clear();
        distances[goal] = 0;
        frontier.Enqueue(goal, 0);
        while (frontier.TryDequeue(out var cell, out int distance))
        {
            if (distance > distances[cell])
                continue;
            foreach (var step in steps)
            {
                var from = cell + step;
                int total = distance + Effort(from, -step);
                if (grid.GetNode(from) == null || distances.TryGetValue(from, out int known) && known <= total
                    || aroundTraps && Game.dungeonRoom.FindTrapInWay(Box.Around(Centre(from), sizeOfHero)) != null)
                {
                    continue;
                }

                distances[from] = total;
                frontier.Enqueue(from, total);
            }
        }
    }

    private int Effort(Vector2 from, Vector2 step)
    {
        const int Climb = 3, Flight = 3;
        if (!Fences || step.Y < 0f)
            return 1;
        return step.Y > 0f ? Climb : Game.dungeonRoom.astarGrid!.GetNode(from - Vector2.UnitY) == null ? 1 : Flight;
    }

    /// <summary>Whoever gets nowhere goes through them.</summary>
    private bool MindsTraps => Fences && frame - LastProgress < LooksUpAfter;

    private bool IsClear(Vector2 from, Vector2 to) =>
        IsFree(from, to) && !(MindsTraps && Physics.CircleCast(from, to, HalfWidth, Layer.Trap_Bitmask).Any);

    /// <summary>He gets through with head and feet: he is higher than wide.</summary>
    private static bool Fits(Vector2 from, Vector2 to) => IsFree(from.PlusY(0.3f), to.PlusY(0.3f)) && IsFree(from.PlusY(-0.3f), to.PlusY(-0.3f));

    /// <summary>Nothing is between both.</summary>
    private static bool IsFree(Vector2 from, Vector2 to) => !Physics.CircleCast(from, to, HalfWidth, Layer.Block_Bitmask).Any;

    private static Vector2 Centre(Vector2 cell) => RoomTilt.TiltAboutRoom(cell * DungeonRoom.Scale, Game.dungeonRoom.CurrentAngle);

    private static Vector2 Cell(Vector2 position)
    {
        var level = RoomTilt.TiltAboutRoom(position, -Game.dungeonRoom.CurrentAngle);
        return new(MathF.Round(level.X / DungeonRoom.Scale), MathF.Round(level.Y / DungeonRoom.Scale));
    }

    private void Walk(float direction)
    {
        var (body, here) = (Hero!.body!, Hero.body!.CenterPointPosition);
        if (IsOnWayBack(here, Fences ? FurthestIn : Threshold))
        {
            direction = 1f; // whatever lured him there
        }
        else if (Fences && direction < 0f && body.IsFacingX(here.X - 1f) && IsOnWayBack(here, StepsInto))
        {
            Press(KeyCode.Right); // whoever is further in comes out again
            return;
        }

        if (MindsTraps && StopsBeforeTrap(direction))
            return;
        if (direction != 0f)
            Press(direction > 0f ? KeyCode.D : KeyCode.A);
    }

    #region Keys

    /// <summary>Again and again, for as long as he wants to.</summary>
    private void Tap(KeyCode key, int every)
    {
        if (frame % every < every / 2)
            Press(key);
    }

    private void Press(KeyCode key) => wished.Add(key);

    /// <summary>Holds down what he pressed in this frame, and nothing else.</summary>
    private void MoveFingers()
    {
        foreach (var key in held)
        {
            if (!wished.Contains(key))
                Release(key);
        }

        foreach (var key in wished)
        {
            if (!held.Contains(key))
                Hold(key);
        }

        (held, wished) = (wished, held);
        wished.Clear();
    }

    private void Hold(KeyCode key)
    {
        if (pad != null)
            pad.Hold(padControls[key]);
        else
            engine.Devices.Hold(key);
    }

    private void Release(KeyCode key)
    {
        if (pad != null)
            pad.Release(padControls[key]);
        else
            engine.Devices.Release(key);
    }

    #endregion
}
