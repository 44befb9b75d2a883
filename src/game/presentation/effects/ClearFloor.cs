using System.Runtime.InteropServices;

namespace Cindervale;

/// <summary>
/// Keeps heaps readable: while somebody attacks the heroes, remains, splinters and blood step back wherever one of the living stands before them, and all around a hero whom something is
/// about to hurt. They come back when he has gone.
/// </summary>
public sealed class ClearFloor : CinderBehaviour
{
    private const float Margin = 0.3f; // units: hair and weapons reach beyond the body

    private readonly List<Box> fighters = [];

    // After everybody has moved.
    public override void Late()
    {
        fighters.Clear();
        if (game.fightWatch.IsOn)
        {
            FindFighters(db.faction_dark);
            FindFighters(db.faction_light);
        }

        if (game.fightWatch.SeesDanger)
            FindHeroes();

        var places = CollectionsMarshal.AsSpan(fighters);
        foreach (var piece in game.debrisFader.Visible)
            piece.MakeWay(places);
        foreach (var mark in game.decalFader.Visible)
            mark.MakeWay(places);
    }

    private void FindHeroes()
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } hero && hero.Exists() && body.Exists())
                fighters.Add(body.ColliderBounds.Enlarged(FightWatch.Scrum));
        }
    }

    private void FindFighters(Faction faction)
    {
        foreach (var one in faction.creaturesOnScreen)
        {
            if (one.Exists() && one is { IsAlive: true, body: { } body } && body.Exists())
                fighters.Add(body.ColliderBounds.Enlarged(Margin));
        }
    }
}
