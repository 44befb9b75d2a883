/*
 * Turns an attack into a flying projectile. The overloads that take a weapon or trap lead to
 * _CreateProjectile, which writes a record with the attacker's strength into the run's database;
 * the overload that takes a record then finds or builds the live object. Begin comes last, tells
 * the owner's tracker and takes the first step. The room lists those in flight and pools idle ones
 * by kind, so Build sets what belongs to a kind once, while Prepare must set again what belongs to
 * a flight.
 */
namespace Cindervale;

// From an attack to a record, and from a record to something that flies.
public partial class Projectile
{
    private const float LightRadius = 2.4f; // of its glow
    private const float LightAlpha = 0.45f;
    /// <summary>
    /// A glow of radius 1 gets a night of 1.3; one of 0.2, or none, counts as 0.4 and gets 0.52.
    /// </summary>
    private const float NightRadius = 1.3f, LeastNight = 0.4f, NightAlpha = 0.6f; // dark behind what glows, of its glow: seen before any wall
    private const float RollingDrag = 8f; // what is thrown does not roll far
    private const float TrailWidthOfFoes = 2.2f, CoreWidth = 0.45f; // of what its profile says, and of the trail around it

    /// <summary>Launches at the weapon's spawn point. Null if its owner is gone or it launches nothing.</summary>
    public static Projectile? CreateProjectile(Weapon? weapon, ProjectileProfile? template, SeedFactory seedFactory) =>
        CreateProjectile(weapon, null, template, seedFactory);

    /// <summary>Launches at the spawn point of the weapon or the trap.</summary>
    public static Projectile? CreateProjectile(Weapon? weapon, Trap? trap, ProjectileProfile? template, SeedFactory seedFactory) =>
        Begin(_CreateProjectile(weapon, trap, template, seedFactory, null, null, null), weapon?.creature);

    /// <summary>Launches somewhere else, in a direction of its own.</summary>
    /// <param name="weapon">Whose strength it has.</param>
    /// <param name="template">What flies.</param>
    /// <param name="seedFactory">For what is left to chance.</param>
    /// <param name="worldPosition">Where it begins.</param>
    /// <param name="zRotation">Degrees; what flies west is mirrored, so that 0 is level for both.</param>
    /// <param name="onlyHitCertainFaction">Null for everybody.</param>
    public static Projectile? CreateProjectile(
        Weapon? weapon, ProjectileProfile? template, SeedFactory seedFactory, Vector2 worldPosition, float zRotation, Faction? onlyHitCertainFaction = null) =>
        Begin(_CreateProjectile(weapon, null, template, seedFactory, worldPosition, zRotation, onlyHitCertainFaction), weapon?.creature);

    /// <summary>The last gift of somebody who has just died.</summary>
    public static Projectile? CreateProjectile_FromTheGrave(Weapon? weapon, ProjectileProfile? template, SeedFactory seedFactory, Vector2 worldPosition) =>
        Begin(_CreateProjectile(weapon, null, template, seedFactory, worldPosition, null, null), owner: null);

    /// <summary>
    /// Passes a null on, so that a failed launch tells no tracker. The owner is null for traps and
    /// for shots from the grave: those fly without being reported, though their record may have
    /// taken its strength from a tracker.
    /// </summary>
    private static Projectile? Begin(Projectile? projectile, Creature? owner)
    {
        if (projectile == null)
            return null;
        owner?.creatureStruct.AlterantTracker.OnProjectileSpawned(projectile);
        // The first step is taken right here, with the kind of update that the clock is in, and
        // only after the tracker has seen the projectile.
        projectile.UpdateProjectile(Clock.IsFixed ? UpdateType.FixedStep : UpdateType.Frame);
        return projectile;
    }

    /// <summary>
    /// Whatever can be refused early is refused before a record is taken, so those returns leave
    /// nothing to undo. If both a weapon and a trap are given, the weapon counts; with neither, the
    /// damage stays empty and nobody is the parent.
    /// </summary>
    private static Projectile? _CreateProjectile(
        Weapon? weapon, Trap? trap, ProjectileProfile? template, SeedFactory seedFactory, Vector2? worldPosition, float? zRotation,
        Faction? onlyHitCertainFaction)
    {
        AlterantTracker? tracker = null;
        NetID parentCreatureNetID = default, parentTrapNetID = default;
        bool belongsToAPlayer = false;
        var damage = DamageBlob.empty;
        if (weapon != null)
        {
            // A weapon that nobody holds, or whose holder has no record, launches nothing.
            if (weapon.creature is not { creatureStruct: { } wielder })
                return null;
            tracker = wielder.AlterantTracker;
            parentCreatureNetID = wielder.netID;
            belongsToAPlayer = wielder.BelongsToAPlayer;
            damage = new DamageBlob(tracker, weapon.itemID, weapon.ElementID, DamageSource.Generic);
        }
        else if (trap != null)
        {
            if (trap.trapStruct is not { } trapStruct)
                return null;
            tracker = trapStruct.AlterantTracker;
            parentTrapNetID = trapStruct.netID;
            // No item stands behind a trap's damage, so its item is Null and only the element is
            // the trap's own.
            damage = new DamageBlob(tracker, InventoryItemID.Null, trap.Element.id, DamageSource.Generic);
        }

        if (template == null)
            return null;
        var run = game.currentGameStruct;
        var record = ProjectileStruct.Take();
        record.id = template.projectileID;
        record.parentDungeonRoomNetID = run.currentDungeonRoomNetID;
        record.parentCreatureNetID = parentCreatureNetID;
        record.parentTrapNetID = parentTrapNetID;
        record.seedFactory = seedFactory;
        record.damageBlob = damage;
        record.position = worldPosition ?? ProjectileStruct.GetWorldSpawnPosition(weapon, trap);
        record.onlyHitCertainFactionID = onlyHitCertainFaction?.id ?? FactionID.Null;
        // Without a tracker these three keep what the record came with.
        if (tracker != null)
            (record.sizeID, record.speed, record.isBouncy) = (tracker.projectileSize, tracker.projectileSpeed, tracker.hasBouncyProjectiles);
        // The record goes in before the live projectile is made, which is why a failure below has
        // to take it out again.
        run.netIDDatabase.InsertNewStruct(record, NetIDType.Temp);

        var projectile = CreateProjectile(record, weapon);
        if (projectile == null)
        {
            // Nobody knows this kind, so the record that was just inserted must not stay behind
            // without a projectile.
            record.Destroy();
            return null;
        }

        // Needs the collider, so it waits until the projectile exists. A lone hero has no friends
        // to pass through, and the loop is spared.
        if (belongsToAPlayer && run.TotalPlayers > 1)
            projectile.PassThroughPlayers(run);
        // A null rotation means that the caller gave no direction of its own.
        projectile._OnSpawned(zRotation);
        return projectile;
    }

    /// <summary>Friends do not stop each other's shots.</summary>
    private void PassThroughPlayers(GameStruct run)
    {
        // Goes through all players, the thrower among them.
        var players = run.netIDDatabase.playerStructs;
        for (int i = 0; i < players.Count; i++)
        {
            // A player without a living body has no colliders to ignore and is passed over.
            if (players.At(i).Value.CreatureStruct?.creature is not { body: { } body } || !body.Exists())
                continue;
            foreach (var shape in body.creatureColliders)
                circleCollider.Ignore(shape.thisCollider);
        }
    }

    /// <summary>The live projectile for a record. Null if nobody knows that kind.</summary>
    public static Projectile? CreateProjectile(ProjectileStruct record, Weapon? weapon)
    {
        // Asked before the pool is touched, so an unknown kind leaves only the record for the
        // caller to drop.
        if (ProjectileProfile.Get(record.id) is not { } profile)
            return null;
        var room = game.dungeonRoom;
        // The pool is chosen by kind, so one that is used again already has the right class,
        // profile, look and collider. Only an empty pool leads to Build.
        var projectile = room.PoolOf(record.id).Take() ?? Build(profile, room.projectileContainer);
        projectile.Object.SetLocalPlacement(record.position, 0f, Vector2.One);
        projectile.Prepare(record, weapon);
        room.projectiles.Add(projectile);
        // Switched on only after Prepare, so that it does not wake with the owner, speed or timers
        // of its last flight.
        projectile.Object.Active = true;
        projectile.CreateProjectileShield(parentSpinner: null);
        return projectile;
    }

    /// <summary>
    /// Wipes what the last flight left and ties the projectile to its record. The order counts: the
    /// parents are found first, the faction follows from them, and ShowTrail chooses its colours by
    /// the faction.
    /// </summary>
    private void Prepare(ProjectileStruct record, Weapon? weapon)
    {
        isBeingDestroyed = false;
        positionPreviousFrame = Vector2.Zero;
        if (thisRigidbody != null)
            thisRigidbody.Simulated = true;
        Velocity = Vector2.Zero;
        Spin = 0f;
        circleCollider.Enabled = ColliderShouldBeEnabled;
        look.Enabled = true;
        night.Enabled = true;
        // A kind without a glow lights neither itself nor the wall, but keeps the dark disc behind
        // it.
        glow.Enabled = roomLight.Enabled = profile.glowRadius > 0f;
        trailParticles?.Play();
        destroyTimer.Reset();
        timer.Reset();
        pinwheelCooldownTimer.Reset();
        (timeLaunched, frameLastUpdated) = (Clock.Time, -1);

        var run = game.currentGameStruct.netIDDatabase;
        // Parents are looked up by the ids in the record, so the record alone is enough to find
        // them. A trap is looked for only if no living creature was found.
        parentCreature = record.parentCreatureNetID.HasValue ? run.GetCreatureStruct(record.parentCreatureNetID)?.creature : null;
        parentTrap = parentCreature == null && record.parentTrapNetID.HasValue && run.GetDungeonRoomObjectStruct(record.parentTrapNetID) is TrapStruct trap
            ? trap.trap
            : null;
        // A living owner lends his faction, a trap that still exists is dark, and anything else
        // has none. None is not light, so ShowTrail gives it the red trail of foes.
        faction = Owner is { } owner ? owner.Faction : parentTrap.Exists() ? db.faction_dark : null;
        ShowTrail();

        // Keeps a shot from striking the one who has just launched it: for as long as the owner
        // timer runs, or because its profile asks for it.
        if ((profile.ignoreCollisionWithParentCreature || record.ownerTimer.IsRunning) && Owner?.EngineCollider is { } ownerCollider)
            circleCollider.Ignore(ownerCollider);
        // The setter also copies the damage, which is how it can still strike once the record has
        // been let go.
        ProjectileStruct = record;
        record.projectile = this;
        size = ProjectileSize.Get(record.sizeID);
        parentWeaponItemID = weapon?.itemID ?? InventoryItemID.Null;
        SetBounciness(record.isBouncy);
    }

    /// <summary>What comes from foes is red, whatever they shoot with, and its core is bright: it is seen over blood and before any rock.</summary>
    private void ShowTrail()
    {
        // Build makes both trails or neither, so a kind without a trail width ends here.
        if (trail == null || trailCore == null)
            return;
        // The widths that are seen below come from the profile again, so what FlyInFan multiplied
        // in an earlier flight does not pile up.
        trail.Show();
        if (FactionIsLight)
        {
            var color = profile.elementID.LightColor;
            (trail.Width, trail.Blend, trail.Color, trail.EndColor) = (profile.trailWidth, Blend.Additive, color.WithAlpha(0.75f), color.WithAlpha(0f));
            trailCore.Hide();
            return;
        }

        // The core is measured from the trail after that has been broadened, so the trail must be
        // set first: a profile width of 0.1 gives a trail of 0.22 and a core of 0.099.
        var (hot, bright) = (CreatureTellProfile.Red.glowColor, CreatureTellProfile.Red.eyeColor);
        (trail.Width, trail.Blend, trail.Color, trail.EndColor) = (profile.trailWidth * TrailWidthOfFoes, Blend.Normal, hot, hot.WithAlpha(0f));
        (trailCore.Width, trailCore.Color, trailCore.EndColor) = (trail.Width * CoreWidth, bright, bright.WithAlpha(0f));
        trailCore.Show();
    }

    /// <summary>
    /// Runs only when the pool of a kind is empty. The root begins inactive, and CreateProjectile
    /// switches it on; nothing here may depend on who shoots, since the object will serve other
    /// owners.
    /// </summary>
    private static Projectile Build(ProjectileProfile profile, SceneObject into)
    {
        var root = new SceneObject($"Projectile_{profile.projectileID}", into, active: false) { Layer = Layer.Projectile };
        // Asked in this order, a profile that is both would become a grenade.
        Projectile projectile = profile.ActsLikeGrenade ? new Projectile_Grenade() : profile.IsBoomerang ? new Projectile_Boomerang() : new Projectile();
        projectile.profile = profile;
        // Without a body, Velocity falls back on the projectile's own field. What looks ahead has
        // its rotation locked, so that collisions do not turn it.
        if (profile.Bounces)
            projectile.thisRigidbody = root.Add(new Engine.Body { Mass = 0.2f, LocksRotation = profile.looksAhead, SpinDrag = RollingDrag });

        // What flies straight or is lobbed looks for its victims itself; only what bounces is pushed by them.
        projectile.circleCollider = root.Add(new CircleCollider { Radius = profile.radius, IsTrigger = !profile.Bounces });
        projectile.circleCollider.Owner = projectile;
        projectile.parentCollisionEnabler = root.Add(new ProjectileParentCollisionEnabler { projectile = projectile });

        // Look, lights and trails hang under this node, while the collider sits on the root, so
        // mirroring the picture does not turn the collider over.
        var scaled = projectile.transformToScaleForSize = new SceneObject("Size", root);
        projectile.look = new SceneObject("Look", scaled).Add(new Sprite { Picture = Pictures.Get(profile.picture), SortingLayer = SortingLayers.Projectiles });
        // It hangs under the scaled node, so when that is mirrored the point ahead changes sides
        // too.
        if (profile.FliesStraight)
            projectile.carrot = new SceneObject("Carrot", scaled) { LocalPosition = Vector2.UnitX };
        // AddLight tints with the colour of the element, so the next line has to replace it with
        // ink. Order 49 puts it behind the glow at 50 and the trails at 51 and 52.
        projectile.night = AddLight("Night", Blend.Normal, SortingLayers.WeaponTrail, MathF.Max(profile.glowRadius, LeastNight) * NightRadius, NightAlpha);
        (projectile.night.Tint, projectile.night.SortingOrder) = (Widgets.Ink.WithAlpha(NightAlpha), 49);
        projectile.glow = AddLight("Glow", Blend.Additive, SortingLayers.WeaponTrail, profile.glowRadius, 0.55f);
        // Reads the picture of the look, which therefore has to be made before.
        ElementLook.ShowGlow(projectile.glow, projectile.look.Picture!, profile.elementID, profile.glowRadius, 0.55f);
        projectile.roomLight = AddLight("RoomLight", Blend.Light, SortingLayers.WallMarks, profile.glowRadius * LightRadius, LightAlpha);
        if (profile.trailWidth > 0f)
        {
            projectile.trail = AddTrail(order: 51);
            projectile.trailCore = AddTrail(order: 52);
            projectile.trailCore.Blend = Blend.Normal;
        }

        // Does not play by itself, because Prepare starts it anew for each flight.
        if (profile.TrailParticles is { } recipe)
        {
            projectile.trailParticles = new SceneObject("Sparks", root)
                .Add(new ParticleSystem { Recipe = ParticleRecipe.Get(recipe), PlaysAtOnce = false, SortingLayer = SortingLayers.WeaponTrail });
        }

        return root.Add(projectile);

        Trail AddTrail(int order) => scaled.Add(new Trail { Seconds = 0.18f, SortingLayer = SortingLayers.WeaponTrail, SortingOrder = order });

        Sprite AddLight(string name, Blend blend, SortingLayer layer, float radius, float alpha)
        {
            var disc = Pictures.Get("fx/glow");
            // The scale makes the disc as wide as twice the radius: for a radius of 1 and a
            // picture 4 units wide it is 0.5.
            return new SceneObject(name, scaled) { LocalScale = new Vector2(radius * 2f / disc.WorldSize.X) }
                .Add(new Sprite
                {
                    Picture = disc,
                    Blend = blend,
                    Tint = profile.elementID.LightColor.WithAlpha(alpha),
                    SortingLayer = layer,
                    SortingOrder = 50,
                });
        }
    }
}

/// <summary>Lets a projectile touch its owner again once it is on its way.</summary>
public sealed class ProjectileParentCollisionEnabler : CinderBehaviour
{
    public Projectile projectile = null!;

    /// <summary>
    /// Starts switched off, since there is nothing to undo until a launch has made the owner's
    /// collider ignored.
    /// </summary>
    public ProjectileParentCollisionEnabler() => Enabled = false;

    public override void Frame()
    {
        // The owner's time of grace still runs, so it looks again in the next frame.
        if (projectile.ProjectileStruct is { ownerTimer.IsRunning: true })
            return;
        // If the record or the owner is gone there is nothing to restore, and it only switches
        // itself off.
        if (projectile.ProjectileStruct != null && projectile.Owner?.EngineCollider is { } ownerCollider)
            projectile.circleCollider.Ignore(ownerCollider, false);
        Enabled = false;
    }
}

public sealed partial class DungeonRoom
{
    /// <summary>All that fly now.</summary>
    [Own] public readonly List<Projectile> projectiles = [];

    /// <summary>
    /// Idle ones by kind; those in flight are in the list above.
    /// </summary>
    private readonly Dictionary<ProjectileID, FreeList<Projectile>> projectilePools = [];

    /// <summary>
    /// Made when it is first asked for, and the same one from then on.
    /// </summary>
    internal SceneObject projectileContainer => field ??= new SceneObject("Projectiles", Object);

    /// <summary>
    /// A kind that is asked for the first time gets an empty pool, so the caller never has to check
    /// for null.
    /// </summary>
    internal FreeList<Projectile> PoolOf(ProjectileID id)
    {
        if (!projectilePools.TryGetValue(id, out var pool))
            projectilePools.Add(id, pool = new FreeList<Projectile>());
        return pool;
    }

    /// <summary>Nothing flies on when the party leaves.</summary>
    public void ReturnAllProjectilesToPools()
    {
        // Backwards, so that a projectile can leave the list while it is being returned without
        // another being skipped.
        for (int i = projectiles.Count - 1; i >= 0; i--)
            projectiles[i].ReturnToPool();
    }
}
