/*
 * Gives a couch player the name typed into a text buffer that belongs to the game. ExecuteAction
 * cleans the buffer, falls back to a default name, then writes the result to the player's record
 * and saves it.
 */
namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Typed for whichever player is being named.</summary>
    public readonly CustomString customString_couchCoopPlayerName = new(StringConsts.CreatureNameMaxLength) { stringID_header = "COMMON_Name" };
}

/// <summary>A player on the couch takes the name that was typed. Without one he is "Player 2" again.</summary>
public sealed class Action_SetCouchCoopPlayerName(Player player) : Action
{
    public override string ConfirmTextForInputPrompt => GetString("COMMON_Edit") + Language.Current.threeDots;
    public override string DescriptionForInputPrompt => GetString("Option_EditNameForPlayerX").Replace("[x]", $"{player.HumanPlayerNumber_1234}");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    public override void ExecuteAction()
    {
        var typed = game.customString_couchCoopPlayerName;
        // Trimmed before the test for emptiness, so a name of nothing but spaces counts as none
        // and gets the default.
        typed.SetStringAndTrimIfNeeded(typed.theString.Trim());
        if (typed.IsNullOrEmpty)
            typed.SetStringAndTrimIfNeeded(player.DefaultNameForCouchCoop);
        if (player.playerStruct is not { } record)
            return;
        // The copy changes only the name and keeps the other remembered values. It has to be
        // stored before the save below.
        record.lastUsedPlayerInfo = record.lastUsedPlayerInfo with { couchCoopPlayerName = typed.theString };
        record.SetName(typed.theString, createSystemChatMessage: false);
        game.account.SaveAndCommitLastUsedHumanPlayerInfos();
    }
}
