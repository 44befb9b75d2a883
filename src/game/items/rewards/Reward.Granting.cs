namespace Cindervale;

public abstract partial class Reward
{
    /// <summary>Whether a creature that has it may be offered another one.</summary>
    public virtual bool CanBeAwardedMultipleTimes => true;

    public virtual bool IsDemonStatueReward => false;
    public virtual bool CanBeDemonStatueBonusReward => false;

    /// <summary>Not offered where enemies drop no gold.</summary>
    public virtual bool IsRelatedToGold => false;

    /// <summary>Decides how good it is.</summary>
    /// <param name="seedFactory">The stream.</param>
    /// <param name="newIntensity">Of the potion that grants it; Null for none.</param>
    /// <param name="luck">0 to 100.</param>
    public abstract void Roll(SeedFactory seedFactory, VesselIntensity newIntensity, byte luck);

    public void RewardToCreature(CreatureStruct? creatureStruct, bool rescuedBackerKitten)
    {
        if (creatureStruct == null)
            return;
        if (consumeSoulGroup)
        {
            creatureStruct.ConsumeSoulGroup(emitSoulParticles: true);
            if (creatureStruct.creature.Exists())
                creatureStruct.creature.EmitSoulSparkles(Creature.SoulSparkleAmount_40);
        }

        _RewardToCreature(creatureStruct);
        creatureStruct.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        if (creatureStruct.creature.Exists() && creatureStruct.creature.player.Exists())
            Notify(creatureStruct, rescuedBackerKitten);
    }

    /// <summary>Most are kept for the rest of the run.</summary>
    protected virtual void _RewardToCreature(CreatureStruct creatureStruct) => creatureStruct.ReceiveReward(this);

    private void Notify(CreatureStruct creatureStruct, bool rescuedBackerKitten)
    {
        string gained = game.IsCouchCoop
            ? GetString("Reward_PlayerGained").Replace("[player]", UIText.Plain(creatureStruct.ParentPlayerStruct?.name ?? ""))
            : GetString("Reward_YouHaveGained");
        string title = GetString(rescuedBackerKitten ? "COMMON_KittenRescued_Title" : IsDemonStatueReward ? "Reward_RewardEarned" : "Reward_EffectApplied");
        NotificationSystem.CreateNotification(
            NotificationSprite, title, $"{gained}\n{RewardString}", NotificationSystem.colorProfile_default, FloatConsts.NotificationDuration_Reward);
    }
}
