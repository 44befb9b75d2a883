/*
 * Drives live creatures through a simulated room frame by frame and checks how they walk, jump,
 * fall, change bodies and obey the network. The setup builds a hall with a hero who has had half a
 * second to come to rest; a test then puts requests on his body, steps the engine and reads
 * positions and speeds back. Requests are answered in the frames that follow, so asking, stepping
 * and reading must keep that order. A cell is two units wide and cell n is centred on 2n: the
 * ground takes cells, while bodies are placed and measured in units.
 */
namespace Cindervale.Tests;

public sealed class LiveCreatureTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    /// <summary>
    /// Read anew from the hero at each use, since EveryBodyStandsAndCanBeWorn changes his body
    /// between two readings.
    /// </summary>
    private CreatureBody Body => hero.body!;

    [SetUp]
    public void EnterRoom()
    {
        // The h is in cell 4, so the hero stands near x = 8. The west wall ends at 1, and the wall
        // in cell 14 begins at 27.
        ground = TrainingGround.Hall("#...h......f..#....#", height: 5);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Run(seconds: 0.5f);
    }

    /// <summary>Holds a direction as a player would: asked for again before every frame.</summary>
    private void Walk(Direction direction, float seconds)
    {
        // A float can't hold 1/60 exactly, so a tiny rest may be left after the last frame; the
        // margin of 0.001 keeps it from buying one frame more. Half a second gives 30 frames.
        for (float left = seconds; left > 0.001f; left -= 1f / 60f)
        {
            Body.pendingMovementDirection = direction;
            Step();
        }

        // No frame follows here, so whoever measures right after Walk sees the hero before he has
        // had a chance to stop.
        Body.pendingMovementDirection = Direction.None;
    }

    /// <summary>
    /// Call it while the hero rests on the ground, as the height is counted from where he is now.
    /// Ninety frames are 1.5 seconds; a hero who is still in the air by then fails the test.
    /// </summary>
    private float HighestPointOfJump()
    {
        float floor = Body.Object.Position.Y, highest = floor;
        Body.SetJumpTrue();
        for (int i = 0; i < 90; i++)
        {
            Step();
            highest = MathF.Max(highest, Body.Object.Position.Y);
        }

        Assert.That(Body.IsGrounded, "comes down again");
        return highest - floor;
    }

    /// <summary>
    /// All three messages arrive before a frame runs: a jump, a walk to the east, and a halt six
    /// units further on. The last has to win, so neither the jump nor the walk may leave him
    /// anywhere else after 1.5 seconds.
    /// </summary>
    [Test]
    public void WhatSlowLinesBringAllAtOnceEndsWhereTheLastWordSays()
    {
        var (from, to) = (Body.Object.Position, Body.Object.Position.PlusX(6f));
        Hear(Network.message_makeCreatureJump, new NetworkStruct<NetID, Vector2, Vector2>(hero.NetID, from, new Vector2(0f, 9f)));
        Hear(Network.message_setCreatureMovementState, new NetworkStruct<NetID, Vector2, Direction>(hero.NetID, from, Direction.East));
        Hear(Network.message_setCreatureMovementState, new NetworkStruct<NetID, Vector2, Direction>(hero.NetID, to, Direction.None));
        Run(seconds: 1.5f);
        Assert.That(Body.Object.Position.X, Is.EqualTo(to.X).Within(0.1f));
    }

    /// <summary>
    /// Lets the message write its own payload and hands the bytes to the relay client's receiving
    /// end, so they are unpacked and obeyed as if they had come over the network.
    /// </summary>
    private static void Hear<T>(NetworkMessage message, T payload) where T : INetworkMessageStruct
    {
        var word = new DataWriter();
        message.PrepWriter(word, payload);
        Device.Global.relayClient.OnNetworkReceive(word.ToArray());
    }

    /// <summary>There, it perhaps never stood on him.</summary>
    [Test]
    public void AFoeOfAnotherMachineJumpsOffAHeadHereToo()
    {
        // Put one cell above the hero, the foe falls onto his head. He has no AI, so the jump can
        // only come from the message, which is sent once he stands there.
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h') + Vector2.UnitY, allowAI: false).body!;
        Engine.RunUntil(() => foe.IsStandingOnCreature);
        Step(2);
        Hear(Network.message_makeCreatureJump, new NetworkStruct<NetID, Vector2, Vector2>(foe.CreatureNetID, foe.Object.Position, new Vector2(0f, 9f)));
        Step();
        Assert.That(foe.thisRigidbody.Velocity.Y, Is.GreaterThan(5f));
    }

    [TestCase(CreatureBodyID.Catbeast)]
    [TestCase(CreatureBodyID.GoatLord)]
    public void WhoeverLeapsTakesNoFriendAlong(CreatureBodyID bodyID)
    {
        var friend = ground.AddHero(bodyID, ground.CellOf('h')).body!;
        Run(seconds: 0.5f);
        Body.SetJumpTrue();
        Step(2);
        // Compared as one tuple, so that a failure shows all three answers together: the hero
        // rises, the friend stays on the floor, and the friend isn't rising.
        Assert.That((Body.thisRigidbody.Velocity.Y > 5f, friend.IsGrounded, friend.thisRigidbody.Velocity.Y > 1f), Is.EqualTo((true, true, false)));
    }

    /// <summary>Or the flare of a waypoint would show where he was before.</summary>
    [Test]
    public void WhoeverIsCarriedUnseenIsWhereHeWasPut()
    {
        // No frame runs between the move and the question, so the centre has to follow the object
        // without the help of a step.
        Body.Object.Active = false;
        Body.Object.Position += new Vector2(5f, 0f);
        Assert.That(Body.CenterPointPosition.X, Is.EqualTo(Body.Object.Position.X).Within(0.1f));
    }

    [Test]
    public void ALeaningFloorCarriesWhoWalksUp()
    {
        // The room's angle and the blocks are turned separately and need the same 20 degrees. The
        // hero is turned about the room likewise, then lifted by 0.4 so that he drops onto the
        // slope instead of starting inside it.
        Game.dungeonRoom.SetRoomRotation(20f);
        Game.dungeonRoom.Object.Find("Blocks")!.LocalAngle = 20f;
        Body.Object.Position = RoomTilt.TiltAboutRoom(Body.Object.Position, 20f) + new Vector2(0f, 0.4f);
        Run(seconds: 0.5f);
        Assert.That(Body.IsGrounded);
        float height = Body.Object.Position.Y;
        Walk(Direction.East, seconds: 0.5f);
        Assert.That(Body.IsGrounded);
        // Half a second at 4.12 units a second is about 2.06 units along the slope, and 2.06 times
        // the sine of 20 degrees is about 0.7 upwards. One who stuck or slid back would stay below
        // 0.5.
        Assert.That(Body.Object.Position.Y - height, Is.InRange(0.5f, 1f));
    }

    [Test]
    public void AJumpRisesJustOverABlockAndAnswersAtOnce()
    {
        float before = Body.Object.Position.Y;
        Body.SetJumpTrue();
        Step();
        Assert.That(Body.thisRigidbody.Velocity.Y, Is.GreaterThan(8f));
        Step();
        Assert.That(Body.Object.Position.Y, Is.GreaterThan(before + 0.1f));
        // The first jump has to be over, or the second would be measured from somewhere in the
        // air.
        Run(seconds: 1.5f);
        // A block is 2 units high, so even the lowest height allowed, 2.13, clears one.
        Assert.That(HighestPointOfJump(), Is.EqualTo(2.25f).Within(0.12f));
    }

    [Test]
    public void AHeroWalksSteadilyAndStopsAtOnce()
    {
        float from = Body.Object.Position.X;
        Walk(Direction.East, seconds: 1f);
        Assert.That(Body.Object.Position.X - from, Is.EqualTo(4.12f).Within(0.1f));
        from = Body.Object.Position.X;
        Run(seconds: 0.5f);
        // At 4.12 units a second a frame takes him about 0.07 further, so the margin forgives a
        // single frame of walking on.
        Assert.That(Body.Object.Position.X, Is.EqualTo(from).Within(0.08f));
    }

    [Test]
    public void AWallStopsAHeroWhoStillTurnsToIt()
    {
        // Some 7 units to the wall take less than two seconds, so he presses against it for the
        // rest of the four.
        Walk(Direction.West, seconds: 4f);
        Assert.That(Body.IsFacingWest);
        Assert.That(Body.ColliderBounds.Min.X, Is.EqualTo(1f).Within(0.15f), "he stands right before it");
        // This is good for about 1.2 units, from 1 to 2.2. A hero caught in the wall would not get
        // beyond 1.8.
        Walk(Direction.East, seconds: 0.3f);
        Assert.That(Body.ColliderBounds.Min.X, Is.GreaterThan(1.8f));
    }

    [Test]
    public void ChainsAndGrassGoAlongWithWhoeverWalksPast()
    {
        var place = Body.Object.Position.PlusX(2f);
        Camera.Main = Make("camera", place).Add(new Camera());
        // The rope hangs from 4 units above the floor down to 0.6, low enough for the hero to
        // touch. In 0.6 seconds he walks about 2.5 units and so just passes it, 2 units away.
        var chain = Make("chain", place.PlusY(4f), new Rope { nodes = [Vector2.Zero, new(0f, -3.4f)], SegmentsTemplates = ["prop/chain_link"] });
        var grass = Make("grass", place);
        grass.Add(new Swaying(grass.Add(new Sprite { Picture = Pictures.Get("prop/tuft_sanctuary_a") }), give: 1f));
        Run(seconds: 0.5f);
        Walk(Direction.East, seconds: 0.6f);
        Assert.That(chain.Children[^1].Position.X, Is.GreaterThan(place.X + 0.1f));
        // Positive angles raise the east side, as the leaning floor shows, so a negative one bends
        // the grass to the east, the way he went.
        Assert.That(grass.LocalAngle, Is.LessThan(-5f));
        Run(seconds: 15f);
        Assert.That(chain.Children[^1].Position.X, Is.EqualTo(place.X).Within(0.05f), "it hangs straight again");
    }

    [Test]
    public void StepsJumpsAndLandingsAreHeard()
    {
        Camera.Main = Make("camera", Body.Object.Position).Add(new Camera());
        Walk(Direction.East, seconds: 0.2f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("step_paw"));
        // Counted after the walk, so that the jump may add just one more, the landing.
        // HighestPointOfJump is called below only to run the jump to its end; its result isn't
        // needed.
        int steps = Engine.SoundsPlayed.Count(static sound => sound == "step_paw");
        HighestPointOfJump();
        Assert.That(Engine.SoundsPlayed, Does.Contain("jump"));
        Assert.That(Engine.SoundsPlayed.Count(static sound => sound == "step_paw"), Is.EqualTo(steps + 1), "he lands");
    }

    /// <summary>
    /// Each row holds the arguments of AStateSaysWhatACreatureMayDo in their order. It is static
    /// because NUnit takes a named case source only from a static member.
    /// </summary>
    private static readonly object[][] whatStatesAllow =
    [
        // state, walks, jumps
        [CreatureStateID.Default, true, true],
        [CreatureStateID.Flinching, false, false],
        [CreatureStateID.Stunned, false, false],
        [CreatureStateID.DrinkingPotion, true, true],
        [CreatureStateID.LeapingTowardsTarget, false, true], // the scythe leaps
        [CreatureStateID.UsingWaypoint, false, false],
        [CreatureStateID.ForceMovementEast, true, false],
    ];

    [TestCaseSource(nameof(whatStatesAllow))]
    public void AStateSaysWhatACreatureMayDo(CreatureStateID id, bool walks, bool jumps)
    {
        // Five seconds outlast the whole test, so the state can't run out before the jump.
        CreatureState.AffectCreature(Database.GetCreatureStateByID(id)!, hero, duration: 5f);
        float from = Body.Object.Position.X;
        Walk(Direction.East, seconds: 0.25f);
        // Free to walk, he gets about 1 unit far in a quarter of a second; half of that parks the
        // limit well away from both answers.
        Assert.That(Body.Object.Position.X - from > 0.5f, Is.EqualTo(walks), "walks");
        Body.SetJumpTrue();
        Step(2);
        Assert.That(Body.thisRigidbody.Velocity.Y > 1f, Is.EqualTo(jumps), "jumps");
    }

    [Test]
    public void TwoStunsEndWithTheLaterOne()
    {
        var stunned = Database.creatureState_stunned;
        // After 0.4 seconds the first stun is over and the second isn't; after 0.8 both are. The
        // end of the first must not free him.
        CreatureState.AffectCreature(stunned, hero, duration: 0.2f);
        CreatureState.AffectCreature(stunned, hero, duration: 0.6f);
        Run(seconds: 0.4f);
        Assert.That(hero.IsIncapacitated);
        Run(seconds: 0.4f);
        // Two stuns at once need two copies of the state. Both have to come back to the list,
        // while one other state remains on the stack.
        Assert.That((hero.IsIncapacitated, hero.StateStackCount, stunned.availableCopies.Count), Is.EqualTo((false, 1, 2)), "both wait for the next one");
    }

    [Test]
    public void AKnockedBackCreatureFliesAndComesToRest()
    {
        float from = Body.Object.Position.X;
        hero.Flinch(Creature.FlinchDuration_Default);
        Body.thisRigidbody.Velocity = new Vector2(4f, 3f);
        Run(seconds: 2f);
        Assert.That(Body.Object.Position.X - from, Is.InRange(1f, 3f));
        // Zero without a margin: he has to stop fully, not creep on ever more slowly.
        Assert.That(Body.thisRigidbody.Velocity.X, Is.Zero);
    }

    [Test]
    public void WhoHasAFriendLeftFallsOverAndStandsUpAgain()
    {
        // The friend decides the outcome: with another hero left, SlayOrFallOver lays this one
        // down instead of removing him.
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h') + Vector2.UnitX);
        // Set by hand, as no blow precedes the call that follows.
        hero.creatureStruct.CurrentHealth = 0;
        hero.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        // He is asked to walk while he lies there, and still has to lie at -90 degrees afterwards.
        Walk(Direction.East, seconds: 0.5f);
        Assert.That((hero.Exists(), Body.Object.Angle), Is.EqualTo((true, -90f)));

        hero.StandUp(revivingPlayer: null);
        Run(seconds: 0.5f);
        Assert.That((hero.IsAlive, Body.Object.Angle, Body.IsGrounded), Is.EqualTo((true, 0f, true)));
    }

    [Test]
    public void TheSlainLeaveTheRoomAndTheRun()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'));
        // Kept beforehand, to look him up once he is gone. No step follows the slaying, so he must
        // have left the room and the run when the call returns.
        var netID = foe.NetID;
        foe.creatureStruct.CurrentHealth = 0;
        foe.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        Assert.That(foe.Exists(), Is.False);
        Assert.That(Game.currentGameStruct.netIDDatabase.GetCreatureStruct(netID), Is.Null);
    }

    [Test]
    public void EveryBodyStandsAndCanBeWorn()
    {
        // One hero wears them all in turn, so each change starts from the body before it, and he
        // has to keep looking east through all of them.
        foreach (var profile in CreatureBodyProfile.All)
        {
            Assert.That(hero.ApplyBody(profile.id, isMidGame: true, MethodCaller.Other), profile.ToString());
            Run(seconds: 0.3f);
            // A cell's centre lies at twice its row and its floor one unit lower, so row 1 has its
            // floor at 1.
            var (bounds, floor) = (Body.ColliderBounds, 2f * ground.CellOf('h').Y - 1f);
            Assert.That(Body.Object.Position.Y, Is.EqualTo(floor).Within(profile.IsFlyer ? 0.6f : 0.1f), $"{profile} stands on the floor");
            Assert.That(Body.eyePoint.Position.Y, Is.InRange(bounds.Centre.Y - 0.3f, bounds.Max.Y + 0.01f), $"{profile} has its eyes in its head");
            Assert.That(Body.IsFacingEast, $"{profile} still looks to the east");
        }
    }

    /// <summary>Everybody runs to and fro, jumps, lands, is hit and stunned.</summary>
    [Test]
    public void ACrowdMakesNoGarbage()
    {
        var crowd = new List<Creature> { hero };
        // They fill cells 2 to 13, just short of the wall in cell 14. With the hero that makes 13
        // creatures.
        for (int i = 0; i < 12; i++)
            crowd.Add(ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, new Vector2(2 + i, 3f), allowAI: false));
        // Shared by both calls of Rush, so the measured frames are 900 to 1499 and carry the
        // pattern on. The longest beat is 400 frames, so by then everybody has jumped, flinched
        // and been stunned at least twice.
        int frame = 0;
        Rush(900); // lets lists and pools grow to their size

        // The solver of the physics library makes 64 bytes for each body that moves. Ours would come on top.
        long allowed = 67 * 600 * crowd.Count;
        // That is 67 * 600 * 13 = 522,600 bytes. The solver takes 499,200 of them, which leaves 3
        // bytes for each body and frame, too little for even one small object each.
        Assert.That(Garbage.Of(() => Rush(600), allowed), Is.AtMost(allowed));

        void Rush(int frames)
        {
            for (int i = 0; i < frames; i++, frame++)
            {
                for (int j = 0; j < crowd.Count; j++)
                {
                    var body = crowd[j].body!;
                    // Neighbours run against each other and turn every 70 frames.
                    body.pendingMovementDirection = (frame / 70 + j) % 2 == 0 ? Direction.East : Direction.West;
                    // The factors of j spread the events over the frames: creature 0 jumps in
                    // frames 0 and 90, creature 1 in 83 and 173.
                    if ((frame + j * 7) % 90 == 0)
                        body.SetJumpTrue();
                    if ((frame + j * 11) % 130 == 0)
                        crowd[j].Flinch(Creature.FlinchDuration_Default);
                    if ((frame + j * 13) % 400 == 0)
                        CreatureState.AffectCreature(Database.creatureState_stunned, crowd[j], duration: 0.5f);
                }

                Step();
            }
        }
    }

    // Floor up to 9, a pit from 9 to 13, floor again, and a wall from 17 on.
    [TestCase(4f, "", TestName = "In the open, a creature senses nothing")]
    [TestCase(8.6f, "ledge", TestName = "It senses a ledge before it walks over")]
    [TestCase(11f, "ledge, chasm", TestName = "It senses that nothing is below")]
    [TestCase(16.4f, "wall", TestName = "It senses a wall before it runs into it")]
    public void Senses(float x, string expected)
    {
        // The hero from the setup leaves first, so that the archer has the new ground to himself.
        hero.ReturnCreatureToPool(reloadingScene: false);
        ground = new TrainingGround("##########", "#........#", "#........#", "#####..###", "#####..###", "##########");
        // The x of the cases is in units and AddCreature takes cells, so 8.6 becomes 4.3. No frame
        // runs afterwards: the senses answer for exactly this spot, 0.4 before the ledge.
        var body = ground.AddCreature(CreatureTemplateID.Enemy_Archer, new Vector2(x / 2f, 3f), faceWest: false, allowAI: false).body!;
        var senses = new List<string>();
        // The names are gathered in a fixed order, which the expected strings have to keep: ledge,
        // chasm, wall.
        if (body.IsAboutToWalkOffLedge_TightCheck)
            senses.Add("ledge");
        if (body.IsOverChasm)
            senses.Add("chasm");
        if (body.IsFacingSomethingSolid && body.HasBlockOrTrapInFront)
            senses.Add("wall");
        Assert.That(string.Join(", ", senses), Is.EqualTo(expected));
        Assert.That(body.HasRoomToJump);
        Assert.That(body.DistanceToBlock(2f), Is.EqualTo(-1f), "it is alone");
    }
}
