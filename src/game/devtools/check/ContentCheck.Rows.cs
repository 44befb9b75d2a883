/*
 * Looks for gaps in the game's content and words each as a sentence: missing texts, pictures, rows
 * or keys, settings on no page, and things that no ruleset offers. Rows runs the checks one after
 * the other and returns their findings together. Some checks go through enum values and ask for
 * the row, others find rows and their properties by reflection. WhatRowsSay also relies on two
 * static fields, Database.LastUnknownText and Pictures.LastMissing, in which reading a property
 * leaves the name of what it lacked.
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Cindervale;

// What rows name by their ID, and what has to know them.
public static partial class ContentCheck
{
    /// <summary>
    /// The spreads below read the iterators to their end, so the whole check runs during this call
    /// and not while the caller walks over the result.
    /// </summary>
    private static IEnumerable<string> Rows(Database db)
    {
        var texts = db.dict_stringIDs_languageStrings;
        // Several rows can need the same text, hence the Distinct below; it spans missing texts
        // and pictures, but not what WhatRowsSay finds.
        var needed = NeededTexts().Where(text => !texts.ContainsKey(text)).Select(static text => $"There is no text '{text}'.");
        var drawn = NeededPictures().Where(static picture => Pictures.Find(picture) == null).Select(static picture => $"There is no picture '{picture}'.");
        return
        [
            .. needed.Concat(drawn).Distinct(), .. WhatRowsSay(db), .. Settings(), .. Actions(db), .. Weapons(), .. Charms(), .. Offerings(), .. Creatures(db),
            .. Rooms(db),
        ];
    }

    #region What each row says of itself

    /// <summary>
    /// Private fields are found as well, but with DeclaredOnly just those that a type declares
    /// itself, so fields that Database inherits are not looked at.
    /// </summary>
    private const BindingFlags All = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Names, descriptions, icons: whatever a row answers without being told more. So a new kind of rows is looked after from the start.</summary>
    private static IEnumerable<string> WhatRowsSay(Database db)
    {
        // The same row can turn up in an All array and again in the registry; Distinct keeps it
        // from being reported twice.
        foreach (object row in AllRows(db).Distinct())
        {
            foreach (var property in row.GetType().GetProperties())
            {
                if (!property.CanRead || property.GetIndexParameters().Length > 0 || !IsAsked(row, property.Name))
                    continue;
                // Rows may have kept what they were told before; then the name of what is missing is not known any more.
                Database.LastUnknownText = Pictures.LastMissing = "";
                // A null, be it the getter's own answer or what Ask makes of an exception, is no
                // string and passes without a finding.
                if (property.PropertyType == typeof(string) && Ask(property, row) is string text)
                {
                    if (text.Contains(Database.UnknownText, StringComparison.Ordinal))
                    {
                        yield return Database.LastUnknownText.Length > 0
                            ? $"There is no text '{Database.LastUnknownText}'."
                            : $"{NameOf(row)}: its {property.Name} needs a text that does not exist.";
                    }
                    else if (StandIn().Match(text) is { Success: true } standIn)
                    {
                        // An ID in angle brackets, such as <CurseID.Abc>, matches anywhere in the
                        // text. A tag such as <b> does not, having neither the capital nor the
                        // dot.
                        yield return $"{NameOf(row)}: its {property.Name} is {standIn.Value}: nobody has said what it is.";
                    }
                }
                else if (property.PropertyType == typeof(Sentence) || property.PropertyType == typeof(Sentence[]))
                {
                    _ = Ask(property, row);
                }
                else if (property.PropertyType == typeof(Picture) && Ask(property, row) == Pictures.Missing)
                {
                    // Reached for the substitute Pictures.Missing; a property that answers null is
                    // not reported.
                    yield return Pictures.LastMissing.Length > 0
                        ? $"There is no picture '{Pictures.LastMissing}'."
                        : $"{NameOf(row)}: its {property.Name} does not exist.";
                }
            }
        }
    }

    /// <summary>Those of each <c>X.All</c>, what the registry holds, and what players can ask for.</summary>
    private static IEnumerable<object> AllRows(Database db)
    {
        // Takes the static All arrays whose first element is of the type that declares them. Other
        // fields of that name drop out, as the one in ContentCheck itself does: its value is a
        // BindingFlags and no array.
        foreach (var type in typeof(Database).Assembly.GetTypes())
        {
            // The order of the tests matters: static fields of an open generic type can't be read,
            // so those types go first, and the length is tested before element 0 is fetched.
            if (type.ContainsGenericParameters || type.GetField("All", All) is not { IsStatic: true } field
                || field.GetValue(null) is not Array { Length: > 0 } rows || !type.IsInstanceOfType(rows.GetValue(0)))
            {
                continue;
            }

            foreach (object row in rows)
                yield return row;
        }

        foreach (var field in typeof(Database).GetFields(All))
        {
            if (field.IsStatic || field.GetValue(db) is not IEnumerable entries)
                continue;
            foreach (object entry in entries)
            {
                // Walking over a dictionary gives pairs, whose Value is the row; an entry without
                // such a property, as in a plain list, is taken itself. The test for CinderClass
                // then drops texts, numbers and the like.
                object? row = entry.GetType().GetProperty("Value")?.GetValue(entry) ?? entry;
                if (row is CinderClass)
                    yield return row;
            }
        }

        // The input actions hang on the player template, one step deeper than the loop above goes.
        foreach (var action in db.playerTemplate.inputActions)
            yield return action;
    }

    /// <summary>What methods answer for an ID that they don't know.</summary>
    [GeneratedRegex(@"<[A-Z]\w*\.\w+>")]
    private static partial Regex StandIn();

    /// <summary>Null for what makes sense only in a run.</summary>
    private static object? Ask(PropertyInfo property, object row)
    {
        try
        {
            // Reflection wraps what a getter throws in a TargetInvocationException, so a property
            // that needs a running game ends as null and does not stop the check.
            return property.GetValue(row);
        }
        catch (TargetInvocationException)
        {
            return null;
        }
    }

    private static string NameOf(object row)
    {
        // Takes the first enum property whose name ends in id, in capitals or not. A class without
        // one is named by its type alone.
        var id = Array.Find(
            row.GetType().GetProperties(),
            static property => property.PropertyType.IsEnum && property.Name.EndsWith("id", StringComparison.OrdinalIgnoreCase));
        return $"{row.GetType().Name} {id?.GetValue(row)}";
    }

    /// <summary>Not every row is asked for everything.</summary>
    private static bool IsAsked(object row, string about) => (row, about) switch
    {
        (CreatureBodyProfile body, nameof(CreatureBodyProfile.Description)) => body.canBeChosenDuringGameSetup,
        (CreatureBodyProfile body, nameof(CreatureBodyProfile.ToUnlock) or nameof(CreatureBodyProfile.ToUnlockSentenceForQuasiModalCanvas)) =>
            body.relatedTaskID_characterUnlock != TaskID.Null,
        (CharacterClass characterClass, nameof(CharacterClass.ToUnlockSentenceForQuasiModalCanvas)) => characterClass.relatedTaskID_weaponUnlock != TaskID.Null,
        (CreatureTemplate { id: CreatureTemplateID.Custom }, _) => false, // heroes are called by their players' names
        // Only special runs are explained.
        (GameMode { id: GameModeID.ClassicEndless }, nameof(GameMode.Subtitle) or nameof(GameMode.SmallDescription)
            or nameof(GameMode.RightPanelSubtitle)) => false,
        (PotionReward, nameof(Reward.Name)) or (SimpleItemStruct, nameof(InventoryItemStruct.BaseFlavourString)) => false, // the potion says it
        (LanguageString, _) => false,
        (ItemModifier, _) => false, // the amount is part of the words
        (_, nameof(CinderClass.JsonString)) => false,
        _ => true,
    };

    #endregion

    /// <summary>
    /// Names texts that must exist, whether they do or not; Rows keeps those that the database
    /// lacks. A key that code builds from an ID has to be listed here to be checked, unless a
    /// property of a row already answers with its text.
    /// </summary>
    private static IEnumerable<string> NeededTexts()
    {
        foreach (var option in new Options().All.Where(static option => option.group != OptionGroup.General && option.PlainWords == null))
        {
            foreach (string text in option.AllDescriptionIDs.Prepend(option.FullTitleID))
                yield return text;
        }

        foreach (var row in WeaponRow.All)
        {
            foreach (var element in row.elements)
            {
                // With Sword_Fire as the base, this asks for Sword_Fire_Name,
                // Sword_Fire_Description and Sword_Fire_Flavour_Tier1. Loot also needs names for
                // tier 1 and rarity 1; other tiers and rarities are not asked for.
                string text = row.TextIDOf(element.elementID);
                yield return text + "_Name";
                yield return text + "_Description";
                yield return text + "_Flavour_Tier1";
                if (row.isLoot)
                    yield return text + "_Names_Tier1_Rarity1";
            }

            // Turns the item's ID into the key of its type: Weapon_Sword would become
            // ItemType_Sword.
            if (row.isLoot)
                yield return row.itemID.ToString().Replace("Weapon_", "ItemType_");
        }

        foreach (var offering in OfferingProfile.All)
            yield return $"Offering_{offering.offeringID}_Flavour1"; // its scene goes on when that has been read

        foreach (var type in Enum.GetValues<EnemyType>())
        {
            if (type != EnemyType.Null)
                yield return type.PluralID;
        }

        foreach (var library in Library.All.Where(static library => library.StringID.HasLength()))
            yield return library.StringID;
    }

    private static IEnumerable<string> NeededPictures()
    {
        foreach (var row in WeaponRow.All)
        {
            if (row.picture.Length == 0)
                continue;
            foreach (var element in row.elements)
            {
                // For a forged weapon PicturesOf turns the one picture into a list of names, and
                // each of them is needed.
                foreach (string picture in row.isForged ? WeaponFinish.PicturesOf(row.PictureOf(element.elementID)) : [row.PictureOf(element.elementID)])
                    yield return picture;
            }
        }

        foreach (var template in CreatureTemplate.All)
        {
            // One picture in the figure's folder is enough. If there is none, the folder's own
            // name is passed on, and Rows reports it as a missing picture. The slash matters:
            // without it, hero/cat would be satisfied by hero/cat_beast/torso.
            if (template.figure is { } figure && !Pictures.Names.Any(name => name.StartsWith(figure.folder + "/", StringComparison.Ordinal)))
                yield return figure.folder;
            // The template's own figure comes first, then that of its body; a main enemy with
            // neither is passed over.
            if (template.isMainEnemy && (template.figure ?? CreatureBodyProfile.Get(template.creatureBodyID)?.figure) is { } look)
                yield return look.folder + "/crest"; // of elites
        }
    }

    /// <summary>Settings that only the option files offer.</summary>
    private static readonly string[] settingsWithoutPage = [nameof(Options.speechVolume), nameof(Options.touchscreen_movement_sliderThreshold)];

    /// <summary>
    /// A setting counts as reachable when its field is among those that WordsInCode.FieldsIn finds
    /// in the types of the pages. A new option in a group other than General, and without
    /// PlainWords, has to be used there or be named in settingsWithoutPage.
    /// </summary>
    private static IEnumerable<string> Settings()
    {
        var options = new Options();
        // A nested type is judged by the type around it, so what a page keeps in nested helpers
        // counts as part of the page.
        var onPages = typeof(Category).Assembly.GetTypes().Where(static type => IsPage(type.DeclaringType ?? type))
            .SelectMany(WordsInCode.FieldsIn).ToHashSet();
        return typeof(Options).GetFields().Where(field => field.GetValue(options) is Option { PlainWords: null, group: not OptionGroup.General }
                && !onPages.Contains(field) && !settingsWithoutPage.Contains(field.Name))
            .Select(static field => $"The setting '{field.Name}' is on no page: nobody can change it.");

        static bool IsPage(System.Type type) =>
            type.IsSubclassOf(typeof(Category)) || type.IsSubclassOf(typeof(Action)) || type == typeof(TouchscreenConfigurator);
    }

    private static IEnumerable<string> Actions(Database db)
    {
        var (actions, keyboard) = (db.playerTemplate.inputActions, new KeyboardProfile(default));
        return
        [
            .. Enum.GetValues<InputActionID>().Where(id => id != InputActionID.Null && !actions.Exists(action => action.id == id))
                .Select(static id => $"InputActionID.{id} has no row."),
            .. actions.Where(action => action.keyCodeCanBeRemapped && keyboard.GetKeyCodeBinding(action.id) == null)
                .Select(static action => $"InputActionID.{action.id} has no key, and players can't choose one."),
        ];
    }

    private static IEnumerable<string> Weapons()
    {
        foreach (var shot in Enum.GetValues<ProjectileID>())
        {
            if (shot != ProjectileID.Null && ProjectileProfile.Get(shot) == null)
                yield return $"The shot {shot} has no row: whoever shoots it never shoots.";
        }

        foreach (var itemID in Enum.GetValues<InventoryItemID>())
        {
            // The prefix is what marks an item as a weapon here, so a weapon whose ID begins
            // otherwise would escape this test.
            if (itemID.ToString().StartsWith("Weapon_", StringComparison.Ordinal) && WeaponRow.Get(itemID) == null)
                yield return $"{itemID} has no row.";
        }

        foreach (var row in WeaponRow.All)
        {
            // The two must agree: loot in no pool gives true != false and the first message, and a
            // weapon in a pool that is no loot gives false != true and the second.
            if (row.isLoot != Array.Exists(Ruleset.All, ruleset => ruleset.WeaponPool.Contains(row.itemID)))
            {
                yield return row.isLoot
                    ? $"{row.itemID} is in the weapon pool of no ruleset: nobody will find it."
                    : $"{row.itemID} is no loot, but in a weapon pool.";
            }
        }
    }

    private static IEnumerable<string> Charms() => Enum.GetValues<InventoryItemID>()
        .Where(static id => id.IsRune() && id.ItemType() == InventoryItemType.Null && id != InventoryItemID.Rune_RuneOfCloaking) // which is not made any more
        .Select(static id => $"{id} is not among {nameof(Database)}.{nameof(Database.simpleItemIDs)}: nobody can have it.");

    private static IEnumerable<string> Offerings() => OfferingEffect.All.Where(static effect => effect.Amount == 0)
        .Select(static effect => $"What {effect.OfferingID} adds is neither attack power nor health: {nameof(OfferingEffect)} has no words for it.");

    private static IEnumerable<string> Creatures(Database db)
    {
        foreach (var id in Enum.GetValues<CreatureTemplateID>())
        {
            if (id != CreatureTemplateID.Null && CreatureTemplate.Get(id) == null)
                yield return $"{id} has no row.";
        }

        foreach (var template in CreatureTemplate.All)
        {
            // One ruleset that lists the enemy is enough, and those that can't level up are not
            // expected in any.
            if (template.IsEnemyThatCanLevelUp && !Array.Exists(Ruleset.All, ruleset => ruleset.GrowingEnemies.Contains(template.id)))
                yield return $"{template.id} is among the enemies of no ruleset: nobody will meet it.";
            // Asked for each template, so a body without remains that three templates share gives
            // three findings.
            if (!db.HasRemains(template.creatureBodyID))
                yield return $"The body {template.creatureBodyID} leaves nothing behind when {template.id} dies.";
        }
    }

    private static IEnumerable<string> Rooms(Database db)
    {
        // Collects the classes in use: for each kind, that of its record and that of the object
        // the registry has for it. A kind whose object the registry doesn't know makes this throw,
        // so both have to be added together.
        var classesOfThings =
            RoomObjectKind.All.SelectMany(kind => (Type[])[kind.NewRecord(default).GetType(), db.GetDungeonRoomObject(kind.id)!.GetType()]).ToHashSet();
        // Where a ruleset has just a total, it is taken to use a list from its beginning: with
        // totals of 8 and 12, Skip(12) leaves the thirteenth entry and those after it. Curses and
        // room modifiers are compared by the value of their ID, so the newest one stands for
        // itself and those below it. An entry put in the middle of such a list or enum would
        // therefore shift what the rulesets cover.
        return
        [
            .. Enum.GetValues<DungeonRoomObjectID>().Where(static id => id != DungeonRoomObjectID.Null && RoomObjectKind.Get(id) == null)
                .Select(static id => $"DungeonRoomObjectID.{id} has no {nameof(RoomObjectKind)}."),
            .. typeof(DungeonRoomObject).Assembly.GetTypes()
                .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(DungeonRoomObject)) || type.IsSubclassOf(typeof(DungeonRoomObjectStruct)))
                    && !classesOfThings.Contains(type))
                .Select(static type => $"{type.Name} belongs to no {nameof(RoomObjectKind)}: no room can have it."),
            .. Forgotten(static id => TrapStruct.IsTrap(id), static (DungeonRoomObjectID id, Ruleset ruleset) => ruleset.GetTrapGroup(id) != null),
            .. Forgotten(static _ => true, static (DungeonRoomSkinID id, Ruleset ruleset) => ruleset.RoomSkins.Contains(id)),
            .. Forgotten(static _ => true, static (LockedAreaID id, Ruleset ruleset) => ruleset.LockedAreas.Contains(id)),
            .. Forgotten(static id => OfferingProfile.Get(id) != null, static (OfferingID id, Ruleset ruleset) => Array.Exists(
                ruleset.Offerings, group => Array.Exists(group.offerings, entry => entry.OfferingID == id))),
            .. VesselExtension.All.Skip(Ruleset.All.Max(static ruleset => ruleset.TotalPotionEffects))
                .Select(static extension => $"{extension.id} is in no ruleset: no potion will do it."),
            .. db.demonStatueMysteryRewards.Skip(Ruleset.All.Max(static ruleset => ruleset.TotalMysteryRewards))
                .Select(static reward => $"{reward.RewardID} is in no ruleset: no statue will grant it."),
            .. db.demonStatueBonusRewards.Skip(Ruleset.All.Max(static ruleset => ruleset.TotalBonusRewards))
                .Select(static reward => $"{reward.RewardID} is in no ruleset: no statue will add it."),
            .. Forgotten(static _ => true, static (CurseID id, Ruleset ruleset) => ruleset.NewestCurse >= id),
            .. Forgotten(static _ => true, static (RoomModifierID id, Ruleset ruleset) => ruleset.NewestRoomModifier >= id),
        ];

        // Reports the IDs of one enum that isIn finds in no ruleset; a single ruleset that has the
        // ID is enough. The value 0 is left out, and isDrawn leaves out IDs that no ruleset is
        // expected to have, such as room objects that are no traps.
        IEnumerable<string> Forgotten<T>(Predicate<T> isDrawn, Func<T, Ruleset, bool> isIn) where T : struct, Enum =>
            Enum.GetValues<T>().Where(id => !id.Equals(default(T)) && isDrawn(id) && !Array.Exists(Ruleset.All, ruleset => isIn(id, ruleset)))
                .Select(static id => $"{typeof(T).Name}.{id} is in no ruleset: no room will have it.");
    }
}
