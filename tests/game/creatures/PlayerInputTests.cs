/*
 * Feeds keys and a pad through the simulated devices and reads what heroes, weapons and menus make
 * of them. The setup gives the first human player a hero in a small hall. A key stays down until
 * it is released, and only the frames in between carry it to the player and on to the body, so a
 * test presses, runs frames and then looks. Watcher and Screen are small helpers that count
 * requests and take input away from the hero.
 */
namespace Cindervale.Tests;

/// <summary>Real keys, and what becomes of them.</summary>
public sealed class PlayerInputTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static Player Player => Game.humanPlayers[0];

    [SetUp]
    public void EnterRoom()
    {
        ground = TrainingGround.Hall("#....h.....#", height: 3);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// The release comes after the last frame, so the game first notices it in the next step.
    /// </summary>
    private void Hold(KeyCode key, float seconds)
    {
        Engine.Devices.Hold(key);
        Run(seconds);
        Engine.Devices.Release(key);
    }

    [Test]
    public void KeysWalkAndJumpInTheFrameOfThePress()
    {
        float from = hero.body!.Object.Position.X;
        Hold(KeyCode.D, seconds: 0.5f);
        // Lets the release reach the body before the place is noted where he should stay.
        Step(2);
        float east = hero.body.Object.Position.X;
        Assert.That(east - from, Is.GreaterThan(1.5f));
        Run(seconds: 0.2f);
        Assert.That(hero.body.Object.Position.X, Is.EqualTo(east).Within(0.05f), "he stops with the key");

        Engine.Devices.Hold(KeyCode.Space);
        // A single frame, since the jump must not lag behind the press.
        Step();
        Assert.That(hero.body.thisRigidbody.Velocity.Y, Is.GreaterThan(8f));
    }

    [TestCase(KeyCode.Space, TestName = "Whoever has a foe on his head in a shaft can leap out")]
    [TestCase(KeyCode.Left, TestName = "Whoever has a foe on his head in a shaft can slay him")]
    public void NobodyIsHeldInAShaft(KeyCode key)
    {
        hero.ReturnCreatureToPool(reloadingScene: false);
        // The shaft is one cell wide and the foe starts two cells above the hero, so he drops onto
        // his head and shuts the only way out.
        ground = new TrainingGround("#########", "#.......#", "#.......#", "#.......#", "####e####", "####.####", "####h####", "#########");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false);
        Run(seconds: 1f);
        Assert.That(foe.body!.IsStandingOnEnemy);
        // The mouth of the shaft is the top of row 3, at 2 * 3 + 1 = 7. Up to 50 short presses,
        // 7.5 seconds in all, each released again so that the next counts as new. It ends early
        // once the foe is slain or the hero is out.
        for (int i = 0; i < 50 && foe.Exists() && hero.body!.CenterPointPosition.Y < 2f * ground.CellOf('e').Y + 1f; i++)
        {
            Hold(key, seconds: 0.05f);
            Run(seconds: 0.1f);
        }

        Assert.That(!foe.Exists() || hero.body!.CenterPointPosition.Y > 2f * ground.CellOf('e').Y + 1f);
    }

    [Test]
    public void HeldAttackStrikesOnlyAfterANewPressOnceTheShieldIsDown()
    {
        Player.holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        int strikes = 0;
        // Counts the frames in which an attack is asked for, not the blows that come of it.
        var watcher = new SceneObject("Watcher").Add(new Watcher { Look = () => strikes += hero.body!.requests.attackIsDown ? 1 : 0 });
        Engine.Devices.Hold(KeyCode.Left);
        Step(3);
        Assert.That(strikes, Is.EqualTo(3), "held counts as pressed again and again");

        // Put back while the key is still down. Without a new press the flag stays false, and
        // holding on must no longer ask for an attack.
        Player.holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        strikes = 0;
        Step(3);
        Assert.That(strikes, Is.Zero);
        // It looks at this hero in every frame, so it goes before the test ends.
        watcher.Object.Destroy();
    }

    [Test]
    public void NumbersAndArrowsChangeWeapons()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        Camera.Main = Make("camera", hero.body!.Object.Position).Add(new Camera());
        Step(2);

        // A set, because it doesn't matter which number brings which weapon, only that the two
        // differ.
        var held = new HashSet<InventoryItemID>();
        foreach (var key in new[] { KeyCode.Digit1, KeyCode.Digit2 })
        {
            Press(key);
            Step();
            held.Add(hero.CurrentWeapon!.itemID);
        }

        Assert.That(held, Has.Count.EqualTo(2));
        var before = hero.CurrentWeapon!.itemID;
        Press(KeyCode.Down);
        Step();
        Assert.That(hero.CurrentWeapon!.itemID, Is.Not.EqualTo(before), "the next one");

        // Now the weapon in hand is junk and the other isn't, so one more press has to lead back
        // to the one held before.
        hero.CurrentWeapon.itemStruct!.SetItemMark(ItemMark.Junk);
        Press(KeyCode.Down);
        Step();
        Assert.That(hero.CurrentWeapon!.itemID, Is.EqualTo(before), "away from what has no place among the others");
    }

    [Test]
    public void APadSteersTheSecondPlayer()
    {
        // The pad is there for two frames before the second hero joins, so that it can be his.
        var pad = Engine.Devices.AttachPad("Xbox Wireless Controller");
        Step(2);
        var friend = ground.AddHero(CreatureBodyID.Dog, ground.CellOf('h') + Vector2.UnitX, isPlayed: true);
        Run(seconds: 0.3f);
        // Both places are noted, as the stick has to move the friend and leave the first hero
        // where he is.
        float from = friend.body!.Object.Position.X, hisFrom = hero.body!.Object.Position.X;
        pad.Hold(PadControl.LeftStickRight);
        Run(seconds: 0.4f);
        Assert.That(friend.body.Object.Position.X - from, Is.GreaterThan(1f));
        Assert.That(hero.body.Object.Position.X, Is.EqualTo(hisFrom).Within(0.05f));
    }

    [Test]
    public void AScreenKeepsInputFromTheHero()
    {
        var screen = new Screen { IsShown = true };
        Game.SetInputTaker(InputOrder.AlertBox, screen);
        float from = hero.body!.Object.Position.X;
        Hold(KeyCode.D, seconds: 0.3f);
        Assert.That(hero.body.Object.Position.X, Is.EqualTo(from).Within(0.05f));
        Assert.That(screen.Heard, Is.GreaterThan(0));

        // The screen is still registered as a taker but now answers no, so Escape gets through to
        // the game, opens the pause menu and stops the clock.
        screen.IsShown = false;
        Hold(KeyCode.Escape, seconds: 0.05f);
        Assert.That(Database.gameState_usingMiniPauseMenu.IsOnStack);
        Assert.That(Clock.Scale, Is.Zero);
    }

    /// <summary>Looks between the players and the bodies.</summary>
    private sealed class Watcher : Component
    {
        public Callback Look = null!;

        public override void Frame() => Look();
    }

    private sealed class Screen : ITakesInput
    {
        public bool IsShown;
        public int Heard;

        public bool TakesInputFrom(Player player) => IsShown;
        /// <summary>
        /// Tells the test that the input really came here, and wasn't just lost on its way to the
        /// hero.
        /// </summary>
        public void ProcessInputForPlayer(Player player) => Heard++;
    }
}
