/*
 * Tests whom traps hurt and whom they spare, how a moving blade resumes from saved bytes, and in
 * which order old marks fade. Build makes the hall, the camera and the trap, and it has to run
 * before a creature is added because it sets ground. The tests that use it let time pass and judge
 * by the hero's health. The last two tests do without it.
 */
using static Cindervale.DungeonRoomObjectID;
using static Cindervale.TrapPositionID;

namespace Cindervale.Tests;

public sealed class TrapTests : GameTest
{
    private TrainingGround ground = null!;

    private Trap Build(DungeonRoomObjectID id, TrapPositionID position)
    {
        ground = TrainingGround.Hall("#.h..e...t.#", height: 2);
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 10f }).Get<Camera>();
        var trap = TrapStruct.New(id, ground.CellOf('t'), position, Game.seedFactory_generic);
        ground.Add(trap);
        trap.QueueAlterantsForRebuilding();
        // The trap object is read from the record only after the record has been added to the
        // room.
        return trap.trap!;
    }

    // h hero, e somebody between him and the muzzle in the eastern wall
    [TestCase(Trap_FireTrap, CreatureTemplateID.Null, true, TestName = "A muzzle shoots at a hero")]
    [TestCase(Trap_LightningTrap, CreatureTemplateID.Null, true, TestName = "So does lightning")]
    [TestCase(Trap_FireTrap, CreatureTemplateID.Enemy_TrainingDummy, false, TestName = "It spares those of the keep, and whoever stands behind them")]
    public void TrapsThatWatchALine(DungeonRoomObjectID id, CreatureTemplateID between, bool isHurt)
    {
        Build(id, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        if (between != CreatureTemplateID.Null)
            ground.AddCreature(between, ground.CellOf('e'), allowAI: false);
        Run(seconds: 4f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.EqualTo(!isHurt));
    }

    [Test]
    public void WhatATrapShootsSparesWhoeverHasJustStoodUp([Values(Trap_FireTrap, Trap_LightningTrap)] DungeonRoomObjectID id)
    {
        Build(id, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        // Renews the protection every half second for four seconds, as long as the unprotected
        // hero above is given to get hurt.
        for (int i = 0; i < 8; i++)
        {
            hero.trapDamageNullifier.NullifyAllTrapDamageForPostRevival();
            Run(seconds: 0.5f);
        }

        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    [TestCase(true, ExpectedResult = true, TestName = "Who holds a key towards a muzzle is spared")]
    [TestCase(false, ExpectedResult = false, TestName = "Who holds it the other way is not")]
    public bool KeysAsShields(bool facesMuzzle)
    {
        Build(Trap_FireTrap, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Drop(GibID.Key_Yellow, hero.body!.CenterPointPosition);
        // The request is repeated each step until the key is in his hand, and then stops so that
        // no further press acts on it. After 60 steps the assertion below reports the failure.
        for (int i = 0; i < 60 && !hero.instantiatedTemporaryItem.Exists(); i++)
        {
            hero.body.requests.interact = true;
            Step();
        }

        Assert.That(hero.instantiatedTemporaryItem.Exists());
        // The largest value lies east of everything and turns him to the muzzle. The smallest
        // turns his back to it.
        hero.body.FacePositionXImmediately(facesMuzzle ? float.MaxValue : float.MinValue);
        Run(seconds: 4f);
        return hero.creatureStruct.HasFullHealth;
    }

    [TestCase(Trap_Spikes, Floor)]
    [TestCase(Trap_ElementalSpinner_Fire, SpinnerTrap_Bottom)]
    public void WhoeverWasHurtIsSparedForAMoment(DungeonRoomObjectID id, TrapPositionID position)
    {
        Build(id, position);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('t'));
        Run(seconds: 0.1f);
        int hits = 0;
        uint health = hero.creatureStruct.CurrentHealth;
        // Six seconds make about 360 steps, and a step counts as a hit when health is lower than
        // one step before. Damage on every step would give hundreds of hits, so at most 10 shows
        // that there is a pause after each.
        for (float left = 6f; left > 0f; left -= 1f / 60f)
        {
            Step();
            hits += hero.creatureStruct.CurrentHealth < health ? 1 : 0;
            health = hero.creatureStruct.CurrentHealth;
        }

        Assert.That(hits, Is.InRange(1, 10));
    }

    [Test]
    public void ABladeGoesOnWhereItWas()
    {
        ground = TrainingGround.Hall("#...#");
        var record = TrapStruct.NewStructForPinwheel(new Vector2(1f, 1f), WestBlock, new Vector2(2f, 2f), new Vector2(6f, 2f), lerpDuration: 2f);
        record.timer.SetNewDuration(2f);
        // The record is in no room yet, so only its timer moves on before it is saved.
        Run(seconds: 0.5f);
        var writer = new DataWriter();
        record.AddBytesToWriter(writer);
        var loaded = (TrapStruct)DungeonRoomObjectStruct.NewFromReader(new DataReader(writer.ToArray()));
        ground.Add(loaded);
        Run(seconds: 0.5f);
        // Half a second before saving and half a second after loading make 1 of 2 seconds. The way
        // leads from 2 to 6, so the blade is at 2 + 4 * 0.5 = 4.
        Assert.That(loaded.trap!.containerToRotate.Position.X, Is.EqualTo(4f).Within(0.2f), "half of the way, half of the time");
    }

    [Test]
    public void TheOldestMarksFadeFirst()
    {
        int limit = 3;
        var faded = new List<string>();
        var marks = new OldestFadesFirst<string>(() => limit, faded.Add);
        // The second b neither takes up a place nor renews b's age. After a has gone and come back
        // the order is b, c, a, so d exceeds the limit of 3 and b fades.
        foreach (string mark in (string[])["a", "b", "c", "b"])
            marks.OnBecameVisible(mark);
        marks.OnBecameInvisible("a");
        marks.OnBecameVisible("a");
        marks.OnBecameVisible("d");
        Assert.That(faded, Is.EqualTo(["b"]));
        // The lambda reads the variable itself, so the same object sees the new limit. Of c, a and
        // d only the newest stays.
        limit = 1;
        marks.KeepLimit();
        Assert.That(faded, Is.EqualTo(["b", "c", "a"]));
    }
}
