namespace Cindervale;

// What hurts whoever does not see it: whatever is shown over the room leaves it free.
public sealed partial class DungeonRoom
{
    private const float NearHero = 4f; // units: what is farther away can be seen later

    [Own] private readonly List<Trap> traps = [];
    [Own] private readonly List<DungeonRoomObject> goals = [];

    /// <summary>Whether a panel there would hide what is about to cut, burn or strike a hero beside it.</summary>
    /// <param name="area">In the world.</param>
    /// <param name="alsoWhatWaits">Spikes and muzzles as well. They hurt nobody who stands still.</param>
    public bool HurtsHeroesIn(in Box area, bool alsoWhatWaits)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !hero.Exists() || !body.Object.ActiveInTree)
                continue;
            var near = area.Shared(body.ColliderBounds.Enlarged(NearHero));
            if (near.Width > 0f && near.Height > 0f && HurtsIn(near, alsoWhatWaits))
                return true;
        }

        return false;
    }

    /// <summary>The same, however far all heroes are.</summary>
    /// <inheritdoc cref="HurtsHeroesIn"/>
    public bool HurtsIn(in Box area, bool alsoWhatWaits)
    {
        foreach (var trap in traps)
        {
            if (trap.Exists() && (alsoWhatWaits || !trap.OnlyWaits) && trap.HurtsIn(area))
                return true;
        }

        return ShotHurtsIn(area);
    }

    /// <summary>Whatever flies, rolls or lies there, and may hurt a hero.</summary>
    /// <param name="area">In the world.</param>
    public bool ShotHurtsIn(in Box area)
    {
        foreach (var projectile in projectiles)
        {
            if (projectile.rim.Enabled && area.Contains(projectile.Object.Position))
                return true;
        }

        return false;
    }

    /// <summary>Whether words there would hide a door, the mouth of a way, or the statue with the rewards: one looks for them from afar.</summary>
    /// <param name="area">In the world.</param>
    public bool HasGoalIn(in Box area)
    {
        foreach (var goal in goals)
        {
            if (goal.Exists() && area.Overlaps(Box.Around(goal.Object.Position, new Vector2(Scale))))
                return true;
        }

        return false;
    }

    /// <summary>Whether a trap hurts a hero who gets there now, before he could step aside.</summary>
    public bool WillSoonHurt(Creature hero, in Box body)
    {
        foreach (var trap in traps)
        {
            if (trap.Exists() && trap.WillSoonHurt(hero, body))
                return true;
        }

        return false;
    }

    /// <summary>Whether somebody is about to fly into spikes, or into whatever turns or runs to and fro.</summary>
    public bool WillMeetTrap(Creature creature, in Box body, Vector2 velocity)
    {
        foreach (var trap in traps)
        {
            if (trap.Exists() && trap.WillMeet(creature, body, velocity))
                return true;
        }

        return false;
    }

    /// <summary>Whether a trap hurts somebody who stands there, sooner or later.</summary>
    public bool Endangers(in Box body)
    {
        foreach (var trap in traps)
        {
            if (trap.Exists() && trap.Endangers(body))
                return true;
        }

        return false;
    }

    /// <summary>Spikes, and whatever turns or runs to and fro and comes by there: nobody rests in its way.</summary>
    public Trap? FindTrapInWay(in Box body)
    {
        Trap? found = null;
        foreach (var trap in traps)
        {
            if (!trap.Exists() || !trap.ComesBy(body))
                continue;
            found = trap;
            if (trap.OnlyWaits)
                break; // spikes hurt at once
        }

        return found;
    }

    /// <summary>A foe's bomb that comes down there, and reaches whoever stays.</summary>
    public Projectile? FindBombOfFoes(in Box body)
    {
        const float Berth = 0.3f, Slow = 3f; // units, and units a second
        foreach (var projectile in projectiles)
        {
            if (projectile is { ActsLikeGrenade: true, FactionIsLight: false, isBeingDestroyed: false } && MathF.Abs(projectile.Velocity.X) < Slow
                && body.IsWithin(Projectile.GrenadeExplosionRadius + Berth, projectile.Object.Position))
            {
                return projectile;
            }
        }

        return null;
    }

    /// <summary>Whatever foes have shot or thrown, and may still hurt a hero.</summary>
    public bool HasShotOfFoesIn(in Box area)
    {
        foreach (var projectile in projectiles)
        {
            if (projectile is { FactionIsLight: false, isBeingDestroyed: false, rim.Enabled: true } && area.Contains(projectile.Object.Position))
                return true;
        }

        return false;
    }

    /// <summary>How much of that area traps can reach at any time, in square units.</summary>
    public float ReachOfTrapsIn(in Box area)
    {
        float reach = 0f;
        foreach (var trap in traps)
        {
            if (trap.Exists() && trap.Reach.Shared(area) is { Width: > 0f, Height: > 0f } shared)
                reach += shared.Width * shared.Height;
        }

        return reach;
    }
}
