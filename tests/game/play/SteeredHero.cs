namespace Cindervale.Tests;

/// <summary>
/// Plays a run as a person would, with real keys: looks for whoever carries the key, fights, takes the key to the door, and leaves. On the way he opens chests,
/// keeps the best blade in his hand and spends his levels, for enemies grow, too. Nobody can stun him: archers could hold somebody who does not die until the
/// end of days.
/// </summary>
internal sealed partial class SteeredHero(Headless engine, int player = 0, FakePad? pad = null)
{
    private const float Near = 3f; // units within which foes are dealt with first
    private const float Reach = 1f; // units, of his blade
    private const float FurthestBlow = WeaponStruct_Flail.MaxChainLength + 1f; // units; what bleeds beyond was struck by a friend

    private readonly List<string> deeds = [];
    private readonly List<Vector2> trail = []; // cells
    private int frame;
    private (int Items, byte SoulGroups) done;
    private readonly Dictionary<NetID, uint> leastHealth = []; // of each foe: some heal, and who strikes them in vain gets nowhere
    private Creature? threat;
    private bool onlyWantsOut; // what he did not get in half a minute he can do without
    private DungeonRoomStruct? known;
    private List<DungeonRoomObjectStruct> roomObjects = []; // in the room that he knows
    private readonly List<Creature> foes = []; // to whom he can get

    private static Game Game => Game.Global;
    private static GameStruct Run => Game.currentGameStruct;
    private static NetIDDatabase Database => Run.netIDDatabase;
    private static DungeonRoomStruct Room => Run.CurrentDungeonRoomStruct!;
    private Creature? Hero => Game.activeHumanPlayers.Count > player && Game.activeHumanPlayers[player].creature is { } hero && hero.Exists() ? hero : null;

    /// <summary>The last frame in which he achieved something.</summary>
    public int LastProgress { get; private set; }

    public void EnterRoom()
    {
        deeds.Clear();
        closest.Clear();
        trail.Clear();
        leastHealth.Clear();
        onlyWantsOut = false;
        LastProgress = frame;
    }

    public string Story() => $"""
        Player {player + 1} {string.Join(", ", deeds.TakeLast(6))}.
        His level is {Hero?.creatureStruct.level}, his attack power {Hero?.creatureStruct.AlterantTracker.CombinedAttackPower};
        the last foe has {threat?.creatureStruct.CurrentHealth} of {threat?.creatureStruct.MaxHealth}.
        He is at {Hero?.body?.CenterPointPosition} in cell {Cell(Hero?.body?.CenterPointPosition ?? default)} and {Hero?.CurrentState?.id},
        carries {Hero?.instantiatedTemporaryItem?.id}, could use {Hero?.HUD?.LastInteractableObject}.
        He came through {string.Join(", ", trail.TakeLast(25))}; the floor leans by {Game.dungeonRoom.CurrentAngle:0.#} degrees.
        Keys lie in {string.Join(", ", Keys.Select(static key => Cell(key.Object.Position)))};
        foes are in {string.Join(", ", foes.Select(static foe => Cell(foe.body!.CenterPointPosition)))}.
        """;

    /// <summary>
    /// For a while, now and then, when nothing helps: he tries something else. Whoever waits for his friends to leave is patient, or they would always miss
    /// each other.
    /// </summary>
    private bool IsAtHisWitsEnd => (frame - LastProgress) % 900 > 600 && !IsInCorridor;

    /// <returns>False if there is none.</returns>
    public bool SlayNearestFoe()
    {
        if (Hero is not { body: { } body }
            || foes.MinBy(foe => Vector2.DistanceSquared(foe.body!.CenterPointPosition, body.CenterPointPosition)) is not { } foe)
        {
            return false;
        }

        LastProgress = frame;
        foe.creatureStruct.ReceiveDamage(
            Hero, body.CenterPointPosition, new DamageBlob(foe.creatureStruct.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
        return true;
    }

    /// <summary>Decides what to press in the next frame.</summary>
    public void Play()
    {
        frame++;
        Act();
        MoveFingers();
    }

    private void Act()
    {
        if (Hero is not { creatureStruct: { } record, body: { } body } hero || Game.dungeonRoomTransitioner.IsActiveOrFading)
            return;
        if (Game.dialogueBox.IsActive || Game.cutscene.IsActive)
        {
            Tap(KeyCode.Return, every: 20); // somebody speaks
            LastProgress = frame;
            return;
        }

        LookAround();
        NoteProgress(record);
        if (trail.Count == 0 || trail[^1] != Cell(body.CenterPointPosition))
            trail.Add(Cell(body.CenterPointPosition));
        if (!record.AlterantTracker.hasStunImmunity)
        {
            record.ApplyDebuff(
                new DamageProfile_Debuff(DebuffID.OgresBlood_TempStunImmunity, 60f), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        }

        if (!onlyWantsOut && frame - LastProgress > 1800 && (FullChest ?? Statue) != null)
            (onlyWantsOut, LastProgress) = (true, frame);
        var door = Room.GetEasternDoorStruct(Database);
        bool canLeave = door is null or { doorState: DoorState.Open };
        if (Game.quasiModalCanvas.IsVisible)
        {
            Tap(KeyCode.Return, every: 20);
        }
        else if (!canLeave && hero.instantiatedTemporaryItem is { id: TemporaryItemID.Key } carried && carried.Exists()
            && (frame - LastProgress < 180 || FoeNear(body) == null))
        {
            Use(body, door!.roomObject!, "takes the key to the door");
        }
        else if (!IsAtHisWitsEnd && FoeNear(body) is { } near) // whoever cannot be struck is left alone for a while
        {
            Fight(body, near);
        }
        else if (!onlyWantsOut && NeedsBetterWeapon(record) && FullChest is { } chest)
        {
            Use(body, chest.roomObject!, $"opens a chest at {chest.spawnVector}");
        }
        else if (!onlyWantsOut && record.soulGroups > 0 && Statue is { } statue)
        {
            Use(body, statue.roomObject!, "spends a level");
        }
        else if (WieldsWorseThanBest(record))
        {
            Tap(KeyCode.Down, every: 12);
        }
        else if (canLeave)
        {
            Go(body, Exit, "leaves");
        }
        else if (door!.doorState != DoorState.Closed)
        {
            return;
        }
        else if (Keys.FirstOrDefault() is { } key)
        {
            Use(body, key, "takes the key");
        }
        else if (NextFoe(body) is { } foe)
        {
            Fight(body, foe);
        }
        else
        {
            Go(body, Exit, "finds nobody to fight");
        }
    }

    /// <summary>An item, a level, a foe that bleeds.</summary>
    private void NoteProgress(CreatureStruct record)
    {
        var now = (record.inventoryStruct.itemNetIDs.Count, record.soulGroups);
        if (now != done)
            (done, LastProgress) = (now, frame);
        foreach (var foe in foes)
        {
            uint health = foe.creatureStruct.CurrentHealth;
            bool isKnown = leastHealth.TryGetValue(foe.NetID, out uint least);
            if (isKnown && health >= least)
                continue;
            leastHealth[foe.NetID] = health;
            if (isKnown && Vector2.Distance(foe.body!.CenterPointPosition, Hero!.body!.CenterPointPosition) < FurthestBlow)
                LastProgress = frame;
        }
    }

    #region What there is to do

    private Vector2 Exit =>
        roomObjects.Find(static corridor => corridor.id == DungeonRoomObjectID.CorridorEast)!.roomObject!.Object.ToWorld(new Vector2(3f, 0f));

    private bool IsInCorridor => Hero?.body is { } body && roomObjects.Exists(corridor =>
        corridor is { id: DungeonRoomObjectID.CorridorEast, roomObject: DungeonRoomObject_Corridor way }
        && way.triggerBox.Bounds.Contains(body.CenterPointPosition));

    private bool IsOnWayBack(Vector2 place) => roomObjects.Exists(corridor =>
        corridor.id == DungeonRoomObjectID.CorridorWest && corridor.roomObject!.Object.ToLocal(place) is { X: < -0.3f, Y: > -1f and < 1f });

    private static IEnumerable<Key> Keys => Database.gibStructs.Values
        .Where(static gib => gib is { IsYellowKey: true, IsBeingHeld: false } && gib.gib.Exists())
        .Select(static gib => gib.gib!.Object.GetBelow<Key>()!);

    private DungeonRoomObjectStruct? Statue => roomObjects.Find(static statue => statue.id == DungeonRoomObjectID.DemonStatue);

    private DungeonRoomObjectStruct? FullChest => roomObjects
        .FindAll(chest => chest is DungeonRoomObjectStruct_TreasureChest { IsLockedDueToElite: false, ItemStruct: { } item }
            && (!item.reservedForPlayerNetID.HasValue || item.reservedForPlayerNetID == Hero!.creatureStruct.parentPlayerNetID))
        .MinBy(chest => Vector2.DistanceSquared(chest.roomObject!.Object.Position, Hero!.body!.CenterPointPosition));

    private void LookAround()
    {
        if (known != Room)
        {
            known = Room;
            roomObjects = Database.GetDungeonRoomObjectStructsForRoom(known.netID);
        }

        foes.Clear();
        foreach (var record in Database.creatureStructs.Values)
        {
            if (record is { IsAlive: true, factionID: FactionID.Dark, creature.body: { } body } && body.Exists() && !IsOutOfReach(body.CenterPointPosition))
                foes.Add(record.creature);
        }
    }

    /// <summary>Behind a closed door, or where he would leave the room by the way he came.</summary>
    private bool IsOutOfReach(Vector2 place)
    {
        foreach (var thing in roomObjects)
        {
            if (thing.roomObject is DungeonRoomObject_Door door && door.ShutsOff(place))
                return true;
        }

        return IsOnWayBack(place);
    }

    /// <summary>Whoever he fights stays his opponent until one of them is dead or far away.</summary>
    private Creature? FoeNear(CreatureBody body)
    {
        var here = body.CenterPointPosition;
        if (!threat.Exists() || !foes.Contains(threat) || !IsNear(threat, here, Near + 1f))
            threat = foes.Where(foe => IsNear(foe, here, Near)).MinBy(foe => Vector2.DistanceSquared(foe.body!.CenterPointPosition, here));
        return threat;
    }

    private static bool IsNear(Creature foe, Vector2 here, float distance) =>
        Vector2.Distance(foe.body!.CenterPointPosition, here) < distance && IsFree(here, foe.body.CenterPointPosition);

    /// <summary>Who carries the key, else the nearest one.</summary>
    private Creature? NextFoe(CreatureBody body) => foes
        .OrderByDescending(static foe => foe.creatureStruct.gibIDsToSpawnOnDeath.Contains(GibID.Key_Yellow))
        .ThenBy(foe => Vector2.DistanceSquared(foe.body!.CenterPointPosition, body.CenterPointPosition)).FirstOrDefault();

    /// <summary>Weaker than what he should have by now. For every chest he would go too far.</summary>
    private static bool NeedsBetterWeapon(CreatureStruct record) =>
        record.CurrentWeaponStruct is { } held && held.Strength < Run.Ruleset!.GetPlayerWeaponBaseDamage_ExcludingRarityTierCombo(Run.CurrentRoomNumber) * 1.5f;

    private static bool WieldsWorseThanBest(CreatureStruct record) => record.CurrentWeaponStruct is { } held && record.inventoryStruct
        .GetWeaponStructs_Sorted(Database, default)
        .Exists(weapon => weapon.itemID.IsMeleeWeapon() && (weapon.IsBetterThan(held) || !held.itemID.IsMeleeWeapon()));

    #endregion

    private void Fight(CreatureBody body, Creature foe)
    {
        var target = foe.body!.CenterPointPosition;
        var way = target - body.CenterPointPosition;
        var size = foe.body.ColliderBounds.Size;
        bool isInReach = MathF.Abs(way.X) < Reach + size.X * 0.5f && MathF.Abs(way.Y) < (body.ColliderBounds.Height + size.Y) * 0.5f + 0.2f; // also on his head
        if (!isInReach || IsAtHisWitsEnd || !IsFree(body.CenterPointPosition, target)) // who stands below his feet in a shaft follows him out of it
        {
            Go(body, target, $"hunts {foe.creatureStruct.creatureTemplateID}");
            if (way.Length() < Near)
                Strike(); // others may stand between them
            return;
        }

        Note($"fights {foe.creatureStruct.creatureTemplateID}");
        Strike();
        int fruitless = frame - LastProgress;
        if (fruitless > 240 && fruitless % 120 < 40)
            Walk(fruitless % 240 < 120 ? 1f : -1f); // his blade does not get there from here
        else if (MathF.Abs(way.X) > 0.8f || !body.IsFacingX(target.X) && MathF.Abs(way.X) > 0.2f)
            Walk(way.X);
        if (way.Y > 0.9f)
            Tap(KeyCode.Space, every: 20);
    }

    private void Strike()
    {
        if (Hero!.CurrentWeapon is Flail)
            Press(KeyCode.Left); // its ball only comes far enough while he holds the key
        else
            Tap(KeyCode.Left, every: 12);
    }

    /// <summary>Goes there, and presses as soon as he reads what he can do.</summary>
    private void Use(CreatureBody body, InteractableObject thing, string deed)
    {
        var way = thing.Object.Position - body.CenterPointPosition;
        // Something else may lie on top of it. A waypoint beside a chest that is just opening would lead him away.
        bool isThere = Hero!.HUD?.LastInteractableObject is { } usable
            && (usable == thing || usable is not DungeonRoomObject_Waypoint && way.Length() < 0.8f);
        if (!isThere)
        {
            Go(body, thing.Object.Position, deed);
            return;
        }

        Tap(KeyCode.E, every: 20);
        if (MathF.Abs(way.X) > 0.3f)
            Walk(way.X); // at the edge of its reach somebody might push him away
    }

    private void Note(string deed)
    {
        if (deeds.Count == 0 || deeds[^1] != deed)
            deeds.Add(deed);
    }
}
