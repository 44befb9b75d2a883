/*
 * Carries out what the player has confirmed: a reward, a starting weapon, a body or a difficulty,
 * told apart in Confirm by the type of the offer's Thing. For rewards, bodies and changes of
 * difficulty Others.Decide is asked first; if it returns true, the change is not made here.
 * SetCreatureBody_Part2 makes a body count, while Preview only dresses the creature.
 */
namespace Cindervale;

// What comes of a choice. Online, the server decides, and his answer does it on all machines.
public sealed partial class QuasiModalCanvas
{
    private void Confirm(Player player)
    {
        rewardSound.PlaySoundEffect();
        player.AddVibration_AcquireLevelUpReward();
        var hero = player.CreatureStruct!;
        switch (offers[current].Thing)
        {
            // The reward is taken by its index in the pending set; its type only says what kind of
            // choice this is.
            case Reward:
                ChooseReward(hero);
                break;
            case CharacterClass characterClass:
                new Action_SelectStartingWeapon(characterClass).ExecuteAction();
                CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: true);
                break;
            case CreatureBodyProfile body:
                SetCreatureBody(body.id, hero);
                // Undoing the body here would take away the one just chosen.
                CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: false);
                break;
            case DifficultyMode difficulty:
                ChooseDifficulty(difficulty);
                break;
        }
    }

    private void ChooseReward(CreatureStruct hero)
    {
        bool isDecidedElsewhere = Others.Decide(Network.message_grantDemonStatueRewardToCreature, new(hero.netID, (byte)current));
        if (!isDecidedElsewhere)
            hero.TakeRewardFromFirstPendingSet(current);
        CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: true);
        if (isDecidedElsewhere)
            db.gameState_waitingToReceiveReward.AddToStack();
    }

    /// <summary>Online it stays open until the change arrives.</summary>
    private void ChooseDifficulty(DifficultyMode difficulty)
    {
        var run = game.currentGameStruct;
        // The difficulty that is set already is not sent, as no change would follow to close the
        // canvas; it goes straight on to the close below.
        if (difficulty.id != run.difficultyID && Others.Decide(Network.message_setDifficulty, new((byte)difficulty.id)))
            return;
        run.SetDifficulty(difficulty, showMessage: false, recalculateAlterants: true);
        CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: false);
    }

    #region Bodies

    /// <summary>Shows the hero in another body. Nobody else sees it, and his record knows nothing of it.</summary>
    private static void Preview(Creature creature, CreatureBodyID bodyID)
    {
        if (creature.Exists() && creature.body.Exists() && creature.body.profile.id != bodyID)
            creature.ApplyBody(bodyID, isMidGame: true, MethodCaller.MagicMirror_ApplyCreatureBody);
    }

    public static void SetCreatureBody(CreatureBodyID bodyID, CreatureStruct? creatureStruct)
    {
        // Compared with the record, which a preview leaves alone. While others listen, the body he
        // has already is not sent again; otherwise it goes on to Part2 and is saved anew. A null
        // record goes there too and ends in a warning.
        if (creatureStruct != null && (creatureStruct.creatureBodyID == bodyID && Others.Listen
            || Others.Decide(Network.message_setCreatureBody2, new(creatureStruct.netID, (ushort)bodyID))))
        {
            return;
        }

        SetCreatureBody_Part2(bodyID, creatureStruct);
    }

    /// <summary>The choice counts: for the creature, its record, and the next run. Also called for what others have chosen.</summary>
    public static void SetCreatureBody_Part2(CreatureBodyID bodyID, CreatureStruct? creatureStruct)
    {
        if (creatureStruct == null)
        {
            Log.Warn("WARNING: QuasiModalCanvas.SetCreatureBody_Part2:\ncreatureStruct is null");
            return;
        }

        var creature = creatureStruct.creature.Exists() ? creatureStruct.creature : null; // the room may still be being built here
        // Changes nothing if he has tried this body on already, as Preview compares with the body
        // worn and not with the record.
        if (creature != null)
            Preview(creature, bodyID);
        creatureStruct.creatureBodyID = bodyID;
        creatureStruct.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        if (creatureStruct.ParentPlayerStruct is { } playerStruct)
            playerStruct.lastUsedPlayerInfo = playerStruct.lastUsedPlayerInfo with { creatureBodyID = bodyID };
        // Comes after lastUsedPlayerInfo is renewed, so that the new body is in what is saved.
        if (creature?.player.Exists() == true)
            game.account.SaveAndCommitLastUsedHumanPlayerInfos();
    }

    #endregion
}
