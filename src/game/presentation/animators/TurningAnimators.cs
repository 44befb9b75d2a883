namespace Cindervale;

/// <summary>Turns its object once, from one angle to another.</summary>
public sealed class OneOffRotator : CinderBehaviour
{
    public float zA, zB; // degrees
    public float duration; // seconds

    /// <summary>Null for an even start and end.</summary>
    public Curve? curve;
    public readonly Timer timer = new();

    public OneOffRotator() => Enabled = false;

    public void DoRotation()
    {
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float part = Math.Clamp(curve?.At(timer.PercentageDone) ?? timer.PercentageDoneSmoothStep, 0f, 1f);
        Object.LocalAngle = zA + part * Turn.Normalised(zB - zA);
        if (timer.IsDone)
            Enabled = false;
    }
}

/// <summary>Turns its object at a steady pace.</summary>
public sealed class Rotator : CinderBehaviour
{
    /// <summary>Degrees a second, about x, y and z of the world.</summary>
    public Vector3 speed;

    public override void Frame()
    {
        if (speed is { X: 0f, Y: 0f })
        {
            var above = Object.Parent?.WorldScale ?? Vector2.One;
            float turned = above.X * above.Y < 0f ? -speed.Z : speed.Z; // the other way round in what is mirrored
            Object.LocalAngle = Turn.Normalised(Object.LocalAngle + turned * Clock.Delta);
            return;
        }

        var turn = speed * (Clock.Delta * MathF.PI / 180f);
        Object.Rotation = Quaternion.Normalize(Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z) * Object.Rotation);
    }
}
