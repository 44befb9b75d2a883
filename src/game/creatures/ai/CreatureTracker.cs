namespace Cindervale;

/// <summary>Knows for each side who is on the screen and who is in the room.</summary>
public sealed class CreatureTracker : CinderBehaviour
{
    /// <summary>-1 makes it look again.</summary>
    [Own] public int creatureContainerTransformCount = -1;

    /// <summary>When a room has been built.</summary>
    public void ResetAndEnable()
    {
        ResetTransformCount();
        Enabled = true;
    }

    public void ResetTransformCount() => creatureContainerTransformCount = -1;

    /// <summary>Nobody of the old room is remembered.</summary>
    public override void OnDisabled()
    {
        foreach (var faction in db.factions)
        {
            faction.creaturesOnScreen.Clear();
            faction.creaturesInRoom.Clear();
            faction.livingInRoom.Clear();
        }
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !Camera.Main.Exists())
        {
            ResetTransformCount();
            return;
        }

        foreach (var faction in db.factions)
            faction.creaturesOnScreen.Clear();
        AddCreaturesIn(Camera.Main.View);
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.inView.Sight is { } sight)
                AddCreaturesIn(sight);
        }

        LookForNewcomers();
        if (device.isOnline)
            CountLiving();
    }

    private void LookForNewcomers()
    {
        var all = game.dungeonRoom.creatureContainer.Children;
        if (all.Count == creatureContainerTransformCount)
            return;
        creatureContainerTransformCount = all.Count;
        foreach (var faction in db.factions)
            faction.creaturesInRoom.Clear();
        foreach (var thing in all)
        {
            if (thing.Get<Creature>() is { Faction: { } faction } creature)
                faction.creaturesInRoom.Add(creature);
        }
    }

    private static void CountLiving()
    {
        foreach (var faction in db.factions)
        {
            faction.livingInRoom.Clear();
            foreach (var creature in faction.creaturesInRoom)
            {
                if (creature.Exists() && creature.IsAlive && creature.Object.ActiveInTree)
                    faction.livingInRoom.Add(creature);
            }
        }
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
    public static bool IsSeen(Vector2 place) => Camera.Main is not { } camera || camera.View.Contains(place) || IsSeenInWindow(place);

    /// <summary>Beside a hero who is outside of the picture of his friends.</summary>
    public static bool IsSeenInWindow(Vector2 place)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.inView.Sight is { } sight && sight.Contains(place))
                return true;
        }

        return false;
    }
}

public sealed partial class Faction
{
    /// <summary>Only the living, also those around a hero who is outside of the picture of his friends (<see cref="HeroInView.Sight"/>).</summary>
    public readonly List<Creature> creaturesOnScreen = [];

    /// <summary>The dead, too, until they are gone.</summary>
    public readonly List<Creature> creaturesInRoom = [];

    /// <summary>With whom foes reckon, only the living. Online, each machine shows another part of the room, and one of them leads all foes.</summary>
    public List<Creature> CreaturesInFight => device.isOnline ? livingInRoom : creaturesOnScreen;

    internal readonly List<Creature> livingInRoom = []; // online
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
