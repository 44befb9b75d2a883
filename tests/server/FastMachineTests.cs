namespace Cindervale.Tests;

/// <summary>A fast machine draws a thousand frames a second. Its friends must not hear more for that: the server lets go of whoever floods them.</summary>
public sealed class FastMachineTests : PartyTest
{
    private const float Seconds = 2f;
    private const int MostMessages = 20; // a second

    [Test]
    public void WhoeverHoldsAttackSaysNoMoreThanOthers()
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        Dictionary<InventoryItemID, int> talkative = [];
        foreach (var weapon in Ruleset.Default.WeaponPool)
        {
            Arm(hero, with: weapon);
            int before = friend.Packets.Count;
            Engine.Devices.Hold(KeyCode.Left);
            Play(Seconds, framesPerSecond: 1000);
            Engine.Devices.Release(KeyCode.Left);
            if (friend.Packets.Count - before > MostMessages * Seconds)
                talkative.Add(weapon, friend.Packets.Count - before);
            Play(1f); // it comes back
        }

        Assert.That(talkative, Is.Empty);
    }

    /// <summary>One of a crowd that trembles right below somebody whom it can't reach. Here it turns each time; others know at last where it goes.</summary>
    [Test]
    public void AFoeThatTurnsToAndFroInEachFrameSaysItTenTimesASecond()
    {
        Meet(isCaptain: true);
        GoOn();
        var foe = Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID)
            .First(static foe => foe is { factionID: FactionID.Dark, creature.body.profile.IsFlyer: false }).creature!;
        CreatureState.AffectCreature(Database.Global.creatureState_stunned, foe, duration: 5f); // the test decides for it
        int before = friend.Heard(Network.message_setCreatureMovementState).Count;
        for (int frame = 0; frame < 2000; frame++)
        {
            foe.body!.pendingMovementDirection = frame % 2 == 0 ? Direction.East : Direction.West;
            Play(0.001f, framesPerSecond: 1000);
            Assert.That(foe.creatureStruct.movementDirection, Is.EqualTo(foe.body.pendingMovementDirection));
        }

        foe.body!.pendingMovementDirection = Direction.None;
        Play(0.2f);
        var heard = friend.Heard(Network.message_setCreatureMovementState).Skip(before).Where(it => it.A == foe.NetID).ToList();
        Assert.That(heard, Has.Count.InRange(10, 2 * 15));
        Assert.That(heard[^1].C, Is.EqualTo(Direction.None));
    }
}
