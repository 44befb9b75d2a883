namespace Cindervale;

/// <summary>
/// Each hero has somebody whom he can strike next: the nearest foe, first of those before him, is in the fight (<see cref="FoeInCrowd"/>), whatever he does, and so is
/// whoever his next blow reaches. The second one is seen to be next, and all others are dark.
/// </summary>
public sealed class FightFocus : CinderBehaviour
{
    // Units.
    private const float ReachOfBlow = 2.5f; // without any step: nobody strikes a shadow
    private const float Farthest = 8f; // two steps and a blow
    private const float BehindHero = 1.5f; // so much farther away
    private const float ComesFirst = 1.5f; // so much nearer is whoever strikes, and one of the great: whom he would hide is nobody's opponent

    public override void Frame()
    {
        if (!game.fightWatch.IsOnOrBegins)
            return;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { IsAlive: true, body: { } hero } || !hero.Exists()) // whoever lies there strikes nobody
                continue;
            (FoeInCrowd? first, FoeInCrowd? second, float nearest, float next) = (null, null, Farthest, Farthest);
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (!foe.Exists() || foe is not { IsAlive: true, ai.IsSecond: false, body: { inCrowd: { } its } body } || !body.Exists())
                    continue;
                var lead = body.CenterPointPosition - hero.CenterPointPosition;
                if (lead.LengthSquared() < ReachOfBlow * ReachOfBlow)
                    its.ComeForward();
                float away = lead.Length() + (lead.X > 0f == hero.IsFacingEast ? 0f : BehindHero) - (its.Strikes || foe.IsElite ? ComesFirst : 0f);
                if (away < nearest)
                    (first, second, nearest, next) = (its, first, away, nearest);
                else if (away < next)
                    (second, next) = (its, away);
            }

            first?.ComeForward();
            second?.ComeNext();
        }
    }
}
