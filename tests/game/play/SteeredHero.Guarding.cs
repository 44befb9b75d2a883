/*
 * Lets him defend himself, and tells by its result whether that takes his keys. GuardsHimself asks
 * Danger for the nearest threat among shots, spinner balls and foes about to strike, lets his
 * reaction time pass, then runs from a bomb, or turns to anything else and presses Right once he
 * faces it.
 */
namespace Cindervale.Tests;

// He sees what glows at him and what flies at him, a little late, and does what people do then.
internal sealed partial class SteeredHero
{
    private const float ReachOfBlades = 3.2f; // units
    private const float ShotIsNear = 3.5f; // units
    private const float BombIsNear = 2.5f; // units
    private const float BallIsNear = 1.8f; // units
    private const int TimeToReact = 15; // frames
    private const float LongestThreat = 2f; // seconds: who glows on and can't strike impresses nobody

    /// <summary>
    /// The last frame without danger: it is not set anew when one threat replaces another, so he
    /// reacts to the second without delay.
    /// </summary>
    private int dangerSince;

    private bool GuardsHimself(CreatureBody body)
    {
        var here = body.CenterPointPosition;
        if (Danger(here) is not { } danger)
        {
            dangerSince = frame;
            return false;
        }

        // If all was calm last at frame 100, he acts from frame 115 on.
        if (frame - dangerSince < TimeToReact)
            return false;
        if (danger.IsBomb)
        {
            Walk(here.X - danger.Place.X);
            Tap(KeyCode.Space, every: 20);
        }
        else if (body.IsFacingX(danger.Place.X))
        {
            Press(KeyCode.Right);
        }
        else
        {
            Walk(danger.Place.X - here.X); // nobody turns behind a raised shield
        }

        return true;
    }

    private (Vector2 Place, bool IsBomb)? Danger(Vector2 here)
    {
        (Vector2 Place, bool IsBomb)? danger = null;
        float nearest = float.MaxValue;
        foreach (var shot in Game.dungeonRoom.projectiles)
        {
            // A shot whose sender is not found, or is not of the Dark, does not count.
            if (shot.isBeingDestroyed || shot.ProjectileStruct is not { } record
                || Database.GetCreatureStruct(record.parentCreatureNetID) is not { factionID: FactionID.Dark })
            {
                continue;
            }

            bool isBomb = shot.profile.projectileID is ProjectileID.Grenade or ProjectileID.Grenade_Lightning or ProjectileID.Grenade_Poison
                or ProjectileID.StunBomb;
            Consider(shot.Object.Position, isBomb ? BombIsNear : ShotIsNear, isBomb);
        }

        foreach (var thing in roomObjects)
        {
            if (thing.roomObject is not Trap_ElementalSpinner { id: DungeonRoomObjectID.Trap_ElementalSpinner_Arcane } spinner)
                continue;
            foreach (var ball in spinner.balls)
                Consider(ball.Position, BallIsNear, isBomb: false);
        }

        foreach (var foe in foes)
        {
            // A glow counts only in its first two seconds; whoever is already swinging a melee
            // weapon counts without one.
            if (foe.body!.tell is { IsShowing: true, glowTimer.SecondsElapsed: < LongestThreat } || foe.creatureStruct.IsZavivu || foe.CurrentWeapon is { IsMeleeWeapon: true, IsBusySwinging: true })
                Consider(foe.body.CenterPointPosition, ReachOfBlades, isBomb: false);
        }

        return danger;

        // Each kind has its own reach: 3 units away a bomb is ignored, but a shot is not. Among
        // those within reach the nearest wins, and the earlier one if they are equally far.
        void Consider(Vector2 place, float reach, bool isBomb)
        {
            float distance = Vector2.Distance(place, here);
            if (distance < reach && distance < nearest)
                (danger, nearest) = ((place, isBomb), distance);
        }
    }
}
