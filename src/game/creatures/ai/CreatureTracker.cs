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
        }
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !Camera.Main.Exists())
            return;
        foreach (var faction in db.factions)
        {
            faction.creaturesOnScreen.Clear();
            faction.creaturesInRoom.Clear();
        }

        foreach (var collider in Physics.InBox(Camera.Main.View, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { IsAlive: true, Faction: { } faction } creature && !faction.creaturesOnScreen.Contains(creature))
                faction.creaturesOnScreen.Add(creature);
        }

        foreach (var thing in game.dungeonRoom.creatureContainer.Children)
        {
            if (thing.Get<Creature>() is { Faction: { } faction } creature)
                faction.creaturesInRoom.Add(creature);
        }
    }
}

public sealed partial class Faction
{
    /// <summary>Only the living.</summary>
    public readonly List<Creature> creaturesOnScreen = [];

    /// <summary>The dead, too, until they are gone.</summary>
    public readonly List<Creature> creaturesInRoom = [];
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
