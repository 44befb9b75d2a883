/*
 * Times how long it takes to recalculate a hero's modifiers, and how much memory that allocates.
 * Run fills a new global database, inserts a room, a player and a hero into one run, and loads the
 * hero with blessings, debuffs, skills, a bow and a shield. After a warm-up it hands the same
 * Rebuild closure to Measure.Call for the time and then counts the allocated bytes itself. Structs
 * are inserted before their netID is read, because the hero and his inventory refer to others by
 * that ID alone.
 */
using System;
using System.Threading;

namespace Cindervale.Bench;

/// <summary>Should stay below 20 µs and allocate nothing.</summary>
public static class AttributeBench
{
    public static void Run()
    {
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
        var run = new GameStruct { gameModeID = GameModeID.ClassicEndless, difficultyID = DifficultyID.Feral, rulesetID = RulesetID.Version_0_3_6 };
        var room = new DungeonRoomStruct(30);
        run.netIDDatabase.InsertNewStruct(room, NetIDType.Master);
        var player = new PlayerStruct();
        run.netIDDatabase.InsertNewStruct(player, NetIDType.Master);
        var hero = new CreatureStruct { parentPlayerNetID = player.netID, parentDungeonRoomNetID = room.netID, creatureBodyID = CreatureBodyID.Catbeast };
        run.netIDDatabase.InsertNewStruct(hero, NetIDType.Master);

        room.roomModifierIDs.Add(RoomModifierID.HugeProjectiles);
        run.acquiredBlessings.AddRange([BlessingID.LovelyHairball, BlessingID.StaticCharge, BlessingID.Speedy, BlessingID.Multishot]);
        // A collection expression has no type of its own in a foreach, hence the cast to an array.
        foreach (var debuffID in (DebuffID[])[DebuffID.Haste, DebuffID.DoubleDamage, DebuffID.VampireTears_TempLifeLeech, DebuffID.ConcentratedClover_TempLuck])
            hero.debuffs.Add(debuffID, Debuff.New(debuffID));
        foreach (var skillID in (SkillID[])[SkillID.Lifeleech, SkillID.Swiftness, SkillID.Knockback])
            hero.LearnOrUpgradeSkill(skillID);
        Give(
            new WeaponStruct(InventoryItemID.Weapon_Bow), ItemModifierID.ExtraCritChance, ItemModifierID.ExtraCritDamage, ItemModifierID.ExtraDeathstrikeChance,
            ItemModifierID.ExtraGoldFind, ItemModifierID.Multishot_NEW_0_3, ItemModifierID.LifestealChance, ItemModifierID.LifestealAmount,
            ItemModifierID.HealthOnKill);
        Give(new ShieldStruct(InventoryItemID.Shield_Golden), ItemModifierID.ExtraMaxHealth, ItemModifierID.ExtraLuck, ItemModifierID.ExtraMovementSpeed,
            ItemModifierID.AllResist, ItemModifierID.FireResist, ItemModifierID.PoisonResist, ItemModifierID.StunImmunity, ItemModifierID.ChestFind,
            ItemModifierID.HeartFind);

        void Rebuild() => hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, default);
        for (int i = 0; i < 20_000; i++)
            Rebuild();
        Thread.Sleep(300); // the compiler improves in the background what runs often

        // Read after the warm-up, since the list is the result of a rebuild: before the first one
        // the count would not yet cover what was added above.
        int modifiers = hero.AlterantTracker.alterants.Count;
        Measure.Call($"attributes of a hero with {modifiers} modifiers", Rebuild);
        // The counter belongs to this thread, so the work of background threads does not disturb
        // it. Dividing by 1000.0 keeps fractions: a single object of 24 bytes in 1000 rebuilds
        // would show as 0.024.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            Rebuild();
        Measure.Print("the same, allocated", (GC.GetAllocatedBytesForCurrentThread() - before) / 1000.0, "bytes");

        // Inserts the item before its netID goes into the inventory. A shield takes the shield
        // slot and anything else becomes the main item, so a second weapon would replace the first
        // as main item, though both would stay in itemNetIDs.
        void Give(InventoryItemStruct item, params ItemModifierID[] bonuses)
        {
            item.rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier5_Rarity7);
            run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
            foreach (var bonus in bonuses)
                item.AddOrReplaceItemModifier(ItemModifier.New(bonus, 3));
            hero.inventoryStruct.itemNetIDs.Add(item.netID);
            if (item.IsShield)
                hero.inventoryStruct.currentShieldNetID = item.netID;
            else
                hero.inventoryStruct.currentMainItemNetID = item.netID;
        }
    }
}
