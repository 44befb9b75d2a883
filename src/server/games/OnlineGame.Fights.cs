namespace Cindervale.Server;

// Who lives and who dies, and what falls from them.
internal sealed partial class OnlineGame
{
    /// <summary>What raises the health of heroes also fills it.</summary>
    public void Reward(Callback grant)
    {
        var heroes = Run.netIDDatabase.playerStructs.Values.Select(static player => player.CreatureStruct).OfType<CreatureStruct>().ToList();
        heroes.ForEach(static hero => hero.Measure());
        var before = heroes.ConvertAll(static hero => hero.MaxHealth);
        grant();
        foreach (var (i, hero) in heroes.Index())
        {
            hero.Measure();
            if (hero.MaxHealth > before[i])
                hero.FillHealth();
        }
    }

    public void Hurt(CreatureStruct victim, uint amount, float fromX)
    {
        if (!victim.IsAlive)
            return;
        victim.Measure();
        uint health = victim.CurrentHealth;
        victim.CurrentHealth = health - Math.Min(health, amount);
        if (!victim.IsAlive)
        {
            Slay(victim, fromX);
            return;
        }

        OnHealthChanged(victim);
        // A hero's own machine knew first, and may have healed him since.
        if (Seats.Find(seat => victim.BelongsToAPlayer && seat.PlayerNetID == victim.parentPlayerNetID) is { } owner)
            TellOthers(owner, Network.message_dealDamageToCreature, new(victim.netID, victim.CurrentHealth));
        else
            Tell(Network.message_dealDamageToCreature, new(victim.netID, victim.CurrentHealth));
    }

    private const double BetweenMeasures = 0.5; // seconds

    private double lastMeasured;
    private readonly Dictionary<NetID, (uint Health, uint Most)> knownHealth = []; // of heroes
    private readonly HashSet<NetID> changedHealth = [];

    public void OnHealthChanged(CreatureStruct creature) => changedHealth.Add(creature.netID);

    /// <summary>
    /// Blows and healing cross each other on the way. So everybody is told what is left of somebody, after each change, and takes it over unless he hears
    /// something newer within a moment.
    /// </summary>
    private void TellHealth()
    {
        bool measures = Clock.Uptime - lastMeasured >= BetweenMeasures;
        if (measures)
            lastMeasured = Clock.Uptime;
        foreach (var player in Run.netIDDatabase.playerStructs.Values)
        {
            // Much makes heroes stronger, and fills their health; also a shield that they have just put on.
            if (measures && player.CreatureStruct is { IsAlive: true } someone)
            {
                someone.UpdateDebuffs();
                someone.Measure();
            }

            if (player.CreatureStruct is not { } hero || knownHealth.TryGetValue(hero.netID, out var known) && known == (hero.CurrentHealth, hero.MaxHealth))
                continue;
            knownHealth[hero.netID] = (hero.CurrentHealth, hero.MaxHealth);
            OnHealthChanged(hero);
        }

        foreach (var netID in changedHealth)
        {
            if (Run.netIDDatabase.GetCreatureStruct(netID) is { IsAlive: true } creature)
                Tell(Network.message_syncCreatureHealth, new(netID, creature.CurrentHealth, creature.MaxHealth));
        }

        changedHealth.Clear();
    }

    private const int MostInRoom = 100; // all machines have to bear them

    /// <summary>Developers want to see somebody. Nothing happens on servers where people play in earnest.</summary>
    public void Conjure(CreatureTemplate template, Vector2 position)
    {
        if (!AllowsDevCommands || IsChangingRooms || Run.PartyHasDiedOrTouchedKittenStatue || Run.CurrentDungeonRoomStruct is not { } room)
            return;
        if (Run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID).Count >= MostInRoom)
            return;
        var foe = Conjuring.NewFoe(template, position);
        foe.parentDungeonRoomNetID = room.netID;
        Run.netIDDatabase.InsertNewStruct(foe, NetIDType.Master);
        var weapon = foe.CreateInsertAndEquipStartingWeaponStruct();
        foe.Measure();
        room.journal_enemiesSpawned++;
        Tell(Network.message_spawnCreature, new(foe, weapon));
    }

    private void Slay(CreatureStruct victim, float fromX)
    {
        ThrowKey(victim, TemporaryItemThrowEvent.CreatureDied);
        victim.RemoveDebuffsOfDeadCreature(victim.creature);
        Tell(Network.message_slayOrFallCreature, new(victim.netID, fromX));
        if (victim.BelongsToAPlayer)
        {
            EndIfPartyIsDown();
            return;
        }

        foreach (var gib in Bury(victim))
            Tell(Network.message_spawnGib, new(gib));
    }

    /// <returns>What matters to the run, and lies there from now on. Nobody has been told.</returns>
    private List<GibStruct> Bury(CreatureStruct victim)
    {
        uint souls = victim.ShouldSpawnSoulOnDeath ? Database.Global.GetGibTemplateByID(GibID.Soul)!.soulsValue : 0;
        foreach (var player in Run.netIDDatabase.playerStructs.Values)
        {
            var his = LeftFor(player.netID);
            his.Souls += souls;
            if (victim.factionID != FactionID.Dark)
                continue;
            his.Gold = his.Gold.Plus(Run.Ruleset.GetMostGoldOf(Run.CurrentRoomNumber));
            player.CreatureStruct?.Journal.RecordEvent_SlainEnemy(Run.CurrentRoomNumber);
        }

        List<GibStruct> left = [];
        foreach (var gibID in victim.gibIDsToSpawnOnDeath)
        {
            if (!gibID.IsImportant())
                continue;
            var gib = GibStruct.New(gibID);
            gib.position = victim.CurrentBodyWorldPosition + new Vector2(0f, 0.5f);
            gib.birthingCreatureNetID = victim.netID;
            Run.netIDDatabase.ImportSingleGibStruct(gib, victim.parentDungeonRoomNetID, out _);
            left.Add(gib);
        }

        if (victim.IsKitten)
            Run.totalKittensSlain = (byte)Math.Min(Run.totalKittensSlain + 1, byte.MaxValue);
        Run.netIDDatabase.RemoveCreatureStruct(victim.netID, removeInventoryItemStructsToo: true, out _);
        return left;
    }

    /// <summary>What the slain have left for somebody and he has not picked up yet. Nobody finds more, whatever he says.</summary>
    public sealed class Findings
    {
        public uint Souls { get; set; }
        public uint Gold { get; set; }
    }

    private readonly Dictionary<NetID, Findings> findings = [];

    public Findings LeftFor(NetID player)
    {
        if (!findings.TryGetValue(player, out var left))
            findings.Add(player, left = new Findings());
        return left;
    }

    public void StandUp(CreatureStruct fallen, PlayerStruct helper)
    {
        if (fallen.IsAlive)
            return;
        fallen.Measure();
        fallen.CurrentHealth = fallen.AmountOfHealthToRegainOnRevival;
        Tell(Network.message_reviveCreature, new(fallen.netID, helper.netID));
    }

    /// <summary>Nobody stands any more, and nobody who still stood is on his way back.</summary>
    private void EndIfPartyIsDown()
    {
        if (Run.PartyHasDiedOrTouchedKittenStatue || Seats.Count == 0 || Seats.Exists(static seat => seat.Hero is { IsAlive: true }) || Players.Any(IsExpected))
            return;
        if (!Run.difficultyMode.unlimitedLives && Run.HasUnusedAnkh)
        {
            Run.UseAnkh();
            RaiseParty();
            return;
        }

        if (Run.difficultyMode.unlimitedLives)
        {
            RaiseParty();
            return;
        }

        Run.partyDiedInRoomNumber = Run.CurrentRoomNumber;
        End(GameOverEvent.PartyDied);
    }

    private bool IsExpected(PlayerStruct player) =>
        player.CreatureStruct is { IsAlive: true } && expectedUntil.TryGetValue(player.netID, out double until) && Clock.Uptime < until;

    /// <summary>Somebody has touched the golden kitten.</summary>
    public bool EndWithEverybodyAlive(DungeonRoomObjectStruct statue)
    {
        if (Run.PartyHasDiedOrTouchedKittenStatue || IsChangingRooms || statue.parentDungeonRoomNetID != Run.currentDungeonRoomNetID)
            return false;
        Run.partyTouchedKittenStatue = true;
        End(GameOverEvent.PartyTouchedStatue);
        return true;
    }

    private void End(GameOverEvent why)
    {
        var end = new NetworkStruct_YouHaveDied(
            Run.TotalEnemiesSlain, Run.TotalRoomsCleared, Run.TotalSecondsPlayed, (byte)chance.GetRandomInt(0, YouHaveDied.PossibleDeadLanguageStrings.Count),
            restartNumber = chance.GetRandomInt(1, int.MaxValue), why);
        WantsToBeSaved = true; // which deletes it
        Tell(Network.message_performYouHaveDiedSequence, end);
        Tell(Network.message_submitLeaderboardEntries, new(Run.highestRoomNumberReached, (int)Run.TotalSecondsPlayed));
    }

    private void RaiseParty()
    {
        foreach (var player in Run.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } hero)
                continue;
            hero.Measure();
            hero.HealToFullHealth();
            OnHealthChanged(hero); // though it may be what it was before he fell
        }

        Tell(Network.message_doPartyRespawnSequence, default);
    }

    #region Again

    private int restartNumber;

    /// <summary>The first wish starts everybody's countdown; the end of it brings the next run.</summary>
    public void WishToRestart(int number, bool forceNow)
    {
        if (!Run.PartyHasDiedOrTouchedKittenStatue || number != restartNumber)
            return;
        if (!forceNow)
        {
            Tell(Network.message_restartGame, default);
            return;
        }

        restartNumber = 0;
        BeginAgain();
    }

    /// <summary>The same party in a new run, with the bodies and classes that its heroes had in the end.</summary>
    private void BeginAgain()
    {
        var old = Run;
        Run = NewRun(old.gameModeID, old.difficultyID);
        (Run.netID, Run.gameName, Run.onlineGameID) = (old.netID, old.gameName, old.onlineGameID);
        (IsLeaving, isArriving, kittenBeingFreed) = (false, false, NetID.zero);
        ForgetNumbers();
        StartStopwatch();
        foreach (var seat in Seats)
        {
            var last = old.netIDDatabase.GetPlayerStruct(seat.PlayerNetID)!;
            var hero = last.CreatureStruct;
            var player = AddPlayer(
                last.name, new LastUsedPlayerInfo(hero?.creatureBodyID ?? default, hero?.characterClassID ?? default, last.name), last.playerColorID);
            (player.sessionID, player.keyTrace, player.connectionStatus) = (last.sessionID, last.keyTrace, ConnectionStatus.Online);
            if (old.captainPlayerNetID == last.netID || !Run.captainPlayerNetID.HasValue)
                Run.captainPlayerNetID = player.netID;
            seat.PlayerNetID = player.netID;
        }

        Seats.ForEach(SendWholeRun);
    }

    /// <summary>All that is known by a number: in the next run, the same ones mean others.</summary>
    private void ForgetNumbers()
    {
        expectedUntil.Clear();
        silentConches.Clear();
        findings.Clear();
        knownHealth.Clear();
        changedHealth.Clear();
    }

    #endregion

    #region Keys

    public void PickUp(CreatureStruct hero, GibStruct key)
    {
        if (IsLeaving || !hero.IsAlive || !key.isImportant || key.IsBeingHeld || key.parentDungeonRoomNetID != hero.parentDungeonRoomNetID)
            return;
        ThrowKey(hero, TemporaryItemThrowEvent.FullThrow);
        (hero.holdingImportantGibNetID, key.beingHeldByCreatureNetID) = (key.netID, hero.netID);
        Tell(Network.message_pickUpTemporaryItem, new(hero.netID, key.netID));
    }

    /// <summary>Whatever he does with his hands, the key is no longer in them.</summary>
    /// <returns>False if there was none.</returns>
    public bool ThrowKey(CreatureStruct hero, TemporaryItemThrowEvent throwEvent)
    {
        if (Run.netIDDatabase.GetGibStruct(hero.holdingImportantGibNetID) is not { } key)
            return false;
        hero.holdingImportantGibNetID = key.beingHeldByCreatureNetID = NetID.zero;
        key.position = hero.CurrentBodyWorldPosition + new Vector2(0f, 0.5f);
        Tell(Network.message_throwTemporaryItem, new(hero.netID, key.netID, (byte)throwEvent));
        return true;
    }

    #endregion
}
