namespace Cindervale;

// Whoever fights one of the great alone sees the two from nearby, with the middle between them in that of the picture. It leans aside, and goes as far back as it must, for others who
// strike. All of that comes at once and goes slowly: the picture doesn't pump. Whoever only looks on doesn't move it.
public sealed partial class GameCamera
{
    private const float NearnessInDuel = 0.78f; // of what any other fight shows, at most
    private const float FarthestInDuel = 0.32f; // of the picture's width, from its middle to the hero
    private const float RestsWithinInDuel = 0.9f; // units to each side of where the middle between the two should be
    private const float AboveDuel = 0.5f; // units from the hero to the middle of the picture
    private const float AsNearAsThat = 0.06f; // of the usual size: for less it doesn't come nearer
    private const float ComesInBy = 1.2f; // units per second, on each side

    // Units that are seen around them.
    private static readonly Box airOfDuel = new(new Vector2(-2.6f, -1.6f), new Vector2(2.6f, 2f)), airOfStriker = new(new Vector2(-1f, -0.4f), new Vector2(1f, 0.8f));

    private Box? stage; // what the duel needs, from the hero; null in any other fight
    private float duelNearness = 1f; // of the usual size

    private Vector2 WayToGreatOne => game.greatDuel.Place - figures.Centre;

    private void WatchDuel(float delta)
    {
        if (targetCreature is { IsAlive: false })
            return; // it stays where he fell
        if (!game.greatDuel.IsOn)
        {
            (stage, duelNearness) = (null, 1f);
            return;
        }

        var hero = figures.Centre;
        var needed = Around(figures, airOfDuel).With(Around(Box.Around(game.greatDuel.Place, figures.Size), airOfDuel));
        var seenInFight = engineCamera.VisibleSize * (DefaultSize * closeness * 0.5f / engineCamera.Size);
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe.body is not { tell: { IsSeen: true }, ColliderBounds: var figure })
                continue;
            var away = Vector2.Abs(figure.Centre - engineCamera.LooksAt);
            if (away.X < seenInFight.X && away.Y < seenInFight.Y)
                needed = needed.With(Around(figure, airOfStriker));
        }

        needed = new Box(needed.Min - hero, needed.Max - hero);
        var inwards = new Vector2(ComesInBy) * delta;
        stage = stage is { } before ? new Box(Vector2.Min(needed.Min, before.Min + inwards), Vector2.Max(needed.Max, before.Max - inwards)) : needed;

        static Box Around(in Box figure, in Box air) => new(figure.Min + air.Min, figure.Max + air.Max);
    }

    /// <param name="inFight">How near any other fight is seen.</param>
    private float FindNearnessInDuel(float inFight)
    {
        if (stage is not { } seen)
            return inFight;
        var whole = engineCamera.VisibleSize * (DefaultSize * closeness / engineCamera.Size);
        float needed = Math.Clamp(MathF.Max(seen.Width / whole.X, seen.Height / whole.Y), inFight * NearnessInDuel, 1f);
        return needed < duelNearness && needed > duelNearness - AsNearAsThat ? duelNearness : duelNearness = needed;
    }

    private float FindLeanInDuel(in Box seen)
    {
        float middle = WayToGreatOne.X * 0.5f, half = engineCamera.VisibleSize.X * 0.5f;
        return new Leeway(seen.Max.X - half, seen.Min.X + half).Keep(Math.Clamp(leansTo.X, middle - RestsWithinInDuel, middle + RestsWithinInDuel));
    }
}
