namespace Cindervale.Tests;

/// <summary>
/// Plays a run as a person would, with real keys: looks for whoever carries the key, fights, takes the key to the door, and leaves. Its hero cannot die, so that every
/// room is seen to its end.
/// </summary>
internal sealed class SteeredHero(Headless engine)
{
    private const float SecondsWithoutProgress = 60f;
    private const float StrikingDistance = 1.5f;

    private readonly HashSet<KeyCode> held = [];
    private readonly Dictionary<Vector2, int> distances = [];
    private readonly Queue<Vector2> frontier = new();
    private readonly List<string> deeds = [];
    private readonly Dictionary<string, int> closest = []; // how many cells were still to go, for each deed
    private int frame;
    private int lastProgress; // the frame in which something was achieved
    private uint lastHealth;
    private float lastX;
    private int framesBlocked; // in a row, while he wanted to walk
    private Creature? opponent;

    private static Game Game => Game.Global;
    private static GameStruct Run => Game.currentGameStruct;
    private static Creature? Hero => Game.activeHumanPlayers.Count > 0 && Game.activeHumanPlayers[0].creature is { } hero && hero.Exists() ? hero : null;

    /// <summary>What it did last, for the message when it is stuck.</summary>
    public string Story => string.Join("; ", deeds.TakeLast(6));

    /// <summary>Plays until the party stands in that room.</summary>
    public void ReachRoom(int number)
    {
        while (Run.CurrentRoomNumber < number)
            LeaveRoom();
    }

    private void LeaveRoom()
    {
        ushort from = Run.CurrentRoomNumber;
        lastProgress = frame;
        while (Run.CurrentRoomNumber == from || Game.dungeonRoomTransitioner.IsActiveOrFading)
        {
            if (frame - lastProgress > SecondsWithoutProgress * 60f)
                throw new AssertionException($"Stuck in room {from} of seed {Run.seedFactory_roomCreation.initialSeed_string}: {Story}\n{Where()}\n{RoomText.Draw(Run.netIDDatabase, Run.CurrentDungeonRoomStruct!)}");
            Play();
            engine.Step();
        }

        deeds.Clear();
        closest.Clear();
    }

    private string Where() => Hero?.body is { } body
        ? $"He stands at {Cell(body.CenterPointPosition)} ({body.CenterPointPosition}), holds {Hero.instantiatedTemporaryItem?.id}, is in {Hero.CurrentState?.id}, could use {Physics.AtPoint(body.CenterPointPosition, Layer.Interactable_Bitmask).Count} things; the door is at {Run.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Run.netIDDatabase)?.roomObject?.Object.Position}; keys lie at {string.Join(", ", Run.netIDDatabase.gibStructs.Values.Where(static gib => gib is { IsYellowKey: true } && gib.gib.Exists()).Select(static gib => gib.gib!.CenterPoint))}; he holds down {string.Join(", ", held)}; foes at {string.Join(", ", Run.netIDDatabase.creatureStructs.Values.Where(static record => record is { IsAlive: true, factionID: FactionID.Dark } && record.creature.Exists() && record.creature.body != null).Select(static record => Cell(record.creature!.body!.CenterPointPosition)))}."
        : "He is nowhere.";

    private void Play()
    {
        frame++;
        if (Hero is not { creatureStruct: { } record, body: { } body } || Game.dungeonRoomTransitioner.IsActiveOrFading)
        {
            ReleaseAll();
            return;
        }

        record.CurrentHealth = record.MaxHealth;
        var here = body.CenterPointPosition;
        var room = Run.CurrentDungeonRoomStruct!;
        var door = room.GetEasternDoorStruct(Run.netIDDatabase);
        var key = Run.netIDDatabase.gibStructs.Values.FirstOrDefault(static gib => gib is { IsYellowKey: true, IsBeingHeld: false } && gib.gib.Exists());

        if (frame - lastProgress is var fruitless && fruitless % 1200 > 900)
        {
            // Whatever blocks the way has time to move on.
            opponent = null;
            Go(body, Entrance(room), "goes back for a moment");
            return;
        }

        if (!opponent.Exists() || opponent.creatureStruct is not { IsAlive: true })
            opponent = NextFoe(here, within: 2.5f);
        if (opponent is { } threat)
            Fight(body, threat);
        else if (FullChest(room) is { } chest)
            Use(body, chest.roomObject!.Object.Position, KeyCode.E, $"opens a chest at {chest.spawnVector}");
        else if (Hero.instantiatedTemporaryItem is { id: not TemporaryItemID.Key } other && other.Exists())
            Set(KeyCode.Left, frame % 12 < 6); // not the key for this door
        else if (door is null or { doorState: DoorState.Open })
            Go(body, Exit(room), "leaves");
        else if (door.doorState != DoorState.Closed)
            ReleaseAll();
        else if (Hero.CreatureStructIsHoldingKey)
            Use(body, door.roomObject!.Object.Position - Vector2.UnitX * 1.2f, KeyCode.E, "takes the key to the door", facing: 1f);
        else if (key != null)
            Use(body, key.gib!.CenterPoint, KeyCode.E, "takes the key");
        else if (NextFoe(here) is { } foe)
            Fight(body, foe);
        else
            Go(body, Exit(room), "finds nobody to fight");
    }

    private static Vector2 Entrance(DungeonRoomStruct room) => SpawnVector.ToWorldPositionWithTiltApplied(
        Run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(room.netID, DungeonRoomObjectID.CorridorWest).First().spawnVector + Vector2.UnitX, room.TiltedAngle);

    private static Vector2 Exit(DungeonRoomStruct room) => Run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(room.netID, DungeonRoomObjectID.CorridorEast)
        .First().roomObject!.Object.Position + new Vector2(3f, 0f);

    private static DungeonRoomObjectStruct_TreasureChest? FullChest(DungeonRoomStruct room) => Run.netIDDatabase
        .GetDungeonRoomObjectStructsForRoom(room.netID, DungeonRoomObjectID.TreasureChest)
        .OfType<DungeonRoomObjectStruct_TreasureChest>()
        .FirstOrDefault(static chest => chest is { currentItemNetID.HasValue: true, IsLockedDueToElite: false });

    /// <summary>Who carries the key, else the nearest one.</summary>
    private static Creature? NextFoe(Vector2 here, float within = float.MaxValue) => Run.netIDDatabase.creatureStructs.Values
        .Where(static record => record is { IsAlive: true, factionID: FactionID.Dark } && record.creature.Exists() && record.creature.body != null)
        .Where(record => Vector2.Distance(record.creature!.body!.CenterPointPosition, here) <= within)
        .OrderByDescending(static record => record.gibIDsToSpawnOnDeath.Contains(GibID.Key_Yellow))
        .ThenBy(record => Vector2.DistanceSquared(record.creature!.body!.CenterPointPosition, here))
        .FirstOrDefault()?.creature;

    private void Fight(CreatureBody body, Creature foe)
    {
        var target = foe.body!.CenterPointPosition;
        var way = target - body.CenterPointPosition;
        if (foe.creatureStruct!.CurrentHealth != lastHealth)
            (lastHealth, lastProgress) = (foe.creatureStruct.CurrentHealth, frame);
        bool isOutOfReach = frame - lastProgress is var fruitless && fruitless % 300 > 180;
        if (isOutOfReach)
        {
            Note("looks for a better place to fight from");
            Set(KeyCode.Left, false);
            Set(KeyCode.Space, frame % 30 < 15);
            Walk(fruitless / 300 % 2 == 0 ? 1f : -1f);
            return;
        }

        if (MathF.Abs(way.X) < StrikingDistance && MathF.Abs(way.Y) is > 0.9f and < 2.2f)
        {
            Note("fights somebody under his feet or on his head");
            Set(KeyCode.Left, frame % 12 < 6);
            Set(KeyCode.Space, way.Y > 0f && frame % 60 < 4);
            Walk(MathF.Abs(way.X) < 0.4f ? frame / 30 % 2 == 0 ? 1f : -1f : body.IsFacingX(target.X) ? 0f : way.X);
            return;
        }

        if (MathF.Abs(way.X) > StrikingDistance || MathF.Abs(way.Y) > 1.2f)
        {
            Set(KeyCode.Left, false);
            Go(body, target, $"hunts {foe.creatureStruct!.creatureTemplateID}");
            return;
        }

        Note($"fights {foe.creatureStruct.creatureTemplateID}");
        Walk(MathF.Abs(way.X) < 0.4f ? 0f : body.IsFacingX(target.X) ? 0f : way.X);
        Set(KeyCode.Space, way.Y > 0.8f && frame % 20 < 4);
        Set(KeyCode.Left, frame % 12 < 6);
    }

    private void Use(CreatureBody body, Vector2 place, KeyCode key, string deed, float facing = 0f)
    {
        var way = place - body.CenterPointPosition;
        bool isThere = MathF.Abs(way.X) < 0.5f && MathF.Abs(way.Y) < 1.2f;
        if (!isThere)
        {
            Go(body, place, deed);
        }
        else
        {
            Walk(facing != 0f && body.IsFacingWest == facing > 0f ? facing : 0f);
            Set(KeyCode.Left, false);
            Set(KeyCode.Space, false);
        }

        Set(key, isThere && frame % 20 < 3);
    }

    /// <summary>Follows the shortest way over open cells. Heroes can jump in the air, so every open cell can be reached.</summary>
    private void Go(CreatureBody body, Vector2 goal, string deed)
    {
        Note(deed);
        Set(KeyCode.Left, false);
        var here = body.CenterPointPosition;
        var next = NextCell(Cell(here), Cell(goal)) is { } cell ? SpawnVector.ToWorldPositionWithTiltApplied(cell, Game.dungeonRoom.CurrentAngle) : goal;
        if (Vector2.Distance(next, here) < 0.6f)
            next = goal;
        var way = next - here;
        bool rises = way.Y > 0.5f;
        // Below an edge one first gets out from under it; on the edge of a shaft one steps about until one falls.
        bool hangsOnEdge = way.Y < -0.5f && body.thisRigidbody.Velocity.LengthSquared() < 0.01f;
        Walk(MathF.Abs(way.X) > 0.15f ? way.X : hangsOnEdge ? (frame / 20 % 2 == 0 ? 1f : -1f) : 0f);
        bool isBlocked = MathF.Abs(way.X) > 0.15f && MathF.Abs(here.X - lastX) < 0.01f;
        framesBlocked = isBlocked ? framesBlocked + 1 : 0;
        lastX = here.X;
        Set(KeyCode.Space, (rises || framesBlocked > 8) && body.thisRigidbody.Velocity.Y < 3f && frame % 8 < 4);
    }

    private static Vector2 Cell(Vector2 position)
    {
        var level = RoomTilt.TiltAboutRoom(position, -Game.dungeonRoom.CurrentAngle);
        return new(MathF.Round(level.X / DungeonRoom.Scale), MathF.Round(level.Y / DungeonRoom.Scale));
    }

    private Vector2? NextCell(Vector2 from, Vector2 to)
    {
        var grid = Game.dungeonRoom.astarGrid!;
        if (from == to || grid.GetNode(to) == null)
            return null;
        distances.Clear();
        frontier.Clear();
        distances[to] = 0;
        frontier.Enqueue(to);
        while (frontier.TryDequeue(out var cell) && cell != from)
        {
            foreach (var step in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
            {
                if (grid.GetNode(cell + step) != null && distances.TryAdd(cell + step, distances[cell] + 1))
                    frontier.Enqueue(cell + step);
            }
        }

        if (!distances.TryGetValue(from, out int distance))
            return null;
        if (distance < closest.GetValueOrDefault(deeds[^1], int.MaxValue))
            (closest[deeds[^1]], lastProgress) = (distance, frame);
        foreach (var step in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
        {
            if (distances.TryGetValue(from + step, out int closer) && closer < distance)
                return from + step;
        }

        return null;
    }

    private void Walk(float direction)
    {
        Set(KeyCode.D, direction > 0f);
        Set(KeyCode.A, direction < 0f);
    }

    private void Set(KeyCode key, bool down)
    {
        if (down == held.Contains(key))
            return;
        if (down)
        {
            held.Add(key);
            engine.Devices.Hold(key);
        }
        else
        {
            held.Remove(key);
            engine.Devices.Release(key);
        }
    }

    private void ReleaseAll()
    {
        foreach (var key in held)
            engine.Devices.Release(key);
        held.Clear();
    }

    private void Note(string deed)
    {
        if (deeds.Count == 0 || deeds[^1] != deed)
            deeds.Add(deed);
    }
}
