/*
 * Modes that narrow a run to certain enemies or to one kind of weapon. The shared base builds the
 * menu texts from the mode's ID and shows the best run as subtitle. The two sealed classes each
 * raise their own flag and answer with the IDs given to their constructor, where GameMode names no
 * restriction. Only the weapon mode also changes the party: when a run starts or starts again, it
 * swaps the weapons of offline players.
 */
namespace Cindervale;

/// <summary>A run with a rule of its own. Its texts are named after its ID.</summary>
public abstract class GameMode_Challenge(GameModeID id, string icon) : GameMode(id, icon)
{
    /// <summary>
    /// The ID is part of the text key: an ID printed as X needs the texts GameMode_X and
    /// GameMode_X_Description, so renaming it means renaming both.
    /// </summary>
    public override string Name => GetString($"GameMode_{id}");
    public override string Subtitle => GetSubtitle_EnemyOrWeaponChallenge();
    public override string SmallDescription =>
        $"{GetString($"GameMode_{id}_Description")}{Language.Current.singleSpace}{GetString("GameMode_HowFarCanYouMakeIt")}";
}

/// <summary>Nothing but one kind of enemy.</summary>
public sealed class GameMode_EnemyChallenge(GameModeID id, string icon, params CreatureTemplateID[] enemyCreatureTemplateIDs)
    : GameMode_Challenge(id, icon)
{
    /// <summary>
    /// The namespace is spelled out because the inherited property of the same name hides the type
    /// here.
    /// </summary>
    private static readonly RightPanelColorScheme colorScheme = Cindervale.RightPanelColorScheme.From(Color.Hex("#ff6a4a"));

    public override bool IsEnemyChallenge => true;
    public override CreatureTemplateID[] EnemyChallenge_EnemyCreatureTemplateIDs => enemyCreatureTemplateIDs;

    public override string RightPanelSubtitle => GetString("GameMode_EnemyChallenge");
    public override IRightPanelColorScheme RightPanelColorScheme => colorScheme;
}

/// <summary>Nothing but one kind of weapon.</summary>
public sealed class GameMode_WeaponChallenge(GameModeID id, string icon, InventoryItemID weaponTemplateItemID) : GameMode_Challenge(id, icon)
{
    private static readonly RightPanelColorScheme colorScheme = Cindervale.RightPanelColorScheme.From(Color.Hex("#7fc8ff"));

    public override bool IsWeaponChallenge => true;
    public override InventoryItemID WeaponChallenge_WeaponTemplateItemID => weaponTemplateItemID;

    /// <summary>Everybody gets the plainest of these weapons in place of what he has. Online, players keep theirs.</summary>
    public override void InitGameModeForGameStruct(GameStruct gameStruct)
    {
        if (gameStruct.IsOnlineCoop)
            return;
        foreach (var player in gameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { } creature)
                ReplaceWeapons(creature, gameStruct.netIDDatabase);
        }
    }

    private void ReplaceWeapons(CreatureStruct creature, NetIDDatabase netIDDatabase)
    {
        var inventory = creature.inventoryStruct;
        // Walks a copy, because removing an item changes the list itself.
        foreach (var itemNetID in inventory.itemNetIDs.ToArray())
        {
            // Nothing adjacent is equipped instead, since the new weapon is equipped at the end.
            // Shields and other things stay.
            if (netIDDatabase.GetInventoryItemStruct(itemNetID) is { IsWeapon: true })
                inventory.RemoveItemNetID(itemNetID, creature, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out _);
        }

        var elementID = InventoryItemProfile.Get(weaponTemplateItemID)?.DefaultElementID ?? ElementID.Physical;
        if (CreatureStruct.NewPlainItem(weaponTemplateItemID, elementID, game?.seedFactory_generic) is not { } weapon)
            return;
        // The inventory knows its things by net ID, so the weapon goes into the database before
        // the creature takes it up.
        netIDDatabase.InsertNewStruct(weapon, NetIDType.Master);
        creature.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
    }

    public override string RightPanelSubtitle => GetString("GameMode_WeaponChallenge");
    public override IRightPanelColorScheme RightPanelColorScheme => colorScheme;
}
