/*
 * Plays scripted scenes and interruptions in a party and checks what they leave behind. The tests
 * begin with Meet and GoOn, start something, let time pass with Play and then judge by Compare, by
 * Buffs or by the last messages that the friend heard. ReadToEnd carries a running scene to its
 * end. The interruptions are run by name: the test runner gets the keys as arguments, and the test
 * looks the action up again and hands itself in.
 */
namespace Cindervale.Tests;

// What scenes bring is decided once, and is the same for everybody, whether he saw them to their end or not.
public sealed partial class VanishingTests
{
    /// <summary>Every other one is seen to its end, the others are skipped.</summary>
    [TestCase(true), TestCase(false)]
    public void EveryBargainHolds(bool isCaptain)
    {
        Meet(isCaptain);
        GoOn();
        foreach (var (i, offering) in OfferingProfile.All.Index())
        {
            TestContext.Out.WriteLine($"Room {There.CurrentRoomNumber}: {offering.offeringID}");
            // Curses are dealt out by index, so offerings beyond the last curse come with the
            // default ID.
            Watch(ScriptedSequenceID.ActivatePedestalOffering, Present(offering.offeringID, i < Curse.All.Length ? Curse.All[i].ID : default).netID);
            if (i % 2 == 0)
                ReadToEnd();
            else
                WatchScenes();
            // An offering that skips rooms is compared only after the GoOn below, the others both
            // here and there.
            if (offering.NumberOfRoomsToSkip == 0)
                Compare();
            if (offering.debuffToGrant != DebuffID.Null)
            {
                string promised = Buffs;
                LoseLine(5f);
                ComeBack();
                Assert.That(Buffs, Is.EqualTo(promised), "after he was away");
            }

            GoOn(); // nobody has taken the key along
            Compare();
        }

        Assert.That(Engine.Messages.Select(static message => message.Text), Has.None.Contains("is refused").And.None.Contains("is damaged"));
    }

    /// <summary>Two friends press at the same moment, each at his pedestal.</summary>
    [Test]
    public void TwoBargainsAtOnceBothHold([Values] bool isCaptain)
    {
        Meet(isCaptain);
        GoOn();
        OfferingID[] offerings = [OfferingID.SpikedBoots, OfferingID.StoneOfDazoviz];
        // ToList sets up both pedestals before the first message goes out; a lazy Select would
        // present the second one only after the first scene was asked for.
        foreach (var pedestal in offerings.Select(offering => Present(offering)).ToList())
            friend.Say(Network.message_manageCutscene, new(friend.Player, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering, pedestal.netID, default));
        PlayUntil(static () => Game.cutscene.IsActive, "the scene begins");
        ReadToEnd();
        Compare();
        Assert.That(Buffs, Is.EqualTo($"{DebuffID.Haste}"));
        Assert.That(Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID), Has.None.Matches<CreatureStruct>(static foe => foe.factionID == FactionID.Dark));
        GoOn();
    }

    private static readonly Dictionary<string, Action<VanishingTests>> interruptions = new()
    {
        ["choosing a weapon"] = static it => it.Hold(KeyCode.LeftShift),
        ["in the menu"] = static it => it.Tap(KeyCode.Escape),
        ["in the chat"] = static it => it.Tap(KeyCode.Y),
        ["in another window"] = static it => { it.Engine.Window.HasFocus = false; it.Play(0.5f); },
        ["in a scene"] = static it => it.Bargain(OfferingID.SpikedBoots),
        ["stunned"] = static it => { Hero.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: true); it.Play(0.3f); },
    };

    private static IEnumerable<string> Interruptions => interruptions.Keys;

    /// <summary>Whatever comes between him and his keys, friends see him where he is and as he stands there: foes go for the place where he is seen.</summary>
    [TestCaseSource(nameof(Interruptions))]
    public void FriendsSeeWhatHeDoes(string interruption)
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        Hold(KeyCode.Right);
        Hold(KeyCode.D);
        Assert.That(friend.Heard(Network.message_setCreatureMovementState)[^1].C, Is.EqualTo(Direction.East));
        interruptions[interruption](this);
        var place = Place;
        Play(0.3f);
        // Some interruptions may stop him and others may not, so no outcome is fixed per row: he
        // stands if he moved less than 0.01 during 0.3 of play, and the friend's last message must
        // say None just then.
        bool stands = Vector2.Distance(place, Place) < 0.01f;
        Assert.That(friend.Heard(Network.message_setCreatureMovementState)[^1].C == Direction.None, Is.EqualTo(stands), "walking");
        Assert.That(friend.Heard(Network.message_setShieldState)[^1].B == ShieldState.Raised, Is.EqualTo(Hero.creature!.ShieldIsRaised), "shield");
    }

    /// <summary>
    /// Sorted, so that two texts are equal whenever the same debuffs are there, in whatever order
    /// they came; without any it is empty.
    /// </summary>
    private static string Buffs => string.Join(", ", Hero.debuffs.Keys.Order());

    private void ReadToEnd()
    {
        // 600 rounds of 0.3 give a scene 180 of played time, then the test fails instead of
        // hanging.
        for (int patience = 600; Game.cutscene.IsActive; patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), "The scene never ends.");
            if (Game.dialogueBox.IsActive)
                Press(KeyCode.Return);
            if (FriendLeads)
                Say(byFriend: true, Network.message_manageCutscene, new(friend.Player, (byte)NetworkCutsceneAction.HurryDialogue, default, default, default));
            Play(0.3f);
        }
    }
}
