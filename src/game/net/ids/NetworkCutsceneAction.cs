/*
 * Cutscene steps in one byte; a default value means StartCutscene.
 */
namespace Cindervale;

public enum NetworkCutsceneAction : byte
{
    StartCutscene = 0,
    HurryDialogue = 1,
    VoteToSkip = 2,
    EndCutscene = 3,
    ManageCustomData = 10,
}
