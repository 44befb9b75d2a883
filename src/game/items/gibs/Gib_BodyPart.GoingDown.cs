namespace Cindervale;

// A piece of one of the great stays where it belongs until he is on his knees.
public partial class Gib_BodyPart
{
    private const float LeastRise = 6f; // units per second: whatever has slain him, one sees him break

    private GreatFall? fall;
    private (Vector2 At, float Angle) reeled, knelt;
    private Vector2 velocityLater;

    internal void GoDown(GreatFall newFall, Vector2 at, float angle)
    {
        (fall, reeled) = (newFall, (at, angle));
        standsFor += GreatFall.Lasts;
        lateBy += GreatFall.Lasts;
        Object.Get<SlowFlight>()?.End();
        velocityLater = thisRigidbody!.Velocity;
        velocityLater.Y = MathF.Max(velocityLater.Y, LeastRise);
        (thisRigidbody.Velocity, thisRigidbody.Simulated) = (Vector2.Zero, false);
    }

    internal void EndOnKnees(Vector2 at, float angle) => knelt = (at, angle);

    private void GoDown(SceneObject look, GreatFall newFall, float seconds)
    {
        (look.Position, look.Angle, float left) = newFall.PlaceOf(seconds, (stoodAt, stoodAngle), reeled, knelt);
        Shine(left);
    }

    /// <summary>It flies from where it is seen.</summary>
    private void BreakApart(SceneObject look, GreatFall over)
    {
        ForgetFall();
        spriteRenderer.SortingLayer = SortingLayers.GibsBehind;
        thisRigidbody!.Velocity = velocityLater;
        var (at, angle) = (look.Position, look.Angle);
        (Object.Position, Object.Angle) = (at, angle);
        (look.LocalPosition, look.LocalAngle) = (default, 0f);
        over.BreakApart(at);
    }

    private void ForgetFall()
    {
        if (fall != null)
            thisRigidbody!.Simulated = true;
        fall = null;
    }
}
