/*
 * Drives a living hero to check what leads out of a room and what doesn't. Begin starts a seeded
 * run, sets the difficulty and warps to the room under test, and Arrive waits until a room stands
 * and the fade is over. Arrive looks only at the present state, so a test that has just triggered
 * a transition must see it begin before calling it.
 */
namespace Cindervale.Tests;

/// <summary>A party leaves a room when it wants to, as far as the dungeon reaches, and takes nothing along that belongs there.</summary>
public sealed class LeavingTests : GameTest
{
    private static DungeonRoom Room => Game.dungeonRoom;
    private static GameStruct Dungeon => Game.currentGameStruct;
    private static Creature Hero => Game.activeHumanPlayers[0].creature!;

    private void Begin(DifficultyID difficulty, ushort room)
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Game.HandOutInputDevices();
        Arrive();
        // The difficulty is set before the warp, so it already holds when the target room is
        // entered.
        Dungeon.SetDifficulty(DifficultyMode.Get(difficulty), showMessage: false, recalculateAlterants: true);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, room, LoadingSpeed.Quick, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
    }

    private void Arrive() => Engine.RunUntil(static () => Room.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    [Test]
    public void OnlyStepsLeadOut()
    {
        Begin(DifficultyID.Feral, room: 1);
        Game.cheats.nullifyAllDamage.isEnabled = true;
        // Mixes weak and violent throws with short and long frames. Blow 3, for example, has speed
        // 100 at 0.05 seconds a frame, up to 5 units in one step, which could carry the hero past
        // a thin trigger or wall.
        for (int blows = 0; blows < 50; blows++)
        {
            Hero.body!.thisRigidbody.Velocity = new Vector2(blows % 2 == 0 ? -4f : -100f, 2f);
            Engine.Step(5, blows % 3 == 0 ? 0.05f : 1f / 60f);
            Assert.That(Game.dungeonRoomTransitioner.IsActiveOrFading, Is.False, $"thrown out by blow {blows}");
        }

        // The counterpart: walking does lead out, so the blows above weren't harmless merely
        // because the way was shut.
        Engine.Devices.Hold(KeyCode.A);
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsActiveOrFading);
    }

    [Test]
    public void AStormLeavesTheKeyBehindAndEndsWhereTheDungeonEnds()
    {
        // One room before the cap, so the first conch reaches the last room and the second has
        // nowhere further to go.
        Begin(DifficultyID.Cuddly, room: GameMode.RoomCapInclusive_Cuddly - 1);
        Game.cheats.nullifyAllDamage.isEnabled = true;
        Game.cheats.enemiesStandStill.isEnabled = true; // a blow would throw him from where the storm has left him
        var key = Conjuring.Drop(GibID.Key_Yellow, Hero.body!.CenterPointPosition)!;
        key.Object.GetBelow<Key>()!.OnCreaturePressedActionToInteract(Hero);
        // Makes sure that he really holds the key, or its absence after the storm would prove
        // nothing.
        Assert.That(Hero.instantiatedTemporaryItem.Exists());
        BlowConch();
        Assert.That(Hero.instantiatedTemporaryItem.Exists(), Is.False);
        Assert.That(Dungeon.CurrentRoomNumber, Is.EqualTo(GameMode.RoomCapInclusive_Cuddly));
        BlowConch();
        var statue = Dungeon.netIDDatabase.GetDungeonRoomObjectStructForRoom(Dungeon.currentDungeonRoomNetID, DungeonRoomObjectID.KittenStatue)!.roomObject!;
        Assert.That(Dungeon.CurrentRoomNumber, Is.EqualTo(GameMode.RoomCapInclusive_Cuddly));
        Assert.That(Vector2.Distance(Hero.body!.CenterPointPosition, statue.Object.Position), Is.LessThan(1f), "nowhere further to go");
    }

    private void BlowConch()
    {
        var conch = new OfferingStruct(OfferingID.ConchShell_Rank2, default, hasBeenUsed: false);
        Conjuring.Place(new PedestalStruct(default, conch, default, maskCurse: false))!.OnCreaturePressedActionToInteract(Hero);
        Run(seconds: 1f);
        // The cutscene is cut short. The wait that follows is needed because the old room is still
        // ready at this moment, and Arrive would return at once.
        Game.cutscene.BeginFadingToBlack(CutsceneFinishType.Skip);
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsActiveOrFading);
        Arrive();
    }
}
