namespace Cindervale;

// What rows name by their ID, and what has to know them.
public static partial class ContentCheck
{
    private static IEnumerable<string> Rows(Database db)
    {
        var texts = db.dict_stringIDs_languageStrings;
        var needed = NeededTexts().Where(text => !texts.ContainsKey(text)).Select(static text => $"There is no text '{text}'.");
        var drawn = NeededPictures().Where(static picture => Pictures.Find(picture) == null).Select(static picture => $"There is no picture '{picture}'.");
        return [.. needed.Concat(drawn).Distinct(), .. Weapons(db), .. Creatures(db), .. Rooms(db)];
    }

    private static IEnumerable<string> NeededTexts()
    {
        foreach (var row in WeaponRow.All)
        {
            foreach (var element in row.elements)
            {
                string text = row.TextIDOf(element.elementID);
                yield return text + "_Name";
                yield return text + "_Description";
                yield return text + "_Flavour_Tier1";
                if (row.isLoot)
                    yield return text + "_Names_Tier1_Rarity1";
            }

            if (row.isLoot)
                yield return row.itemID.ToString().Replace("Weapon_", "ItemType_");
        }

        foreach (var template in CreatureTemplate.All)
        {
            if (template.id != CreatureTemplateID.Custom) // heroes are called by their players' names
                yield return $"CreatureTemplate_{template.id}";
        }

        foreach (var body in CreatureBodyProfile.All)
        {
            if (!body.canBeChosenDuringGameSetup)
                continue;
            yield return $"CreatureBody_{body.id}";
            yield return $"CreatureBody_{body.id}_Description";
            if (body.relatedTaskID_characterUnlock != TaskID.Null)
                yield return $"CreatureBody_{body.id}_ToUnlock";
        }

        foreach (var type in Enum.GetValues<EnemyType>())
        {
            if (type != EnemyType.Null)
                yield return type.PluralID;
        }
    }

    private static IEnumerable<string> NeededPictures()
    {
        foreach (var row in WeaponRow.All)
        {
            if (row.picture.Length == 0)
                continue;
            foreach (var element in row.elements)
                yield return row.PictureOf(element.elementID);
        }

        foreach (var template in CreatureTemplate.All)
        {
            if (template.figure is { } figure && !Pictures.Names.Any(name => name.StartsWith(figure.folder + "/", StringComparison.Ordinal)))
                yield return figure.folder;
        }
    }

    private static IEnumerable<string> Weapons(Database db)
    {
        foreach (var itemID in Enum.GetValues<InventoryItemID>())
        {
            if (itemID.ToString().StartsWith("Weapon_", StringComparison.Ordinal) && WeaponRow.Get(itemID) == null)
                yield return $"{itemID} has no row.";
        }

        foreach (var row in WeaponRow.All)
        {
            if (row.isLoot != db.list_rulesets.Exists(ruleset => ruleset.WeaponPool.Contains(row.itemID)))
                yield return row.isLoot ? $"{row.itemID} is in the weapon pool of no ruleset: nobody will find it." : $"{row.itemID} is no loot, but in a weapon pool.";
        }
    }

    private static IEnumerable<string> Creatures(Database db)
    {
        foreach (var id in Enum.GetValues<CreatureTemplateID>())
        {
            if (id != CreatureTemplateID.Null && CreatureTemplate.Get(id) == null)
                yield return $"{id} has no row.";
        }

        foreach (var template in CreatureTemplate.All)
        {
            if (template.IsEnemyThatCanLevelUp && !db.list_rulesets.Exists(ruleset => ruleset.GrowingEnemies.Contains(template.id)))
                yield return $"{template.id} is among the enemies of no ruleset: nobody will meet it.";
            if (!db.HasRemains(template.creatureBodyID))
                yield return $"The body {template.creatureBodyID} leaves nothing behind when {template.id} dies.";
        }
    }

    private static IEnumerable<string> Rooms(Database db)
    {
        var rulesets = db.list_rulesets;
        return
        [
            .. Forgotten(static id => TrapStruct.IsTrap(id), static (DungeonRoomObjectID id, Ruleset ruleset) => ruleset.GetTrapGroup(id) != null),
            .. Forgotten(static _ => true, static (DungeonRoomSkinID id, Ruleset ruleset) => ruleset.RoomSkins.Contains(id)),
            .. Forgotten(static _ => true, static (LockedAreaID id, Ruleset ruleset) => ruleset.LockedAreas.Contains(id)),
            .. Forgotten(static _ => true, static (CurseID id, Ruleset ruleset) => ruleset.NewestCurse >= id),
            .. Forgotten(static _ => true, static (RoomModifierID id, Ruleset ruleset) => ruleset.NewestRoomModifier >= id),
        ];

        IEnumerable<string> Forgotten<T>(Predicate<T> isDrawn, Func<T, Ruleset, bool> isIn) where T : struct, Enum =>
            Enum.GetValues<T>().Where(id => !id.Equals(default(T)) && isDrawn(id) && !rulesets.Exists(ruleset => isIn(id, ruleset))).Select(static id => $"{typeof(T).Name}.{id} is in no ruleset: no room will have it.");
    }
}
