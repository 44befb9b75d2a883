using System.Reflection;
using System.Runtime.Loader;

namespace Cindervale.Tests;

/// <summary>
/// A whole game with a steered hero, in a world of its own: everything static exists once more there, so several can meet on one server. Other worlds only see
/// what is public.
/// </summary>
public sealed class SteeredGame : IDisposable
{
    private static readonly KeyCode[] keys = [KeyCode.A, KeyCode.D, KeyCode.Space, KeyCode.Left, KeyCode.Right, KeyCode.E, KeyCode.Down, KeyCode.Return];

    private readonly Headless engine = new();
    private SteeredHero hero;
    private readonly RestlessFingers fingers;
    private IEnumerator<bool>? errands; // each step is a frame
    private NetID errandsDoneIn;
    private int frame;

    /// <param name="chance">The same number gives the same evening.</param>
    public SteeredGame(int chance)
    {
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(chance);
        StartScene.Build();
        engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
        Game.seedFactory_generic.InitSeedFactory();
        hero = new SteeredHero(engine);
        fingers = new RestlessFingers(engine, chance);
    }

    /// <returns>A <see cref="SteeredGame"/>, but not the one that this world knows.</returns>
    public static dynamic InOwnWorld(int chance) =>
        Activator.CreateInstance(new World().LoadFromAssemblyName(typeof(SteeredGame).Assembly.GetName()).GetType(typeof(SteeredGame).FullName!)!, chance)!;

    private sealed class World : AssemblyLoadContext
    {
        protected override Assembly? Load(AssemblyName name) =>
            name.Name!.StartsWith(nameof(Cindervale), StringComparison.Ordinal)
                ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll"))
                : null;
    }

    public void Dispose() => engine.Dispose();

    private static Game Game => Game.Global;
    private static GameStruct Run => Game.currentGameStruct;
    private static NetIDDatabase Records => Run.netIDDatabase;
    private static Creature? Hero =>
        Game.activeHumanPlayers.Count > 0 && Game.activeHumanPlayers[0].creature is { } creature && creature.Exists() ? creature : null;
    private static WaypointStruct? Waypoint => Records.GetDungeonRoomObjectStructsForRoom(Run.currentDungeonRoomNetID).OfType<WaypointStruct>()
        .FirstOrDefault(static way => way is { IsGameModePortal: false, LeadsSomewhere: true });

    public bool IsOnline => Device.Global.isOnline;
    public bool IsCaptain => Device.Global.IsHostOrCaptain;
    public bool IsInRun => IsOnline && Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;
    public bool IsReady => IsInRun && Hero is { IsAlive: true } && errands == null && errandsDoneIn == Run.currentDungeonRoomNetID;
    public bool Stands => IsInRun && Hero is { IsAlive: true };
    public bool Lies => IsInRun && Hero is not { IsAlive: true };
    public bool HasWaypoint => Waypoint != null;
    public ushort Room => Run.CurrentRoomNumber;
    public string Health => HealthOfHeroes(Run);

    internal static string HealthOfHeroes(GameStruct run) =>
        string.Join(", ", run.netIDDatabase.playerStructs.Values.Select(static player => player.CreatureStruct).OfType<CreatureStruct>()
            .Select(static hero => $"{hero.netID} {hero.HealthStringForHud} at {hero.creature?.body?.CenterPointPosition ?? hero.CurrentBodyWorldPosition}"));

    public string Story => $"{Game.GameState}, sees {Health}\n{hero.Story()}";

    public byte[] Knowledge
    {
        get
        {
            // It would happen as soon as they are seen again.
            foreach (var left in Records.creatureStructs.Values)
            {
                if (!left.creature.Exists() && left.OkayToSetCurrentHealthAsHealthFromServer)
                    left.SetHealthFromServerAsCurrentHealthAndResetTimer();
            }

            return Run.Bytes;
        }
    }

    /// <summary>Bodies that nobody knows anything about stand in everybody's way.</summary>
    public string[] Ghosts =>
        [.. engine.All<Creature>().Select(static creature => creature.creatureStruct).Where(static record => Records.GetCreatureStruct(record.netID) != record)
            .Select(static record => $"{record.creatureTemplateID} {record.netID} has a body, but no record")];

    /// <summary>Errors in the log.</summary>
    public string[] Faults => [.. engine.Faults()];

    /// <summary>How many frames his machine draws while others draw one.</summary>
    public int FramesAtOnce { get; set; } = 1;

    /// <summary>Before he comes into a run.</summary>
    public void LearnTheFlail() => Game.account.lastUsedHumanPlayerInfos[0] = new(default, CharacterClassID.FlailMaster, null);

    public void Connect(int port, bool asCaptain)
    {
        Network.Global.SetPendingServerStruct(RelayServerStruct.FromText($"127.0.0.1:{port}"));
        Game.ConnectToRelayServer(asCaptain ? NetworkClientIntentionID.ConnectingAsHost : NetworkClientIntentionID.ConnectingAsClient);
    }

    public void LoseConnection()
    {
        Device.Global.relayClient.Disconnect();
        Game.HardResetBackToTitleScreen();
    }

    public void FindBack()
    {
        Game.alertBox.ClearAlertsWithID(AlertID.RejoinGameChecker);
        new Action_AttemptToRejoinInternetGame(App.Global.options.LastOnlineGame!).ExecuteAction();
    }

    public void CloseGame() => new Action_Disconnect(DisconnectReason.Null).ExecuteAction();

    /// <summary>From time to time until he is in the run again: he does what he is asked, or finds it in the list.</summary>
    public void LookForWayBack()
    {
        if (Game.GameState == Database.Global.gameState_viewingAlertBox)
        {
            engine.Devices.Press(KeyCode.E);
        }
        else if (Game.GameState == Database.Global.gameState_showingTitleScreen && !Network.Global.rejoinGameChecker.Enabled
            && App.Global.options.LastOnlineGame is { } last)
        {
            new Action_OnlineCoop_JoinGame(last).ExecuteAction();
        }
    }

    /// <summary>Who he is, and what is his.</summary>
    public string Belongings => Hero is not { creatureStruct: { } own } ? "" : string.Join(
        "\n",
        Records.inventoryItemStructs.Values.Where(item => item.parentInventoryNetID == own.netID)
            .Select(static item => $"{item.netID} {item.itemID} {(item as SimpleItemStruct)?.quantity}").Order()
            .Prepend($"{own.netID}:"));

    public uint Gold => Hero?.creatureStruct.Gold ?? 0;

    public void Frame(bool plays)
    {
        frame++;
        if (Hero is { IsAlive: true, creatureStruct: { } record })
            Game.cheats.unlimitedHealth.isEnabled = record.CurrentHealth <= record.MaxHealth / 2; // he bleeds, but not to death
        if (plays)
            Play();
        if (Database.Global.gameState_fadingOutToExitApp is { IsOnStack: true } exit)
        {
            exit.Enabled = false; // he thinks better of it: nobody would start the program again
            exit.RemoveFromStack();
        }

        engine.Step(FramesAtOnce, 1f / 60f / FramesAtOnce);
    }

    /// <summary>He presses whatever there is.</summary>
    public void Fidget() => fingers.Press();

    /// <summary>From time to time until he plays again: he closes what he opened, and comes back if he left.</summary>
    public void CalmDown(int port)
    {
        fingers.LetGo();
        if (IsOnline && Game.GameState != Database.Global.gameState_rompingThroughDungeon)
            engine.Devices.Press(KeyCode.Escape);
        else if (!IsOnline && Game.PlayerIsRompingThroughDungeon)
            Game.HardResetBackToTitleScreen(); // he had begun a run of his own
        else if (!IsOnline && Game.GameState is GameState_UsingMainMenu or GameState_UsingInputPrompt)
            engine.Devices.Press(KeyCode.Escape);
        else if (!IsOnline && Game.GameState is GameState_ShowingTitleScreen && App.Global.options.LastOnlineGame is not { DungeonHasBegun: true })
            Connect(port, asCaptain: false); // nobody keeps a place for whoever leaves before it begins
        else if (!IsOnline)
            LookForWayBack();
    }

    /// <summary>No page is open.</summary>
    public bool IsCalm => IsInRun && (Game.GameState == Database.Global.gameState_rompingThroughDungeon || Lies || Game.cutscene.IsActive);

    public string Fingers => $"{Game.GameStatesAsString}: {fingers.Story}";

    /// <summary>He takes his hands off the keys, and knows nothing of what he was about to do.</summary>
    public void Rest()
    {
        foreach (var key in keys)
            engine.Devices.Release(key);
        fingers.LetGo();
        errands = null;
        hero = new SteeredHero(engine);
        hero.EnterRoom();
    }

    /// <summary>The captain chooses lives without end.</summary>
    public void BeCuddly() => Others.Decide(Network.message_setDifficulty, new((byte)DifficultyID.Cuddly));

    public void PressUse() => engine.Devices.Press(KeyCode.E);

    /// <summary>Past whatever follows the end of a run; from its scores, one goes back home.</summary>
    public void BeginAgain() =>
        engine.Devices.Press(Game.GameState == Database.Global.gameState_viewingHighScoreCanvas ? KeyCode.Escape : KeyCode.Return);

    /// <summary>Somebody was too strong for him.</summary>
    public void Fall()
    {
        Game.cheats.unlimitedHealth.isEnabled = false;
        if (Hero is { IsAlive: true } victim)
        {
            victim.creatureStruct.ReceiveDamage(
                null, default, new DamageBlob(ushort.MaxValue, InventoryItemID.Weapon_Axe) { isDeathstrike = true }, null, default);
        }
    }

    public void StepOntoWaypoint() => BeCarriedTo(Waypoint!.roomObject!.Object.Position);

    /// <summary>To the key, or to whoever has it: he alone would never get there.</summary>
    public void FindKey()
    {
        if (Records.gibStructs.Values.FirstOrDefault(static gib => gib is { IsYellowKey: true, IsBeingHeld: false } && gib.gib.Exists()) is { } key)
        {
            BeCarriedTo(key.gib!.Object.Position);
        }
        else if (Records.creatureStructs.Values.FirstOrDefault(
            static foe => foe.gibIDsToSpawnOnDeath.Contains(GibID.Key_Yellow) && foe.creature.Exists()) is { } foe)
        {
            BeCarriedTo(foe.creature!.body!.CenterPointPosition);
        }
    }

    /// <summary>Into the corridor, if it is open and he has nothing else to do.</summary>
    public void FindWay()
    {
        if (!IsReady || Run.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Records) is not { doorState: DoorState.Open })
            return;
        if (Records.GetEasternCorridorStructForDungeonRoom(Run.currentDungeonRoomNetID)?.roomObject is not DungeonRoomObject_Corridor corridor
            || !corridor.Exists())
        {
            return;
        }

        Rest();
        BeCarriedTo(corridor.triggerBox.Bounds.Centre);
    }

    /// <summary>Whoever stands in his way there falls. One step, and everybody knows where he is.</summary>
    private void BeCarriedTo(Vector2 place)
    {
        var foes = Records.creatureStructs.Values.Where(foe =>
            foe is { IsAlive: true, factionID: FactionID.Dark, creature.body: { } body } && body.Exists()
            && Vector2.Distance(body.CenterPointPosition, place) < 4f).ToList();
        foreach (var foe in foes)
            foe.ReceiveDamage(Hero, place, new DamageBlob(foe.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
        Hero!.body!.Object.Position = place;
        engine.Devices.Press(KeyCode.A);
    }

    #region What he does beside fighting

    private void Play()
    {
        bool isAtLeisure = IsInRun && Hero is { IsAlive: true } && !Game.dialogueBox.IsActive && !Game.cutscene.IsActive && !Game.quasiModalCanvas.IsVisible;
        if (errands == null && isAtLeisure)
        {
            var fallen = Records.playerStructs.Values.FirstOrDefault(
                static player => player is { IsRemote: true, IsConnectedAndOnline: true, CreatureStruct.IsAlive: false })?.Creature;
            bool isDoorOpen = Run.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Records) is null or { doorState: DoorState.Open }
                || Room == 0 && Run.DungeonHasBegun;
            if (fallen != null || isDoorOpen && errandsDoneIn != Run.currentDungeonRoomNetID)
            {
                Rest();
                errands = (fallen != null ? Help(fallen) : DoErrands()).GetEnumerator();
            }
        }

        if (errands == null)
            hero.Play();
        else if (!isAtLeisure && frame % 20 == 0)
            AnswerPage();
        else if (isAtLeisure && !errands.MoveNext())
            Rest();
    }

    /// <summary>Somebody speaks, or he has touched a statue beside the friend whom he wanted to help.</summary>
    private void AnswerPage()
    {
        engine.Devices.Release(KeyCode.E); // or no other key for the same would count
        engine.Devices.Press(KeyCode.Return);
    }

    private IEnumerable<bool> Help(Creature fallen)
    {
        for (int i = 0; !fallen.creatureStruct.IsAlive; i++)
        {
            bool isHelping = Hero!.StateStackContains(CreatureStateID.RevivingCreature);
            if (i % 60 == 0 && !isHelping)
            {
                engine.Devices.Release(KeyCode.E);
                BeCarriedTo(fallen.body!.CenterPointPosition);
            }
            else if (i % 60 == 10 && !isHelping)
            {
                engine.Devices.Hold(KeyCode.E);
            }

            yield return true;
        }
    }

    /// <summary>Whatever can be had in a room, and in the shop. Offerings and kittens are left to one of the two.</summary>
    private IEnumerable<bool> DoErrands()
    {
        var own = Hero!.creatureStruct;
        bool isHisTurn = Room % 2 == 0 == Device.Global.IsHostOrCaptain;
        List<(InteractableObject? Thing, Func<bool> IsDone)> wishes = [];
        foreach (var thing in Records.GetDungeonRoomObjectStructsForRoom(Run.currentDungeonRoomNetID))
        {
            if (thing is DungeonRoomObjectStruct_TreasureChest { IsLockedDueToElite: false, ItemStruct: { } item } chest &&
                (!item.reservedForPlayerNetID.HasValue || item.reservedForPlayerNetID == own.parentPlayerNetID))
            {
                wishes.Add((thing.roomObject, () => !chest.currentItemNetID.HasValue));
            }
            else if (thing is PedestalStruct pedestal && isHisTurn)
            {
                wishes.Add((thing.roomObject, () => pedestal.offeringHasBeenAccepted));
            }
            else if (thing.id == DungeonRoomObjectID.DemonStatue)
            {
                wishes.Add((thing.roomObject, () => own.soulGroups == 0));
            }
        }

        foreach (var kitten in Records.GetCreatureStructsForDungeonRoom(Run.currentDungeonRoomNetID))
        {
            if (isHisTurn && kitten.blessingIDToGrant != BlessingID.Null && kitten.creature.Exists())
                wishes.Add((kitten.creature.body!.Object.GetBelow<ScriptedSequenceStarter>(), () => Run.PlayersHaveReceivedBlessing(kitten.blessingIDToGrant)));
        }

        foreach (var (thing, isDone) in wishes)
        {
            for (int i = 0; i < 1200 && thing.Exists() && !isDone(); i++)
            {
                if (i % 60 == 0)
                    BeCarriedTo(thing!.Object.Position);
                else if (i % 20 == 0 && Vector2.Distance(Hero!.body!.CenterPointPosition, thing!.Object.Position) > 3f)
                    break; // nobody stays behind a locked door; where he is now, he would use something else
                else if (i % 20 == 0)
                    engine.Devices.Press(KeyCode.E);
                yield return true;
            }
        }

        foreach (var key in new[] { KeyCode.Q, KeyCode.Up, KeyCode.Down, KeyCode.Right }) // a potion, two weapons, the shield
        {
            engine.Devices.Hold(key);
            for (int i = 0; i < 30; i++)
                yield return true;
            engine.Devices.Release(key);
        }

        var merchant = Records.GetCreatureStruct(TagID.HomeRoomMerchant);
        foreach (var item in Room == 0 && Run.DungeonHasBegun ? Records.inventoryItemStructs.Values.ToList() : [])
        {
            if (item.parentInventoryNetID == merchant?.netID && own.PlayerCanPurchase(item, item.IsForBuyback, out _))
                Database.Global.gameState_purchasingItemFromMerchantOnline.BeginTransaction(own.netID, item.netID);
            else if (item.parentInventoryNetID == own.netID && item.CanBeSoldByPlayer && own.CurrentWeaponStruct?.IsBetterThan(item) == true)
                Database.Global.gameState_sellingItemToMerchantOnline.BeginTransaction(own.netID, item.netID, merchant!.netID);
            else
                continue;
            for (int i = 0; i < 30; i++)
                yield return true;
        }

        errandsDoneIn = Run.currentDungeonRoomNetID;
    }

    #endregion
}
