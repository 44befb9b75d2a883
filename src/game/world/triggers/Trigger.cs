namespace Cindervale;

/// <summary>An area of a room that notices players.</summary>
public abstract class Trigger : CinderBehaviour
{
    /// <summary>In units; its object is the middle.</summary>
    public Vector2 size = new(3f, 2f);

    protected Creature? PlayerInside => GetPlayerIn(Box.Around(Object.Position, size));

    /// <summary>Somebody who plays and touches that place. If there are several, one is enough.</summary>
    public static Creature? GetPlayerIn(Box area)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } creature && body.Exists() && area.Overlaps(body.ColliderBounds))
                return creature;
        }

        return null;
    }
}
