namespace Cindervale;

// One of the great has roared: a ring of air goes out from him. Every hero whom it reaches is thrown two cells back, also from above him and out of the air, but takes no harm.
public sealed partial class CreatureBody
{
    private const float ReachOfRoar = 3.1f; // units: as wide as one sees its ring (roarRing in particles.md)
    private const float FlinchAtRoar = 0.45f; // seconds, or he would walk against it
    private const float ReachIntoPit = 5.5f; // units: its walls lead it down
    private const float DeeperThanGreat = 2.3f, OnBrink = 1f; // units: down one step, and into no pit; out of one
    private const float SlidesBehindShield = 1.8f, LeastSlide = 0.1f; // units
    private static readonly float[] roomBeforeRoar = [4f, 3.2f, 2.4f, 1.6f], roomBetweenTraps = [1.2f]; // units
    private const float ThrownFlat = 3.4f, ThrownUp = 4.5f, ThrownOver = 8.5f, ThrownOverHead = 11f, ThrownUpShaft = 12.5f, ThrownOutOfPit = 15f; // units a second: the first one below what hangs there, the last three clear of that large head
    private const float HeightOfShaft = ThrownUpShaft * ThrownUpShaft / (2f * Physics.Gravity); // units to which that takes him
    private static readonly (float Side, float Up)[] overGround = [(1f, ThrownUp), (1f, ThrownFlat), (1f, ThrownOver), (1f, ThrownOverHead), (-1f, ThrownOverHead), (-1f, ThrownOver), (-1f, ThrownUp)];
    private static readonly (float Side, float Up)[] outOfPit = [(1f, ThrownOverHead), (-1f, ThrownOverHead), (1f, ThrownOutOfPit), (-1f, ThrownOutOfPit)];
    private const float SlidesOn = 1.2f; // units: whoever flies so low doesn't stop where he comes down
    private const float Impact = 0.4f; // as if a blade had thrown him

    /// <summary>Each machine throws its own heroes.</summary>
    internal void ThrowBackHeroes()
    {
        (risenAt, blowsWhileOpen) = (Clock.Time, 0);
        creature.Spare(BodyMotion.RoarsAlone);
        creature.ai.OnRoared();
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (MayThrowBack(hero) && ReachesWithRoar(hero.body!))
                hero.body!.BeThrownByRoar(this);
        }
    }

    /// <summary>His roar would throw somebody, here or on a friend's machine: all have to know whether he answers with it.</summary>
    internal bool HasHeroInRoar
    {
        get
        {
            foreach (var hero in db.faction_light.CreaturesInFight)
            {
                if (IsOpenToRoar(hero) && ReachesWithRoar(hero.body!))
                    return true;
            }

            return false;
        }
    }

    internal bool ReachesWithRoar(CreatureBody hero) => hero.ColliderBounds.IsWithin(IsOnBrinkAbove(hero) ? ReachIntoPit : ReachOfRoar, CenterPointPosition);

    private bool IsOnBrinkAbove(CreatureBody hero) => hero.ColliderBounds.Max.Y < ColliderBounds.Min.Y && game.dungeonRoom.IsOverPit(hero.CenterPointPosition);

    private bool MayThrowBack(Creature hero) => hero.player != null && IsOpenToRoar(hero);

    /// <summary>Neither rock is between them, nor does he leave the room just now.</summary>
    private bool IsOpenToRoar(Creature hero) => hero.Exists() && hero is { IsAlive: true, BelongsToAPlayer: true } && hero.body.Exists()
        && game.dungeonRoomTransitioner.CreaturesCanReceiveDamage && !game.PlayerIsInvulnerable
        && !Physics.LineCast(CenterPointPosition, IsOnBrinkAbove(hero.body) ? hero.body.CenterPointPosition with { Y = CenterPointPosition.Y } : hero.body.CenterPointPosition, Layer.Block_Bitmask).Any;

    /// <summary>Away from him, or else over his head, as far as there is room; between two walls, only up. Only a raised shield stands it, and slides.</summary>
    private void BeThrownByRoar(CreatureBody great)
    {
        float fromX = great.CenterPointPosition.X, away = CenterPointPosition.X < fromX ? -1f : 1f, lowest = great.ColliderBounds.Min.Y - (great.IsOnBrinkAbove(this) ? OnBrink : DeeperThanGreat);
        if (creature.ShieldIsRaised && creature.CanBlockDamageFromXPosition(fromX))
        {
            creature.CurrentShield!.StandRoar(creature, this);
            ground = away * SlidesBehindShield;
            return;
        }

        if (creature.CurrentWeapon is MeleeWeapon and not Flail and var blade)
            blade.ResetToDefaultState(); // its stroke would carry him back
        creature.RemoveCreatureState(CreatureStateID.LeapingTowardsTarget);
        creature.Flinch(FlinchAtRoar);
        motion.Recoil(fromX, Impact, "hurled");
        SlipPastFoesWithin(ReachOfRoar); // none of whom holds him there
        if (BeThrownApart(great, away, lowest))
            return;
        var ways = great.IsOnBrinkAbove(this) ? outOfPit : overGround;
        if (FliesOff(ways, away, lowest, roomBeforeRoar) || FliesOff(ways, away, lowest, roomBetweenTraps))
            return;
        thisRigidbody.Velocity = Vector2.Zero;
        if (game.dungeonRoom.FindTrapInWay(ColliderBounds.With(Moved(ColliderBounds, new Vector2(0f, HeightOfShaft)))) == null)
            (hurledTo, thisRigidbody.Velocity) = (ColliderBounds.Centre, new Vector2(0f, ThrownUpShaft));
        else
            ground = SlidesBehindShield * (StepAside(away * LeastSlide, ColliderBounds) ? away : -away); // traps all around: over the floor, as far as it is safe
    }

    private bool FliesOff((float Side, float Up)[] ways, float away, float lowest, float[] rooms)
    {
        foreach (var (side, up) in ways)
        {
            foreach (float room in rooms)
            {
                if (up == ThrownFlat && !HasFloorAt(ColliderBounds, away * side * (room + SlidesOn)))
                    continue;
                thisRigidbody.Velocity = new Vector2(away * side * room * Physics.Gravity / (2f * up), up);
                hurledTo = FindSafeLanding(thisRigidbody.Velocity, room, lowest);
                if (hurledTo != null)
                    return true;
            }
        }

        return false;
    }

    /// <returns>The middle of his body on a floor, most of that way off, with neither a trap nor a wall before it; null if there is none.</returns>
    private Vector2? FindSafeLanding(Vector2 velocity, float way, float lowest)
    {
        const float Step = 0.04f, Longest = 1.2f; // seconds
        const float Air = 0.1f; // units between him and rock that he only passes
        const float LeastWay = 0.7f; // of what was wished

        var own = ColliderBounds;
        for (float time = Step; time < Longest; time += Step)
        {
            var next = Moved(own, velocity * time - new Vector2(0f, Physics.Gravity * time * time * 0.5f));
            bool falls = velocity.Y < Physics.Gravity * time;
            if (falls && next.Min.Y < lowest || (BelongsToAPlayer ? game.dungeonRoom.FindTrapInWay(next) != null : WouldStepIntoTrap(next, own)))
                return null;
            if (falls && game.HasBlockOnPoint(next.Centre with { Y = next.Min.Y }))
                return MathF.Abs(velocity.X) * time >= way * LeastWay && (!BelongsToAPlayer || MayBeLedTo(next, own)) ? next.Centre : null;
            float ahead = velocity.X < 0f ? next.Min.X - Air : next.Max.X + Air;
            if (game.HasBlockOnPoint(new Vector2(ahead, next.Min.Y + (falls ? own.Height * 0.5f : -Air))) || game.HasBlockOnPoint(new Vector2(ahead, next.Max.Y)))
                return null;
        }

        return null;
    }

    private static Box Moved(in Box body, Vector2 way) => new(body.Min + way, body.Max + way);
}
