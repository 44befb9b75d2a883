/*
 * Lets steered heroes play a room while a PictureWatch judges the picture after each engine step,
 * and prints the results as a table. Nothing is asserted about framing: the numbers are for a
 * reader to compare.
 */
namespace Cindervale.Tests;

/// <summary>Whatever heroes do, the picture shows them and whoever strikes them.</summary>
public sealed class FramingTests : GameTest
{
    private protected override Headless Start() => new(1280, 720);

    private PictureWatch Watch(string seed, ushort room, InventoryItemID[] weapons, float seconds)
    {
        var steered = FilmTests.Enter(Engine, seed, room, weapons);
        var watch = new PictureWatch();
        // Whichever comes first ends the watch: the time at 60 frames a second, another room, or
        // the start of a transition, whose fading picture would spoil the figures.
        for (int frame = 0; frame < seconds * 60f && Game.currentGameStruct.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading; frame++)
        {
            foreach (var player in Game.activeHumanPlayers)
            {
                var hero = player.CreatureStruct!;
                // Below 30 of 100 he is healed to 100, at 30 he is left alone; a single blow
                // larger than what he has left can still slay him.
                hero.CurrentHealth = hero.CurrentHealth < hero.MaxHealth * 0.3f ? hero.MaxHealth : hero.CurrentHealth;
            }

            foreach (var one in steered)
                one.Play();
            Engine.Step();
            watch.Look(frame);
        }

        return watch;
    }

    [Explicit("Prints how often heroes are near an edge of the picture: see docs/creatures.md")]
    [Test]
    public void PrintTableOfPictures()
    {
        // These columns must stay in step with PictureWatch.ToString, which gives the thirteen
        // after the room in the same order.
        TestContext.Progress.WriteLine("| room | within 2 units of an edge | within 1.2 | strikes unseen | sways | zooms | jolts | great cut off | without his weapon | burns | flames cut off | height | parted | times a minute |\n|---|---|---|---|---|---|---|---|---|---|---|---|---|---|");
        PrintRooms("bramble 9 Flail", (seed, room, weapons) =>
        {
            var watch = Watch(seed, room, weapons, seconds: 40f);
            return (watch, watch.story);
        });
    }
}
