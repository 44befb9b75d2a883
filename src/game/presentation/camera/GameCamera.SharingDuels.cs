namespace Cindervale;

// Heroes on a couch see whole whoever is about to strike one of them, with what he raises. Each may fight one of the great as well: for them there is room before they burn, and the picture
// keeps it while they fight.
public sealed partial class GameCamera
{
    private const float FightsGreatWithin = 9f, StrikesWithin = 12f; // units from a hero
    private const float FallsWith = 2f, LandsWithin = 5f; // units per second, and to either side
    private const float Largest = 0.95f, LargestForGreat = 1.2f; // of the default size, the second while one of the great burns
    private const float LargerForStrikers = 1.2f; // of what heroes need who are far from each other
    private const float RoomBesideGreat = 1.6f; // of what is usual around heroes: until he strikes, others matter as much
    private const float GivesUpRoom = 2f; // units per second, on each side: he strikes again and again

    // Units around a figure, the first with what one of the great will raise.
    private static readonly Box airBeforeBlow = new(new Vector2(-2f, -0.4f), new Vector2(2f, 2.6f)), airInBlow = new(new Vector2(-0.3f, -0.3f), new Vector2(0.3f, 0.5f));

    private Box? greatOnes; // from the middle of the heroes
    private Box? strikers, greatStrikers; // in the room

    private void LookAtStrikers(float delta)
    {
        Box? great = null;
        strikers = greatStrikers = null;
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { IsAway: false } body } || !body.Exists())
                continue;
            bool isGreat = foe.IsElite && !body.profile.IsFlyer, strikes = body.tell is { IsSeen: true } || isGreat && !isShot && HeroFallsTo(body.CenterPointPosition);
            if (!strikes && !(isGreat && foe.ai.IsFighting) || !IsNearHeroInPicture(body.CenterPointPosition, strikes ? StrikesWithin : FightsGreatWithin))
                continue;
            var figure = GreatDuel.FigureOf(body);
            if (strikes)
                strikers = With(strikers, figure, airInBlow);
            if (!isGreat)
                continue;
            great = With(great, figure, strikes || !body.IsGrounded ? airInBlow : airBeforeBlow);
            if (strikes)
                greatStrikers = With(greatStrikers, figure, airInBlow);
        }

        if (game.greatDuel.IsFalling && IsNearHeroInPicture(game.greatDuel.Place, StrikesWithin))
            great = With(great, game.greatDuel.Figure, airInBlow);
        greatOnes = great is not { } needed ? null : Keep(new Box(needed.Min - figures.Centre, needed.Max - figures.Centre), GivesUpRoom * delta);

        static Box With(in Box? others, in Box figure, in Box air)
        {
            var needs = new Box(figure.Min + air.Min, figure.Max + air.Max);
            return others?.With(needs) ?? needs;
        }

        Box Keep(in Box now, float inwards) => greatOnes is not { } before ? now
            : new Box(Vector2.Min(now.Min, before.Min + new Vector2(inwards)), Vector2.Max(now.Max, before.Max - new Vector2(inwards)));
    }

    /// <summary>Before he lands among the great he has to see them, as if they struck. A fight has its shot already.</summary>
    private static bool HeroFallsTo(Vector2 place)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } && body.Exists() && body.thisRigidbody.Velocity.Y < -FallsWith
                && place.Y < body.CenterPointPosition.Y && MathF.Abs(place.X - body.CenterPointPosition.X) < LandsWithin)
            {
                return true;
            }
        }

        return false;
    }

    private bool IsNearHeroInPicture(Vector2 place, float within)
    {
        foreach (var hero in heroes)
        {
            if (!hero.HasLeft && hero.Figure.IsWithin(within, place))
                return true;
        }

        return false;
    }

    private Box HeroesWithSomeRoom => WithRoom(figures, isShot ? SeenInShot : SeenAtOnce, apart);

    /// <param name="forHeroes">The size that they need alone.</param>
    private float SizeForStrikers(float forHeroes) => MathF.Max(SizeFor(strikers, Largest, forHeroes), SizeForGreat(forHeroes));

    private float SizeForGreat(float forHeroes) =>
        MathF.Max(SizeFor(greatStrikers, LargestForGreat, forHeroes), greatOnes is { } great ? SizeFor(InRoom(great), Largest, forHeroes) : 0f);

    private float SizeFor(in Box? all, float largest, float forHeroes) =>
        all is { } seen ? MathF.Min(MathF.Max(largest * DefaultSize, LargerForStrikers * forHeroes), Fit(HeroesWithSomeRoom.With(seen), BesideFoes)) : 0f;

    private Box InRoom(in Box fromHeroes) => new(fromHeroes.Min + figures.Centre, fromHeroes.Max + figures.Centre);

    /// <summary>Whoever strikes matters more than who will, the great more than others, and heroes most.</summary>
    private Vector2 KeepStrikersInside(Vector2 middle)
    {
        if (greatOnes == null && strikers == null)
            return middle;
        if (greatOnes is { } great)
            middle = KeepInside(KeepInside(middle, InRoom(great), BesideFoes), WithRoom(figures, RoomBesideGreat, apart));
        if (strikers is { } all)
            middle = KeepInside(middle, all, BesideFoes);
        if (greatStrikers is { } burning)
            middle = KeepInside(middle, burning, BesideFoes);
        return KeepInside(middle, HeroesWithSomeRoom);
    }
}
