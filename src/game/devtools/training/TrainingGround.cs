namespace Cindervale;

/// <summary>
/// A small room drawn as text, for trying out by hand and for tests: walls that push, and creatures that live, without a dungeon around them. The game
/// must have started.
/// </summary>
public sealed class TrainingGround : CinderClass
{
    private readonly GameStruct run;
    private readonly DungeonRoomStruct room;
    private readonly MergedBlocks blocks;

    /// <summary>The cells of the rock, and where each other sign stands.</summary>
    public readonly List<Vector2> rock = [];

    public readonly List<(char Sign, Vector2 Cell)> signs = [];

    /// <param name="plan">One line for each row of cells, the highest first: # is rock, a dot is open, other signs are open and remembered.</param>
    public TrainingGround(params string[] plan)
    {
        run = game.currentGameStruct = new GameSetup().NewPlaceholder();
        room = new DungeonRoomStruct(1);
        run.netIDDatabase.InsertNewStruct(room, NetIDType.Master);
        run.currentDungeonRoomNetID = room.netID;

        game.dungeonRoom.EmptyDungeonRoom(returnPlayerCreatures: true); // of the ground before this one
        game.dungeonRoom.runInScene = run;
        game.dungeonRoom.state = DungeonRoomState.Ready;
        game.dungeonRoom.Object.Find("Blocks")?.Destroy();
        blocks = new SceneObject("Blocks", game.dungeonRoom.Object) { Layer = Layer.Block }.Add(new MergedBlocks());
        game.dungeonRoom.wallArea.Clear();
        for (int row = 0; row < plan.Length; row++)
        {
            for (int column = 0; column < plan[row].Length; column++)
            {
                var cell = new Vector2(column, plan.Length - 1 - row);
                char sign = plan[row][column];
                if (sign == '#')
                {
                    rock.Add(cell);
                    blocks.Add(Box.Around(cell * DungeonRoom.Scale, new Vector2(DungeonRoom.Scale)));
                    continue;
                }

                room.AddWallVector(cell);
                game.dungeonRoom.wallArea.Add(Box.Around(cell * DungeonRoom.Scale, new Vector2(DungeonRoom.Scale)));
                if (sign != '.')
                    signs.Add((sign, cell));
            }
        }

        blocks.Build();
        game.dungeonRoom.wallArea.Build();
        game.dungeonRoom.astarGrid = new Astar.Grid(room.wallVectors);
        game.dungeonRoom.state = DungeonRoomState.Ready;
        game.creatureTracker.Enabled = true;
        db.gameState_rompingThroughDungeon.AddToStack();
        game.titleScreen.HideTitleScreen();
    }

    /// <summary>A closed hall.</summary>
    /// <param name="floor">Its lowest open row, from wall to wall.</param>
    /// <param name="height">Of open rows.</param>
    public static TrainingGround Hall(string floor, int height = 1)
    {
        string rock = new('#', floor.Length), air = $"#{new string('.', floor.Length - 2)}#";
        return new([rock, .. Enumerable.Repeat(air, height - 1), floor, rock]);
    }

    public Vector2 CellOf(char sign) => signs.Find(entry => entry.Sign == sign).Cell;

    /// <summary>The hero of the next player on this machine who does not play yet; after them, heroes as of another machine.</summary>
    /// <param name="bodyID">Any body, unlocked or not.</param>
    /// <param name="cell">Where the hero stands.</param>
    /// <param name="isPlayed">His player steers him; otherwise the caller does.</param>
    public Creature AddHero(CreatureBodyID bodyID, Vector2 cell, bool isPlayed = false)
    {
        int index = run.TotalPlayers;
        var playerStruct = run.AddNewPlayer(index, index + 1, default);
        if (index < game.humanPlayers.Count)
        {
            var player = playerStruct.player = game.humanPlayers[index];
            player.playerStruct = playerStruct;
            player.SetPlayerEnabled(true);
            player.Enabled = isPlayed;
            if (isPlayed)
                game.HandOutInputDevices();
        }

        var record = playerStruct.CreatureStruct!;
        record.creatureBodyID = bodyID;
        record.SpawnVector = cell;
        record.CurrentBodyWorldPosition = SpawnVector.ToWorldPosition(cell);
        return Enter(record, allowAI: false);
    }

    public Creature AddCreature(CreatureTemplateID templateID, Vector2 cell, bool faceWest = true, bool allowAI = true, bool isElite = false)
    {
        var template = CreatureTemplate.Get(templateID)!;
        var record = template.CreateNpcCreatureStruct(cell, faceWest);
        (record.factionID, record.isElite) = (template.factionID, isElite);
        return Enter(record, allowAI);
    }

    /// <param name="cell">Where it waits.</param>
    /// <param name="backerKittenNumber">0 for none of the 99.</param>
    /// <param name="style">The look of its blessing.</param>
    public Creature AddKitten(Vector2 cell, byte backerKittenNumber, KittenStyle style)
    {
        var record = CreatureTemplate.Get(CreatureTemplateID.BackerKitten)!.CreateNpcCreatureStruct(cell, faceWest: false);
        (record.factionID, record.backerKittenNumber, record.kittenStyle) = (FactionID.Neutral, backerKittenNumber, style);
        return Enter(record, allowAI: false);
    }

    /// <summary>A closed chest on the floor of a cell.</summary>
    public DungeonRoomObject_TreasureChest AddChest(InventoryItemStruct item, Vector2 cell)
    {
        if (!item.netID.HasValue)
            run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        return (DungeonRoomObject_TreasureChest)Add(new DungeonRoomObjectStruct_TreasureChest(cell, item.netID));
    }

    /// <summary>A thing that stands in its cell.</summary>
    public DungeonRoomObject Add(DungeonRoomObjectStruct roomObject) => Conjuring.Place(roomObject)!;

    /// <param name="id">Of the key, or of any other piece.</param>
    /// <param name="position">In the world.</param>
    /// <param name="birthingCreatureNetID">Who lost it; zero for nobody.</param>
    public GibStruct Drop(GibID id, Vector2 position, NetID birthingCreatureNetID = default) => Conjuring.Drop(id, position, birthingCreatureNetID)!.gibStruct!;

    /// <summary>Something new for somebody, who takes it up at once if it can be held.</summary>
    public void Give(Creature creature, InventoryItemStruct item) => Conjuring.Give(creature.creatureStruct, item, item.IsEquippable);

    /// <summary>Puts a new weapon into somebody's hand.</summary>
    public WeaponStruct Arm(Creature creature, InventoryItemID itemID, ElementID elementID)
    {
        var weapon =
            db.GetWeaponTemplate(itemID)!.NewWeaponStruct(nameIndex: 0, new RarityTierCombo(RarityTierComboID.Tier1_Rarity1), elementID, roomNumber: 1);
        Give(creature, weapon);
        return weapon;
    }

    private static Creature Enter(CreatureStruct record, bool allowAI) =>
        Conjuring.Summon(record, allowAI) ?? throw new InvalidOperationException($"{record.creatureBodyID} has no body.");
}
