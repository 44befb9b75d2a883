namespace Cindervale;

// Who stands behind the record.
public partial class PlayerStruct
{
    /// <summary>Who plays here; null for those on other machines.</summary>
    [NotSaved] public Player? player;

    public bool IsLocal => player.Exists();
    public bool IsRemote => !player.Exists();

    /// <summary>The live creature, if there is one.</summary>
    public Creature? Creature => CreatureStruct?.creature;

    public HUD? HUD => player.Exists() && player.hud.Exists() ? player.hud : miniPlayerPanel.Exists() ? miniPlayerPanel : null;
    public bool IsUsingDynamicLoadout => weaponSelectorPrefs.LayoutID == WeaponSelectorLayoutID.Dynamic;
    public bool IsCaptainForGame(GameStruct gameStruct) => gameStruct.captainPlayerNetID == netID;

    /// <summary>What others read is made harmless where it is shown; the record keeps what was typed.</summary>
    public void SetName(string newName, bool createSystemChatMessage)
    {
        if (name == newName)
            return;
        name = newName;
        if (createSystemChatMessage)
            Unfinished.Note("the chat tells of new names");
        if (Creature is not { } creature || !creature.Exists())
            return;
        Unfinished.Note("names above heroes");
        HUD?.SetName(creature);
    }
}
