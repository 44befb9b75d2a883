/*
 * Holds Space for some frames when a rift, a low moon or a wave on the floor comes near him. Both
 * the hold and the pause before he chooses again are counted from leaptOverAt.
 */
namespace Cindervale.Tests;

// What one of the great sends along the floor, a person leaps over, unless he looks elsewhere.
internal sealed partial class SteeredHero
{
    private const float RiftIsNear = 2.4f, ScytheIsNear = 4f, WaveIsNear = 1.8f, BloatIsNear = 3.5f; // units
    private const int BetweenLeaps = 60; // frames

    private int leaptOverAt = -BetweenLeaps; // frame

    /// <returns>Whether that takes his fingers.</returns>
    private bool LeapsOverFeat(CreatureBody body)
    {
        // If NextDefence gives Nothing, the frame is dated back, so that the hold below is already
        // over and he stays on the floor.
        if (frame - leaptOverAt > BetweenLeaps && body.IsGrounded && foes.Any(foe => ComesAlongFloor(foe, body.CenterPointPosition.X)))
            leaptOverAt = NextDefence() == Defence.Nothing ? frame - KeepsShieldUpFor : frame;
        if (frame - leaptOverAt >= KeepsShieldUpFor)
            return false;
        Press(KeyCode.Space);
        return true;
    }

    /// <summary>
    /// The rift moves on by one place per Beat: with Age 0.5 and Beat 0.2 it is at index 2, or at
    /// the last place if there are fewer.
    /// </summary>
    private static bool ComesAlongFloor(Creature foe, float x) => foe.CurrentWeapon switch
    {
        Axe axe => axe.Object.Find("Rift")?.Get<FloorRift>() is { Age: >= 0f, Count: > 0 } rift
            && MathF.Abs(rift.Places[Math.Min(rift.Count - 1, (int)(rift.Age / rift.Beat))].X - x) < RiftIsNear,
        ScytheWeapon scythe => scythe.Object.Find("Moon")?.Get<ThrownMoon>() is { IsLow: true } moon && MathF.Abs(moon.Place.X - x) < ScytheIsNear,
        _ => foe.body is { IsBoulder: true } bloat && (bloat.Object.Find("FloorWave")?.Get<FloorWave>()?.ComesTo(x, WaveIsNear) == true
            || bloat.tell is { IsShowing: true, HasFlashed: true } && bloat.IsFacingX(x) && MathF.Abs(x - bloat.CenterPointPosition.X) < BloatIsNear),
    };
}
