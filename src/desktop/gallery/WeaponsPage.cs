/*
 * Opens a room through TrainingPage with a hero, an Armoury and four foes that can be called anew.
 * Foes keeps the four in a list: N replaces them, F switches their minds on or off, and S slows
 * time. The hero is healed in every frame, so that a trial can go on.
 */
namespace Cindervale.Desktop;

/// <summary>Every weapon against the same four foes: one who bears everything, one who strikes, one who shoots, one who flies.</summary>
internal static class WeaponsPage
{
    private static readonly string[] plan =
    [
        "################",
        "#..............#",
        "#..............#",
        "#..............#",
        "#............##.",
        "#...........r..#",
        "#....h..d.w..##.",
        "################",
        "################",
    ];

    /// <summary>
    /// Pairs and not a dictionary, because 'r' stands twice: archer and Zavivu start from the same
    /// cell.
    /// </summary>
    private static readonly (char Sign, CreatureTemplateID ID)[] foes =
    [
        ('d', CreatureTemplateID.Enemy_TrainingDummy), ('w', CreatureTemplateID.Enemy_CrescentWarrior), ('r', CreatureTemplateID.Enemy_Archer),
        ('r', CreatureTemplateID.Enemy_Zavivu),
    ];

    public static void Build() => TrainingPage.Open("weapons", plan, static (ground, page) =>
    {
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        page.Add(new Armoury { hero = hero, ground = ground });
        page.Add(new Foes { ground = ground, hero = hero });
    });

    private sealed class Foes : Component
    {
        public TrainingGround ground = null!;
        public Creature hero = null!;
        private readonly List<Creature> present = [];

        public override void FirstFrame() => Call();

        public override void Frame()
        {
            // Filled up before any key is looked at, and so also in the frames that return early
            // below.
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            if (Keys.WentDown(KeyCode.N))
                Call();
            if (Keys.WentDown(KeyCode.S))
                Clock.Scale = Clock.Scale < 1f ? 1f : 0.1f;
            if (!Keys.WentDown(KeyCode.F))
                return;
            // Each foe is switched by its own state. One that is gone gets false, whatever it had
            // before.
            foreach (var foe in present)
                foe.ai.Enabled = foe.Exists() && !foe.ai.Enabled;
        }

        /// <summary>They look on until they are told to fight.</summary>
        private void Call()
        {
            // Also called at the first frame, when the list is still empty. New foes come with
            // allowAI false, so after N they have to be woken by F again.
            foreach (var foe in present)
            {
                if (foe.Exists())
                    foe.ReturnCreatureToPool(reloadingScene: false);
            }

            present.Clear();
            foreach (var (sign, id) in foes)
            {
                // Only Zavivu is moved, one to the left and two on the Y axis, so that it does not
                // start inside the archer.
                present.Add(
                    ground.AddCreature(id, ground.CellOf(sign) + (id == CreatureTemplateID.Enemy_Zavivu ? new Vector2(-1f, 2f) : default), allowAI: false));
            }
        }
    }
}
