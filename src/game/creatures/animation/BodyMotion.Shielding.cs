namespace Cindervale;

// What a blow does to whoever holds his shield against it: shield and arm are driven into him, then he slides back behind them, and comes up again. The heavier it is, the more of all.
public sealed partial class BodyMotion
{
    private const float WayBehindShield = 0.62f; // units, for the weight of an axe; the body stays, and so does what the shield covers

    private static readonly Vector2 wayOfShield = new(-0.6f, -1f); // into his chest, and never before his face

    private Shield? driven; // off its place

    /// <param name="fromX">Where the blow comes from.</param>
    /// <param name="weight">1 for an axe.</param>
    /// <param name="motion">One of assets/effects/motions.md, below "Behind a shield".</param>
    public void Withstand(float fromX, float weight, string motion)
    {
        (isReeling, wayAtFirst, share) = (false, 0f, weight);
        BeThrownBy(motion, WayBehindShield * weight, fromX);
    }

    /// <summary>It belongs to the figure, but doesn't hang on it: neither in his hand nor on his back.</summary>
    private void TakeShieldAlong()
    {
        var shield = recoil.IsRunning || winces.IsRunning || dazed > 0f ? creatureBody.creature.CurrentShield : null;
        if (driven != shield && driven.Exists())
            driven.StandAtItsPlace();
        driven = shield;
        if (!shield.Exists())
            return;
        var picture = shield.spriteRenderer.Object;
        var place = shield.Object.ToLocal(puppet.Body.ToWorld(puppet.Object.ToLocal(shield.Object.ToWorld(shield.UsualPlace))));
        float angle = puppet.Body.LocalAngle;
        if (shield.IsRaised && recoil.IsRunning)
        {
            place += wayOfShield * (MathF.Min(share, 1f) * push.At("shield", SecondsSinceBlow, 0f));
            angle += share * push.At("tilt", SecondsSinceBlow, 0f);
        }

        picture.SetLocalPlacement(place, angle, picture.LocalScale);
    }
}
