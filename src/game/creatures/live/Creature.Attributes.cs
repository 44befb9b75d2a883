namespace Cindervale;

// What attributes and debuffs do to a live creature.
public sealed partial class Creature
{
    /// <summary>Its numbers are new: magnetism, the healing over time and the display follow.</summary>
    public void OnAttributesRebuilt()
    {
        if (body.Exists())
            body.SetMagnetism(creatureStruct.AlterantTracker.Magnetism);
        if (healthRegenTicker.Exists())
            healthRegenTicker.EnableHealthRegenTickerIfNeeded();
        HUD?.SetCanvasEnabled(true);
        creatureStruct.UpdateEliteHealthbarIfNeeded();
    }

    public void BecomeStunned(float seconds)
    {
        if (!body.Exists())
            return;
        CreatureState.AffectCreature(db.creatureState_stunned, this, seconds);
        if (player.Exists())
            player.AddVibration_Stunned(seconds);
    }

    /// <summary>From the middle of the creature.</summary>
    /// <param name="projectileID">What flies.</param>
    /// <param name="rotation">In degrees.</param>
    /// <param name="factionToHit">Null for everybody.</param>
    public void LaunchProjectile(ProjectileID projectileID, float rotation, FactionID factionToHit) => Projectile.CreateProjectile(
        CurrentWeapon, ProjectileProfile.Get(projectileID), game.seedFactory_generic, body!.CenterPointPosition, rotation,
        factionToHit == FactionID.Null ? null : Faction.Get(factionToHit));

    public bool IsSmall => body is { IsSmall: true };

    /// <param name="offset">Where it comes down, from the middle of the creature.</param>
    /// <param name="seconds">How long it flies.</param>
    public void ThrowGrenade(Vector2 offset, float seconds, SeedFactory chance)
    {
        var from = body!.CenterPointPosition;
        if (Projectile.CreateProjectile_FromTheGrave(CurrentWeapon, ProjectileProfile.Get(ProjectileID.Grenade), chance, from) is not { } grenade)
            return;
        grenade.timer.SetNewDuration(seconds);
        grenade.Velocity = Game.GetDesiredVelocity(from, from + offset, seconds);
    }

    /// <summary>From the middle of the creature.</summary>
    public void DropTreasure(GibTreasureID treasureID)
    {
        var run = game.currentGameStruct;
        if (!body.Exists() || run.CurrentDungeonRoomStruct is not { } room)
            return;
        var centre = body.CenterPointPosition;
        var blob = new NetworkedRoomStructBlob(room);
        GibFactory.CreateTreasure(treasureID, centre, centre, blob);
        run.netIDDatabase.ImportRoomBlob(blob, out _);
    }
}
