/*
 * Shows small animation components at work in a training room. The plan places everything by its
 * signs: Build turns each sign into a cell and scales it to a position. The exhibits move by their
 * own components once started, while Leaping throws its creature to and fro on a timer.
 */
namespace Cindervale.Desktop;

/// <summary>Each small animator with something to move, a ring of leaves, and a foe who leaps faster than the eye can follow.</summary>
internal static class AnimatorsPage
{
    // 1 to 4 the exhibits; h the hero among leaves; a and b the ends of the leap
    private static readonly string[] plan =
    [
        "###############",
        "#.............#",
        "#..1...2...3..#",
        "#.............#",
        "#.....4.......#",
        "#.............#",
        "#.h....a....b.#",
        "###############",
        "###############",
    ];

    /// <summary>
    /// The order counts: the first entry stands at sign 1 of the plan, the second at 2, and so on.
    /// A new entry needs a sign of its own there.
    /// </summary>
    private static readonly (string Picture, Action<SceneObject> Animate)[] exhibits =
    [
        ("prop/trap_ball_fire", static it => it.Add(new Rotator { speed = new Vector3(0f, 0f, 90f) })),
        ("portrait/kitten", static it => it.Add(new Scaler { scaleA = new Vector2(0.6f), duration = 0.8f, automaticPingPong = true }).BeginScaling()),
        ("weapon/katana", static it => it.Add(new LocalPositionLerper_Updatable
        {
            mode = LocalPositionLerperMode.ForChestFakeObject, positionA = it.LocalPosition, positionB = it.LocalPosition + Vector2.UnitY, duration = 1f,
        }).RestartLevitator()),
        ("prop/trap_ball_poison", static it => new SceneObject("shaken", it).Add(new Shaker { mode = ShakerMode.RampUp, maxAmount = 0.15f }).Shake(3f)),
    ];

    public static void Build() => TrainingPage.Open("animators", plan, static (ground, page) =>
    {
        for (int i = 0; i < exhibits.Length; i++)
        {
            // The position is set before Animate runs, because the katana takes its two ends from
            // where it stands by then.
            var exhibit = new SceneObject("exhibit", page) { Position = ground.CellOf((char)('1' + i)) * DungeonRoom.Scale };
            exhibits[i].Animate(exhibit);
            // The shaker sits on a child, so the picture goes there and the exhibit itself keeps
            // its place.
            Easel.Show(exhibit.ChildCount > 0 ? exhibit.Child(0) : exhibit, exhibits[i].Picture, Vector2.Zero, SortingLayers.RoomFront);
        }

        var leaves = DynamicObjectSpinner.Take(ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true), parentProjectile: null);
        for (int i = 0; i < LeafShieldBehaviour.MaxLeaves; i++)
            leaves.AddLeaf();
        page.Add(new Leaping
        {
            leaper = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('a'), allowAI: false),
            width = (ground.CellOf('b') - ground.CellOf('a')).X * DungeonRoom.Scale,
        });
    });

    /// <summary>There and back again, head over heels.</summary>
    private sealed class Leaping : Component
    {
        private const float Pause = 1.5f; // seconds

        public Creature leaper = null!;
        public float width;
        private float untilLeap = Pause;

        public override void Frame()
        {
            untilLeap -= Clock.Delta;
            // While there is no body the timer stays below 0, and the leap follows in the first
            // frame that has one.
            if (untilLeap > 0f || leaper.body is not { } body)
                return;
            untilLeap = Pause;
            var from = body.Object.Position;
            body.Object.Position += new Vector2(width, 0f);
            // The turned sign makes the next leap lead back: from a to b, then from b to a.
            width = -width;
            TeleportTrail.Show(body, from);
            body.spinner.Spin();
        }
    }
}
