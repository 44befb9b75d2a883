namespace Cindervale;

// A piece of whoever flies off whole stays where it belongs until that ends, and only then goes its own way.
public partial class Gib_BodyPart
{
    private const float LightInFlight = 0.2f; // his own colours are in it

    private LastFlight? flight;
    private Triumph? takesTime; // afterwards
    private (Vector2 Velocity, float Spin) loose;

    internal void BeHurled(LastFlight newFlight)
    {
        (flight, loose) = (newFlight, (thisRigidbody!.Velocity, thisRigidbody.Spin));
        lateBy = standsFor + newFlight.Seconds;
        (thisRigidbody.Velocity, thisRigidbody.Simulated) = (Vector2.Zero, false);
        positionFixer?.Enabled = false;
    }

    /// <returns>False once it is over.</returns>
    private bool FliesOn(SceneObject look, LastFlight on)
    {
        float seconds = disableTimer.SecondsElapsed - standsFor;
        on.Begin();
        seconds = MathF.Min(seconds, on.Seconds);
        (look.Position, look.Angle) = on.PlaceOf(seconds, stoodAt, stoodAngle);
        Swell(look, on.SizeAfter(seconds));
        spriteRenderer.SortingLayer = fellInWayOut ? SortingLayers.FoesInDarkness : SortingLayers.BehindFoes; // in full light, and before nobody who threatens
        spriteRenderer.Flash = lightShape.WithAlpha(LightInFlight);
        if (seconds < on.Seconds)
            return true;
        spriteRenderer.Flash = default;
        spriteRenderer.SortingLayer = SortingLayers.GibsBehind;
        var (at, angle) = (look.Position, look.Angle);
        (Object.Position, Object.Angle) = (at, angle);
        (look.LocalPosition, look.LocalAngle) = (default, 0f);
        (timesGrown, timesSwollen) = (timesSwollen, 1f); // it shrinks as it falls
        EndFlight();
        positionFixer?.InitFixer(on.Ends); // what is in rock now comes out there, and not where he was slain
        (thisRigidbody!.Velocity, thisRigidbody.Spin) = (loose.Velocity + on.Rest, loose.Spin);
        if (takesTime != null)
            SlowFlight.Begin(this, takesTime, standsFor: 0f);
        on.End();
        return false;
    }

    private void EndFlight()
    {
        if (flight == null)
            return;
        flight = null;
        thisRigidbody!.Simulated = true;
        positionFixer?.Enabled = true;
    }
}
