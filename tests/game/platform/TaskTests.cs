/*
 * Checks that what happens in play moves the tasks on, and only when it fits their conditions.
 * EnterRoom must come first in tests that fight, as it sets the hall and the hero that the helpers
 * use. For the test of all achievements, DoWhatItAsksFor picks a deed by the type of a task and
 * hands the single ones to DoOnce, while Slay deals the deadly blows for both tests that need
 * them.
 */
namespace Cindervale.Tests;

public sealed class TaskTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    /// <summary>
    /// Read anew each time, as the current game can be replaced.
    /// </summary>
    private static GameStruct Dungeon => Game.currentGameStruct;

    private void EnterRoom()
    {
        // The letters only mark cells for CellOf: the hero, his companion and the place where
        // enemies are put.
        ground = TrainingGround.Hall("#.h..f...e.#", height: 3);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('f')); // or the run would end with every fall
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        Step(5);
    }

    /// <summary>Each lacks only one last time, and that one happens in play.</summary>
    [Test]
    public void EveryAchievementCanBeEarned()
    {
        EnterRoom();
        foreach (var task in Database.list_tasks)
        {
            if (task.id == TaskID.OneOff_PrideAndAccomplishment)
                continue; // came with the last thing that can be unlocked
            // One short of the end, so that a single deed has to complete the task.
            task.Progress.currentValue = task.maxValue - 1;
            (Dungeon.gameModeID, Dungeon.gameSetupMode) = (GameModeID.ClassicEndless, GameSetupMode.Singleplayer);
            // Mode and setup have just been set back to the usual ones, since the task before may
            // have changed them. Now this task's own demands go on top.
            if (task.requiredGameModeID != GameModeID.Null)
                Dungeon.gameModeID = task.requiredGameModeID;
            if (task.requiredGameSetupMode != GameSetupMode.Null)
                Dungeon.gameSetupMode = task.requiredGameSetupMode;
            // A task without a least room gets room 1, one that asks for room 10 gets exactly 10.
            Dungeon.CurrentDungeonRoomStruct!.roomNumber = Math.Max((ushort)1, task.minRoomNumber);
            DoWhatItAsksFor(task);
        }

        Assert.That(Database.list_tasks.Where(static task => !task.IsCompleted || !Account.HasCompletedTask(task.id)).Select(static task => task.id), Is.Empty);
        // The number is fixed here, so whoever adds or removes an achievement has to change it
        // too.
        Assert.That((Game.account.TotalAchievements, Game.account.TotalAchievementsCompleted), Is.EqualTo((115, 115)));
    }

    /// <summary>
    /// The first case meets every condition, and each of the others changes just one: the room, the
    /// element or the mode.
    /// </summary>
    [TestCase(10, ElementID.Poison, GameModeID.ClassicEndless, 1)]
    [TestCase(9, ElementID.Poison, GameModeID.ClassicEndless, 0, TestName = "not before room 10")]
    [TestCase(10, ElementID.Fire, GameModeID.ClassicEndless, 0, TestName = "not in another element")]
    [TestCase(10, ElementID.Poison, GameModeID.WeaponChallenge_Axe, 0, TestName = "not in a challenge")]
    public void WhatCountsForThePoisonAxe(int room, ElementID element, GameModeID mode, int expected)
    {
        EnterRoom();
        Dungeon.CurrentDungeonRoomStruct!.roomNumber = (ushort)room;
        Dungeon.gameModeID = mode;
        Slay(ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false), InventoryItemID.Weapon_Axe, element);
        Assert.That(Database.GetTask(TaskID.UnlockWeapon_Axe_Poison)!.CurrentValue, Is.EqualTo(expected));
    }

    [TestCase(DifficultyID.Feral, 1)]
    [TestCase(DifficultyID.Cuddly, 0)]
    public void NothingIsEarnedWithClawsIn(DifficultyID difficulty, int expected)
    {
        // The game is written to bytes and read back, so the difficulty has to survive that before
        // it decides whether the deed counts.
        Game.currentGameStruct = GameStruct.NewFromUncompressedBytes(new GameStruct { difficultyID = difficulty }.Bytes)!;
        Game.account.OnPlayerSuicided(InventoryItemID.Weapon_Grenade, GameModeID.ClassicEndless);
        Assert.That(Database.GetTask(TaskID.Suicide_Grenade)!.CurrentValue, Is.EqualTo(expected));
    }

    /// <summary>
    /// All three are asked for at once but must be seen one at a time and in order. Each turn takes
    /// 6.6 seconds, with a look after the first 0.6, when the other two names may not be there.
    /// </summary>
    [Test]
    public void BannersFollowEachOther()
    {
        EnterRoom();
        var tasks = Database.list_tasks.Take(3).ToArray();
        foreach (var task in tasks)
            Game.achievementBannerCanvas.ShowBannerForTask(task);
        foreach (var task in tasks)
        {
            Run(seconds: 0.6f);
            Assert.That(tasks.Where(task => Engine.FindText(task.Name) != null), Is.EqualTo([task]));
            Run(seconds: 6f);
        }

        Run(seconds: 0.5f);
        Assert.That(Engine.FindText(tasks[2].Name), Is.Null);
    }

    private void DoWhatItAsksFor(Task task)
    {
        switch (task.taskType)
        {
            case TaskType.UnlockWeapon or TaskType.GenericKill:
                Slay(ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false), task.requiredInventoryItemID,
                    task.requiredElementID);
                break;
            case TaskType.UnlockCharacter:
                // Looks for an enemy with the body that the task names, among those that grow in
                // the default rules. First throws if there is none, so such a task would fail
                // here.
                var kind = CreatureTemplate.All.First(
                    template => template.creatureBodyID == task.requiredCreatureBodyID && Ruleset.Default.GrowingEnemies.Contains(template.id));
                Slay(ground.AddCreature(kind.id, ground.CellOf('e'), allowAI: false), InventoryItemID.Weapon_Axe, ElementID.Physical);
                break;
            case TaskType.Suicide:
                // Slay has the hero as the one who strikes, so with him as the victim the blow is
                // his own. He has to stand up again because the following tasks need him.
                Slay(hero, task.requiredInventoryItemID, ElementID.Null);
                hero.StandUp(revivingPlayer: null);
                Run(seconds: 2f); // until then, nothing would hurt him
                break;
            case TaskType.ReachRoom:
                hero.creatureStruct.creatureBodyID = task.requiredCreatureBodyID;
                Game.OnRoomIsBeingRevealed(task.minRoomNumber);
                break;
            case TaskType.AcquireLoot_Weapon or TaskType.AcquireLoot_Shield:
                InventoryItemStruct find = task.taskType == TaskType.AcquireLoot_Weapon
                    ? new WeaponStruct(InventoryItemID.Weapon_Axe) { elementID = ElementID.Physical }
                    : new ShieldStruct(InventoryItemID.Shield_Golden);
                // A tier or rarity of 0 is raised to 1, so that the find has a real one even when
                // the task asks for none.
                find.rarityTierCombo = RarityTierCombo.Of(
                    (ItemTierID)Math.Max(1, (int)task.requiredItemTierID), (RarityID)Math.Max(1, (int)task.requiredRarityID));
                ground.Give(hero, find);
                break;
            case TaskType.BlockIncomingDamage:
                hero.CurrentShield!.OnBlockedDamage(5);
                break;
            case TaskType.ReviveTeammate:
                Game.account.OnRevivedTeammate();
                break;
            case TaskType.BeRevivedByTeammate:
                Game.account.OnBecameRevivedByTeammate();
                break;
            case TaskType.GameOver:
                Game.account.OnGameOver(Dungeon.gameSetupMode, Dungeon.gameModeID, GameOverEvent.PartyDied);
                break;
            // Tasks of other types have nothing in common, so they are told apart by their ID.
            default:
                DoOnce(task.id);
                break;
        }
    }

    private void DoOnce(TaskID id)
    {
        switch (id)
        {
            case TaskID.OneOff_HealFromLadyC:
                hero.creatureStruct.CurrentHealth = 1;
                Dungeon.HealParty(removeBadDebuffs: false, emitHearts: false);
                break;
            case TaskID.OneOff_Rescue9Kittens:
                foreach (var blessing in Blessing.All.Take(9))
                    Dungeon.ReceiveBlessing(blessing, out _);
                break;
            // Taken for every ID not named above: all kittens are rescued, from 1 up to and
            // including the total, and the party then ends the run at the statue.
            default:
                Dungeon.backerKittenData = new BackerKittenData();
                for (byte number = 1; number <= BackerKittenData.TotalKittens; number++)
                    Dungeon.backerKittenData.backerKittenNumbersRescued.Add(number);
                Game.account.OnGameOver(Dungeon.gameSetupMode, Dungeon.gameModeID, GameOverEvent.PartyTouchedStatue);
                break;
        }
    }

    private void Slay(Creature victim, InventoryItemID weapon, ElementID element)
    {
        Step();
        // One point of health is left, so the blow of 9 is far more than needed and a single call
        // is a kill.
        victim.creatureStruct.CurrentHealth = 1;
        var blow = new DamageBlob(9, weapon) { elementID = element };
        victim.creatureStruct.ReceiveDamage(
            hero, victim.body!.CenterPointPosition - Vector2.UnitX, blow, null, new LastHitInfo(weapon, element, FactionID.Light));
    }
}
