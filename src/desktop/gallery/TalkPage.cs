/*
 * Opens a room through TrainingPage, places a hero and the residents by the signs of the plan, and
 * lets key 1 start a short run of dialogue. Scene steps through its lines in the game's own
 * dialogue box, one for each time the player asks to go on, and closes the box after the last.
 */
namespace Cindervale.Desktop;

/// <summary>The residents of the keep, to be talked to, and what they say in scenes.</summary>
internal static class TalkPage
{
    private static readonly string[] plan =
    [
        "###################",
        "#.................#",
        "#.................#",
        "#.................#",
        "#....##....##.....#",
        "#.................#",
        "#.h.l.m.g.s.p.o.c.#",
        "###################",
        "###################",
    ];

    private static readonly Dictionary<char, CreatureTemplateID> residents = new()
    {
        ['l'] = CreatureTemplateID.NPC_LadyCindervale,
        ['m'] = CreatureTemplateID.NPC_Merchant,
        ['g'] = CreatureTemplateID.NPC_Guard,
        ['s'] = CreatureTemplateID.NPC_BlacksmithVedevare,
        ['p'] = CreatureTemplateID.NPC_Punisher,
        ['o'] = CreatureTemplateID.NPC_OldManMazaar,
        ['c'] = CreatureTemplateID.NPC_MrBigguns,
    };

    public static void Build() => TrainingPage.Open("talk", plan, static (ground, page) =>
    {
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        // Made before the residents, so that the loop can hand it the lady. The plan needs an 'l',
        // since the spoken lines are given her as their speaker.
        var scene = page.Add<Scene>();
        foreach (var (sign, cell) in ground.signs)
        {
            // A sign without a resident, such as the hero's 'h', is passed over.
            if (!residents.TryGetValue(sign, out var templateID))
                continue;
            var resident = ground.AddCreature(templateID, cell);
            if (sign == 'l')
                scene.lady = resident;
        }
    });

    /// <summary>Shows lines as scenes do.</summary>
    private sealed class Scene : Component
    {
        private static readonly (string Line, bool IsSaid, DialogueBoxColorProfile Colors)[] lines =
        [
            ("Convo_HomeRoomIntro_A1", true, DialogueBoxColorProfile.Default),
            ("Convo_HomeRoomIntro_B1", true, DialogueBoxColorProfile.Default),
            ("Convo_LadyC_D3", false, DialogueBoxColorProfile.Default),
            ("Convo_HomeRoomIntro_C2", true, DialogueBoxColorProfile.PurpleCurse),
            ("Convo_LadyC_D4", false, DialogueBoxColorProfile.PurpleCurse),
        ];

        public Creature lady = null!;
        private int next;

        public override void Frame()
        {
            var box = Game.Global.dialogueBox;
            // An open box holds the scene until its line is done and the player wants to proceed.
            // With no box open, only key 1 goes on.
            if (box.IsActive ? !box.IsDoneAndUserWantsToProceed : !Keys.WentDown(KeyCode.Digit1))
                return;
            if (box.IsActive)
                box.PlayAdvanceSound_Short();
            if (next == lines.Length)
            {
                next = 0;
                box.FadeOutDialogueBox();
                return;
            }

            // The first part is a key, which Database.TextOf turns into words. A line that is not
            // said goes to the overload without a speaker.
            var (line, isSaid, colors) = lines[next++];
            if (isSaid)
                box.ShowDialogue(lady, Database.TextOf(line), colors);
            else
                box.ShowDialogue(Database.TextOf(line), colors);
        }
    }
}
