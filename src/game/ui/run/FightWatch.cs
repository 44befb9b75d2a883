namespace Cindervale;

/// <summary>Notices when somebody attacks the heroes who play here. What can be read later waits for a pause then, or is faint.</summary>
public sealed class FightWatch : CinderBehaviour
{
    private const float Pause = 2f; // seconds without an attack
    private const float Near = 8f; // units: about as far as one looks while he fights

    private readonly Timer timer = new();

    public bool IsOn => !timer.IsDone;

    public override void Frame()
    {
        if (game.GameState is { allowPlayerCreatureInput: true } && SomebodyAttacks)
            timer.SetNewDuration(Pause);
    }

    private static bool SomebodyAttacks
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { tell: { IsShowing: true } } body && body.Exists() && IsNearHeroes(body.CenterPointPosition))
                    return true;
            }

            return false;
        }
    }

    private static bool IsNearHeroes(Vector2 place)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } hero } && hero.Exists() && Vector2.DistanceSquared(hero.CenterPointPosition, place) < Near * Near)
                return true;
        }

        return false;
    }
}
