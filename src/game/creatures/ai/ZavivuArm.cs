namespace Cindervale;

/// <summary>The arm of a body that tumbles through the air; it points at the target.</summary>
public sealed class ZavivuArm : CinderBehaviour
{
    private const float TurningSpeed = 260f; // degrees per second

    /// <summary>An arm at rest hangs down.</summary>
    private const float AngleOfArm = 90f;

    public void LookAtTarget(Vector2 targetPosition, bool rotateImmediately)
    {
        // Seen from the side to which the body looks: whoever is turned around has a mirrored arm.
        var way = targetPosition - Object.Position;
        if (way == Vector2.Zero)
            return;
        bool isMirrored = Object.Parent!.WorldScale.X < 0f;
        float wanted = MathF.Atan2(way.Y, isMirrored ? -way.X : way.X) * (180f / MathF.PI) + AngleOfArm;
        float left = MathF.IEEERemainder(wanted - Object.LocalAngle, 360f);
        float step = TurningSpeed * Clock.FrameDelta;
        Object.LocalAngle += rotateImmediately ? left : Math.Clamp(left, -step, step);
    }
}
