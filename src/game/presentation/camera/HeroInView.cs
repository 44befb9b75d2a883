namespace Cindervale;

/// <summary>What a shared screen has to show of one hero: himself, and while he fights the foes around him, too. Whatever happens, it changes softly.</summary>
public sealed class HeroInView : CinderClass
{
    private const float Near = 8f; // units to a foe who counts
    private const float GoesOnFor = 1.5f; // seconds after the last sign of a fight
    private const float LooksAhead = 0.3f; // seconds
    private const float Farthest = 3f; // units
    private const float Pace = 3.5f; // part of the way for each second, twice: it sets out as softly as it arrives

    private readonly Timer fight = new();
    private uint health;
    private (float Weight, Box Foes) setOut;
    private Vector2 middle; // of him
    private Vector2 ahead; // from him to where he will be
    private Box foes; // around it

    /// <summary>From 0 to 1: how much the eye belongs to him.</summary>
    public float Weight { get; private set; }

    public Box Figure { get; private set; }

    /// <summary>He, and where he will be in a moment.</summary>
    public Box Way => Figure.With(new Box(Figure.Min + ahead, Figure.Max + ahead));

    /// <summary>He and his foes.</summary>
    public Box Fight => new(middle + foes.Min, middle + foes.Max);

    /// <summary>He stands there for the first time.</summary>
    public void Begin(Creature hero)
    {
        health = hero.creatureStruct.CurrentHealth;
        fight.Reset();
        Place(hero);
        setOut = (Weight, foes) = (0f, Around(Figure));
        ahead = Vector2.Zero;
    }

    public void Look(Creature hero, float delta)
    {
        Place(hero);
        var all = Figure;
        // Whoever is nearly dead or has fallen needs the eyes of all as much as somebody who fights.
        bool fights = hero.creatureStruct.CurrentHealth < health || hero.creatureStruct.GetHealthPercentage.GetHealthSeverity() != HealthSeverity.NotSevere;
        bool strikes = hero.CurrentWeapon is { timer_canAttackAgain.IsDone: false } or { IsBusySwinging: true };
        health = hero.creatureStruct.CurrentHealth;
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } body } || !strikes && foe.ai.visiblePlayerCreature != hero
                || Vector2.DistanceSquared(body.CenterPointPosition, middle) > Near * Near)
            {
                continue;
            }

            all = all.With(body.ColliderBounds);
            fights = true;
        }

        if (fights)
            fight.SetNewDuration(GoesOnFor);
        float part = Math.Clamp(delta * Pace, 0f, 1f);
        var farthest = new Vector2(Farthest);
        ahead = Vector2.Lerp(ahead, Vector2.Clamp(hero.body!.thisRigidbody.Velocity * LooksAhead, -farthest, farthest), part);
        setOut = (float.Lerp(setOut.Weight, fight.IsDone ? 0f : 1f, part), Lerp(setOut.Foes, Around(all), part));
        (Weight, foes) = (float.Lerp(Weight, setOut.Weight, part), Lerp(foes, setOut.Foes, part));
    }

    private void Place(Creature hero)
    {
        Figure = hero.body!.ColliderBounds;
        middle = Figure.Centre;
    }

    private Box Around(in Box all) => new(all.Min - middle, all.Max - middle);
    private static Box Lerp(in Box from, in Box to, float part) => new(Vector2.Lerp(from.Min, to.Min, part), Vector2.Lerp(from.Max, to.Max, part));
}

public sealed partial class Player
{
    internal readonly HeroInView inView = new();
}
