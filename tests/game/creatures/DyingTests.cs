/*
 * Checks what follows when health runs out: lying on the floor, being helped up, being carried to
 * the next room, coming back as a party, and what a death does to those around. Slay sends a last
 * blow through ReceiveDamage, so that dying takes its usual course. Tests about a party start a
 * couch game in a dungeon with EnterWithAFriend, where party[0] is the one whom the key E moves;
 * the others build a small room with TrainingGround.
 */
namespace Cindervale.Tests;

public sealed class DyingTests : GameTest
{
    /// <summary>
    /// The 1000 is far more than the 1 health left, so the blow slays whatever limit holds for a
    /// single hit. Without a slayer the creature's own place serves as the origin.
    /// </summary>
    private static void Slay(Creature creature, Creature? by = null)
    {
        creature.creatureStruct.CurrentHealth = 1; // no blow takes all of a hero's health
        var last = new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light);
        creature.creatureStruct.ReceiveDamage(by, creature.body!.CenterPointPosition, new DamageBlob(1000), null, last);
    }

    /// <summary>
    /// Returns only when the room is ready and the fade is over, so the tests may press keys at
    /// once. The creatures come in the order of the players.
    /// </summary>
    private List<Creature> EnterWithAFriend(int players = 2)
    {
        Game.gameSetup.seed = "vale"; // in a few rooms somebody waits behind the entrance and strikes whoever helps
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, players, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.HandOutInputDevices();
        return Game.activeHumanPlayers.ConvertAll(static player => player.creature!);
    }

    [Test]
    public void AFriendWhoHoldsTheKeyLongEnoughHelpsUp()
    {
        var party = EnterWithAFriend();
        var (reviver, fallen) = (party[0], party[1]);
        Slay(fallen);
        Run(seconds: 0.5f);
        Assert.That((fallen.IsAlive, fallen.body!.Object.Angle), Is.EqualTo((false, -90f)));

        // After 2.5 seconds he is still at it and after 3.2 he has done it, so the time needed
        // lies between the two. Letting go drops the state: only one is left on the stack, and the
        // friend still lies there.
        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 2.5f);
        Assert.That(reviver.StateStackContains(CreatureStateID.RevivingCreature));
        Engine.Devices.Release(KeyCode.E);
        Run(seconds: 1f);
        Assert.That((fallen.IsAlive, reviver.StateStackCount), Is.EqualTo((false, 1)), "he must begin anew");

        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 3.2f);
        Engine.Devices.Release(KeyCode.E);
        // Whoever is helped up gets the health meant for a revival, not all of it, and stands
        // upright again at angle 0 instead of -90.
        Assert.That((fallen.creatureStruct.CurrentHealth, reviver.StateStackCount), Is.EqualTo((fallen.creatureStruct.AmountOfHealthToRegainOnRevival, 1)));
        Assert.That(fallen.body.Object.Angle, Is.Zero);
    }

    [Test]
    public void WhoeverHasFallenHimselfHelpsNobodyUp()
    {
        // With three players one is still on his feet when two have fallen. Otherwise the party
        // would be beaten, and what follows from that could disturb the check.
        var party = EnterWithAFriend(players: 3);
        Slay(party[1]);
        Run(seconds: 0.5f);
        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 1f);
        Assert.That(party[0].StateStackContains(CreatureStateID.RevivingCreature));
        // The key stays down while the helper falls. He has held it for one second and three more
        // follow, which would be enough if the state went on.
        Slay(party[0]);
        Run(seconds: 3f);
        Assert.That(party[1].IsAlive, Is.False);
    }

    /// <summary>He leaps past them, so near that his head comes to lie behind their points; or he comes down on them.</summary>
    [TestCase(-0.6f)]
    [TestCase(1f)]
    public void WhoeverIsSlainBesideSpikesOnAWallDoesNotHangThere(float height)
    {
        // In this shaft of one cell the spikes sit two cells above the floor, at a height of 6
        // units. The floor is at 1, so a body that ends below 2 has come all the way down.
        var ground = new TrainingGround("###", "#.#", "#t#", "#.#", "#h#", "###");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        // A second hero stays alive, so that the party isn't beaten together with the first.
        ground.AddHero(CreatureBodyID.Dog, ground.CellOf('h'));
        ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, ground.CellOf('t'), TrapPositionID.EastBlock, Game.seedFactory_generic));
        Step();
        // CellOf gives cells, and Scale turns them into units. From 0.6 below the spikes the speed
        // of 7 carries him up past them; from 1 above he comes down on them.
        hero.body!.Object.Position = ground.CellOf('t') * DungeonRoom.Scale + new Vector2(0.15f, height);
        hero.body.thisRigidbody.Velocity = new Vector2(0f, 7f);
        Step(2);
        Slay(hero);
        Run(seconds: 2f);
        Assert.That(hero.body.Object.Position.Y, Is.LessThan(2f), "he lies on the floor");
    }

    [Test]
    public void TheFallenAreCarriedToTheNextRoomAndCanStandUpThere()
    {
        var party = EnterWithAFriend();
        Slay(party[1]);
        Run(seconds: 0.3f);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Run(seconds: 0.5f);
        // Asked of the player again rather than taken from the party, so the check holds whether
        // or not the next room uses the same creature.
        var fallen = Game.activeHumanPlayers[1].creature!;
        Assert.That((fallen.IsAlive, fallen.body!.Object.Angle), Is.EqualTo((false, -90f)));
        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 3.3f);
        Assert.That(fallen.IsAlive);
    }

    [Test]
    public void APartyWithLivesLeftComesBackHaleWhereItCameIn()
    {
        var party = EnterWithAFriend();
        Game.currentGameStruct.difficultyID = DifficultyID.Cuddly;
        foreach (var hero in party)
        {
            // Each is moved three units away from the entrance first, or standing there at the end
            // would not show that he was brought back.
            hero.body!.Object.Position += new Vector2(3f, 0f);
            Slay(hero);
            Step();
        }

        // The last fall alone must start the respawn: nobody presses anything.
        Assert.That(Database.gameState_singleplayer_respawning.IsOnStack);
        Run(seconds: 8f);
        foreach (var hero in party)
        {
            Assert.That((hero.IsAlive, hero.IsHurtAndAlive, hero.body!.IsGrounded, hero.body.Object.Angle), Is.EqualTo((true, false, true, 0f)));
            Assert.That(hero.body.squisher.Enabled, "he breathes again");
            Assert.That(Vector2.Distance(hero.body.Object.Position, Game.dungeonRoom.PlayerCreatureSpawnPosition), Is.LessThan(0.1f));
        }

        // The state of the game and the camera must be given back too, or the party would be hale
        // but unable to go on.
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
        Assert.That(Game.gameCamera.objectsPreventingMovement, Is.Empty);
    }

    [Test]
    public void NothingSticksToTheDead()
    {
        var hero = EnterWithAFriend()[0];
        // Stun and death fall into one frame. The stun was applied before he died, but it must not
        // take hold after he has been given his health back.
        hero.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        Slay(hero); // by somebody else of the same crowd, in the same frame
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth; // somebody helps him up
        Step(2);
        Assert.That(hero.IsAffectedByStunDebuff, Is.False);
    }

    [Test]
    public void ABloatHurtsAndStunsWhoeverStandsAround()
    {
        // The bloat stands between the two with one cell to either side. The archer belongs to its
        // own side and is hurt and stunned all the same.
        var ground = TrainingGround.Hall("#.hba..#", height: 2);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var bystander = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'), allowAI: false);
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), allowAI: false);
        Run(seconds: 0.3f);
        Slay(bloat, hero);
        Step(2);
        Assert.That((hero.IsHurtAndAlive, hero.IsAffectedByStunDebuff), Is.EqualTo((true, true)));
        Assert.That((bystander.IsHurtAndAlive, bystander.IsAffectedByStunDebuff), Is.EqualTo((true, true)));
        Assert.That(Game.currentGameStruct.TotalEnemiesSlain, Is.EqualTo(1), "and it is written down");
    }

    [Test]
    public void ADeathIsFeltInTheHands()
    {
        var pad = Engine.Devices.AttachPad("Anybody's Pad");
        var ground = TrainingGround.Hall("#.h..a.#", height: 2);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'), allowAI: false);
        Run(seconds: 0.5f);
        // The pad was attached before the hero came, and as the newest device it is the last of
        // the list.
        hero.player!.SetInputDevice(Game.inputDevices[^1]);
        Slay(foe, hero);
        Step(2);
        Assert.That(pad.Vibration, Is.EqualTo(0.4f).Within(0.001f));
    }
}
