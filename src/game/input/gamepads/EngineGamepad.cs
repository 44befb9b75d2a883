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
    private const float HeldFrom = 0.5f; // as when it is played with
    private const float Calm = 0.02f; // a thumb that rests moves an axis by less
    private const int CalmFrames = 6;

    private readonly float[] deadzoneValues = new float[Joysticks.AxisCount], before = new float[Joysticks.AxisCount];
    private readonly int[] calmFor = new int[Joysticks.AxisCount];
    private readonly bool[] isStillHeld = new bool[Joysticks.AxisCount];

    public int JoystickX => joystickX;

    /// <summary>Empty if there is none in the slot.</summary>
    public string GetEngineGamepadID() => Joysticks.Name(joystickX - 1);

    public float RawValue(int axis) => Joysticks.Axis(joystickX - 1, axis);

    /// <summary>Some axes rest far from the middle: what counts is where they go from now on.</summary>
    /// <param name="isHeld">Whether an axis is known to be pressed. Such a one has to come to rest first: letting go is no answer.</param>
    public void SetDeadzoneValues(Func<int, float, bool> isHeld)
    {
        for (int axis = 0; axis < deadzoneValues.Length; axis++)
        {
            deadzoneValues[axis] = before[axis] = RawValue(axis);
            (isStillHeld[axis], calmFor[axis]) = (isHeld(axis, before[axis]), 0);
        }
    }

    /// <summary>To be asked in each frame. An axis rests wherever it stood still last.</summary>
    /// <returns>-1 or 1 as soon as a finger has pushed the axis so far to that side that it counts as held; else 0.</returns>
    public int SideToWhichItWent(int axis)
    {
        float value = RawValue(axis);
        calmFor[axis] = MathF.Abs(value - before[axis]) < Calm ? calmFor[axis] + 1 : 0;
        before[axis] = value;
        float way = value - deadzoneValues[axis];
        int side = MathF.Sign(way);
        if (!isStillHeld[axis] && MathF.Abs(way) >= HeldFrom && value * side >= HeldFrom)
            return side;
        if (calmFor[axis] >= CalmFrames && MathF.Abs(way) >= Calm)
            (isStillHeld[axis], deadzoneValues[axis]) = (false, value);
        return 0;
    }
}
