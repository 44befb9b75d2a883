/*
 * Keeps a creature's souls, level, soul groups, rewards and gold. IncreaseSouls adds souls and
 * calls LevelUp once for each level they pay for; LevelUp adds a soul group, fills the health and,
 * for a player's creature offline, has CreateRewardSet roll a choice for the level just reached.
 * ConsumeSoulGroup takes one group away again, and ReceiveReward stores what was chosen and queues
 * a rebuild of the alterants. The record changes even without a live creature; only the showing
 * needs one.
 */
namespace Cindervale;

// Souls make levels, levels make soul groups, and demon statues turn those into rewards.
public partial class CreatureStruct
{
    private const float LevelUpRadius = 3f; // units around the creature in which loose things fly about
    private const string AttributeCross = "icon/plain_attribute_cross";

    /// <summary>How many souls the next level needs.</summary>
    public uint MaxSouls =>
        Ruleset is { } ruleset ? Math.Clamp(ruleset.Souls_IncrementPerLevel * (level + 1u), 1, Math.Max(1, ruleset.Souls_Cap)) : uint.MaxValue;

    /// <summary>May be several levels at once.</summary>
    /// <param name="amount">Souls.</param>
    /// <param name="gameStruct">The run.</param>
    /// <returns>What the last of the new levels lets the player choose from; null without a new level, and online, where the server rolls it.</returns>
    public RewardSet? IncreaseSouls(uint amount, GameStruct gameStruct)
    {
        // Souls beyond the present need are cut off before the new ones are added: with 120 held,
        // 100 needed and 30 gained, the sum is 130, not 150.
        Souls = Math.Min(Souls, MaxSouls).Plus(amount);
        journal?.RecordEvent_CollectedSoul(gameStruct.CurrentRoomNumber, amount);

        RewardSet? rewardSet = null;
        // MaxSouls grows with the level and is read anew each time round. With 10 per level and a
        // high cap, a creature of level 1 holding 55 pays 20, then 30, and ends at level 3 with 5
        // left.
        while (Souls >= MaxSouls)
        {
            // Must come before LevelUp, which raises the level and with it MaxSouls; the other way
            // round the price of the following level would be paid.
            Souls -= MaxSouls;
            rewardSet = LevelUp(gameStruct);
        }

        if (creature.Exists())
            ShowSouls(creature, amount);
        return rewardSet;
    }

    private void ShowSouls(Creature collector, uint amount)
    {
        if (canvasMenu.IsShowingAndNotSliding || !collector.body.Exists())
            return;
        var text = New.StringBuilder();
        // The text takes an int, so a larger uint is capped instead of turning negative in the
        // cast.
        Language.Current.AppendSoulsFloatingTextToStringBuilder(text, (int)Math.Min(amount, int.MaxValue));
        game.floatingTextFactory.CreateFloatingText(collector.body.ExclamationPointPosition, collector.SoulColors.floatingTextProfile, text.ToString());
    }

    /// <inheritdoc cref="IncreaseSouls" path="/returns"/>
    public RewardSet? LevelUp(GameStruct gameStruct)
    {
        level = level.Plus(1);
        Log.Info($"CreatureStruct.LevelUp: {Name} is now level {level}.");
        if (creature.Exists() && creature.player.Exists())
            NotifyOfLevel();
        // One live object stands for however many groups there are, so it is made only for the
        // first. The check has to come before the count goes up.
        if (creature.Exists() && soulGroups == 0)
            creature.InstantiateSoulGroup();
        soulGroups = soulGroups.Plus(1);
        FillHealth();
        // Enemies and minions stop here: they get the level, the soul group and the health, but no
        // choice of rewards.
        if (!BelongsToAPlayer)
            return null;
        if (creature.Exists())
            ShowLevelUp(creature);
        gameStruct.OnPlayerCreatureLeveledUp(this);
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        return device is { isOnline: true } ? null : CreateRewardSet(gameStruct);
    }

    private void NotifyOfLevel()
    {
        string description = game.IsCouchCoop
            ? GetString("LevelUp_PlayerXReachedLevelX").Replace("[name]", UIText.Plain(ParentPlayerStruct?.name ?? ""))
            : GetString("LevelUp_YouHaveReachedLevelX");
        NotificationSystem.CreateNotification(
            Pictures.Get(AttributeCross), GetString("COMMON_LevelUp"), description.Replace("[number]", $"{level}"), NotificationSystem.colorProfile_default);
    }

    private void ShowLevelUp(Creature leveled)
    {
        if (leveled.player.Exists())
        {
            leveled.player.AddVibration_LevelUp();
            db.soundEffect_levelUp.PlaySoundEffect();
        }

        if (!leveled.body.Exists())
            return;
        leveled.body.motion.Play("levelUp");
        LevelUpCreatureLines.BeginFollowing(leveled.body.GetCenterPoint(snapToCenterBounds: true), leveled.SoulColors);
        game.MakeGibsFly(leveled.body.CenterPointPosition, LevelUpRadius);
    }

    /// <summary>Rolls what the creature may choose from for its present level.</summary>
    public RewardSet CreateRewardSet(GameStruct gameStruct)
    {
        var rewardSet = RewardSet.Roll(
            level, seedFactory_rewards, GetBestLuck_EitherPersonalOrParty(gameStruct.AverageLuckForParty), rewards, gameStruct, pendingRewardSets);
        // Added only after the roll, which is handed the sets that were pending before this one.
        pendingRewardSets.Add(rewardSet);
        return rewardSet;
    }

    /// <summary>
    /// The party's luck is the floor and 255 the ceiling: own luck of 30 in a party of 50 gives 50,
    /// and 300 gives 255.
    /// </summary>
    public byte GetBestLuck_EitherPersonalOrParty(byte partyLuck) => (byte)Math.Clamp(AlterantTracker[CoreAttributeID.Luck], partyLuck, byte.MaxValue);

    public void ConsumeSoulGroup(bool emitSoulParticles)
    {
        if (soulGroups == 0)
            return;
        soulGroups--;
        if (!creature.Exists())
            return;
        if (emitSoulParticles)
            creature.EmitSoulSparkles(Creature.SoulSparkleAmount_40);
        // The live object stays until the last group is gone. The reference is then cleared,
        // because a pooled object may be handed out again and would no longer be this creature's.
        if (soulGroups != 0 || !creature.soulGroup.Exists())
            return;
        creature.soulGroup.ReturnSoulGroupToPool();
        creature.soulGroup = null;
    }

    /// <summary>Whoever gains maximum health is healed, too.</summary>
    public void ReceiveReward(Reward reward)
    {
        rewards.Add(reward);
        QueueAlterantsForRebuilding(new AlterantRebuildFilter(makeCurrentHealthEqualMaxHealth: reward.MaxHealthIncrease != 0));
    }

    public void IncreaseGold(uint amount)
    {
        Gold = Gold.Plus(amount);
        // The gold is counted in any case; the number appears only above a live player's creature,
        // and not while a menu stands open.
        if (creature.Exists() && creature.player.Exists() && creature.body.Exists() && !canvasMenu.IsShowingAndNotSliding)
            game.ShowFloatingNumber(creature.body.ExclamationPointPosition, db.floatingTextProfile_goldCollected, '+', amount);
    }
}

public partial class Database
{
    public readonly SoundEffectProfile soundEffect_levelUp = new("level_up");
}
