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

/// <summary>Turns its object once, also out of the plane: a card that is turned over.</summary>
public sealed class LocalRotationLerper : CinderBehaviour
{
    public Quaternion rotationA = Quaternion.Identity, rotationB = Quaternion.Identity;
    public readonly Timer timer = new();

    public LocalRotationLerper() => Enabled = false;

    public override void Frame()
    {
        Object.LocalRotation = Quaternion.Lerp(rotationA, rotationB, timer.PercentageDoneSmoothStep);
        if (timer.IsDone)
            Enabled = false;
    }
}

/// <summary>Turns its object to one side and back again, without end.</summary>
public sealed class RotatorPingPong : CinderBehaviour
{
    public float angleA, angleB; // degrees
    public float duration = 1f; // seconds, each way
    public readonly Timer timer = new();
    private bool goingFromAtoB = true;

    public override void OnCreated() => timer.SetNewDuration(duration);

    public override void Frame()
    {
        float part = timer.PercentageDoneSmoothStep;
        Object.LocalAngle = angleA + (goingFromAtoB ? part : 1f - part) * Turn.Normalised(angleB - angleA);
        if (!timer.IsDone)
            return;
        timer.SetNewDuration(duration);
        goingFromAtoB = !goingFromAtoB;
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
            Object.Angle += speed.Z * Clock.Delta;
            return;
        }

        var turn = speed * (Clock.Delta * MathF.PI / 180f);
        Object.Rotation = Quaternion.Normalize(Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z) * Object.Rotation);
    }
}

/// <summary>Turns a body towards an angle: fast while it is far off, slower and slower when it comes near.</summary>
public sealed class RigidbodyGradualRotationLerper : CinderBehaviour
{
    public Engine.Body engineRigidbody = null!;
    public float desiredRotation; // degrees
    public float speed = 1f; // parts of the way in a second, when small

    public override void Frame()
    {
        if (engineRigidbody.Angle != desiredRotation)
            engineRigidbody.Angle += (desiredRotation - engineRigidbody.Angle) * Math.Clamp(speed * Clock.Delta, 0f, 1f);
    }
}
