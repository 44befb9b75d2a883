namespace Cindervale;

/// <summary>What a shared screen has to show of one hero: himself, and while he fights the foes around him, too. Whatever happens, it changes softly.</summary>
public sealed class HeroInView : CinderClass
{
    private const float Near = 8f; // units to a foe who counts
    private const float GoesOnFor = 1.5f; // seconds after the last sign of a fight
    private const float CalmAfter = 4f; // seconds: until then, friends who part don't make the picture change to and fro
    private const float ComesBack = 0.8f; // of the distance at which he leaves it, once he has fallen
    private const float LooksAhead = 0.3f; // seconds
    private const float Farthest = 3f; // units
    private const float Pace = 3.5f; // part of the way for each second, twice: it sets out as softly as it arrives

    private readonly Timer fight = new(), unrest = new();
    private uint health;
    private (float Weight, float Left, Box Foes) setOut;
    private Box figure; // without his leaps
    private float leapsBy; // units above that
    private Vector2 toFriend; // the nearest who plays on
    private bool isAway;
    private Vector2 reach; // as far from him as he may be and still be seen
    private float absence; // from 0 to 1: how much the picture belongs to his friend while he has left it
    private float left; // from 0 to 1: how much of his place beyond it
    private Vector2 ahead; // from him to where he will be
    private Box foes; // around it

    /// <summary>From 0 to 1: how much the eye belongs to him.</summary>
    public float Weight { get; private set; }

    /// <summary>Of his figure, without his leaps.</summary>
    public Vector2 Middle { get; private set; }

    /// <summary>He has a half of the picture if he is too far from his friend: whoever waits in a way out, or has fallen, needs none.</summary>
    public bool NeedsPicture { get; private set; }

    /// <summary>
    /// Whoever waits in a way out does not make his friends small: he counts as if he stood where the picture ends, so far from himself. Whoever has fallen too far
    /// away for one picture leaves it to his friend, as if he lay beside him.
    /// </summary>
    public Vector2 Aside
    {
        get
        {
            var most = reach * (1f - absence);
            return (toFriend - Vector2.Clamp(toFriend, -most, most)) * left;
        }
    }

    /// <summary>Or has just done so.</summary>
    public bool Fights => unrest.IsRunning;

    /// <summary>He is not in the picture, and displays cover nothing of him.</summary>
    public bool HasLeft => game.IsCouchCoop && Aside.LengthSquared() > 1f;

    public Box Figure => new(figure.Min + Aside, figure.Max + Aside);

    /// <summary>The same, as high as he leaps.</summary>
    public Box Leap => new(figure.Min + Aside, figure.Max.PlusY(leapsBy) + Aside);

    /// <summary>He, and where he will be in a moment.</summary>
    public Box Way => Figure.With(new Box(Figure.Min + ahead * Presence, Figure.Max + ahead * Presence));

    /// <summary>He and his foes.</summary>
    public Box Fight => new(Middle + Aside + foes.Min * Presence, Middle + Aside + foes.Max * Presence);

    /// <summary>From 0 to 1: what happens around whoever has left the picture to his friend needs no room there.</summary>
    private float Presence => 1f - absence * left;

    /// <summary>He stands there for the first time.</summary>
    public void Begin(Creature hero)
    {
        health = hero.creatureStruct.CurrentHealth;
        Floor = hero.body!.ColliderBounds.Centre.Y;
        fight.Reset();
        unrest.Reset();
        isAway = false;
        Place(hero);
        setOut = (Weight, left, foes) = (0f, 0f, Around(figure));
        ahead = toFriend = Vector2.Zero;
    }

    /// <summary>Nobody has seen the picture of all meanwhile: what has changed in it doesn't need time.</summary>
    public void Settle()
    {
        left = isAway ? 1f : 0f;
        setOut.Left = left;
    }

    /// <param name="reachOfWaiting">Units to a friend, at which a picture that is large enough for a fight shows both.</param>
    /// <param name="farthest">The same for whoever doesn't wait: the picture goes as far away as it can for him.</param>
    public void Look(Creature hero, float delta, Vector2 reachOfWaiting, Vector2 farthest)
    {
        Place(hero);
        var all = figure;
        bool waits = Waits(hero), isStruck = hero.creatureStruct.CurrentHealth < health, isSeenByFoes = false, hasFoes = false;
        bool strikes = hero.IsStriking;
        health = hero.creatureStruct.CurrentHealth;
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } body })
                continue;
            bool seesHim = foe.ai.visiblePlayerCreature == hero;
            isSeenByFoes |= seesHim;
            if (!strikes && !seesHim || Vector2.DistanceSquared(body.CenterPointPosition, Middle) > Near * Near)
                continue;
            all = all.With(body.ColliderBounds);
            hasFoes = true;
        }

        if (hasFoes || isStruck && isSeenByFoes) // a trap or poison is no fight
            unrest.SetNewDuration(CalmAfter);
        // Whoever is nearly dead or has fallen needs the eyes of all as much as somebody who fights, unless he has got away.
        if (isStruck || hasFoes || !waits && hero.creatureStruct.GetHealthPercentage.GetHealthSeverity() != HealthSeverity.NotSevere)
            fight.SetNewDuration(GoesOnFor);
        float part = Math.Clamp(delta * Pace, 0f, 1f);
        if (left < 0.01f) // nobody sees it change
            (reach, absence) = waits ? (reachOfWaiting, 0f) : (farthest, 1f);
        (reach, absence) = (Vector2.Lerp(reach, waits ? reachOfWaiting : farthest, part), float.Lerp(absence, waits ? 0f : 1f, part));
        var mostAhead = new Vector2(Farthest);
        var velocity = hero.body!.thisRigidbody.Velocity;
        if (Middle.Y == Floor)
            velocity.Y = 0f;
        ahead = Vector2.Lerp(ahead, Vector2.Clamp(velocity * LooksAhead, -mostAhead, mostAhead), part);
        isAway = FindFriend(hero) && (waits ? fight.IsDone : !hero.IsAlive && IsBeyond(isAway ? farthest * ComesBack : farthest));
        NeedsPicture = hero.IsAlive && !(waits && fight.IsDone);
        setOut = (float.Lerp(setOut.Weight, fight.IsDone ? 0f : 1f, part), float.Lerp(setOut.Left, isAway ? 1f : 0f, part),
            Lerp(setOut.Foes, Around(all), part));
        (Weight, left, foes) = (float.Lerp(Weight, setOut.Weight, part), float.Lerp(left, setOut.Left, part), Lerp(foes, setOut.Foes, part));
    }

    private static bool Waits(Creature hero) => hero.IsAlive && game.dungeonRoom.LeadsOut(hero.body!.CenterPointPosition);

    /// <summary>Remembers the way to the nearest who plays on; false if nobody does.</summary>
    private bool FindFriend(Creature hero)
    {
        float nearest = float.PositiveInfinity;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { IsAlive: true, body: { } body } friend || friend == hero || !body.Exists() || Waits(friend))
                continue;
            var way = body.CenterPointPosition - Middle;
            if (way.LengthSquared() < nearest)
                (nearest, toFriend) = (way.LengthSquared(), way);
        }

        return nearest < float.PositiveInfinity;
    }

    private bool IsBeyond(Vector2 farthest) => MathF.Abs(toFriend.X) > farthest.X || MathF.Abs(toFriend.Y) > farthest.Y;

    private void Place(Creature hero)
    {
        figure = hero.body!.ColliderBounds;
        Middle = WithoutLeaps(hero.body, figure.Centre);
        leapsBy = figure.Centre.Y - Middle.Y;
        figure = Box.Around(Middle, figure.Size);
    }

    /// <summary>On which he stood last: the height of his middle then.</summary>
    public float Floor { private get; set; }

    /// <summary>Whoever leaps and lands again leaves the picture where it is; it goes with him where he climbs or falls.</summary>
    public Vector2 WithoutLeaps(CreatureBody hero, Vector2 place)
    {
        const float Free = 1.5f; // units above the floor; a leap rises by 2.25

        if (hero.IsGrounded)
            Floor = place.Y;
        return place with { Y = Math.Clamp(Floor, place.Y - Free, place.Y) };
    }

    private Box Around(in Box all) => new(all.Min - Middle, all.Max - Middle);
    private static Box Lerp(in Box from, in Box to, float part) => new(Vector2.Lerp(from.Min, to.Min, part), Vector2.Lerp(from.Max, to.Max, part));
}

public sealed partial class Player
{
    internal readonly HeroInView inView = new();
}
