namespace Cindervale;

/// <summary>Whoever a hero's blow has slain flies off whole, along it, and comes apart where rock ends that, or a moment later. Nobody but <see cref="CreatureBody.FlyIntoPack"/> knows of him on his way.</summary>
internal sealed class LastFlight
{
    internal const float Speed = 20f; // units a second
    internal const float Farthest = Speed * Lasts; // units

    private const float Lasts = 0.36f, Shortest = 0.03f; // seconds
    private const float Climbs = 8f, ClimbsFromBelow = 34f, ClimbsOverEdge = 58f, ClimbsUpWall = 98f; // degrees
    private const float FarEnough = 1.5f; // units
    private const float LongestLead = 0.8f, MostLead = 0.5f; // units, and of the way: while the blow still holds him, one sees him beside whoever struck
    private const float Turns = 500f; // degrees a second, heels first
    private const float Swells = 0.35f, SwellsIn = 0.1f; // of his size, and seconds: he comes out of the crowd
    private const float GoesOn = 0.1f; // of the speed, in his pieces
    private const float FromFeet = 0.3f; // units: he flies over what he could step over

    private readonly Vector2 seen, begins; // his middle: of his figure, which blows have thrown, and where this one holds it
    private readonly float turn; // degrees a second
    private readonly bool meetsRock;
    private readonly float largerInRow; // times
    private readonly BloodType blood;
    private readonly Color? light;
    private bool hasBegun, hasEnded;

    private LastFlight(CreatureBody slain, Vector2 stands, Vector2 velocity, float free)
    {
        (blood, light, Velocity) = (slain.bloodType, slain.creature.LightOfLastHit, velocity);
        meetsRock = free < Farthest;
        largerInRow = Triumph.SizeInRow(slain.creature);
        float lead = MathF.Min(LongestLead, MostLead * free);
        seen = stands with { X = slain.XOfFigure };
        begins = stands + Vector2.Normalize(velocity) * lead;
        Seconds = MathF.Min(Lasts, (free - lead) / Speed);
        turn = -MathF.Sign(velocity.X) * Turns;
    }

    internal Vector2 Velocity { get; }

    /// <summary>Until he comes apart.</summary>
    internal float Seconds { get; }

    /// <summary>His middle then: never in rock.</summary>
    internal Vector2 Ends => MiddleAfter(Seconds);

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
        var (bounds, stands) = (slain.ColliderBounds, slain.MiddleOfFigure);
        bounds = new Box(bounds.Min + stands - bounds.Centre, bounds.Max + stands - bounds.Centre);
        foreach (float climb in (ReadOnlySpan<float>)[creature.lastBlow.rises ? ClimbsFromBelow : Climbs, ClimbsOverEdge, ClimbsUpWall])
        {
            var direction = Turn.Direction(climb) * new Vector2(way, 1f);
            float free = FreeWay(bounds, direction);
            if (free > longest)
                (best, longest) = (direction, free);
            if (free > FarEnough)
                break;
        }

        return best == Vector2.Zero ? null : new LastFlight(slain, stands, best * Speed, longest);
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
    internal Vector2 MiddleAfter(float seconds) => begins + Velocity * seconds;

    /// <param name="seconds">Likewise.</param>
    /// <returns>Times his own size.</returns>
    internal float SizeAfter(float seconds) => 1f + Swells * largerInRow * MathF.Min(1f, seconds / SwellsIn);

    /// <param name="seconds">Likewise.</param>
    /// <param name="stood">Where the piece was then.</param>
    internal (Vector2 Position, float Angle) PlaceOf(float seconds, Vector2 stood, float angle)
    {
        float turned = turn * seconds;
        return (MiddleAfter(seconds) + SizeAfter(seconds) * Vector2.Transform(stood - seen, Matrix3x2.CreateRotation(turned * MathF.PI / 180f)), angle + turned);
    }

    /// <summary>The first piece that leaves the floor tells it for all: sparks fly beside him.</summary>
    internal void Begin()
    {
        const float SizeOfSparks = 1.6f;
        if (hasBegun)
            return;
        hasBegun = true;
        game.flightTrails.Begin(this, light ?? Color.White, largerInRow);
        game.particles.Play("blowGoesThrough", begins, mirrored: Velocity.X < 0f, SizeOfSparks * largerInRow * Game.SizeFromAfar, light, Turn.AngleOf(new Vector2(MathF.Abs(Velocity.X), Velocity.Y)));
    }

    /// <summary>Likewise, the first one that comes loose.</summary>
    internal void End()
    {
        const float SizeOfBurst = 1.3f;
        if (hasEnded)
            return;
        hasEnded = true;
        game.particles.Play(blood == BloodType.Mechanical ? "machineBursts" : "bodyBursts", Ends, size: SizeOfBurst * largerInRow * Game.SizeFromAfar);
        game.SplashBloodAndCreateDecal(Ends, blood);
        if (meetsRock)
            game.particles.Play("wallIsStruck", Ends, size: largerInRow);
        game.PlayGoreSound_OnHit(Blow.PitchOfLast);
    }
}
