/*
 * Plays melee weapons frame by frame in a small hall and checks when a blow falls, whom it
 * reaches, how the struck give way, what a shield stops, where a katana carries its hero and what
 * a pooled weapon keeps. The hall, the camera and a hero with an axe are built anew before a test,
 * which then adds a foe at a measured distance, presses attack and lets simulated time pass. Many
 * tests go through a helper that returns as the blade comes down, so that what they measure starts
 * from a known moment. Positions are written directly, often with a short run afterwards to let
 * the bodies settle.
 */
namespace Cindervale.Tests;

public sealed class MeleeWeaponTests : GameTest
{
    private const float Frame = 1f / 60f;

    private TrainingGround ground = null!;
    private Creature hero = null!;

    /// <summary>
    /// Looked up through the hero at the moment of use, so it follows when a test puts another hero
    /// into the field.
    /// </summary>
    private CreatureBody Body => hero.body!;
    /// <summary>
    /// The cast throws if the hero holds anything but a melee weapon.
    /// </summary>
    private MeleeWeapon Blade => (MeleeWeapon)hero.CurrentWeapon!;

    [SetUp]
    public void EnterRoom()
    {
        ground = TrainingGround.Hall("#..h..f..#", height: 3);
        Camera.Main = Make("camera", new Vector2(10f, 3f), new Camera { Size = 8f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// A call stands for one press: the test of a press during the return relies on it bringing one
    /// blow, though nothing here clears the flags again.
    /// </summary>
    private static void Attack(Creature creature) => creature.body!.requests.attackIsDown = creature.body.requests.attackIsDown_LEGIT = true;

    /// <summary>
    /// The foe enters at a free cell and is then moved to the hero's height at the given distance,
    /// negative being west. His AI is off, so he strikes when a test calls Attack for him.
    /// </summary>
    private Creature AddFoe(float distance)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        foe.body!.Object.Position = Body.Object.Position + new Vector2(distance, 0f);
        Run(seconds: 0.2f);
        return foe;
    }

    /// <summary>Presses and waits until the blade comes down.</summary>
    private float SecondsToBlow(Creature creature)
    {
        var blade = (MeleeWeapon)creature.CurrentWeapon!;
        Attack(creature);
        int frames = 0;
        // A step is counted only while the blade is not yet down: four steps leave frames at 4,
        // and 3/60 = 0.05 s is returned. If it never comes down, the loop ends with frames at 61
        // and a whole second is returned, far from the times expected below.
        while (blade.meleeWeaponState != MeleeWeaponState.PauseBeforeReturningUp && frames++ < 60)
            Step();
        return (frames - 1) * Frame;
    }

    [Test]
    public void FoesDrawBackLongerThanHeroes()
    {
        // 0.05 s are 3 frames, but 0.0875 s are 5.25, which no whole number of frames can meet.
        // Hence a little more than one frame of slack: for the foe both 5 and 6 pass.
        Assert.That(SecondsToBlow(hero), Is.EqualTo(0.05f).Within(1.1f * Frame));
        Assert.That(SecondsToBlow(AddFoe(distance: 5f)), Is.EqualTo(0.0875f).Within(1.1f * Frame));
    }

    /// <summary>Over the shoulder, from beside the knee, from behind the head; after a pause from the beginning.</summary>
    [Test]
    public void BlowsThatFollowEachOtherDifferAndEachIsSeenInTheFrameOfItsKey()
    {
        // Height of the blade's tip over the hero's centre: the point at the blade's length along
        // the hold's own Y axis, taken into the world. Positive is above him.
        float Seen() => Blade.hold.ToWorld(new Vector2(0f, Blade.row.length)).Y - Body.CenterPointPosition.Y;
        var heights = new List<float>();
        // The time left after each of four blows. Short pauses let the next blow carry on the
        // series; the full second after the third makes the fourth begin it again, which is why it
        // is compared with the first.
        foreach (float pause in (ReadOnlySpan<float>)[0.1f, 0.1f, 1f, 0f])
        {
            Attack(hero);
            // Measured on both sides of a single step, so the blade has to jump in the very frame
            // after the press.
            float before = Seen();
            Step();
            Assert.That(MathF.Abs(Seen() - before), Is.GreaterThan(0.1f));
            Step(2);
            heights.Add(Seen());
            Run(0.1f + pause);
        }

        Assert.That(heights.ConvertAll(static height => height > 0f), Is.EqualTo(new[] { true, false, true, true }), string.Join(", ", heights));
        Assert.That(heights[3], Is.EqualTo(heights[0]).Within(0.05f));
    }

    // The wall stands at 17 units, and he is a unit wide.
    [TestCase(12f, 0.45f, TestName = "whoever is struck is seen to give way, and comes back")]
    [TestCase(16.4f, 0.1f, TestName = "but never into a wall")]
    public void Recoil(float x, float way)
    {
        var foe = AddFoe(distance: 5f);
        foe.body!.Object.Position = foe.body.Object.Position with { X = x };
        // The hero stands to the west, so giving way means moving east, toward the wall. From x =
        // 16.4 half a unit of body reaches to 16.9, which leaves the 0.1 expected in the second
        // case.
        Body.Object.Position = foe.body.Object.Position - new Vector2(1.5f, 0f);
        Run(seconds: 0.2f);
        // How far the puppet's body is from the puppet's own object, so a shift of the creature as
        // a whole does not count.
        float Seen() => foe.body.puppet!.Body.Position.X - foe.body.puppet.Object.Position.X;
        float stood = foe.body.Object.Position.X, farthest = 0f;
        Game.seedFactory_generic.InitSeedFactory(1); // a critical blow throws further
        SecondsToBlow(hero);
        // Twelve frames are 0.2 s; the peak is kept because the offset grows and shrinks again
        // within the test.
        for (int i = 0; i < 12; i++)
        {
            Step();
            farthest = MathF.Max(farthest, Seen());
        }

        Assert.That(farthest, Is.EqualTo(way).Within(0.08f));
        Assert.That(foe.body.Object.Position.X, Is.EqualTo(stood).Within(0.1f), "his body hardly moves");
        Run(seconds: 0.3f);
        Assert.That(Seen(), Is.EqualTo(0f).Within(0.02f));
    }

    [Test]
    public void APressDuringTheReturnBringsExactlyOneMoreBlow()
    {
        SecondsToBlow(hero);
        Attack(hero);
        int blows = 0;
        // The first blow is down at this moment. Starting from the present state keeps it out of
        // the count, which grows only on a change into the pause.
        var last = Blade.meleeWeaponState;
        for (int i = 0; i < 60; i++)
        {
            Step();
            if (Blade.meleeWeaponState == MeleeWeaponState.PauseBeforeReturningUp && last != MeleeWeaponState.PauseBeforeReturningUp)
                blows++;
            last = Blade.meleeWeaponState;
        }

        Assert.That((blows, last), Is.EqualTo((1, MeleeWeaponState.Up)));
    }

    // From the middle of the hero to the middle of the other; both are about a unit wide.
    [TestCase(1.1f, false, true, TestName = "an axe strikes who stands before its owner")]
    [TestCase(1.9f, false, true, TestName = "an axe strikes whom its arc of light touches")]
    [TestCase(3f, false, false, TestName = "an axe does not reach three units")]
    [TestCase(-1.1f, false, false, TestName = "an axe does not strike backwards")]
    [TestCase(1.1f, true, false, TestName = "heroes do not strike each other")]
    public void Reach(float distance, bool isFriend, bool isHurt)
    {
        var other = isFriend ? ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f')) : AddFoe(distance);
        // Needed for both: the friend has entered at a cell, and the foe has had 0.2 s in which to
        // shift.
        other.body!.Object.Position = Body.Object.Position + new Vector2(distance, 0f);
        Run(seconds: 0.1f);
        uint before = other.creatureStruct.CurrentHealth;
        SecondsToBlow(hero);
        Step();
        Assert.That(other.creatureStruct.CurrentHealth < before, Is.EqualTo(isHurt));
    }

    [TestCase(InventoryItemID.Weapon_Axe)]
    [TestCase(InventoryItemID.Weapon_Bow)]
    public void ABlowInTheMiddleOfASomersaultLandsInFront(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, ElementID.Physical);
        var foe = AddFoe(distance: 1.3f);
        // A static body neither falls nor is pushed, so he stays in the air where he is put beside
        // the leaping hero.
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        // Strikes 1, 4, 7, 10 and 13 frames into the leap, to meet different angles of the
        // somersault. The second of rest and the refilled health keep one round from touching the
        // next.
        for (int wait = 1; wait < 16; wait += 3)
        {
            Run(seconds: 1f);
            foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            Body.requests.jump = true;
            Step(wait);
            foe.body.Object.Position = Body.Object.Position + new Vector2(1.3f, 0.3f);
            Attack(hero);
            Run(seconds: 0.15f);
            Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(foe.creatureStruct.MaxHealth), $"after {wait} frames");
        }
    }

    // Rooms are full of shafts, one cell wide.
    [TestCase(0f, 1.65f, TestName = "an axe strikes who stands on its owner's head")]
    [TestCase(0f, -1.65f, TestName = "an axe strikes who is stood upon")]
    public void ReachUpAndDown(float x, float y)
    {
        var foe = AddFoe(distance: 5f);
        // Both hang still, or gravity and the pressure of one body on the other would change the
        // 1.65 units before the blow. The hero is lifted by 2 to make room for a foe beneath him.
        hero.body!.thisRigidbody.Kind = foe.body!.thisRigidbody.Kind = BodyKind.Static;
        Body.Object.Position += new Vector2(0f, 2f);
        foe.body.Object.Position = Body.Object.Position + new Vector2(x, y);
        Run(seconds: 0.1f);
        uint before = foe.creatureStruct.CurrentHealth;
        SecondsToBlow(hero);
        Step();
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(before));
    }

    [Test]
    public void ARaisedShieldStopsTheBlowAndThrowsBothBack()
    {
        var foe = AddFoe(distance: 1.1f);
        ProjectileTests.RaiseShield(ground, foe);
        uint before = foe.creatureStruct.CurrentHealth;
        SecondsToBlow(hero);
        Assert.That(foe.creatureStruct.CurrentHealth, Is.EqualTo(before));
        // The foe stands to the east, so a negative speed is a throw back to the west.
        Assert.That(Body.thisRigidbody.Velocity.X, Is.Negative);
    }

    // A leap goes on.
    [TestCase(InventoryItemID.Weapon_Scythe)]
    [TestCase(InventoryItemID.Weapon_Axe)]
    public void WhatAShieldHasStoppedIsOverButTheNextBlowIsNot(InventoryItemID weapon)
    {
        var foe = AddFoe(distance: 1.6f);
        ground.Arm(foe, weapon, ElementID.Physical);
        ProjectileTests.RaiseShield(ground, hero);
        // The record is an object shared with the creature, so later reads show his present
        // health.
        var record = hero.creatureStruct;
        uint Blocked() => record.Journal.GetPage(Game.currentGameStruct.CurrentRoomNumber).incomingHitsBlocked;
        Attack(foe);
        Engine.RunUntil(() => Blocked() > 0);
        // With the shield down, the rest of the stopped swing must do no harm for 0.4 s. The
        // second press must then hurt, which shows that the block ended one swing and not the
        // weapon's power to strike.
        hero.CurrentShield!.Lower();
        Run(seconds: 0.4f);
        Assert.That(record.CurrentHealth, Is.EqualTo(record.MaxHealth));
        Engine.RunUntil(() => !foe.CurrentWeapon!.IsBusySwinging);
        Attack(foe);
        Engine.RunUntil(() => hero.IsHurtAndAlive, withinSeconds: 1.5f);
    }

    [Test]
    public void AKatanaTakesItsHeroToMarkedFoes()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = AddFoe(distance: 4f);
        SecondsToBlow(hero);
        // The absolute value lets him arrive on either side of the foe, so his facing is checked
        // separately.
        Assert.That(MathF.Abs(Body.Object.Position.X - foe.body!.Object.Position.X), Is.EqualTo(1.1f).Within(0.15f));
        Assert.That(Body.IsFacingX(foe.body.Object.Position.X));
    }

    /// <summary>The foe has his back to the wall: every other time there is no room.</summary>
    [Test]
    public void AKatanaTakesNobodyIntoAWall()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        // Cells are two units wide and the first is centred on 0, so the hero starts at x = 6 and
        // the foe comes to 1.6. Half a unit of body then nearly touches the wall's face at 1.
        var foe = AddFoe(distance: -4.4f);
        int leaps = 0;
        for (int blow = 0; blow < 4; blow++)
        {
            // Back to 4 units east of the foe for each blow. A move of more than 2 units from here
            // counts as a leap.
            var start = Body.Object.Position = foe.body!.Object.Position.PlusX(4f);
            Body.FacePositionXImmediately(foe.body.Object.Position.X);
            Run(seconds: 1f);
            SecondsToBlow(hero);
            leaps += Vector2.Distance(start, Body.Object.Position) > 2f ? 1 : 0;
            // The box is shrunk by 0.2, so touching a floor or wall does not count as being inside
            // it.
            Assert.That(Physics.InBox(Body.ColliderBounds.Enlarged(-0.2f), Layer.Block_Bitmask).Any, Is.False);
        }

        Assert.That(leaps, Is.EqualTo(2));
    }

    /// <summary>Between an edge and spikes he would hang for ever.</summary>
    [Test]
    public void AKatanaTakesNobodyIntoAnEdge()
    {
        // Takes the place of the hall and hero from the set-up. The four blocks of the ledge on
        // which he stands end at x = 7, just where the teleport is sent.
        ground = new TrainingGround("########", "#......#", "#.h....#", "####...#", "########");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Run(seconds: 0.5f);
        var start = Body.Object.Position;
        Katana.DoKatanaTeleport(hero, new Vector2(7f, 2.2f), start.X);
        Body.Object.Get<CreaturePositionFixer>()!.Late(); // before anything pushes him
        Assert.That(Vector2.Distance(Body.Object.Position, start), Is.LessThan(0.1f));
    }

    [Test]
    public void AWeaponFromThePoolRemembersNobody()
    {
        var axe = hero.CurrentWeapon!;
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        // Arming the bow gives the axe back to its pool, where it must drop its owner, its record
        // and its active state. The second axe must be the same object with the new owner and
        // element, so anything left over would show.
        Assert.That((axe.creature, axe.itemStruct, axe.IsActive), Is.EqualTo(((Creature?)null, (InventoryItemStruct?)null, false)));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Fire);
        Assert.That((hero.CurrentWeapon, axe.creature, axe.ElementID), Is.EqualTo((axe, hero, ElementID.Fire)));
    }
}
