namespace Cindervale;

// One of the great has roared: a ring of air goes out from him. Every hero whom it reaches is thrown two cells back, also from above him and out of the air, but takes no harm.
public sealed partial class CreatureBody
{
    private const float ReachOfRoar = 3.1f; // units: as wide as one sees its ring (roarRing in particles.md)
    private const float FlinchAtRoar = 0.45f; // seconds, or he would walk against it
    private const float DeeperThanGreat = 2.3f; // units: down one step, and into no pit
    private const float SlidesBehindShield = 1.8f; // units
    private static readonly float[] roomBeforeRoar = [4f, 3.2f, 2.4f, 1.6f]; // units
    private static readonly float[] thrownUp = [4.5f, 8.5f]; // units a second
    private const float ThrownUpShaft = 10f, Impact = 0.4f; // units a second; and as if a blade of that impact had thrown him

    /// <summary>Only a raised shield stands it, and slides. Each machine throws its own heroes.</summary>
    internal void ThrowBackHeroes()
    {
        (risenAt, blowsWhileOpen) = (Clock.Time, 0);
        creature.ai.OnRoared();
        var middle = CenterPointPosition;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!hero.Exists() || hero is not { IsAlive: true, player: not null, body: { } body } || !body.Exists() || !body.ColliderBounds.IsWithin(ReachOfRoar, middle)
                || Physics.LineCast(middle, body.CenterPointPosition, Layer.Block_Bitmask).Any)
            {
                continue;
            }

            if (hero.ShieldIsRaised && hero.CanBlockDamageFromXPosition(middle.X))
            {
                hero.CurrentShield!.StandRoar(hero, body);
                body.ground = MathF.CopySign(SlidesBehindShield, body.CenterPointPosition.X - middle.X);
            }
            else
            {
                body.BeThrownByRoar(this);
            }
        }
    }

    /// <summary>Away from him, or else over his head, as far as there is room, or up a step; between two walls, only up.</summary>
    private void BeThrownByRoar(CreatureBody great)
    {
        float away = CenterPointPosition.X < great.CenterPointPosition.X ? -1f : 1f, lowest = great.ColliderBounds.Min.Y - DeeperThanGreat;
        creature.Flinch(FlinchAtRoar);
        motion.Recoil(great.CenterPointPosition.X, Impact, "hurled");
        SlipPastFoesWithin(ReachOfRoar); // none of whom holds him there
        foreach (float up in thrownUp)
        {
            foreach (float side in (ReadOnlySpan<float>)[away, -away])
            {
                foreach (float room in roomBeforeRoar)
                {
                    thisRigidbody.Velocity = new Vector2(side * room * Physics.Gravity / (2f * up), up);
                    if (ComesDownSafely(thisRigidbody.Velocity, room, lowest))
                        return;
                }
            }
        }

        thisRigidbody.Velocity = game.dungeonRoom.FindTrapInWay(Moved(ColliderBounds, new Vector2(0f, ColliderBounds.Height))) == null ? new Vector2(0f, ThrownUpShaft) : Vector2.Zero;
    }

    /// <summary>On a floor, most of that way off, with neither a trap nor a wall before it.</summary>
    private bool ComesDownSafely(Vector2 velocity, float way, float lowest)
    {
        const float Step = 0.04f, Longest = 1.2f; // seconds
        const float Air = 0.1f; // units between him and rock that he only passes
        const float LeastWay = 0.7f; // of what was wished

        var own = ColliderBounds;
        for (float time = Step; time < Longest; time += Step)
        {
            var next = Moved(own, velocity * time - new Vector2(0f, Physics.Gravity * time * time * 0.5f));
            if (next.Min.Y < lowest || game.dungeonRoom.FindTrapInWay(next) != null)
                return false;
            bool falls = velocity.Y < Physics.Gravity * time;
            if (falls && game.HasBlockOnPoint(next.Centre with { Y = next.Min.Y }))
                return MathF.Abs(velocity.X) * time >= way * LeastWay && MayBeLedTo(next, own);
            float ahead = velocity.X < 0f ? next.Min.X - Air : next.Max.X + Air;
            if (game.HasBlockOnPoint(new Vector2(ahead, next.Min.Y + (falls ? own.Height * 0.5f : -Air))) || game.HasBlockOnPoint(new Vector2(ahead, next.Max.Y)))
                return false;
        }

        return false;
    }

    private static Box Moved(in Box body, Vector2 way) => new(body.Min + way, body.Max + way);
}
