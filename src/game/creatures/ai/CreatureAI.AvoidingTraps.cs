namespace Cindervale;

// Nobody lets the room fight for a hero: whoever only stands where something turns or runs to and fro steps out of its way, his face towards the hero, and goes in
// again for his next blow, once it has passed. Out of spikes, and away from the bomb of a friend, he steps at once, whatever he is about to do. Before he steps over
// an edge he looks down.
public sealed partial class CreatureAI
{
    // Units.
    private const float BesideTrap = 0.3f;
    private const float Ahead = 0.6f;
    private const float LooksDown = 4f;
    private const float BetweenLooks = 0.5f;
    private const float Resting = 0.5f, Falling = 2f; // a second

    private bool leavesTrap;

    /// <summary>That comes before the air between him and a hero.</summary>
    internal bool LeavesTrap => leavesTrap && stepTo != null && !creature.IsIncapacitated;

    /// <returns>Whether he is on his way out.</returns>
    private bool StepOutOfTrap()
    {
        bool wasLeaving = leavesTrap;
        leavesTrap = false;
        if (!Body.KeepsDistance)
            return false;
        var room = game.dungeonRoom;
        var own = Body.ColliderBounds;
        float step = Body.pendingMovementDirection switch { Direction.West => -Ahead, Direction.East => Ahead, _ => 0f };
        Box next = new(own.Min.PlusX(step), own.Max.PlusX(step)), around = own.With(next);
        around = around with { Min = around.Min.PlusY(-LooksDown) };
        if (room.FindTrapInWay(around) == null && room.FindBombOfFoes(around) == null)
            return false; // as nearly everywhere
        bool leapsOut = !Body.HasAFootOnRock && Body.thisRigidbody.Velocity.Y > -Falling; // over the spikes below
        float fall = step == 0f || leapsOut ? 0f : DepthAt(next);
        next = next with { Min = next.Min.PlusY(-fall) };
        if (!Body.HasAFootOnRock)
        {
            // Beside an edge he may come to rest on those of a wall: there he goes on. Else he falls straight past whatever hangs or runs beside him.
            if (MathF.Abs(Body.thisRigidbody.Velocity.Y) < Resting && room.FindTrapInWay(own) is { OnlyWaits: true } spikes)
                Body.pendingMovementDirection = own.Centre.X < spikes.Reach.Centre.X ? Direction.West : Direction.East;
            else if (step != 0f && MeetsTrap(next))
                Body.pendingMovementDirection = Direction.None;
            return false;
        }

        if (room.FindBombOfFoes(own) is { } bomb)
            return LeaveFor(FindWayOut(own, Box.Around(bomb.Object.Position, new Vector2(2f * Projectile.GrenadeExplosionRadius))));
        if (step != 0f && room.FindBombOfFoes(next) != null)
            Body.pendingMovementDirection = Direction.None;
        var found = room.FindTrapInWay(own);
        if (IsCommitted && found is not { OnlyWaits: true })
            return false;
        bool isReady = restTimer.IsDone;
        if (found is not { } trap)
        {
            // Spikes stop him as a wall does, and he leaps over them.
            if (step != 0f && room.FindTrapInWay(next) is { OnlyWaits: false } blade
                && (IsBarredBelow(blade) || !isReady || room.WillSoonHurt(creature, next)))
            {
                Body.pendingMovementDirection = Direction.None;
            }

            return false;
        }

        bool goesOn = step != 0f || isOnDetour && stoodFor < GetsNowhereFor; // between two leaps
        bool passes = goesOn && (isReady || !wasLeaving) && !room.WillSoonHurt(creature, next);
        return !passes && LeaveFor(FindWayOut(own, trap.Reach));

        // Down there it leaves him no place: his next path leads elsewhere.
        bool IsBarredBelow(Trap blade)
        {
            if (fall <= 0f || FindWayOut(next with { Max = next.Max.PlusY(-fall) }, blade.Reach) != null)
                return false;
            if (room.astarGrid is { } grid)
                BarLeap(grid, next.Centre with { Y = own.Centre.Y });
            return true;
        }
    }

    /// <summary>How far he falls from there, at most two cells.</summary>
    private static float DepthAt(in Box body)
    {
        float depth = 0f;
        while (depth < LooksDown && !game.HasBlockOnPoint(new Vector2(body.Centre.X, body.Min.Y - Floor - depth)))
            depth += BetweenLooks;
        return depth;
    }

    /// <summary>On a block of its own there is no way out but a leap.</summary>
    private bool LeaveFor(float? x)
    {
        if (x == null)
        {
            if (!IsCommitted && !HasJustBeenHit)
                LeapAway();
            return false;
        }

        Body.pendingMovementDirection = Direction.None;
        runTimer.Reset(); // or he would run on into it
        (stepTo, leavesTrap) = (x, true);
        return true;
    }

    /// <returns>X beside it, on the same floor, on the nearer side that is open; null if there is none.</returns>
    private static float? FindWayOut(in Box own, in Box reach)
    {
        float beside = own.Width * 0.5f + BesideTrap, west = reach.Min.X - beside, east = reach.Max.X + beside;
        bool isWestNearer = own.Centre.X - west < east - own.Centre.X;
        var (near, far) = isWestNearer ? (west, east) : (east, west);
        return IsOpen(own, near) ? near : IsOpen(own, far) ? far : null;

        static bool IsOpen(in Box own, float x)
        {
            float way = x - own.Centre.X;
            for (float done = 0f; done < MathF.Abs(way) + BetweenLooks; done += BetweenLooks)
            {
                var place = own.Centre.PlusX(MathF.CopySign(MathF.Min(done, MathF.Abs(way)), way));
                if (game.HasBlockOnPoint(place) || !game.HasBlockOnPoint(place with { Y = own.Min.Y - Floor }))
                    return false;
            }

            return true;
        }
    }
}
