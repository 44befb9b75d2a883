namespace Cindervale;

/// <summary>Knows for each side who is on the screen and who is in the room.</summary>
public sealed class CreatureTracker : CinderBehaviour
{
    /// <summary>Nobody of the old room is remembered.</summary>
    public override void OnDisabled()
    {
        foreach (var faction in db.factions)
        {
            faction.creaturesOnScreen.Clear();
            faction.creaturesInRoom.Clear();
            faction.ForgetFight();
        }
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !Camera.Main.Exists())
            return;

        foreach (var faction in db.factions)
            faction.creaturesOnScreen.Clear();
        AddCreaturesIn(Camera.Main.View);
        if (Camera.Main.Beside is { View: var beside })
            AddCreaturesIn(beside);
        AddCreaturesInRoom();
    }

    private static void AddCreaturesInRoom()
    {
        foreach (var faction in db.factions)
        {
            faction.creaturesInRoom.Clear();
            faction.ForgetFight();
        }

        foreach (var thing in game.dungeonRoom.creatureContainer.Children)
        {
            if (thing.Get<Creature>() is not { Faction: { } faction } creature)
                continue;
            faction.creaturesInRoom.Add(creature);
            if (creature.Exists() && creature.IsAlive && thing.ActiveInTree)
                faction.CreaturesInFight.Add(creature);
        }

        foreach (var faction in db.factions)
            faction.WritePlaces();
    }

    private static void AddCreaturesIn(in Box view)
    {
        foreach (var collider in Physics.InBox(view, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { IsAlive: true, Faction: { } faction } creature && !faction.creaturesOnScreen.Contains(creature))
                faction.creaturesOnScreen.Add(creature);
        }
    }

    /// <summary>Whether players see what happens there.</summary>
    public static bool IsSeen(Vector2 place) => Camera.Main is not { } camera || camera.Shows(place);
}

public sealed partial class Faction
{
    /// <summary>Only the living, in either half if friends have parted the picture.</summary>
    public readonly List<Creature> creaturesOnScreen = [];

    /// <summary>The dead, too, until they are gone.</summary>
    public readonly List<Creature> creaturesInRoom = [];

    /// <summary>With whom foes reckon: all of the living in the room, also where nobody sees them, or they would gather on one step there until somebody does.</summary>
    public List<Creature> CreaturesInFight { get; } = [];
}

public sealed partial class Game
{
    public CreatureTracker creatureTracker = null!;

    /// <summary>Of all sides, the dark one first. The list is new: whoever walks over it may slay on the way.</summary>
    public List<Creature> AllCreaturesInRoom =>
        [.. db.factions.SelectMany(static faction => faction.creaturesInRoom).Where(static creature => creature.Exists())];

    public bool HasEnemiesOnScreen => db.faction_dark.creaturesOnScreen.Count > 0;

    /// <summary>Left of the middle.</summary>
    public bool HasEnemiesOnWestSideOfScreen =>
        db.faction_dark.creaturesOnScreen.Exists(
            creature => creature.Exists() && creature.body.Exists() && creature.body.centerPoint.Position.X < gameCamera.engineCamera.LooksAt.X);

    /// <summary>Nobody looks to the floor or to the sky when a scene begins.</summary>
    public void ResetAllCreatureNeckPositions()
    {
        foreach (var creature in AllCreaturesInRoom)
            creature.body?.neckRotator?.MakeNeckLookStraight();
    }
}
