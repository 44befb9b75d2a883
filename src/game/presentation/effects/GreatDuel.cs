namespace Cindervale;

/// <summary>
/// A fight with one of the great is the event of his room, and each still picture tells so: the eye comes to the two (<see cref="GameCamera"/>), and the room and all others
/// sink into the dark around them (<see cref="FightDusk"/>, <see cref="FoeInCrowd"/>). His entrance and his fall belong to it.
/// </summary>
public sealed class GreatDuel : CinderBehaviour
{
    // Units between him and the nearest hero.
    private const float BeginsWithin = 8f, EndsBeyond = 12f;
    private const float EntersWithin = 20f;
    private const float ClearlyNearer = 2f; // the light doesn't jump to and fro between two of them

    private const float SeenFrom = 2f, SeenWithin = 2.5f, FarthestAside = 1.4f; // likewise, to the side and in height: a hero who has slain him doesn't hide how he falls

    private static readonly Vector2 sizeOfFallen = new(2f, 3f); // units

    // Seconds.
    private const float LightsUpFor = 0.45f, FadesFor = 1.4f;
    private const float GoesOnFor = 1.2f; // without him: he has leapt away, or is about to come back
    private const float FallsFor = 1.3f; // until he lies there
    private const float StandsFor = 0.75f; // of that, until he breaks apart

    private readonly Timer lasts = new(), falls = new();
    private Creature? great;

    /// <summary>0 to 1: it comes and goes softly.</summary>
    public float Strength { get; private set; }

    public bool IsOn => lasts.IsRunning || IsFalling;

    /// <summary>He has just been slain, and goes down.</summary>
    public bool IsFalling => falls.IsRunning;

    /// <summary>The middle of the great one, also while he goes down.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>As much of the room as he fills, from his feet to his crest.</summary>
    public Box Figure { get; private set; }

    /// <summary>He burns, or is about to: players have to see all of him.</summary>
    public bool NeedsPicture { get; private set; }

    /// <summary>By so many units his leap will still take him up, also one to which he burns.</summary>
    public float Rises { get; private set; }

    public bool IsOf(Creature foe) => IsOn && foe == great;

    /// <summary>Units to the east by which the figure of a hero makes room for him.</summary>
    public float WayFromFallen(Vector2 hero)
    {
        var lead = hero - Place;
        return !IsFalling || falls.SecondsElapsed > StandsFor || MathF.Abs(lead.Y) > SeenWithin ? 0f : MathF.CopySign(Math.Clamp(SeenFrom - MathF.Abs(lead.X), 0f, FarthestAside), lead.X);
    }

    public override void Frame()
    {
        if (!IsFalling)
            Follow();
        Strength = IsOn ? MathF.Min(1f, Strength + Clock.FrameDelta / LightsUpFor) : MathF.Max(0f, Strength - Clock.FrameDelta / FadesFor);
    }

    private void Follow()
    {
        (Creature? next, float nearest) = (null, float.PositiveInfinity);
        foreach (var foe in db.faction_dark.creaturesInRoom) // also who comes from outside of the picture
        {
            if (!foe.Exists() || foe is not { IsElite: true, IsAlive: true, body: { profile.IsFlyer: false } body, ai: { IsSecond: false } ai } || !body.Exists())
                continue;
            bool isHis = foe == great && lasts.IsRunning, enters = body.motion.Enters || body.motion.IsSeenToEnter;
            float away = Trap.DistanceOfHeroes(body.CenterPointPosition, EntersWithin);
            if (away >= (enters ? EntersWithin : isHis ? EndsBeyond : BeginsWithin) || !enters && !(ai.IsFighting && (!ai.Enabled || ai.Victim.Exists() || body.tell is { IsShowing: true })))
                continue;
            away -= isHis ? ClearlyNearer : 0f;
            if (away < nearest)
                (next, nearest) = (foe, away);
        }

        if (next != null)
        {
            great = next;
            lasts.SetNewDuration(GoesOnFor);
        }

        if (great is { IsAlive: true, body: { } his } && great.Exists() && his.Exists())
            (Place, Figure, Rises, NeedsPicture) = (his.CenterPointPosition, FigureInRoom(his), RiseOf(his), his.tell is { IsSeen: true } || great.ai.WaitsBecause == ReasonToWait.HeadIsCutOff);
        else
            Forget();
    }

    /// <summary>Whoever falls into the picture is seen where he comes down: it doesn't go up to him.</summary>
    private static Box FigureInRoom(CreatureBody his)
    {
        if (!his.IsAway || his.LeavesFight)
            return FigureOf(his);
        var (head, down) = (his.HeadWithCrest, his.PlaceBelow - his.Object.Position);
        return new Box(head.Min + down, head.Max + down).With(Box.Around(his.PlaceBelow, Vector2.One));
    }

    /// <summary>With what he raises to strike, but not with what he lets fly.</summary>
    internal static Box FigureOf(CreatureBody his)
    {
        var figure = his.ColliderBounds.With(his.HeadWithCrest);
        return his is { tell.Threatens: true, creature.CurrentWeapon: { } weapon } && weapon.Raised is var raised && raised.Overlaps(figure) ? figure.With(raised) : figure;
    }

    private static float RiseOf(CreatureBody his) =>
        his.IsGrounded ? his.creature!.ai.RisesSoonBy : his.thisRigidbody.Velocity.Y is > 0f and var speed ? speed * speed / (2f * his.Fall) : 0f;

    /// <summary>Whoever has slain him, and from wherever: the eye goes there.</summary>
    public void ShowFall(Creature slain, Vector2 at)
    {
        if (!CreatureTracker.IsSeen(at) && !IsOf(slain))
            return;
        (great, Place, Figure, Rises, NeedsPicture) = (null, at, Box.Around(at, sizeOfFallen), 0f, false);
        falls.SetNewDuration(FallsFor);
    }

    /// <summary>Where he will lie: all of his way down is seen.</summary>
    public void ShowFloor(Vector2 floor)
    {
        if (IsFalling)
            Figure = Figure.With(Box.Around(floor, Vector2.One));
    }

    private void Forget()
    {
        (great, NeedsPicture) = (null, false);
        lasts.Reset();
    }
}
