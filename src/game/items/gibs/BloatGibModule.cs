/*
 * Sweeps a circle along the path of a flying scrap for two seconds and acts on the creatures and
 * shields it meets. Begin starts the timers and activates the object; Frame then emits particles,
 * casts from the last position to the present one and hands each hit to Strike. Strike either
 * stuns a creature of the Dark faction or lets BounceOff change the velocity of the parent gib.
 */
namespace Cindervale;

/// <summary>Stuns the enemies through which a scrap of a bloat flies; raised shields throw it back.</summary>
public sealed class BloatGibModule : CinderBehaviour
{
    private const float Life = 2f; // seconds
    private const float BetweenPurple = 0.05f;
    private const float BetweenGreen = 0.125f;
    private const float HitDelay = 0.25f;
    private const float ThrownBack = 6f; // units per second, to the side and up

    public Gib_BodyPart_Bloat parentGib = null!;
    public float radius;

    private readonly Timer timer = new();
    private readonly Timer timer_hitDelay = new();
    private readonly Timer particleTimer_purple = new();
    private readonly Timer particleTimer_green = new();
    private Vector2 positionLastFrame;

    public override void OnCreated() =>
        Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("pinkLocalParticles"), SortingLayer = SortingLayers.GibsFront });

    public void Begin()
    {
        particleTimer_purple.SetNewDuration(BetweenPurple);
        particleTimer_green.SetNewDuration(BetweenGreen);
        timer.SetNewDuration(Life);
        // Makes the first sweep start here and not where an earlier flight ended.
        positionLastFrame = Object.Position;
        Object.Active = true;
        // Comes last, since Frame reads the timers and the position set above.
        Frame();
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        if (timer.IsDone)
        {
            Object.Active = false;
            return;
        }

        EmitWhenDue(particleTimer_purple, BetweenPurple, "creatureIsStunnedParticles");
        EmitWhenDue(particleTimer_green, BetweenGreen, "creatureIsStunnedParticles_green");
        var position = Object.Position;
        // The last position moves on even while damage is off, so that stretch is not swept later.
        if (game.dungeonRoomTransitioner.CreaturesCanReceiveDamage)
        {
            // Casting along the whole way catches what a fast scrap would pass between two frames.
            foreach (var hit in Physics.CircleCast(positionLastFrame, position, radius, Layer.CreaturesAndShields))
                Strike(hit.Collider);
        }

        positionLastFrame = position;
    }

    /// <summary>
    /// Emits one particle at most per call, and the next pause counts from now: 0.05 seconds means
    /// no more than about 20 a second.
    /// </summary>
    private void EmitWhenDue(Timer due, float pause, string recipe)
    {
        if (!due.IsDone)
            return;
        game.particles[recipe].Emit(1, Object.Position + game.seedFactory_generic.GetRandomPointInsideCircle() * radius);
        due.SetNewDuration(pause);
    }

    private void Strike(Collider collider)
    {
        var shield = collider.Owner as Shield;
        var creature = shield?.creature ?? (collider.Owner as CreatureCollider)?.creatureBody.creature;
        if (creature is not { creatureStruct: { IsAlive: true } record })
            return;
        // The body was hit, but its bearer blocks from this side, so it counts as a hit on the
        // shield.
        if (shield == null && creature.CanBlockDamageFromXPosition(Object.Position.X))
            shield = creature.CurrentShield;
        // Shields of any faction throw it back. During the hit delay nothing happens, and the
        // bearer is not stunned either.
        if (shield != null)
        {
            if (timer_hitDelay.IsDone)
                BounceOff(shield, creature);
        }
        else if (record.factionID == FactionID.Dark)
        {
            record.ApplyDebuff(
                DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, parentWeaponItemID: InventoryItemID.Null, tellServer: device.isOnline);
        }
    }

    private void BounceOff(Shield shield, Creature creature)
    {
        // Without the delay, a scrap touching the shield for several frames would gain upward
        // speed in each.
        timer_hitDelay.SetNewDuration(HitDelay);
        shield.OnBlockedDamage(0);
        var body = parentGib.thisRigidbody!;
        // Sideways speed is replaced and follows the bearer's facing; upward speed is added, so a
        // fall of -2 becomes a rise of 4.
        body.Velocity = new Vector2(creature.body!.IsFacingWest ? -ThrownBack : ThrownBack, body.Velocity.Y + ThrownBack);
    }
}
