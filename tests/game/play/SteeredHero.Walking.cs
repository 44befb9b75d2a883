namespace Cindervale.Tests;

// How he finds his way, and which keys that takes.
internal sealed partial class SteeredHero
{
    private const float HalfWidth = 0.48f; // units; he could just touch the walls on both sides
    private const float Arrived = 0.5f; // units
    private const float JumpHeight = 2.1f; // units
    private const string Detour = "makes a detour";
    private const int LookEvery = 5; // frames, whether he sees his goal
    private const int LookAgain = 40; // frames, until then he keeps to his way: at a corner he would turn back and forth

    /// <summary>What does the same on a pad.</summary>
    private static readonly Dictionary<KeyCode, PadControl> padControls = new()
    {
        [KeyCode.A] = PadControl.LeftStickLeft,
        [KeyCode.D] = PadControl.LeftStickRight,
        [KeyCode.Space] = PadControl.South,
        [KeyCode.Left] = PadControl.West,
        [KeyCode.E] = PadControl.North,
        [KeyCode.Down] = PadControl.PadDown,
        [KeyCode.Return] = PadControl.South,
    };

    private static readonly Vector2[] steps = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private HashSet<KeyCode> held = [];
    private HashSet<KeyCode> wished = [];
    private readonly Dictionary<Vector2, int> distances = []; // to the goal, in cells
    private readonly Queue<Vector2> frontier = new();
    private readonly Dictionary<string, int> closest = []; // how many cells were still to go, for each deed
    private (Astar.Grid? Grid, Vector2 Goal) measured;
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
        if (frame % LookEvery == 0 && IsFree(here, goal))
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

        if (MathF.Abs(way.X) > 0.15f)
            Walk(way.X);
        bool jumpsAtEdges = frame / 240 % 2 == 0; // which helps here and hurts there
        if ((way.Y > JumpHeight || way.Y > 0.5f && body.IsGrounded || stood > 12 && jumpsAtEdges) && body.thisRigidbody.Velocity.Y < 2f)
            Tap(KeyCode.Space, every: 4); // so that he stands still in the air where he has to turn
    }

    private Vector2 NextPlace(Vector2 here, Vector2 goal)
    {
        if (IsFree(here, goal))
            return goal;
        Measure(Cell(goal));
        var cell = Cell(here);
        if (!distances.TryGetValue(cell, out int left) || left == 0)
            return goal;
        if (deeds[^1] != Detour && left < closest.GetValueOrDefault(deeds[^1], int.MaxValue))
            (closest[deeds[^1]], LastProgress) = (left, frame);
        var place = Centre(cell);
        for (bool isFirst = true; distances[cell] > 0; isFirst = false)
        {
            cell = steps.Select(step => cell + step).First(next => distances.TryGetValue(next, out int fromThere) && fromThere < distances[cell]);
            if (!isFirst && !Fits(here, Centre(cell)))
                break;
            place = Centre(cell);
        }

        return place;
    }

    /// <summary>How far all cells are from the goal.</summary>
    private void Measure(Vector2 goal)
    {
        var grid = Game.dungeonRoom.astarGrid!;
        if (measured == (grid, goal))
            return;
        measured = (grid, goal);
        distances.Clear();
        frontier.Clear();
        distances[goal] = 0;
        frontier.Enqueue(goal);
        while (frontier.TryDequeue(out var cell))
        {
            foreach (var step in steps)
            {
                if (grid.GetNode(cell + step) != null && distances.TryAdd(cell + step, distances[cell] + 1))
                    frontier.Enqueue(cell + step);
            }
        }
    }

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
        if (IsOnWayBack(Hero!.body!.CenterPointPosition))
            direction = 1f; // whatever lured him there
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
