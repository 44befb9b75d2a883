namespace Cindervale;

// One of the great has roared: a ring of air goes out from him. Every hero whom it reaches is thrown two cells back, also from above him and out of the air, but takes no harm.
public sealed partial class CreatureBody
{
    private const float ReachOfRoar = 3.1f; // units: as wide as one sees its ring (roarRing in particles.md)
    private const float FlinchAtRoar = 0.45f; // seconds, or he would walk against it
    private const float DeeperThanGreat = 2.3f; // units: down one step, and into no pit
    private const float SlidesBehindShield = 1.8f; // units
    private static readonly float[] roomBeforeRoar = [4f, 3.2f, 2.4f, 1.6f]; // units
    private const float ThrownUp = 4.5f, ThrownOver = 8.5f, ThrownOverHead = 11f, ThrownUpShaft = 12.5f; // units a second: the last two take him clear of that large head
    private const float HeightOfShaft = ThrownUpShaft * ThrownUpShaft / (2f * Physics.Gravity); // units to which that takes him
    private const float Impact = 0.4f; // as if a blade had thrown him

    /// <summary>Each machine throws its own heroes.</summary>
    internal void ThrowBackHeroes()
    {
        (risenAt, blowsWhileOpen) = (Clock.Time, 0);
        creature.ai.OnRoared();
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (MayThrowBack(hero) && hero.body!.ColliderBounds.IsWithin(ReachOfRoar, CenterPointPosition))
                hero.body.BeThrownByRoar(this);
        }
    }

    /// <summary>Neither rock is between them, nor does he leave the room just now.</summary>
    private bool MayThrowBack(Creature hero) => hero.Exists() && hero is { IsAlive: true, player: not null } && hero.body.Exists()
        && game.dungeonRoomTransitioner.CreaturesCanReceiveDamage && !game.PlayerIsInvulnerable
        && !Physics.LineCast(CenterPointPosition, hero.body.CenterPointPosition, Layer.Block_Bitmask).Any;

    /// <summary>Away from him, or else over his head, as far as there is room; between two walls, only up. Only a raised shield stands it, and slides.</summary>
    private void BeThrownByRoar(CreatureBody great)
    {
        float fromX = great.CenterPointPosition.X, away = CenterPointPosition.X < fromX ? -1f : 1f, lowest = great.ColliderBounds.Min.Y - DeeperThanGreat;
        if (creature.ShieldIsRaised && creature.CanBlockDamageFromXPosition(fromX))
        {
            creature.CurrentShield!.StandRoar(creature, this);
            ground = away * SlidesBehindShield;
            return;
        }

        creature.Flinch(FlinchAtRoar);
        motion.Recoil(fromX, Impact, "hurled");
        SlipPastFoesWithin(ReachOfRoar); // none of whom holds him there
        foreach (var (side, up) in (ReadOnlySpan<(float, float)>)[(away, ThrownUp), (away, ThrownOver), (away, ThrownOverHead), (-away, ThrownOverHead), (-away, ThrownOver), (-away, ThrownUp)])
        {
            foreach (float room in roomBeforeRoar)
            {
                thisRigidbody.Velocity = new Vector2(side * room * Physics.Gravity / (2f * up), up);
                hurledTo = FindSafeLanding(thisRigidbody.Velocity, room, lowest);
                if (hurledTo != null)
                    return;
            }
        }

        hurledTo = ColliderBounds.Centre;
        thisRigidbody.Velocity = game.dungeonRoom.FindTrapInWay(ColliderBounds.With(Moved(ColliderBounds, new Vector2(0f, HeightOfShaft)))) == null ? new Vector2(0f, ThrownUpShaft) : Vector2.Zero;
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
            if (next.Min.Y < lowest || game.dungeonRoom.FindTrapInWay(next) != null)
                return null;
            bool falls = velocity.Y < Physics.Gravity * time;
            if (falls && game.HasBlockOnPoint(next.Centre with { Y = next.Min.Y }))
                return MathF.Abs(velocity.X) * time >= way * LeastWay && MayBeLedTo(next, own) ? next.Centre : null;
            float ahead = velocity.X < 0f ? next.Min.X - Air : next.Max.X + Air;
            if (game.HasBlockOnPoint(new Vector2(ahead, next.Min.Y + (falls ? own.Height * 0.5f : -Air))) || game.HasBlockOnPoint(new Vector2(ahead, next.Max.Y)))
                return null;
        }

        return null;
    }

    private static Box Moved(in Box body, Vector2 way) => new(body.Min + way, body.Max + way);
}
