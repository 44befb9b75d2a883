namespace Cindervale;

// What a blow does to whoever holds his shield against it: shield and arm are driven into him, then he slides back behind them, and comes up again. The heavier it is, the more of all.
public sealed partial class BodyMotion
{
    /// <summary>The motion in which a heavy blow, shot or blast throws him.</summary>
    internal const string DrivenBack = "isDrivenBack";

    private const float WayBehindShield = 0.75f; // units, for the weight of an axe; the body stays, and so does what the shield covers
    private const float BetweenDust = 0.06f; // units, at his heels

    private static readonly Vector2 wayOfShield = new(-0.6f, -1f); // into his chest, and never before his face

    private Shield? driven; // off its place
    private float ploughedTo; // units that he has been driven back, at the last dust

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
        var place = shield.Object.ToLocal(puppet.Body.ToWorld(puppet.Object.ToLocal(shield.Object.ToWorld(shield.UsualPlace))));
        float angle = puppet.Body.LocalAngle;
        if (shield.IsRaised && recoil.IsRunning)
        {
            place += wayOfShield * (MathF.Min(share, 1f) * push.At("shield", SecondsSinceBlow, 0f));
            angle += share * push.At("tilt", SecondsSinceBlow, 0f);
            ScrapeHeels();
        }

        shield.StandAt(place, angle);
    }

    /// <summary>Under a heavy blow both feet slide.</summary>
    private void ScrapeHeels()
    {
        float way = MathF.Abs(WayNow);
        ploughedTo = MathF.Min(ploughedTo, way); // he comes up again
        if (way - ploughedTo < BetweenDust || !creatureBody.IsGrounded || push.Name != DrivenBack)
            return;
        ploughedTo = way;
        game.particles.Play("heelsGiveWay", creatureBody.ColliderBottomWorldPosition.PlusX(WayNow), mirrored: isEast);
    }
}
