/*
 * Drives the stage beside the menu frame by frame and checks what it emits, what it places and
 * what it allocates. Each test first calls Open, which returns only when the menu rests and the
 * stage is active. From there a test either lets the engine play what the page brings along, or
 * hands the stage an act of its own through Show and runs or counts the frames after it.
 */
namespace Cindervale.Tests;

/// <summary>What the hero on the right side of the menu shows.</summary>
public sealed class MenuStageTests : GameTest
{
    private static CanvasMenu Menu => Game.canvasMenu;

    private void Open(CategoryID id)
    {
        new Action_ShowCanvasMenuWithCategory(Game.GetCategory(id)!).ExecuteAction();
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding && Menu.rightPanelStage.Object.Active, withinSeconds: 3f);
    }

    /// <summary>Whoever switches it off sees at once what is gone.</summary>
    [Test]
    public void ABlowObeysTheSettings([Values] bool isOn)
    {
        var options = App.Global.options;
        options.blood.SetEnabled(isOn, saveToDisk: false);
        options.showFloatingText.SetEnabled(isOn, saveToDisk: false);
        options.particleDensity.SetInt(isOn ? 2 : 0, saveToDisk: false);
        Open(CategoryID.CosmeticOptions);
        // Opening the menu already plays frames, so the counts are emptied here and hold only what
        // the next 180 frames emit.
        Engine.ParticlesEmitted.Clear();
        bool numbers = false;
        for (int i = 0; i < 180; i++)
        {
            Step();
            // A number may be up for a few frames only, so one sighting in any frame is enough.
            numbers |= Engine.FindText("27") != null;
        }

        string[] all = ["hitStar", "bloodSplash", "yellowHitSparks"];
        Assert.That(all.Where(recipe => Engine.ParticlesEmitted.GetValueOrDefault(recipe) > 0), Is.EqualTo(isOn ? all : ["hitStar"]));
        Assert.That(numbers, Is.EqualTo(isOn));
    }

    /// <summary>Whoever builds a room sees what he is about to place, unless it would hide the hero.</summary>
    [Test]
    public void ThingsForRoomsStandBesideTheHero()
    {
        Open(CategoryID.CosmeticOptions);
        var seen = new List<DungeonRoomObjectID>();
        foreach (var kind in RoomObjectKind.All)
        {
            // The skin moves on only when a kind was seen: a kind that shows nothing leaves the
            // count, and with it the skin, as it was.
            Menu.rightPanelStage.Show(
                200f, StageAct.Waiting with { Thing = kind.id }, StageRoom.Of(DungeonRoomSkin.All[seen.Count % DungeonRoomSkin.All.Length]));
            Step(2);
            if (Engine.All<Sprite>().Exists(static sprite => sprite.Object is { ActiveInTree: true, Parent.Name: "thing" }))
                seen.Add(kind.id);
        }

        Assert.That(seen, Is.SupersetOf([DungeonRoomObjectID.CorridorWest, DungeonRoomObjectID.TreasureChest, DungeonRoomObjectID.Trap_Spikes]));
        Assert.That(seen, Has.No.Member(DungeonRoomObjectID.HomeRoomMysteryCorridorParticles));
    }

    /// <summary>It plays for as long as somebody reads.</summary>
    [Test]
    public void EveryActGoesRoundAndWaitingMakesNoGarbage()
    {
        Open(CategoryID.CosmeticOptions);
        var stage = Menu.rightPanelStage;
        // Actions and options may share an act, so equal ones are dropped; the count below keeps
        // the loop from passing on a nearly empty list.
        var acts = Enum.GetValues<InputActionID>().Select(StageAct.Of).Concat(Enum.GetValues<OptionID>().Select(StageAct.Of))
            .Concat([StageAct.WaitingWithFriend, StageAct.FriendArrives, StageAct.SmithCannotWork]).Distinct().ToList();
        Assert.That(acts, Has.Count.GreaterThan(12));
        foreach (var act in acts)
        {
            stage.Show(200f, act, StageRoom.Keep);
            // Two rounds, but six seconds at most: a round of 2 s runs for 4 s, one of 5 s for 6
            // s.
            Run(seconds: 2f * MathF.Min(3f, act.Round));
            if (act.Cues.Length > 0)
                continue; // each blow takes a little
            Assert.That(Garbage.Of(HundredFrames), Is.Zero, $"{act.Partner}, {act.Walk}");
        }

        void HundredFrames()
        {
            for (int i = 0; i < 100; i++)
                stage.Frame();
        }
    }
}
