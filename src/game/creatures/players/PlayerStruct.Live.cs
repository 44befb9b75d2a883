namespace Cindervale;

// Who stands behind the record.
public partial class PlayerStruct
{
    /// <summary>Who plays here; null for those on other machines.</summary>
    [NotSaved] public Player? player;

    public bool IsRemote => !player.Exists();

    /// <summary>The live creature, if there is one.</summary>
    public Creature? Creature => CreatureStruct?.creature;

    public HUD? HUD => player.Exists() && player.hud.Exists() ? player.hud : miniPlayerPanel.Exists() ? miniPlayerPanel : null;
    public bool IsUsingDynamicLoadout => weaponSelectorPrefs.LayoutID == WeaponSelectorLayoutID.Dynamic;

    /// <summary>What it says of his weapons' places; another number after each change.</summary>
    public int LoadoutVersion
    {
        get
        {
            var all = default(HashCode);
            all.Add((weaponSelectorPrefs.LayoutID, weaponSelectorPrefs.Dynamic_InventorySortBy, weaponSelectorPrefs.Grid_TotalRows,
                weaponSelectorPrefs.Grid_TotalColumns));
            foreach (var slot in weaponSelectorData.radial_slotDatas)
                all.Add(slot.itemNetID);
            foreach (var slot in weaponSelectorData.grid_slotDatas)
                all.Add(slot.itemNetID);
            return all.ToHashCode();
        }
    }

    public bool IsCaptainForGame(GameStruct gameStruct) => gameStruct.captainPlayerNetID == netID;

    /// <summary>What others read is made harmless where it is shown; the record keeps what was typed.</summary>
    public void SetName(string newName, bool createSystemChatMessage)
    {
        if (name == newName)
            return;
        if (createSystemChatMessage)
        {
            game.chatPanel.CreateSystemMessage(
                PartyNews.TextFor("Network_PlayerXChangedNameToY", "[x]", name).Replace("[y]", UIText.Plain(newName), StringComparison.Ordinal));
        }

        name = newName;
        Discretion.Introduce(name);
        Creature?.ShowName();
    }
}
