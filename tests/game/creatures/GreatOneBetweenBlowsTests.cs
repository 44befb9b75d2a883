/*
 * Sets a great one with his AI off before a hero and looks at what players can read from him
 * between blows: the struggle for his weapon, his burning eyes, his health bar. The set-up leaves
 * the hero on his left and lets both settle for half a second. The tests then put him into a state
 * directly and watch the following frames.
 */
namespace Cindervale.Tests;

/// <summary>What one sees of one of the great while he doesn't strike.</summary>
public sealed class GreatOneBetweenBlowsTests : GameTest
{
    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#.....e....#", "############"];

    private CreatureBody great = null!;
    private Creature hero = null!;

    [SetUp]
    public void Meet()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e') - new Vector2(4f, 0f), isPlayed: true);
        great.FacePositionXImmediately(hero.body!.CenterPointPosition.X);
        Run(seconds: 0.5f);
    }

    /// <summary>Players learn that they may strike as long as his weapon stands in the floor, or a shield has thrown it behind him.</summary>
    [Test]
    public void WhileHeIsOpenHeFightsForHisWeapon([Values] bool isParried)
    {
        const float Another = 20f; // degrees
        if (isParried)
            great.motion.BeParried(hero.body!.CenterPointPosition.X);
        else
            great.creature.ai.LoseBalance();
        // Read after he has been opened, and cut by 0.1 s so that the loop ends before he
        // recovers.
        float until = Clock.Time + great.creature.ai.OpenFor - 0.1f, last = LeanOfFace;
        int stances = 0;
        Run(seconds: 0.06f); // it flies up first
        for (; Clock.Time < until; Step())
        {
            var (blade, middle) = (great.creature.CurrentWeapon!.look.WorldBounds.Centre, great.CenterPointPosition);
            // He faces left. A parried blade has to be behind him, to the right of his middle;
            // otherwise it is before him and lower than his middle.
            Assert.That(isParried ? blade.X > middle.X : blade.X < middle.X && blade.Y < middle.Y, $"{blade - middle}");
            // Compared with the last counted stance, not the last frame, so slow turns add up: 0,
            // 12, 24 counts once, at 24.
            if (MathF.Abs(LeanOfFace - last) > Another)
                (last, stances) = (LeanOfFace, stances + 1);
        }

        Assert.That(stances, Is.AtLeast(2));
    }

    private float LeanOfFace => great.puppet!.Body.LocalAngle + great.puppet[PuppetPart.Head]!.LocalAngle;

    [Test]
    public void HisEyesBurnFromHisFirstRoarOn()
    {
        var record = great.CreatureStruct;
        // Just above two thirds: of 300 that is 201, and a blow of 30 would leave 171, below the
        // mark of 200.
        record.CurrentHealth = record.MaxHealth * 2 / 3 + 1;
        record.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(record.MaxHealth / 10, InventoryItemID.Weapon_Axe), null, default);
        Run(seconds: 0.2f);
        // The roar is due but the eyes are still dark, so they can't have burnt from the start.
        Assert.That((great.motion.WillRoar, EyesBurn), Is.EqualTo((true, false)));
        Run(seconds: 2f);
        Assert.That(EyesBurn);
    }

    private bool EyesBurn
    {
        get
        {
            var sprites = new List<Sprite>();
            great.headRenderer!.Object.GetAllBelow(sprites, alsoInactive: false);
            return sprites.Exists(static sprite => sprite is { Enabled: true, Picture.Name: "enemy/elite/burning_eyes" });
        }
    }

    [Test]
    public void HowHeFaresIsReadWhereverThePictureEnds()
    {
        // The view is moved right and down, which leaves him near its upper left corner, where a
        // bar over his head would be cut off.
        Camera.Main = Make("camera", great.CenterPointPosition + new Vector2(5f, -3.5f), new Camera { Size = 4f }).Get<Camera>();
        Run(seconds: 0.5f);
        var (view, bar) = (Camera.Main!.View, great.eliteHealthbar!.Area);
        Assert.That(view.Contains(great.CenterPointPosition));
        // Two opposite corners inside the view mean that the whole bar is.
        Assert.That(view.Contains(bar.Min) && view.Contains(bar.Max));
    }
}
