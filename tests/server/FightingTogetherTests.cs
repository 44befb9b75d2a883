/*
 * Plays fights in which this game is the captain's machine and the friend is a scripted one, and
 * checks what the foes here do and what the friend is told of it. ComeIntoRoom runs before each
 * test, once the base class has its server up, and leads the party into a room with damage
 * switched on. A test then picks its foes with FindFoes, or lets FaceFriend leave one armed foe
 * alone with the friend. Foes are looked up in the local game, where their AI runs, while the
 * friend speaks through the server, so time must be played before a result shows.
 */
namespace Cindervale.Tests;

/// <summary>The captain's machine leads all foes: also those whom his picture doesn't show, and those whom his friends fight.</summary>
public sealed class FightingTogetherTests : PartyTest
{
    /// <summary>
    /// The friend as this game shows him. friend.Hero is the server's record, so the way leads over
    /// the net ID that both share.
    /// </summary>
    private Creature Friend => Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.creature!;

    private static IEnumerable<Creature> Foes => Here.netIDDatabase.creatureStructs.Values
        .Where(static one => one is { factionID: FactionID.Dark, IsAlive: true, creature.body: not null }).Select(static one => one.creature!);

    private static IEnumerable<Creature> FoesOnFoot => Foes.Where(static foe => foe.body!.KeepsDistance);

    /// <summary>On even ground, where somebody can stand on either side: whoever is put into rock comes out at the door.</summary>
    private static bool HasRoom(Creature foe)
    {
        var place = foe.body!.CenterPointPosition;
        return new[] { -2f, 2f }.All(
            way => !Physics.LineCast(place, place.PlusX(way), Layer.Block_Bitmask).Any && Physics.LineCast(place.PlusX(way), place + new Vector2(way, -1.5f), Layer.Block_Bitmask).Any);
    }

    private List<Creature> FindFoes(int count, Func<Creature, bool>? suits = null)
    {
        List<Creature> found;
        // The query runs afresh after each GoOn, so all foes found are in the same room's game
        // state and the list is never shorter than count. Without a condition, null != false holds
        // and suits everybody.
        while ((found = [.. FoesOnFoot.Where(foe => !foe.ai.IsBloat && HasRoom(foe) && suits?.Invoke(foe) != false).Take(count)]).Count < count)
            GoOn();
        return found;
    }

    [SetUp]
    public void ComeIntoRoom()
    {
        Meet(isCaptain: true);
        GoOn();
        Game.cheats.nullifyAllDamage.isEnabled = false;
        Play(2f); // they have looked around
    }

    /// <summary>Nobody else is near.</summary>
    private Creature FaceFriend(InventoryItemID with)
    {
        var foe = FindFoes(1)[0];
        Arm(foe.NetID, with);
        CalmAllBut(foe);
        // With the hero far away, the friend is the one whom the foe can come to see.
        Hero.creature!.body!.Object.Position = new Vector2(-200f, -200f);
        StepBeside(foe);
        PlayUntil(() => foe.ai.visiblePlayerCreature == Friend, "it has seen him");
        return foe;
    }

    private static void CalmAllBut(Creature? foe)
    {
        // Given null, this calms all of them, as no foe equals null.
        foreach (var other in Foes.Where(other => other != foe))
        {
            other.ai.StopTell(sendNetworkMessage: false); // it would burn for ever
            other.ai.Enabled = false;
        }
    }

    private void StepBeside(Creature foe) => Say(byFriend: true, Network.message_setCreaturePosition, new(friend.Hero.netID, foe.body!.Object.Position.PlusX(-0.9f)));

    /// <summary>And whoever is struck answers him: it knows what has struck it.</summary>
    [Test]
    public void FoesHearAFriendStrikeOneOfThem()
    {
        var foe = FaceFriend(with: InventoryItemID.Weapon_Axe);
        // Now the foe rests as well, or its own fight would keep the watch from falling silent
        // before the strike.
        CalmAllBut(null);
        PlayUntil(static () => !Game.fightWatch.IsHeard, "what was before is forgotten");
        foe.ai.Enabled = true;
        StepBeside(foe);
        friend.Say(Network.message_setCreatureAttackState, new(friend.Hero.netID, InputActionState.Down, 1));
        Play(0.5f);
        Assert.That(Game.fightWatch.IsHeard);
    }

    [Test]
    public void ABallDropsBeforeAFriendWhoBeginsToSeeStars()
    {
        var flail = (Flail)FaceFriend(with: InventoryItemID.Weapon_Flail).CurrentWeapon!;
        flail.OnAttackIsHeld();
        Play(0.1f);
        friend.Say(Network.message_applyDebuff, new(friend.Hero.netID, new PendingDebuffData(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null)));
        Play(0.1f);
        Assert.That((Friend.IsAffectedByStunDebuff, flail.IsLimp), Is.EqualTo((true, true)));
    }

    [Test]
    public void FriendsHearThatAnEliteHasLostHisBalanceAndHisBreath()
    {
        var foe = FaceFriend(with: InventoryItemID.Weapon_Axe);
        foe.creatureStruct.isElite = true;
        // The foe must strike to lose its balance, and the friend must outlive that.
        Game.cheats.nullifyAllDamage.isEnabled = true;
        PlayUntil(() => foe.ai.IsOffBalance, "he has struck and hurt nobody");
        PlayUntil(() => foe.ai.IsOutOfBreath, "he pants");
        Play(0.1f);
        var words = friend.Heard(Network.message_setCreatureTellState).Where(it => it.A == foe.NetID).Select(static it => it.B).ToList();
        Assert.That(words, Does.Contain(NetworkMessage_SetCreatureTellState.LostBalance));
        Assert.That(words, Has.Some.InRange(NetworkMessage_SetCreatureTellState.BreathesFor(0.1f), NetworkMessage_SetCreatureTellState.BreathesFor(5f)));
    }

    [Test]
    public void NobodyShootsAtAFriendWhoStandsBesideABomb()
    {
        var foe = FaceFriend(with: InventoryItemID.Weapon_Axe);
        CalmAllBut(null);
        foe.ThrowGrenade(Vector2.Zero, 0.65f, Game.seedFactory_generic);
        Play(0.2f);
        Assert.That(Friend.SecondsUntilShotLands, Is.GreaterThan(0f));
    }

    /// <summary>Each press throws it anew, though the ball never comes back in between.</summary>
    [Test]
    public void FriendsHearHowAFlailIsThrownAnew()
    {
        Arm(hero, with: InventoryItemID.Weapon_Flail);
        var foe = FindFoes(1)[0];
        CalmAllBut(null);
        for (int press = 0; press < 12; press++)
        {
            // Back into reach before each press, wherever the last throw or a push has left him.
            Hero.creature!.body!.Object.Position = foe.body!.Object.Position.PlusX(-1.5f);
            Engine.Devices.Press(KeyCode.Left);
            Play(0.45f);
        }

        Assert.That(friend.Heard(Network.message_setCreatureAttackState).Count(it => it.creatureNetID == hero && it.inputActionState == InputActionState.Down), Is.GreaterThan(2));
    }

    [Test]
    public void FoesWhomOnlyFriendsSeeDoNotStandInEachOther()
    {
        // Foes outside this machine's picture, for those are the ones in question.
        var foes = FindFoes(2, static foe => !Database.faction_dark.creaturesOnScreen.Contains(foe));
        foes[1].body!.Object.Position = foes[0].body!.Object.Position;
        Play(1f);
        Assert.That(MathF.Abs(foes[1].body!.CenterPointPosition.X - foes[0].body!.CenterPointPosition.X), Is.GreaterThan(0.6f));
    }

    /// <summary>They let it fly by themselves.</summary>
    [Test]
    public void FriendsHearWhereALeapGoes()
    {
        var foe = FoesOnFoot.First();
        float from = 0f;
        PlayUntil(
            () =>
            {
                // Runs before each frame until the leap succeeds, so from keeps the place of the
                // last try, where the foe took off.
                from = foe.body!.CenterPointPosition.X;
                foe.ai.LeaveStep(1f);
                return foe.ai.Flies;
            },
            "it leaps");
        PlayUntil(() => !foe.ai.Flies, "it is down");
        Play(0.1f);
        float way = foe.body!.CenterPointPosition.X - from;
        // The product is positive when the leap told to the friend and the way really gone point
        // to the same side: -2 told and -3 gone give 6, but 2 and -3 give -6.
        Assert.That(friend.Heard(Network.message_makeCreatureJump).Exists(it => it.A == foe.NetID && it.C.X * way > 1f));
        Assert.That(friend.Heard(Network.message_setCreatureMovementState).Last(it => it.A == foe.NetID).B.X, Is.EqualTo(foe.body.Object.Position.X).Within(0.5f));
    }
}
