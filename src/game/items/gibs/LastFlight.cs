namespace Cindervale;

/// <summary>Whoever a hero's blow has slain flies off whole, along it, and comes apart where rock ends that, or a moment later. Nobody but <see cref="CreatureBody.FlyIntoPack"/> knows of him on his way.</summary>
internal sealed class LastFlight
{
    internal const float Speed = 20f; // units a second
    internal const float Farthest = Speed * Lasts; // units

    private const float Lasts = 0.3f, Shortest = 0.03f; // seconds
    private const float Climbs = 8f, ClimbsFromBelow = 34f, ClimbsOverEdge = 58f; // degrees
    private const float FarEnough = 1.5f; // units
    private const float Turns = 500f; // degrees a second, heels first
    private const float GoesOn = 0.1f; // of the speed, in his pieces
    private const float FromFeet = 0.3f; // units: he flies over what he could step over

    private readonly Vector2 middle;
    private readonly float turn; // degrees a second
    private readonly bool meetsRock;
    private readonly BloodType blood;
    private readonly Color? light;
    private bool hasBegun, hasEnded;

    private LastFlight(CreatureBody slain, Vector2 velocity, float free)
    {
        (middle, blood, light, Velocity) = (slain.CenterPointPosition, slain.bloodType, slain.creature.LightOfLastHit, velocity);
        meetsRock = free < Farthest;
        Seconds = MathF.Min(Lasts, free / Speed);
        turn = -MathF.Sign(velocity.X) * Turns;
    }

    internal Vector2 Velocity { get; }

    /// <summary>Until he comes apart.</summary>
    internal float Seconds { get; }

    /// <summary>His middle then: never in rock.</summary>
    internal Vector2 Ends => middle + Velocity * Seconds;

    /// <summary>What his pieces keep of it.</summary>
    internal Vector2 Rest => meetsRock ? -GoesOn * Velocity : GoesOn * Velocity;

    /// <param name="way">1 if the blow went to the east, -1 to the west.</param>
    /// <returns>Null for whoever bursts where he is, or falls as one of the great does.</returns>
    internal static LastFlight? Of(CreatureBody slain, float way)
    {
        var creature = slain.creature;
        if (way == 0f || slain.BelongsToAPlayer || slain.IsBloat || creature is { IsElite: true } or { IsBoss: true } or { IsAboutToBurst: true } or { FallsToHero: false })
            return null;

        var (best, longest) = (Vector2.Zero, Shortest * Speed);
        foreach (float climb in (ReadOnlySpan<float>)[creature.lastBlow.rises ? ClimbsFromBelow : Climbs, ClimbsOverEdge])
        {
            var direction = Turn.Direction(climb) * new Vector2(way, 1f);
            float free = FreeWay(slain.ColliderBounds, direction);
            if (free > longest)
                (best, longest) = (direction, free);
            if (free > FarEnough)
                break;
        }

        return best == Vector2.Zero ? null : new LastFlight(slain, best * Speed, longest);
    }

    /// <returns>Units, as far as he can get at most.</returns>
    private static float FreeWay(Box bounds, Vector2 direction)
    {
        float half = bounds.Width * 0.5f, free = Farthest;
        foreach (float height in (ReadOnlySpan<float>)[bounds.Min.Y + FromFeet, bounds.Centre.Y, bounds.Max.Y])
        {
            var from = bounds.Centre with { Y = height };
            if (Physics.LineCast(from, from + direction * (free + half), Layer.Block_Bitmask).First is { } rock)
                free = MathF.Min(free, Vector2.Distance(from, rock.Point) - half);
        }

        return free;
    }

    /// <param name="seconds">Since he left the floor.</param>
    /// <param name="stood">Where the piece was then.</param>
    internal (Vector2 Position, float Angle) PlaceOf(float seconds, Vector2 stood, float angle)
    {
        float turned = turn * seconds;
        return (middle + Velocity * seconds + Vector2.Transform(stood - middle, Matrix3x2.CreateRotation(turned * MathF.PI / 180f)), angle + turned);
    }

    /// <summary>The first piece that leaves the floor tells it for all: sparks fly beside him.</summary>
    internal void Begin()
    {
        const float SizeOfSparks = 1.6f;
        if (hasBegun)
            return;
        hasBegun = true;
        game.particles.Play("blowGoesThrough", middle, mirrored: Velocity.X < 0f, SizeOfSparks, light, Turn.AngleOf(new Vector2(MathF.Abs(Velocity.X), Velocity.Y)));
    }

    /// <summary>Likewise, the first one that comes loose.</summary>
    internal void End()
    {
        if (hasEnded)
            return;
        hasEnded = true;
        game.particles.Play(blood == BloodType.Mechanical ? "machineBursts" : "bodyBursts", Ends);
        if (meetsRock)
            game.particles.Play("wallIsStruck", Ends);
        game.PlayGoreSound_OnHit(Blow.PitchOfLast);
    }
}
