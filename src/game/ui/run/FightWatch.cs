namespace Cindervale;

/// <summary>Notices when somebody attacks the heroes who play here. What can be read later waits for a pause then, or is faint.</summary>
public sealed class FightWatch : CinderBehaviour
{
    private const float Pause = 2f; // seconds without an attack
    private const float IsHeardFor = 5f; // seconds after the last blow or threat
    private const float Near = 8f; // units: about as far as one looks while he fights

    // Sparks and stars leave a crowd to be seen.
    private const float InReach = 4f; // units
    private const int FoesToFollow = 2;
    private const float LessForEachFoe = 0.15f;
    private const float LeastShare = 0.35f;

    // What can wait whispers around the heroes.
    private const float HushesFor = 0.12f, SpeaksUpFor = 1.5f; // seconds: it does not come and go between two blows
    private const float Whisper = 0.3f; // of its alpha
    private const float Around = 7f, Beyond = 11f; // units from a hero

    private const float BesideFlame = 3f; // units

    /// <summary>Units around a hero in which one looks for whatever strikes him next.</summary>
    public const float Scrum = 3f;

    private readonly Timer timer = new();
    private readonly Timer heardTimer = new();

    private int flameSeenIn = -1; // frame
    private Vector2 flame; // the last one seen
    private float hush, rest; // 0 to 1

    /// <summary>Some foe strikes within half a second.</summary>
    public bool SeesFlame => Clock.FrameNumber - flameSeenIn <= 1;

    public void SeeFlame(Vector2 place) => (flameSeenIn, flame) = (Clock.FrameNumber, place);

    /// <summary>Whoever stands there would draw the eye from it.</summary>
    public Vector2? FindFlameBeside(Vector2 place) => SeesFlame && Vector2.Distance(place, flame) < BesideFlame ? flame : null;

    /// <summary>So does a foe, or something burns beside a hero that flies, rolls or lies there: one sees that, and him, and all else around him is faint.</summary>
    public bool SeesDanger { get; private set; }

    public bool IsOn => !timer.IsDone;

    /// <summary>Also while heroes strike somebody who hasn't noticed them: his friends do. They don't forget it in a lull, or it would never end.</summary>
    public bool IsHeard => heardTimer.IsRunning;

    public void HearBlow() => heardTimer.SetNewDuration(IsHeardFor);

    /// <summary>Whether a foe is as near as one looks while he fights, even if he only waits.</summary>
    public bool FoesAreNear { get; private set; }

    /// <summary>Somebody attacks, or a foe who is near has noticed a hero.</summary>
    public bool IsOnOrBegins { get; private set; }

    /// <summary>Somebody attacks, or is near enough to do so soon.</summary>
    public bool IsOnOrNear => IsOn || FoesAreNear;

    /// <summary>
    /// The alpha of whatever says nothing about the next half second: loot, souls, the health and the stars of those who wait. Around a hero it is a whisper while somebody
    /// is about to strike, or several foes are close; and all of it is 1 in peace.
    /// </summary>
    public float LoudnessAt(Vector2 place) => hush == 0f
        ? 1f
        : float.Lerp(Whisper, 1f, MathF.Max(1f - Timer.SmoothStep(hush), Timer.SmoothStep(Math.Clamp((Trap.DistanceOfHeroes(place, Beyond) - Around) / (Beyond - Around), 0f, 1f))));

    /// <summary>The alpha of whatever glitters and can wait: loot, souls and what is offered rest, wherever they are, until the fight is over.</summary>
    public float Glitter => float.Lerp(Whisper, 1f, 1f - Timer.SmoothStep(rest));

    public override void Frame()
    {
        int foesInReach = CountFoes(InReach);
        SeesDanger = SeesFlame || SomethingBurnsWithin(Scrum);
        ParticleSystem.ShareOfBursts = Math.Clamp(1f - LessForEachFoe * (foesInReach - FoesToFollow), LeastShare, 1f);
        hush = SeesDanger || foesInReach > FoesToFollow ? MathF.Min(1f, hush + Clock.FrameDelta / HushesFor) : MathF.Max(0f, hush - Clock.FrameDelta / SpeaksUpFor);
        rest = IsOn ? MathF.Min(1f, rest + Clock.FrameDelta / HushesFor) : MathF.Max(0f, rest - Clock.FrameDelta / SpeaksUpFor);
        FoesAreNear = CountFoes(Near) > 0;
        if (game.GameState is { allowPlayerCreatureInput: true } && SomebodyAttacks)
        {
            timer.SetNewDuration(Pause);
            HearBlow();
        }

        IsOnOrBegins = IsOn || SomebodySeesHeroes;
    }

    /// <summary>Right now: a hero, or a foe near him who announces it.</summary>
    public static bool SomebodyStrikes
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.creature is { IsStriking: true } hero && hero.Exists())
                    return true;
            }

            return SomebodyAttacks;
        }
    }

    private static bool SomebodyAttacks
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { tell: { IsShowing: true } tell } body && body.Exists() && (tell.IsUrgent || IsNearHeroes(body.CenterPointPosition, Near)))
                    return true;
            }

            return false;
        }
    }

    /// <summary>A foe near the heroes burns, or a shot comes at them: players have to see that, whatever else happens there.</summary>
    public static bool SomethingThreatens(Creature? besides = null)
    {
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe != besides && foe.Exists() && foe.body is { tell: { } tell } body && body.Exists() && (tell.Threatens || tell.StrikesStill) && IsNearHeroes(body.CenterPointPosition, Near))
                return true;
        }

        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } hero } && hero.Exists() && game.dungeonRoom.HasShotOfFoesIn(hero.ColliderBounds.Enlarged(InReach)))
                return true;
        }

        return false;
    }

    /// <summary>Whoever has thrown it.</summary>
    /// <param name="radius">Units around each hero.</param>
    private static bool SomethingBurnsWithin(float radius)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } hero } && hero.Exists() && game.dungeonRoom.ShotHurtsIn(hero.ColliderBounds.Enlarged(radius)))
                return true;
        }

        return false;
    }

    private static bool SomebodySeesHeroes
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { } body && body.Exists() && IsNearHeroes(body.CenterPointPosition, Near) && (foe.ai.IsFighting || body.HasExclamation))
                    return true;
            }

            return false;
        }
    }

    private static int CountFoes(float radius)
    {
        int count = 0;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe.body is { } body && body.Exists() && IsNearHeroes(body.CenterPointPosition, radius))
                count++;
        }

        return count;
    }

    public static bool IsNearHeroes(Vector2 place, float radius)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } hero } && hero.Exists() && Vector2.DistanceSquared(hero.CenterPointPosition, place) < radius * radius)
                return true;
        }

        return false;
    }
}
