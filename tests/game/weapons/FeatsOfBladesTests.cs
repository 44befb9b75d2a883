/*
 * Provokes the feat that two elite foes perform with their blades from a distance, and checks when
 * it hurts the hero. AddWhoDoesIt keeps the hero alive until the feat is announced and returns
 * just before it breaks loose; the tests then let him leap, slip behind the foe or kill him. What
 * the feat sends out, a ThrownMoon or a FloorRift, is found by searching the whole scene with All,
 * as the foe holds no reference to it that is used here.
 */
namespace Cindervale.Tests;

/// <summary>What one of the great does with his blade from afar, and what a hero can do about it.</summary>
public sealed class FeatsOfBladesTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    [SetUp]
    public void EnterHall()
    {
        ground = new TrainingGround(
            "####################",
            "#..................#",
            "#..................#",
            "#..................#",
            "#....h...b.........#",
            "####################");
        Camera.Main = Make("camera", new Vector2(20f, 5f), new Camera { Size = 14f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    /// <summary>He comes to it by himself, and goes back for it.</summary>
    private Creature AddWhoDoesIt(CreatureTemplateID kind)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true);
        Engine.RunUntil(
            () =>
            {
                // The foe may strike in other ways before he comes to his feat. Healing on each
                // round keeps the hero alive and makes sure that he is whole when the feat begins.
                hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
                return foe is { ai.WayOfBlow: WayOfTheGreat.Feat, body.tell.Threatens: true } && !hero.body!.IsHurled;
            },
            30f);
        // The feat is meant for afar, so the foe must have gone back by now.
        Assert.That(Vector2.Distance(foe.body!.CenterPointPosition, hero.body!.CenterPointPosition), Is.GreaterThan(3.5f));
        Engine.RunUntil(() => foe.body!.tell is { IsDark: true }, 1f);
        Assert.That(hero.creatureStruct.HasFullHealth, "he has seen it announced");
        return foe;
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, false), TestCase(CreatureTemplateID.Enemy_CrescentWarrior, true)]
    [TestCase(CreatureTemplateID.Enemy_Leaper, false), TestCase(CreatureTemplateID.Enemy_Leaper, true)]
    public void WhoeverLeapsOverItOnceIsNotHurt(CreatureTemplateID kind, bool leaps)
    {
        var foe = AddWhoDoesIt(kind);
        // If he is not to leap, this is already true at the start and the jump below is never
        // made; the same loop serves both cases.
        bool hasLeapt = !leaps;
        Engine.RunUntil(
            () =>
            {
                if (!hasLeapt && Comes())
                {
                    hero.body!.Jump();
                    hasLeapt = true;
                }

                // The foe's swing marks the end of the feat, so the hero's health is judged only
                // after everything had its chance to hit.
                return !foe.CurrentWeapon!.IsBusySwinging;
            },
            3f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.EqualTo(leaps));

        // A flying moon is reason enough to jump. A rift breaks open place by place, one for each
        // beat: at an age of 0.25 and a beat of 0.1 the index is 2, held at the last place once
        // all are open. It counts as near within 2.2 units sideways, and not at all while its age
        // is negative.
        bool Comes() => All<ThrownMoon>().Any(static moon => moon.Flies)
            || All<FloorRift>().Any(rift => rift.Age >= 0f && MathF.Abs(rift.Places[Math.Min(rift.Count - 1, (int)(rift.Age / rift.Beat))].X - hero.body!.CenterPointPosition.X) < 2.2f);
    }

    [TestCase(0.1f), TestCase(0.35f)]
    public void WhoeverGetsBehindHimAtTheLastMomentIsNotHurt(float left)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true);
        Engine.RunUntil(
            () =>
            {
                hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
                // Stops as soon as fewer seconds than given are left of the announcement, so the
                // hero changes sides while the foe is already committed.
                return foe is { ai.WayOfBlow: WayOfTheGreat.Feat, body.tell: { Threatens: true, SecondsLeft: var seconds } } && seconds < left && !hero.body!.IsHurled;
            },
            30f);
        var (body, there) = (hero.body!, foe.body!.Object.Position);
        // The sign puts him on the far side: a hero at 10 and a foe at 18 give plus one, and he
        // lands at 20.2.
        body.Object.Position = there.PlusX(2.2f * MathF.Sign(there.X - body.Object.Position.X));
        Step(60);
        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    /// <summary>Neither fangs nor a scythe stay behind.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior), TestCase(CreatureTemplateID.Enemy_Leaper)]
    public void ItEndsWithHim(CreatureTemplateID kind)
    {
        var foe = AddWhoDoesIt(kind);
        // A few steps let the feat get going, so that the foe dies in the midst of it.
        Step(3);
        // With one point left the blow of 9 is sure to kill him.
        foe.creatureStruct.CurrentHealth = 1;
        foe.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(9, InventoryItemID.Weapon_Axe, ElementID.Physical), null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        Step(90);
        Assert.That(All<FloorRift>().Any(static rift => rift.IsRunning) || All<ThrownMoon>().Any(static moon => moon.Flies), Is.False);
        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    private static IEnumerable<T> All<T>()
        where T : Component
    {
        // One list collects the components below every root, inactive ones too, and is filtered by
        // type at the end. It is built anew on each call, so things that have appeared since are
        // found.
        var all = new List<Component>();
        foreach (var root in Scene.Roots)
            root.GetAllBelow(all, alsoInactive: true);
        return all.OfType<T>();
    }
}
