/*
 * Builds a walled room full of moving bodies and measures it in two passes. The first times whole
 * frames: physics, then the components, then the queries of Ask. The second, MeasureParts, goes
 * through the same frame by hand to split its time and bytes between the solver and the rest. It
 * has no warm-up of its own and carries on with the room as the first pass left it, so it must
 * come second. Walkers, arrows and regular bursts under the loot keep the bodies from coming to
 * rest.
 */
using System;
using System.Numerics;
using Cindervale.Engine;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>
/// A busy room: 500 block cells; 40 creatures that walk, 60 arrows that fly and 200 pieces of loot that explosions throw about; 200 queries of
/// all kinds in each frame.
/// </summary>
public static class PhysicsBench
{
    /// <summary>
    /// A cell is 2 units wide, so the centres of the outer walls lie at 0 and 122 across, and at 0
    /// and 58 upwards.
    /// </summary>
    private const int Width = 62, Height = 30; // cells
    private const int Frames = 2000;

    /// <summary>
    /// Every query of Ask writes into these two and nobody reads them; sharing them spares a new
    /// array for each query.
    /// </summary>
    private static readonly Collider[] colliders = new Collider[60];
    private static readonly Hit[] hits = new Hit[50];

    private sealed class Walker : Component
    {
        private float speed = 4f;

        public override void Frame()
        {
            // Looks one unit ahead of the centre, half a unit beyond the side of a walker 1 unit
            // wide, and so turns before touching the block. The speed only ever changes its sign,
            // so it never becomes zero.
            var ahead = Object.Position + new Vector2(MathF.Sign(speed), 0f);
            if (Physics.AtPoint(ahead, Layer.Block_Bitmask).Any)
                speed = -speed;
            Object.Position += new Vector2(speed * Clock.Delta, 0f);
        }
    }

    private sealed class Arrow : Component
    {
        public override void Frame()
        {
            // An arrow that has sunk to the floor or come to a stop is shot again, as is one that
            // touches something. So all 60 stay in flight.
            if (Object.Position.Y < 4f || Object.Get<Body>()!.Velocity == Vector2.Zero)
                Launch(Object);
        }

        public override void OnTouchBegan(in Contact contact) => Launch(Object);
    }

    private static void Launch(SceneObject thing)
    {
        thing.Position = RandomPlace();
        thing.Get<Body>()!.Velocity = new Vector2(RandomGenerator.Range(-15f, 15f), RandomGenerator.Range(0f, 10f));
    }

    /// <summary>
    /// Keeps 4 units away from the centres of the outer walls: 4 to 118 across, 4 to 54 upwards.
    /// The place may still lie inside an inner block.
    /// </summary>
    private static Vector2 RandomPlace() => new(RandomGenerator.Range(4f, Width * 2f - 6f), RandomGenerator.Range(4f, Height * 2f - 6f));

    public static void Run()
    {
        BuildRoom();
        Measure.Frames("physics of 300 bodies and 200 queries", Frame, Frames);
        MeasureParts();
        Loop.Reset();
    }

    private static void BuildRoom()
    {
        Loop.Reset();
        Layer.SetMeetings();
        var room = new SceneObject("room") { Layer = Layer.Block };
        var walls = room.Add<MergedBlocks>();
        int cells = 0;
        for (int x = 0; x < Width; x++)
        {
            for (int y = 0; y < Height; y++)
            {
                // Besides the border there are platforms in every fifth row, with a gap in the
                // first three columns of each twelve, and one block on top of each: (7, 5) belongs
                // to a platform, (7, 6) stands on it and (13, 5) is open.
                bool isBlock = x is 0 or Width - 1 || y is 0 or Height - 1 || y % 5 == 0 && x % 12 > 2 && cells < 470 || x % 12 == 7 && y % 5 == 1;
                if (!isBlock)
                    continue;
                walls.Add(Box.Around(new Vector2(x, y) * 2f, new Vector2(2f)));
                cells++;
            }
        }

        // Only after the last cell has been added, as the blocks are merged here.
        walls.Build();
        Measure.Print("block cells in the room", cells, "cells");

        // Numbers 0 to 39 walk, 40 to 99 are arrows and the remaining 200 are loot.
        for (int i = 0; i < 300; i++)
        {
            var thing = new SceneObject("thing") { Position = RandomPlace() };
            if (i < 40)
            {
                thing.Layer = Layer.Creature;
                thing.Add(new Body { LocksRotation = true });
                thing.Add(new BoxCollider { Size = new Vector2(1f, 1.8f), Material = new PhysicsMaterial(0f, 0f) });
                thing.Add<Walker>();
            }
            else if (i < 100)
            {
                thing.Layer = Layer.Projectile;
                thing.Add(new Body());
                thing.Add(new CircleCollider { Radius = 0.15f });
                thing.Add<Arrow>();
            }
            else
            {
                thing.Layer = Layer.Gib_Treasure;
                thing.Add(new Body());
                thing.Add(new CircleCollider { Radius = 0.2f });
            }
        }
    }

    private static void Frame()
    {
        Clock.BeginFrame(1f / 60f);
        Physics.RunFrame(Clock.FrameDelta);
        Scene.RunFrame();
        Ask();
    }

    private static void Ask()
    {
        // Twice a second at 60 frames, loot within 8 units of a random place is thrown upwards.
        // Each piece of loot has a body, hence no check for null.
        if (Clock.FrameNumber % 30 == 0)
        {
            var centre = RandomPlace();
            foreach (var gib in Physics.InCircle(centre, 8f, Layer.Gibs))
                gib.Body!.ApplyImpulse(new Vector2(0f, 6f));
        }

        // Four queries in each of 40 rounds make 160; the walkers' own 40 bring them to 200.
        for (int i = 0; i < 40; i++) // and one by each of the 40 walkers
        {
            var (from, to) = (RandomPlace(), RandomPlace());
            _ = Physics.AtPoint(from, Layer.BlocksOrTraps).Into(colliders);
            _ = Physics.InCircle(from, 3f, Layer.Creature_Bitmask).Into(colliders);
            _ = Physics.LineCast(from, to, Layer.Block_Bitmask).Into(hits);
            // Sweeps only a tenth of the way: from x = 10 towards x = 60 it ends at 15.
            _ = Physics.CircleCast(from, from + (to - from) * 0.1f, 0.3f, Layer.CreaturesAndShields).Into(hits);
        }
    }

    /// <summary>How much of that is the solver's and how much is ours.</summary>
    private static void MeasureParts()
    {
        var solver = new double[Frames];
        var steps = new double[Frames];
        var queries = new double[Frames];
        long solverBytes = 0, ourBytes = 0;
        for (int i = 0; i < Frames; i++)
        {
            Clock.BeginFrame(1f / 60f);
            // Two steps of 1/120 s fill one frame of 1/60 s. Their times are added up in the same
            // entry, so the figures are for a frame, not for a step.
            for (int step = 0; step < 2; step++)
            {
                Clock.FixedDelta = 1f / 120f;
                long bytes = GC.GetAllocatedBytesForCurrentThread();
                long start = Watch.GetTimestamp();
                Scene.RunFixed();
                Physics.Prepare(Clock.FixedDelta);
                long prepared = Watch.GetTimestamp();
                long preparedBytes = GC.GetAllocatedBytesForCurrentThread();
                Physics.Solve(Clock.FixedDelta);
                long solved = Watch.GetTimestamp();
                long solvedBytes = GC.GetAllocatedBytesForCurrentThread();
                Physics.CarryObjects();
                Physics.TellTouches();
                // Our share lies on both sides of the solver: preparing before it, carrying the
                // objects and telling of touches after it.
                steps[i] += Watch.GetElapsedTime(start, prepared).TotalMilliseconds + Watch.GetElapsedTime(solved).TotalMilliseconds;
                solver[i] += Watch.GetElapsedTime(prepared, solved).TotalMilliseconds;
                solverBytes += solvedBytes - preparedBytes;
                ourBytes += preparedBytes - bytes + GC.GetAllocatedBytesForCurrentThread() - solvedBytes;
            }

            long before = GC.GetAllocatedBytesForCurrentThread();
            long asked = Watch.GetTimestamp();
            // The walkers look ahead in here, so this belongs to the time of the queries; moving
            // walkers and arrows is included in it.
            Scene.RunFrame();
            Ask();
            queries[i] = Watch.GetElapsedTime(asked).TotalMilliseconds;
            ourBytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }

        foreach (var (name, times) in new[] { ("solver", solver), ("our share of the steps", steps), ("queries", queries) })
        {
            Array.Sort(times);
            // After sorting, entry 1000 of 2000 is the median and entry 1980 the 99th percentile.
            Measure.Print($"  {name}, median", times[Frames / 2], "ms");
            Measure.Print($"  {name}, 99th percentile", times[Frames * 99 / 100], "ms");
        }

        Measure.Print("  allocated by the solver", (double)solverBytes / Frames, "bytes/frame");
        Measure.Print("  allocated by us", (double)ourBytes / Frames, "bytes/frame");
    }
}
