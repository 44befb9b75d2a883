/*
 * Checks how a hero's weapons are laid out and chosen: by keys and mouse wheel in play, on the
 * loadout page of the menu, and by asking the slot selectors directly. Begin creates the hero and
 * gives him a number of weapons; it must run before Wheel or Held is read, since both go through
 * the hero field. The tests of pure slot geometry at the end do without it and pass in their own
 * places or indices.
 */
using static Cindervale.SlotDirection;

namespace Cindervale.Tests;

/// <summary>The weapons around a hero, and the ways from one to the next.</summary>
public sealed class WeaponWheelTests : GameTest
{
    private Creature hero = null!;
    private WeaponWheel2 Wheel => hero.WeaponWheel2;
    /// <summary>
    /// Null when the hand is empty.
    /// </summary>
    private WeaponStruct? Held => hero.CurrentWeapon?.itemStruct as WeaponStruct;

    private void Begin(int weapons)
    {
        var ground = TrainingGround.Hall("#.h..#", height: 2);
        Camera.Main = Make("camera", new Vector2(5f, 3f), new Camera { Size = 10f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Game.AssignPlayerHUDs();
        // Axes and scythes take turns, so that weapons given one after the other differ in kind.
        for (int i = 0; i < weapons; i++)
            ground.Arm(hero, i % 2 == 0 ? InventoryItemID.Weapon_Axe : InventoryItemID.Weapon_Scythe, ElementID.Physical);
        Step(3);
    }

    [Test]
    public void WhatIsChosenIsInTheHandWhileTheKeyIsStillHeld()
    {
        Begin(weapons: 4);
        // Stays down until the release below, because the wheel is navigated only while it shows.
        Engine.Devices.Hold(KeyCode.LeftShift);
        Run(seconds: 0.3f);
        Assert.That(Wheel.IsShowing && Wheel.WeaponStructs[Wheel.CurrentSlotIndex] == Held);
        Press(KeyCode.Digit9);
        Assert.That(Wheel.IsBeingNavigated, "there is no ninth weapon, and nothing happens");
        // The order counts, since the arrows go on from the slot chosen before: 1 picks slot 0,
        // right leads to 1, left back to 0, and A from there round to the last, which is 3 with
        // four weapons.
        foreach (var (key, index) in new[] { (KeyCode.Digit1, 0), (KeyCode.Right, 1), (KeyCode.Left, 0), (KeyCode.A, Wheel.WeaponStructs.Count - 1) })
        {
            Press(key);
            Step(2);
            Assert.That((Wheel.CurrentSlotIndex, Held), Is.EqualTo((index, Wheel.WeaponStructs[index])), $"{key}");
        }

        var chosen = Held;
        Engine.Devices.Release(KeyCode.LeftShift);
        Run(seconds: 0.3f);
        // Letting go closes the wheel and must not change the weapon, which was already in the
        // hand.
        Assert.That((Wheel.IsShowing, Held), Is.EqualTo((false, chosen)));
        Assert.That(hero.StateStackContains(CreatureStateID.UsingWeaponWheel), Is.False);
    }

    [Test]
    public void TheMouseWheelChangesTheWeaponInAFight()
    {
        Begin(weapons: 3);
        var before = Held;
        Engine.Devices.Wheel = -1f;
        Step(2);
        Assert.That(Held, Is.Not.EqualTo(before));
        Engine.Devices.Wheel = 1f;
        Step(2);
        Assert.That(Held, Is.EqualTo(before));
    }

    [Test]
    public void WhoeverArrangesHisWheelTakesOutAWeaponAndPutsItBack()
    {
        Begin(weapons: 3);
        var player = hero.player!;
        // The slot read below belongs to the radial layout, so that layout has to be the chosen
        // one before the page opens.
        player.playerStruct!.weaponSelectorPrefs.SetLayoutID(WeaponSelectorLayoutID.Radial, tellServerIfNeeded: false);
        var slot = player.playerStruct.weaponSelectorData.radial_slotDatas[0];
        // Remembered now, because the slot is emptied before the comparison.
        var weapon = slot.itemNetID;
        Singletons.canvasMenu.ShowPageTo(player, Game.GetCategory(CategoryID.Inventory_Loadout)!, Database.gameState_playerViewingCreatureInventory);
        Run(seconds: 1f);
        // Takes the weapon out of slot 0, which leaves the slot empty; the third press puts the
        // same weapon back.
        Press(KeyCode.E);
        Run(seconds: 0.2f);
        Assert.That(slot.IsEmpty);
        Press(KeyCode.E); // to the weapons without a place, of which there is one
        Run(seconds: 0.2f);
        Press(KeyCode.E);
        Run(seconds: 0.2f);
        Assert.That(slot.itemNetID, Is.EqualTo(weapon));
    }

    /// <summary>
    /// Seven become 5 and 2 rather than 6 and 1, so no weapon sits alone in a row. With 30 given,
    /// 24 places come out, four full rows.
    /// </summary>
    [TestCase(7, new[] { 5, 2 }), TestCase(8, new[] { 6, 2 }), TestCase(30, new[] { 6, 6, 6, 6 })]
    public void TheLayoutThatSortsItselfHasRowsOfSix(int weapons, int[] rows)
    {
        Begin(weapons);
        Wheel.ShowWeaponWheel();
        var places = new List<Vector2>();
        int columns = WeaponSelectorLayout.Of(hero.player).GetPlaces(Wheel.WeaponStructs.Count, hero.player!.playerStruct!.weaponSelectorPrefs, places);
        // Places come as one flat list, row after row, so cutting it by the number of columns
        // gives the rows back; the last may be shorter.
        Assert.That(places.Chunk(columns).Select(static row => row.Length), Is.EqualTo(rows));
    }

    // Two rows: 0 to 2 above, 3 and 4 below.
    [TestCase(0, Left, 4), TestCase(4, Right, 0), TestCase(2, Right, 3)]
    [TestCase(1, Down, 3, TestName = "in the middle of two, the left one"), TestCase(2, Down, 4), TestCase(4, Down, 1), TestCase(4, Up, 1), TestCase(0, Up, 3)]
    [TestCase(-1, Down, 0), TestCase(-1, Up, 3)]
    public void ThroughRows(int from, SlotDirection direction, int expected)
    {
        // Up and down go to the nearest x in the other row and wrap round. From 2 at x 1 the way
        // down leads to 4 at 0.5; from 4 both 1 and 2 are 0.5 away, and the left one wins.
        Vector2[] places = [new(-1f, 2f), new(0f, 2f), new(1f, 2f), new(-0.5f, 1f), new(0.5f, 1f)];
        Assert.That(SlotSelector_Grid.GetNewSlotIndex(places, columns: 3, from, direction, isForCanvasMenu: false, out _), Is.EqualTo(expected));
        int inMenu = SlotSelector_Grid.GetNewSlotIndex(places, columns: 3, from, direction, isForCanvasMenu: true, out bool leavesSlots);
        // In the menu, up from the top row leaves the slots with -1 instead of wrapping to the row
        // below. Elsewhere both modes agree.
        Assert.That((inMenu, leavesSlots), Is.EqualTo(from is >= 0 and < 3 && direction == Up ? (-1, true) : (expected, false)));
    }

    [Test]
    public void FromBothSidesOfTheMiddleTheWayLeadsDownToIt()
    {
        var places = new List<Vector2>();
        int columns = new WeaponSelectorLayout_Dynamic().GetPlaces(9, prefs: null!, places);
        // Nine places lie as six above three: 2 and 3 are on either side of the middle, and 7 is
        // the middle one below.
        foreach (int from in new[] { 2, 3 })
            Assert.That(SlotSelector_Grid.GetNewSlotIndex(places, columns, from, Down, isForCanvasMenu: false, out _), Is.EqualTo(7));
    }

    /// <summary>
    /// The numbers fit eight slots clockwise from 0 at the top, so 2 is right and 5 lower left.
    /// With points true the direction names the slot itself: up and right is 1, wherever one was.
    /// Otherwise it leads on from the current slot, and -1 means no move, as from 2 to the right or
    /// from 9, which is not on the ring.
    /// </summary>
    [TestCase(0, Right, false, 1), TestCase(
        2, Right, false, -1), TestCase(4, Up, false, 0), TestCase(5, Left | Down, false, 6), TestCase(0, Up, false, -1), TestCase(9, Up, false, -1)]
    [TestCase(0, Down | Left, true, 5), TestCase(5, Up | Right, true, 1), TestCase(5, None, true, -1)]
    public void AroundTheRing(int from, SlotDirection held, bool points, int expected) =>
        Assert.That(SlotSelector_Radial.GetNewSlotIndex(from, held, points, out _), Is.EqualTo(expected));
}
