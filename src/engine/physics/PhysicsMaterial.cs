namespace Cindervale.Engine;

/// <summary>How a surface slides and bounces. Where two meet, their frictions are mixed and the bouncier one wins.</summary>
/// <param name="Friction">0 slides like ice. Because frictions are multiplied, a body with 0 slides along everything.</param>
/// <param name="Bounce">The part of its speed with which a body comes back, 0 to 1. Impacts slower than 1 unit a second never bounce.</param>
public sealed record PhysicsMaterial(float Friction, float Bounce) : IShared
{
    /// <summary>What colliders without a material are made of.</summary>
    public static readonly PhysicsMaterial Usual = new(Friction: 0.4f, Bounce: 0f);
}
