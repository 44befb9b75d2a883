/*
 * Pins down the flight times of grenades and stun bombs by calling the static FlightTime methods
 * with plain points, so no room, creature or engine step is needed.
 */
namespace Cindervale.Tests;

public sealed class ThrowingTests
{
    [TestCase(10f, 0f, 1.25f, TestName = "a grenade never flies longer")]
    [TestCase(1f, 0f, 0.65f, TestName = "nor shorter")]
    [TestCase(4f, 0f, 0.8f, TestName = "in between, the way counts")]
    [TestCase(4f, -2f, 0.594f, TestName = "down a shaft it falls faster")]
    public void Grenades(float x, float y, float seconds) =>
        Assert.That(GrenadeWeapon.FlightTime(Vector2.Zero, new Vector2(x, y), 0.2f), Is.EqualTo(seconds).Within(0.001f));

    /// <summary>
    /// Against 1.5 seconds in the first case, a slow bomb takes half as long again, 2.25, and the
    /// second bomb a quarter longer, 1.875.
    /// </summary>
    [TestCase(5f, ProjectileSpeed.Default, 0, 1.5f)]
    [TestCase(5f, ProjectileSpeed.Slow, 0, 2.25f)]
    [TestCase(5f, ProjectileSpeed.Default, 1, 1.875f, TestName = "the second bomb comes down later")]
    [TestCase(0.5f, ProjectileSpeed.Default, 0, 1f)]
    public void StunBombs(float distance, ProjectileSpeed speed, int index, float seconds) =>
        Assert.That(StunBombWeapon.FlightTime(Vector2.Zero, new Vector2(distance, 0f), 0.2f, speed, index), Is.EqualTo(seconds).Within(0.001f));
}
