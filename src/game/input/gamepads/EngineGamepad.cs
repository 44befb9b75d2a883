namespace Cindervale;

/// <summary>A joystick in its slot.</summary>
/// <param name="name">As its driver calls it.</param>
/// <param name="index">Counted from 0.</param>
public readonly record struct EngineJoystick(string name, int index)
{
    /// <summary>Its number, counted from 1.</summary>
    public int x => index + 1;

    public override string ToString() => $" name: {name}. index: {index}. x: {x}";
}

/// <summary>A pad that is read as a plain joystick.</summary>
/// <param name="joystickX">Its number, counted from 1.</param>
public sealed class EngineGamepad(int joystickX)
{
    private readonly float[] deadzoneValues = new float[Joysticks.AxisCount];

    public int JoystickX => joystickX;

    /// <summary>Empty if there is none in the slot.</summary>
    public string GetEngineGamepadID() => Joysticks.Name(joystickX - 1);

    public float RawValue(int axis) => Joysticks.Axis(joystickX - 1, axis);

    /// <summary>Some axes rest far from the middle: what counts is how far they have moved since now.</summary>
    public void SetDeadzoneValues()
    {
        for (int axis = 0; axis < deadzoneValues.Length; axis++)
            deadzoneValues[axis] = RawValue(axis);
    }

    public bool CurrentValueIsGreatlyDifferentFromDeadzoneValue(int axis) => MathF.Abs(RawValue(axis) - deadzoneValues[axis]) >= 0.5f;
}
