namespace Cindervale;

/// <summary>
/// Players must be able to stop in time, so a trap looks ahead: whatever will hurt a hero within a third of a second, if he goes on as he does, burns, and lies
/// before all figures until it has happened. Whatever always hurts also does so while one step or leap would take him there: most heroes whom it hurts stood still before.
/// Whoever was just hurt is spared for a moment: until then, what turns or runs is dark.
/// </summary>
public partial class Trap
{
    private const float WarnsFor = 0.35f; // seconds
    private const int Looks = 7; // ahead
    private const float Least = 0.5f; // of the alarm: it is seen at once, and then grows
    private const float FallsIn = 0.18f; // seconds: lightning has struck by then
    private const float GoesOutIn = 0.15f, LightsUpIn = 0.3f; // seconds: it burns again before it hurts again
    private const float LeastLight = 0.45f;

    private const float OneStep = 0.35f; // units
    private const float HalfAFigure = 0.35f; // units: it is wider than its body

    private const float LightOfEmbers = 0.7f, VeilOfEmbers = 0.68f;

    // Units, until then.
    private const float FallsBy = 0.5f * Physics.Gravity * WarnsFor * WarnsFor;
    private const float LeapsBy = CreatureBody.BaseJumpForce * WarnsFor - FallsBy;

    /// <summary>0 while nobody is about to be hurt, then from a half to 1.</summary>
    [field: Own] public float Alarm { get; private set; }

    /// <summary>1, or less while it can hurt no hero who is there.</summary>
    protected virtual float Light => float.Lerp(1f, LeastLight, harmlessness);

    /// <summary>1, and 0 while it can hurt no hero who is there: how far it is lit.</summary>
    protected float Burns => 1f - harmlessness;
    [Own] private float harmlessness; // 0 to 1

    /// <summary>Of what turns or runs through the room: while others fight, it burns down to embers wherever it can't reach a hero. One still sees where it turns.</summary>
    /// <param name="whole">All of it.</param>
    /// <param name="from">One end of what cuts, now.</param>
    /// <param name="to">The other.</param>
    /// <param name="radius">Around both.</param>
    /// <returns>From 0, for embers, to 1.</returns>
    protected float Glow(SortGroup whole, Vector2 from, Vector2 to, float radius)
    {
        float heat = Alarm > 0f ? 1f : game.fightDusk.HeatOfBlade(DistanceOfHeroes(from, to, float.PositiveInfinity) - radius);
        whole.Light = Alarm > 0f ? 1f : MathF.Min(Light, float.Lerp(LightOfEmbers, 1f, heat));
        whole.Veil = CreatureTellProfile.embers.WithAlpha(VeilOfEmbers * (1f - heat));
        return heat;
    }

    /// <summary>Before one of the great, who is larger than it, one would lose his face, unless it will hurt a hero there. The ring around a saw is before them all. Until he lies, nothing crosses his end.</summary>
    /// <param name="from">One end of what cuts, now.</param>
    /// <param name="to">The other.</param>
    /// <param name="radius">Around both.</param>
    protected bool PassesBehindGreat(Vector2 from, Vector2 to, float radius) =>
        game.greatEnd.HoldsBreath
        || Alarm <= Least && (game.greatEnd.IsFalling || CreatureBody.ShowsGreatIn(new Box(Vector2.Min(from, to), Vector2.Max(from, to)).Enlarged(radius)));

    /// <summary>Somebody stands with his back to its points: no hero gets there through him, and nobody should strike from behind them.</summary>
    private bool IsFoeAtPoints
    {
        get
        {
            if (points == null)
                return false;
            var place = points.Bounds.Enlarged(HalfAFigure);
            foreach (var foe in db.faction_dark.InFightNear(place))
            {
                if (foe.Exists() && foe is { IsAlive: true, body: { IsGrounded: true } body } && body.Exists() && body.ColliderBounds.Overlaps(place))
                    return true;
            }

            return false;
        }
    }

    /// <summary>Seconds in which it does nothing more to him.</summary>
    protected virtual float SecondsSparing(Creature hero) => hero.trapDamageNullifier.SecondsSafeFrom(this);

    /// <summary>Whether it will hurt a hero who has got there.</summary>
    /// <param name="hero">He may have means against it.</param>
    /// <param name="body">Where he will be.</param>
    /// <param name="seconds">From now on.</param>
    protected virtual bool WillHurt(Creature hero, in Box body, float seconds) => points?.Bounds.Overlaps(body) ?? WillCrossLine(hero, body, seconds);

    /// <summary>Whether it hurts a hero who stands there from now on, before he could step aside. Whomever it has just hurt gets out meanwhile.</summary>
    /// <param name="hero">Or whoever else.</param>
    /// <param name="body">Where he is.</param>
    /// <param name="velocity">Of whoever doesn't stand there, but goes on like that.</param>
    internal bool WillSoonHurt(Creature hero, in Box body, Vector2 velocity = default)
    {
        float isSparedFor = SecondsSparing(hero);
        for (int i = 0; i <= Looks; i++)
        {
            float seconds = WarnsFor * i / Looks;
            var way = velocity * seconds;
            if (seconds >= isSparedFor && WillHurt(hero, new Box(body.Min + way, body.Max + way), seconds))
                return true;
        }

        return false;
    }

    /// <summary>The same, but for those who only shoot.</summary>
    internal bool WillMeet(Creature creature, in Box body, Vector2 velocity)
    {
        var way = velocity * WarnsFor;
        return ComesBy(body.With(new Box(body.Min + way, body.Max + way))) && WillSoonHurt(creature, body, velocity);
    }

    /// <summary>Each frame in which it can be seen.</summary>
    protected void LookAhead()
    {
        float soonest = float.PositiveInfinity;
        bool sparesSomebody = false, mayHurtSomebody = false;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !hero.Exists() || !hero.IsAlive || !body.Object.ActiveInTree)
                continue;
            bool isSpared = SecondsSparing(hero) > WarnsFor;
            sparesSomebody |= isSpared;
            mayHurtSomebody |= !isSpared;
            if (!isSpared)
                soonest = MathF.Min(soonest, SecondsUntilItHurts(hero, body));
        }

        float wished = soonest <= WarnsFor ? float.Lerp(1f, Least, soonest / WarnsFor) : 0f;
        Alarm = MathF.Max(wished, Alarm - Clock.Delta / FallsIn);
        harmlessness = Math.Clamp(harmlessness + (sparesSomebody && !mayHurtSomebody ? Clock.Delta / GoesOutIn : -Clock.Delta / LightsUpIn), 0f, 1f);
    }

    private float SecondsUntilItHurts(Creature hero, CreatureBody body)
    {
        var now = body.ColliderBounds;
        for (int i = 0; i <= Looks; i++)
        {
            float seconds = WarnsFor * i / Looks;
            var step = body.WayWithin(seconds);
            if (WillHurt(hero, new Box(now.Min + step, now.Max + step), seconds))
                return seconds;
        }

        // His figure is wider than he is, and hides a line beside him.
        return WillHurt(hero, profile.performsLinecasts ? now.Enlarged(OneStep) : WithinReachOf(body), seconds: 0f) ? WarnsFor : float.PositiveInfinity;
    }

    /// <summary>Wherever he may be by then, whatever he does next.</summary>
    private static Box WithinReachOf(CreatureBody body)
    {
        var (now, way, step) = (body.ColliderBounds, body.WayWithin(WarnsFor), body.MovementSpeed * WarnsFor);
        return new Box(now.Min + Vector2.Min(way, new Vector2(-step, -FallsBy)), now.Max + Vector2.Max(way, new Vector2(step, LeapsBy)));
    }
}
