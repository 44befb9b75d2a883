namespace Cindervale;

/// <summary>
/// Tells who is in the fight: whoever is about to strike, has just struck or was struck, and the nearest of the others until there are two for each hero, but always one;
/// where one of the great fights a hero alone, only he. All others are one clear step darker, so that one glance tells whom to watch, and whoever comes next is seen to step into the light.
/// </summary>
public sealed class FightFocus : CinderBehaviour
{
    private const int PlacesAtHero = 2;
    private const int Few = 3; // foes on the screen: of so few, each counts

    // Units.
    private const float Reach = 7f; // whoever is farther away is in no fight
    private const float StaysNearer = 1f; // nobody changes places with a neighbour at each step
    private const float GreatAreNearer = 1.5f;
    private const float FightersAreNearer = 2f; // who have struck or were struck a moment ago
    private const float WaitsFarther = 3f; // whoever steps back from a hero

    /// <summary>There are enough foes for some to be out of it.</summary>
    public bool IsOn { get; private set; }

    public override void Frame()
    {
        var foes = db.faction_dark.creaturesOnScreen;
        IsOn = game.fightWatch.IsOnOrBegins && (foes.Count > Few || game.greatDuel.IsOn || foes.Exists(static foe => foe.Exists() && foe.ai.IsSecond));
        if (!IsOn)
            return;
        bool isDuel = game.greatDuel.IsOn && game.activeHumanPlayers.Count == 1;
        int free = isDuel ? 0 : PlacesAtHero * game.activeHumanPlayers.Count;
        foreach (var foe in foes)
        {
            if (!foe.Exists() || foe.body is not { inCrowd: { } its } body)
                continue;
            its.wasInFight = its.IsInFight;
            its.IsInFight = its.IsSeenToFight || game.greatDuel.IsOf(foe);
            if (its.IsInFight && Distance(body) < Reach)
                free--;
        }

        for (free = Math.Max(free, isDuel ? 0 : 1); free > 0; free--) // however many strike: heroes want to strike somebody, too
        {
            (FoeInCrowd? next, float nearest) = (null, Reach);
            foreach (var foe in foes)
            {
                if (!foe.Exists() || foe.ai.IsSecond || foe.body is not { inCrowd: { IsInFight: false } its } body || Distance(body) is var distance && distance >= Reach)
                    continue;
                distance += (foe.ai.HoldsBack ? WaitsFarther : 0f) - (its.wasInFight ? StaysNearer : 0f) - (foe.IsElite ? GreatAreNearer : 0f) - (its.HasFoughtOfLate ? FightersAreNearer : 0f);
                if (distance < nearest)
                    (next, nearest) = (its, distance);
            }

            if (next == null)
                return;
            next.IsInFight = true;
        }
    }

    private static float Distance(CreatureBody body) => Trap.DistanceOfHeroes(body.CenterPointPosition, Reach);
}
