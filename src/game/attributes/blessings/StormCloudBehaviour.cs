/*
 * Keeps a small cloud floating above a creature and lets it strike one enemy, or two, at random
 * intervals. Accompany moves the cloud in each step and, on the machine that controls the
 * creature, calls FindAndStrike when the timer is done. That method chooses targets and seeds,
 * tells the other machines, and then calls Strike, which launches the bolts. Strike draws no
 * random numbers of its own but takes targets and seeds as they are given.
 */
namespace Cindervale;

/// <summary>A cloud of one's own. Now and then it strikes the nearest enemy.</summary>
public sealed class StormCloudBehaviour : Companion
{
    private const float Height = 1.85f; // units above the middle of its hero
    private const float HeightAboveName = 1f;
    private const float FollowingSpeed = 9f; // part of the way in a second, when small
    private const float BobbingReach = 0.08f;
    private const float BobbingDuration = 1.4f; // seconds
    private const float SquashDuration = 0.08f;
    private const float Size = 0.95f;
    private const int Seeds = 256;

    private static readonly Vector2 squashed = new(1.2f, 0.8f);

    private readonly Timer timer = new();
    private readonly Timer squashTimer = new();
    private SceneObject miniCloud = null!;

    public static void InstantiateStormCloudBehaviour(Creature creature)
    {
        if (!IsWanted(creature, creature.currentStormCloudBehaviour))
            return;
        var cloud = creature.currentStormCloudBehaviour = Add<StormCloudBehaviour>(creature);
        // Puts the cloud in place at once; otherwise it would drift there from where it was made.
        cloud.miniCloud.Position = cloud.TargetPosition;
    }

    private Vector2 TargetPosition
    {
        get
        {
            var (body, position) = (creature.body!, creature.body!.CenterPointPosition.PlusY(Height));
            // The cloud keeps above the name: with the hero's middle at 0 and the label at 1.5, it
            // hovers at 2.5 instead of 1.85.
            return creature.NameLabel == null ? position : position with { Y = MathF.Max(position.Y, body.NameLabelWorldPosition.Y + HeightAboveName) };
        }
    }

    protected override void Build()
    {
        miniCloud = new SceneObject("mini cloud", look);
        miniCloud.AddPicture("fx/storm_cloud", Vector2.Zero, SortingLayers.Projectiles, 2).Object.LocalScale = new Vector2(Size);
        new SceneObject("rain", miniCloud) { LocalPosition = new Vector2(0f, -0.1f) }
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get("stormCloudRain"), SortingLayer = SortingLayers.Projectiles, SortingOrder = 1 });
        PickTime();
    }

    private void PickTime() => timer.SetNewDuration(game.seedFactory_generic.GetRandomFloat(1.25f, 2f));

    protected override void Accompany(CreatureBody body)
    {
        // One full wave in 1.4 seconds, 0.08 units up and down.
        float bob = BobbingReach * MathF.Sin(Clock.Time / BobbingDuration * MathF.Tau);
        // Goes a part of the remaining way: at 60 frames a second that is 9 / 60 = 15 percent a
        // step. The limit of 1 keeps a long frame from carrying the cloud past its target.
        miniCloud.Position = Vector2.Lerp(miniCloud.Position, TargetPosition.PlusY(bob), Math.Min(1f, Clock.Delta * FollowingSpeed));
        miniCloud.LocalScale = squashTimer.IsDone ? Vector2.One : squashed;

        // Elsewhere it strikes when its hero's own machine says so.
        if (device.isOnline && !creature.IsControlledByDevice || !timer.IsDone || !game.dungeonRoomTransitioner.EnemiesCanMove)
            return;
        // A raised shield costs the stroke but not the wait. The timer starts again either way,
        // also when no target is found, so lowering the shield doesn't release a stroke that was
        // saved up.
        if (!creature.ShieldIsRaised)
            FindAndStrike(body);
        PickTime();
    }

    private void FindAndStrike(CreatureBody body)
    {
        // The cloud looks first. What is hidden from it may still be in sight of the hero's eyes,
        // so these are tried next.
        if ((FindTarget(miniCloud.Position, null) ?? FindTarget(body.eyePoint.Position, null)) is not { } first)
            return;
        var chance = game.seedFactory_generic;
        // Drawn here once and sent along with the target, so that the other machines get the same
        // number.
        byte seed = (byte)chance.GetRandomInt(0, Seeds);
        (Creature? Creature, byte Seed) second = default;
        if (creature.creatureStruct.AlterantTracker.LaunchExtraProjectilesRightNow(chance) &&
            (FindTarget(miniCloud.Position, first) ?? FindTarget(body.eyePoint.Position, first)) is { } other)
        {
            // The first target was excluded from this search, so the second is somebody else.
            second = (other, (byte)chance.GetRandomInt(0, Seeds));
        }

        if (Others.Listen)
        {
            var target = new NetworkStruct_StormCloudTarget(first.NetID, seed);
            Others.Hear(Network.message_doStormCloudAttack,
                new(creature.NetID, second.Creature == null ? [target] : [target, new(second.Creature.NetID, second.Seed)]));
        }

        Strike(first, seed, second);
    }

    private Creature? FindTarget(Vector2 from, Creature? exclude) => Get.NearestCreature(
        creature, from, creature.OpposingFaction, mustBeInFront: false, requiresLineOfSight: true, exclude, excludeKittens: true, CreatureList.OnScreen,
        checkUiObstruction: false);

    /// <summary>One stroke, or two at once.</summary>
    public void Strike(Creature? first, byte seed, (Creature? Creature, byte Seed) second)
    {
        squashTimer.SetNewDuration(SquashDuration);
        var bolt = Launch(first, seed);
        if (Launch(second.Creature, second.Seed) is not { } other)
            return;
        // With two targets, each bolt gets the other's target as the creature to exclude. A single
        // stroke has returned above and excludes nobody.
        other.creatureToExclude = first;
        if (bolt != null)
            bolt.creatureToExclude = second.Creature;
    }

    /// <summary>
    /// Null if the target is missing, has no body or no longer exists; Strike then goes on with the
    /// other one alone.
    /// </summary>
    private LightningBoltGroup? Launch(Creature? target, byte seed) => target is { body: { } body } && target.Exists()
        ? LightningBoltGroup.CreateLightningBoltGroup(
            null, creature.CurrentWeapon, miniCloud.Position, body.eyePoint, seed, null, creature, creature.creatureStruct.AlterantTracker.projectileSize,
            DamageSource.StormCloud)
        : null;
}
