namespace Cindervale.Tests;

public sealed class InteractableTests : GameTest
{
    /// <summary>At home they stand close together, and many reaches overlap.</summary>
    [Test]
    public void WhoeverStandsAtAThingUsesIt()
    {
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        var hero = Game.GetFirstActiveHumanPlayer()!.creature!;
        float exit = 7f * DungeonRoom.Scale; // nobody stands in a closed door, and behind this one he would leave
        var things = Engine.All<Interactable>().Where(thing => thing.Object.ActiveInTree && thing.interactableObject is not DungeonRoomObject_Door
            && thing.Object.Position.X < exit && thing.interactableObject.CanInteractWith(hero.creatureStruct)).ToArray();
        Assert.Multiple(() =>
        {
            Assert.That(things.Select(static thing => thing.interactableObject), Has.Some.TypeOf<WeaponRack>());
            Assert.That(things, Has.Length.GreaterThan(8));
            foreach (var thing in things)
            {
                float end = thing.interactableObject is WeaponRack ? 1.4f : 0.7f; // whoever stands before its end is at the rack as well
                foreach (float aside in (ReadOnlySpan<float>)[-0.7f, end])
                {
                    hero.body!.Object.Position = hero.body.Object.Position + thing.Object.Position.PlusX(aside) - hero.body.CenterPointPosition;
                    Step(2);
                    Assert.That(hero.HUD!.LastInteractableObject, Is.EqualTo(thing.interactableObject));
                }
            }
        });
    }
}
