namespace Cindervale;

public partial class CreatureStruct
{
    private const byte HeaderByte_CreatureTemplateID = 1;
    private const byte HeaderByte_CreatureBodyID = 2;
    private const byte HeaderByte_CharacterClassID = 3;
    private const byte HeaderByte_SpawnVector = 4;
    private const byte HeaderByte_Inventory = 5;
    private const byte HeaderByte_CurrentBodyWorldPosition = 6;
    private const byte HeaderByte_CurrentHealth = 7;
    private const byte HeaderByte_GibsToSpawnOnDeath = 8;
    private const byte HeaderByte_Velocity = 9;
    private const byte HeaderByte_FacingWest = 10;
    private const byte HeaderByte_Gold = 11;
    private const byte HeaderByte_Souls = 12;
    private const byte HeaderByte_Keys = 13;
    private const byte HeaderByte_Level = 14;
    private const byte HeaderByte_IsElite = 15;
    private const byte HeaderByte_NetID = 16;
    private const byte HeaderByte_ParentPlayerNetID = 17;
    private const byte HeaderByte_KittensRescued = 18;
    private const byte HeaderByte_AttackPowerFromLevelingUp_DEPRECATED = 19;
    private const byte HeaderByte_HealthFromLevelingUp_DEPRECATED = 20;
    private const byte HeaderByte_Deaths = 21;
    private const byte HeaderByte_Name = 22;
    private const byte HeaderByte_ParentDungeonRoomNetID = 23;
    private const byte HeaderByte_Faction = 24;
    private const byte HeaderByte_ItemGridStruct_WeaponWheel_DEPRECATED = 25;
    private const byte HeaderByte_HealthRegenCooldownTimer = 26;
    private const byte HeaderByte_MovementDirection = 27;
    private const byte HeaderByte_TemporaryItem_DEPRECATED = 28;
    private const byte HeaderByte_PinwheelDamageCooldownTimer = 29;
    private const byte HeaderByte_SoulGroups = 30;
    private const byte HeaderByte_Skills = 31;
    private const byte HeaderByte_Debuffs = 32;
    private const byte HeaderByte_Tag = 33;
    private const byte HeaderByte_EliteChestNetID = 34;
    private const byte HeaderByte_HealthPotionTicker = 35;
    private const byte HeaderByte_TotalEnemiesSlain_DEPRECATED = 36;
    private const byte HeaderByte_Rewards = 37;
    private const byte HeaderByte_BloatStuff = 38;
    private const byte HeaderByte_ElementalSpinnerTrapCooldownTimer = 39;
    private const byte HeaderByte_TreasuresDroppedFromFullPockets = 40;
    private const byte HeaderByte_PendingRewardSets = 41;
    private const byte HeaderByte_IsBoss = 42;
    private const byte HeaderByte_ConversationID = 43;
    private const byte HeaderByte_RigidbodyRotation = 44;
    private const byte HeaderByte_RigidbodyAngularVelocity = 45;
    private const byte HeaderByte_CreatureAIState = 46;
    private const byte HeaderByte_KittenStyle = 47;
    private const byte HeaderByte_BlessingIDToGrant = 48;
    private const byte HeaderByte_CreatureAIOverride = 49;
    private const byte HeaderByte_IsGuardingKitten = 50;
    private const byte HeaderByte_SeedFactory_Rewards = 51;
    private const byte HeaderByte_Journal = 52;
    private const byte HeaderByte_RoomObjectNetIDToWarpToUponLoad_DEPRECATED = 53;
    private const byte HeaderByte_ThroatMode = 54;
    private const byte HeaderByte_CreatureSpawnType = 55;
    private const byte HeaderByte_HoldingImportantGibNetID = 56;
    private const byte HeaderByte_BackerKittenNumber = 57;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_CreatureTemplateID, creatureTemplateID);
        writer.PutFieldIfSet(HeaderByte_CreatureBodyID, creatureBodyID);
        writer.PutFieldIfSet(HeaderByte_CharacterClassID, characterClassID);
        writer.Put(HeaderByte_SpawnVector);
        writer.Put(SpawnVector);
        if (inventoryStruct.ItemNetIDs_Readonly.Count > 0)
        {
            writer.Put(HeaderByte_Inventory);
            inventoryStruct.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_CurrentBodyWorldPosition);
        writer.Put(CurrentBodyWorldPosition);
        writer.Put(HeaderByte_CurrentHealth);
        writer.Put(CurrentHealth);
        if (gibIDsToSpawnOnDeath.Count > 0)
        {
            writer.Put(HeaderByte_GibsToSpawnOnDeath);
            writer.Put((byte)gibIDsToSpawnOnDeath.Count);
            foreach (var gibID in gibIDsToSpawnOnDeath)
                writer.Put(gibID);
        }

        writer.PutFieldIfSet(HeaderByte_Velocity, velocity);
        writer.PutFieldIfSet(HeaderByte_FacingWest, facingWest);
        writer.PutFieldIfSet(HeaderByte_Gold, Gold);
        writer.PutFieldIfSet(HeaderByte_Souls, Souls);
        writer.PutFieldIfSet(HeaderByte_Keys, keys);
        writer.Put(HeaderByte_Level);
        writer.Put(level);
        writer.PutFieldIfSet(HeaderByte_IsElite, isElite);
        writer.PutFieldIfSet(HeaderByte_NetID, netID);
        writer.PutFieldIfSet(HeaderByte_ParentPlayerNetID, parentPlayerNetID);
        writer.PutFieldIfSet(HeaderByte_KittensRescued, kittensRescued);
        writer.PutFieldIfSet(HeaderByte_Deaths, deaths);
        writer.PutFieldIfSet(HeaderByte_Name, name, PlayerStruct.MaxNameLength);
        writer.PutFieldIfSet(HeaderByte_ParentDungeonRoomNetID, parentDungeonRoomNetID);
        writer.Put(HeaderByte_Faction);
        writer.Put(factionID);
        writer.PutFieldIfSet(HeaderByte_HealthRegenCooldownTimer, healthRegenCooldownTimer);
        writer.PutFieldIfSet(HeaderByte_MovementDirection, movementDirection);
        writer.PutFieldIfSet(HeaderByte_PinwheelDamageCooldownTimer, pinwheelDamageCooldownTimer);
        writer.PutFieldIfSet(HeaderByte_SoulGroups, soulGroups);
        if (skills.Count > 0)
        {
            writer.Put(HeaderByte_Skills);
            writer.Put((byte)skills.Count);
            foreach (var skill in skills.Values)
                skill.AddBytesToWriter(writer);
        }

        // While a room changes, nobody takes away debuffs that run out; read again, they would never end.
        int lastingDebuffs = debuffs.Values.Count(static debuff => !debuff.HasRunOut);
        if (lastingDebuffs > 0)
        {
            writer.Put(HeaderByte_Debuffs);
            writer.Put((byte)lastingDebuffs);
            foreach (var debuff in debuffs.Values)
            {
                if (!debuff.HasRunOut)
                    debuff.AddBytesToWriter(writer);
            }
        }

        writer.PutFieldIfSet(HeaderByte_Tag, tagID);
        writer.PutFieldIfSet(HeaderByte_EliteChestNetID, eliteChestNetID);
        if (healthPotionTicker.IsWorthAddingToWriter)
        {
            writer.Put(HeaderByte_HealthPotionTicker);
            healthPotionTicker.AddBytesToWriter(writer);
        }

        if (rewards.Count > 0)
        {
            writer.Put(HeaderByte_Rewards);
            writer.Put((ushort)rewards.Count);
            foreach (var reward in rewards)
                reward.AddBytesToWriter(writer);
        }

        if (bloatState != BloatState.Null)
        {
            writer.Put(HeaderByte_BloatStuff);
            writer.Put(bloatState);
            bloatTimer.TimerData.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_ElementalSpinnerTrapCooldownTimer, elementalSpinnerTrapCooldownTimer);
        writer.PutFieldIfSet(HeaderByte_TreasuresDroppedFromFullPockets, treasuresDroppedFromFullPockets);
        if (pendingRewardSets.Count > 0)
        {
            writer.Put(HeaderByte_PendingRewardSets);
            writer.Put((ushort)pendingRewardSets.Count);
            foreach (var rewardSet in pendingRewardSets)
                rewardSet.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_IsBoss, isBoss);
        writer.PutFieldIfSet(HeaderByte_ConversationID, conversationID);
        if (IsZavivu)
        {
            writer.PutFieldIfSet(HeaderByte_RigidbodyRotation, rigidbodyRotation);
            writer.PutFieldIfSet(HeaderByte_RigidbodyAngularVelocity, rigidbodyAngularVelocity);
        }

        writer.PutFieldIfSet(HeaderByte_CreatureAIState, creatureAIState);
        writer.PutFieldIfSet(HeaderByte_KittenStyle, kittenStyle);
        writer.PutFieldIfSet(HeaderByte_BlessingIDToGrant, blessingIDToGrant);
        writer.PutFieldIfSet(HeaderByte_CreatureAIOverride, aiOverride);
        writer.PutFieldIfSet(HeaderByte_IsGuardingKitten, isGuardingKitten);
        if (seedFactory_rewards != null)
        {
            writer.Put(HeaderByte_SeedFactory_Rewards);
            writer.Put(seedFactory_rewards);
        }

        if (journal != null)
        {
            writer.Put(HeaderByte_Journal);
            journal.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_ThroatMode, throatMode);
        writer.PutFieldIfSet(HeaderByte_CreatureSpawnType, spawnType);
        writer.PutFieldIfSet(HeaderByte_HoldingImportantGibNetID, holdingImportantGibNetID);
        writer.PutFieldIfSet(HeaderByte_BackerKittenNumber, backerKittenNumber);
        writer.Put(HeaderByte_Stop);
    }

    public CreatureStruct(DataReader reader, GameStruct? gameStruct)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_CreatureTemplateID:
                    creatureTemplateID = reader.GetKnown<CreatureTemplateID>();
                    break;
                case HeaderByte_CreatureBodyID:
                    creatureBodyID = reader.GetKnown<CreatureBodyID>();
                    break;
                case HeaderByte_CharacterClassID:
                    characterClassID = reader.GetKnown<CharacterClassID>();
                    break;
                case HeaderByte_SpawnVector:
                    SpawnVector = Cindervale.SpawnVector.FromReader(reader);
                    break;
                case HeaderByte_Inventory:
                    inventoryStruct = new InventoryStruct(reader);
                    break;
                case HeaderByte_CurrentBodyWorldPosition:
                    CurrentBodyWorldPosition = reader.GetVector2();
                    break;
                case HeaderByte_CurrentHealth:
                    CurrentHealth = reader.GetUInt();
                    break;
                case HeaderByte_GibsToSpawnOnDeath:
                    gibIDsToSpawnOnDeath.Clear();
                    for (int left = reader.GetByte(); left > 0; left--)
                        gibIDsToSpawnOnDeath.Add(reader.GetKey<GibID>());
                    break;
                case HeaderByte_Velocity:
                    velocity = reader.GetVector2();
                    break;
                case HeaderByte_FacingWest:
                    facingWest = reader.GetBool();
                    break;
                case HeaderByte_Gold:
                    Gold = reader.GetUInt();
                    break;
                case HeaderByte_Souls:
                    Souls = reader.GetUInt();
                    break;
                case HeaderByte_Keys:
                    keys = reader.GetUInt();
                    break;
                case HeaderByte_Level:
                    level = reader.GetUShort();
                    break;
                case HeaderByte_IsElite:
                    isElite = reader.GetBool();
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_ParentPlayerNetID:
                    parentPlayerNetID = reader.GetNetID();
                    break;
                case HeaderByte_KittensRescued:
                    kittensRescued = reader.GetUInt();
                    break;
                case HeaderByte_AttackPowerFromLevelingUp_DEPRECATED:
                case HeaderByte_HealthFromLevelingUp_DEPRECATED:
                case HeaderByte_TotalEnemiesSlain_DEPRECATED:
                    reader.GetUInt();
                    break;
                case HeaderByte_RoomObjectNetIDToWarpToUponLoad_DEPRECATED:
                    reader.GetNetID();
                    break;
                case HeaderByte_Deaths:
                    deaths = reader.GetUShort();
                    break;
                case HeaderByte_Name:
                    name = reader.CV2_GetString(PlayerStruct.MaxNameLength);
                    break;
                case HeaderByte_ParentDungeonRoomNetID:
                    parentDungeonRoomNetID = reader.GetNetID();
                    break;
                case HeaderByte_Faction:
                    factionID = reader.GetKnown<FactionID>();
                    break;
                case HeaderByte_HealthRegenCooldownTimer:
                    healthRegenCooldownTimer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_MovementDirection:
                    movementDirection = reader.GetKnown<Direction>();
                    break;
                case HeaderByte_TemporaryItem_DEPRECATED:
                    currentTemporaryItemID_DEPRECATED = reader.GetKnown<TemporaryItemID>();
                    break;
                case HeaderByte_PinwheelDamageCooldownTimer:
                    pinwheelDamageCooldownTimer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_SoulGroups:
                    soulGroups = reader.GetByte();
                    break;
                case HeaderByte_Skills:
                    skills.Clear();
                    for (int left = reader.GetByte(); left > 0; left--)
                    {
                        var skill = Skill.NewFromReader(reader);
                        skills[skill.SkillID] = skill;
                    }

                    break;
                case HeaderByte_Debuffs:
                    debuffs.Clear();
                    for (int left = reader.GetByte(); left > 0; left--)
                    {
                        var debuff = Debuff.NewFromReader(reader);
                        debuff.BelongTo(this);
                        if (debuff.DebuffID != DebuffID.WispHealing) // the wisp gives it again if there is still reason to
                            debuffs[debuff.DebuffID] = debuff;
                    }

                    break;
                case HeaderByte_Tag:
                    tagID = reader.GetKnown<TagID>();
                    break;
                case HeaderByte_EliteChestNetID:
                    eliteChestNetID = reader.GetNetID();
                    break;
                case HeaderByte_HealthPotionTicker:
                    healthPotionTicker = new HealthPotionTicker(reader);
                    break;
                case HeaderByte_Rewards:
                    rewards.Clear();
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                        rewards.Add(Reward.NewRewardFromReader(reader, gameStruct));
                    break;
                case HeaderByte_BloatStuff:
                    bloatState = reader.GetKnown<BloatState>();
                    bloatTimer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_ElementalSpinnerTrapCooldownTimer:
                    elementalSpinnerTrapCooldownTimer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_TreasuresDroppedFromFullPockets:
                    treasuresDroppedFromFullPockets = reader.GetByte();
                    break;
                case HeaderByte_PendingRewardSets:
                    pendingRewardSets.Clear();
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                        pendingRewardSets.Add(new RewardSet(reader, gameStruct));
                    break;
                case HeaderByte_IsBoss:
                    isBoss = reader.GetBool();
                    break;
                case HeaderByte_ConversationID:
                    conversationID = reader.GetKnown<ConversationID>();
                    break;
                case HeaderByte_RigidbodyRotation:
                    rigidbodyRotation = reader.GetFloat();
                    break;
                case HeaderByte_RigidbodyAngularVelocity:
                    rigidbodyAngularVelocity = reader.GetFloat();
                    break;
                case HeaderByte_CreatureAIState:
                    creatureAIState = reader.GetKnown<CreatureAIState>();
                    break;
                case HeaderByte_KittenStyle:
                    kittenStyle = reader.GetKnown<KittenStyle>();
                    break;
                case HeaderByte_BlessingIDToGrant:
                    blessingIDToGrant = reader.GetKnown<BlessingID>();
                    break;
                case HeaderByte_CreatureAIOverride:
                    aiOverride = reader.GetKnown<CreatureAIOverride>();
                    break;
                case HeaderByte_IsGuardingKitten:
                    isGuardingKitten = reader.GetBool();
                    break;
                case HeaderByte_SeedFactory_Rewards:
                    seedFactory_rewards = reader.GetSeedFactory();
                    break;
                case HeaderByte_Journal:
                    journal = new Journal(reader, this);
                    break;
                case HeaderByte_ThroatMode:
                    throatMode = reader.GetKnown<ThroatMode>();
                    break;
                case HeaderByte_CreatureSpawnType:
                    spawnType = reader.GetKnown<CreatureSpawnType>();
                    break;
                case HeaderByte_HoldingImportantGibNetID:
                    holdingImportantGibNetID = reader.GetNetID();
                    break;
                case HeaderByte_BackerKittenNumber:
                    backerKittenNumber = reader.GetByte();
                    break;
                case HeaderByte_ItemGridStruct_WeaponWheel_DEPRECATED:
                    throw new DamagedDataException("CreatureStruct is from an outdated game version.");
                default:
                    reader.OnUnknownTag($"WARNING: No CreatureStruct header byte case set for {tag}");
                    break;
            }
        }
    }
}
