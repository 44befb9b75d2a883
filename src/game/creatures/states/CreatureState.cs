namespace Cindervale;

/// <summary>
/// What a creature is doing or suffering for a while. The last one on its stack decides what it may do; the rows in
/// <c>Database.CreatureStates.cs</c> say what each allows. States are lent from the pool of their template and come back when they end.
/// </summary>
public partial class CreatureState : CinderBehaviour
{
    public CreatureStateID id;

    // What the creature may do meanwhile.
    public bool canMove;
    public bool canJump;
    public bool canUseShield;
    public bool canUseItem;

    /// <summary>Its weapon may come back to rest.</summary>
    public bool canRetractItem;

    // The two weapons that make their owners leap.
    public bool canStillUseScythe;
    public bool canStillUseStaff;

    public bool allowWeaponWheelNavigation;

    /// <summary>Nothing moves it.</summary>
    public bool isKinematic;

    /// <summary>A creature has it only once.</summary>
    public bool isUnique;

    public bool incapacitatesCreature;

    // It walks whether it wants to or not.
    public bool forceMovement;
    public Direction forceMovementDirection;

    public readonly Timer timer = new();

    /// <summary>Null while it waits in its pool.</summary>
    [Own] public Creature? creature;

    /// <summary>Free copies hang below their template.</summary>
    public CreatureState? template;

    [Own] public readonly FreeList<CreatureState> availableCopies = new();

    public Player? Player => creature?.player;

    public virtual void SetPotionObjectTemplate(PotionObject? potionObjectTemplate) { }

    public virtual void OnCreatureBecameAffected() { }
    public virtual void OnReturnedToPool() { }

    /// <summary>The creature fell over.</summary>
    public virtual void OnCreatureHasFallen() { }

    /// <param name="template">One of the registry.</param>
    /// <param name="creature">Whom it befalls.</param>
    /// <param name="duration">Seconds; not above 0 for no end of its own.</param>
    /// <param name="potionObjectTemplate">Only for drinking.</param>
    /// <returns>Null if it has that state already and can have it only once.</returns>
    public static CreatureState? AffectCreature(CreatureState template, Creature? creature, float duration, PotionObject? potionObjectTemplate = null)
    {
        if (!creature.Exists())
        {
            Log.Warn("WARNING: CreatureState.AffectCreature: creature is null");
            return null;
        }

        if (template.isUnique && creature.StateStackContains(template.id))
            return null;
        var state = template.availableCopies.Take();
        if (state != null)
            state.Object.SetParent(creature.Object, keepWorldPlacement: false);
        else
            (state = template.Copy(creature.Object)).template = template;
        state.SetPotionObjectTemplate(potionObjectTemplate);
        state.creature = creature;
        if (duration > 0f)
            state.timer.SetNewDuration(duration);
        creature.stateStack.Add(state);
        creature.OnStateStackChanged();
        if (state.incapacitatesCreature)
            creature.incapacitatedStateStack.Add(state);
        state.Object.Active = true;
        state.Enabled = true;
        state.OnCreatureBecameAffected();
        return state;
    }

    public void ReturnCreatureStateToPool()
    {
        Enabled = false;
        if (creature is { } affected)
        {
            affected.stateStack.Remove(this);
            if (incapacitatesCreature && affected.incapacitatedStateStack.Remove(this) && affected.incapacitatedStateStack.Count == 0 &&
                affected.body is { neckRotator: { Enabled: false } neck })
            {
                neck.MakeNeckLookStraight();
            }
        }

        OnReturnedToPool();
        creature?.OnStateStackChanged();
        creature = null;
        if (template == null || !Object.Exists())
            return;
        Object.SetParent(template.Object, keepWorldPlacement: false);
        template.availableCopies.Return(this);
    }

    /// <summary>It dies of this state, whatever its health.</summary>
    protected void SlayCreature()
    {
        if (creature is not { body: { } body, hasBeenSlain: false } dying)
            return;
        Others.Hear(Network.message_dealDamageToCreature, new(dying.NetID, uint.MaxValue, body.Object.Position.X, body.Object.Position));
        dying.SlayOrFallOver(body.CenterPointPosition, forceZavivuExplosionNow: false);
    }

    protected void NullifyCreatureStuff_AtackAgain_PendingMovementDirection()
    {
        if (creature?.body is not { } body)
            return;
        body.attackAgain = false;
        body.pendingMovementDirection = Direction.None;
    }
}
