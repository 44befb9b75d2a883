/*
 * Draws the record of a room as rows of text, for reading without a scene. Draw lays out a blank
 * pair of letters for each open cell, fills in objects, traps and creatures, and lets Join turn
 * the pairs into rows. These steps share one dictionary keyed by whole cells. Their order counts:
 * a creature replaces the letter of an object in its cell, while traps keep to the second letter.
 */
namespace Cindervale;

/// <summary>
/// Draws a room with letters: two for each cell, first who or what is there, then its trap. Look at many before you change how rooms grow.
/// </summary>
public static class RoomText
{
    /// <summary>
    /// Written by hand, so a letter changed in either LetterOf or in DrawTrap must be changed here
    /// too.
    /// </summary>
    public const string Legend =
        "S start  < > corridors  | / locked and open door  ! white door  W waypoint  C chest  P pedestal  D demon statue  $ kitten statue\n" +
        "e enemy  E elite  y w bearer of the yellow, white key  z flyer  k kitten  n somebody who lives here\n" +
        "^ v { } spikes on floor, ceiling, west, east  f l fire, lightning  o pinwheel, ':' its way  * spinner";

    /// <summary>
    /// Two characters wide, like the pair of a cell, or the columns would not line up.
    /// </summary>
    private const string Rock = "██";

    public static string Draw(NetIDDatabase database, DungeonRoomStruct room)
    {
        var cells = new Dictionary<Vector2, char[]>();
        // Despite their name, the wall vectors are the open cells; what is missing from them is
        // drawn as rock.
        foreach (var cell in room.wallVectors)
            cells[cell] = [' ', ' '];
        foreach (var roomObject in database.GetDungeonRoomObjectStructsForRoom(room.netID))
        {
            // Traps are sorted out first because they use the second letter. Other objects without
            // a letter are left out.
            if (roomObject is TrapStruct trap)
                DrawTrap(cells, trap, room.TiltedAngle);
            else if (LetterOf(roomObject) is { } letter)
                At(cells, roomObject.spawnVector)[0] = letter;
        }

        foreach (var creature in database.GetCreatureStructsForDungeonRoom(room.netID))
            At(cells, creature.SpawnVector)[0] = LetterOf(creature);
        return Join(cells);
    }

    /// <summary>
    /// Rounds to the nearest cell, so (3.2, 4.9) becomes (3, 5). A cell not yet known gets a blank
    /// pair and so appears as open. The array returned is the stored one, and writing to it changes
    /// the drawing.
    /// </summary>
    private static char[] At(Dictionary<Vector2, char[]> cells, Vector2 place)
    {
        var cell = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        return cells.TryGetValue(cell, out var letters) ? letters : cells[cell] = [' ', ' '];
    }

    /// <summary>
    /// Adds a border of rock one cell wide: cells from x 0 to 4 give columns -1 to 5, that is 14
    /// characters a row. At least one cell is needed, since Min and Max throw on none.
    /// </summary>
    private static string Join(Dictionary<Vector2, char[]> cells)
    {
        var text = new StringBuilder();
        float west = cells.Keys.Min(static cell => cell.X) - 1f, east = cells.Keys.Max(static cell => cell.X) + 1f;
        // Counts down, because a greater y lies higher and the top row must be written first.
        for (float y = cells.Keys.Max(static cell => cell.Y) + 1f; y >= cells.Keys.Min(static cell => cell.Y) - 1f; y--)
        {
            for (float x = west; x <= east; x++)
                text.Append(cells.TryGetValue(new Vector2(x, y), out var letters) ? new string(letters) : Rock);
            text.Append('\n');
        }

        return text.ToString();
    }

    /// <summary>
    /// A special door is recognised before its state is looked at, so it is '!' even when open.
    /// </summary>
    private static char? LetterOf(DungeonRoomObjectStruct roomObject) => roomObject.id switch
    {
        DungeonRoomObjectID.SpawnPoint => 'S',
        DungeonRoomObjectID.CorridorWest => '<',
        DungeonRoomObjectID.CorridorEast => '>',
        DungeonRoomObjectID.Door => roomObject.ThisDoorStruct switch { { IsSpecialDoor: true } => '!', { doorState: DoorState.Open } => '/', _ => '|' },
        DungeonRoomObjectID.Waypoint => 'W',
        DungeonRoomObjectID.TreasureChest => 'C',
        DungeonRoomObjectID.Pedestal => 'P',
        DungeonRoomObjectID.DemonStatue => 'D',
        DungeonRoomObjectID.KittenStatue => '$',
        _ => null,
    };

    /// <summary>
    /// The first match wins: an elite that bears the yellow key is 'y', not 'E', and a neutral
    /// kitten is 'k', not 'n'.
    /// </summary>
    private static char LetterOf(CreatureStruct creature) =>
        creature.gibIDsToSpawnOnDeath.Contains(GibID.Key_Yellow) ? 'y'
        : creature.gibIDsToSpawnOnDeath.Contains(GibID.Key_White) ? 'w'
        : creature.IsKitten ? 'k'
        : creature.factionID != FactionID.Dark ? 'n'
        : creature.IsZavivu ? 'z'
        : creature.isElite ? 'E' : 'e';

    private static void DrawTrap(Dictionary<Vector2, char[]> cells, TrapStruct trap, float tiltedAngle)
    {
        if (trap.id == DungeonRoomObjectID.Trap_Pinwheel)
        {
            // The far end is stored as a tilted world position; turning it back and halving it
            // gives cells, like spawnVector.
            var end = RoomTilt.TiltAboutRoom(trap.worldPositionB, -tiltedAngle) / 2f;
            // Stops short of the far end, or at the first cell that isn't in the drawing if the
            // end is never met.
            for (var cell = trap.spawnVector; Vector2.Distance(cell, end) > 0.1f && cells.ContainsKey(cell); cell += trap.positionID.IntoTheRoom())
                cells[cell][1] = ':';
        }

        // Comes after the path, which has put ':' into the trap's own cell as well.
        At(cells, trap.spawnVector)[1] = trap.id switch
        {
            DungeonRoomObjectID.Trap_Spikes => trap.positionID switch
            {
                TrapPositionID.Ceiling => 'v',
                TrapPositionID.EastBlock => '}',
                TrapPositionID.WestBlock => '{',
                _ => '^',
            },
            DungeonRoomObjectID.Trap_FireTrap => 'f',
            DungeonRoomObjectID.Trap_LightningTrap => 'l',
            DungeonRoomObjectID.Trap_Pinwheel => 'o',
            _ => '*',
        };
    }
}
