namespace Cindervale.Engine;

/// <summary>
/// How a puppet stands at a moment. Angles are degrees counter-clockwise while it looks to the right: an arm of 90 points forward, a lean below 0
/// bends forward. Lengths are world units.
/// </summary>
public record struct Pose()
{
    /// <summary>About the middle of the feet. What gets wider should get lower.</summary>
    public Vector2 Stretch = Vector2.One;

    /// <summary>The whole figure about the middle of its feet.</summary>
    public float Lean;

    /// <summary>Forward and up from where the figure is.</summary>
    public Vector2 Offset;

    public float Arm;
    public float FarArm;

    /// <summary>How far the near shoulder comes forward: this gives a blow its weight.</summary>
    public float ArmSlide;

    /// <summary>Relative to the arm.</summary>
    public float Weapon;
    public float FarWeapon;

    public float Head;
    public float Leg;
    public float FarLeg;
    public float Tail;
    public float Cape;
    public float Wing;
    public float FarWing;

    /// <summary>Laid over the whole figure, as strong as its alpha.</summary>
    public Color Flash = Color.Clear;

    /// <summary>Standing still and alive: a breath every three seconds.</summary>
    public void Breathe(float time)
    {
        float breath = MathF.Sin(time * 2.1f);
        Stretch *= new Vector2(1f - 0.008f * breath, 1f + 0.014f * breath);
        Arm += 2f * breath;
        FarArm -= 2f * breath;
        Head += 1.2f * MathF.Sin(time * 2.1f - 0.9f);
        Tail += 7f * MathF.Sin(time * 3.2f);
        Cape += 3f * MathF.Sin(time * 1.7f);
    }

    /// <summary>The walk of all who have legs; two steps for each whole turn of the phase (0 to 1). Strength 0 stands, 1 runs.</summary>
    public void Waddle(float phase, float strength)
    {
        var (side, lift) = MathF.SinCos(phase * MathF.Tau);
        Lean += 6f * side * strength;
        Offset.Y += 0.07f * MathF.Abs(side) * strength;
        Leg += 35f * lift * strength;
        FarLeg -= 35f * lift * strength;
        Arm -= 8f * lift * strength;
        FarArm += 10f * lift * strength;
        Tail -= 12f * side * strength;
        Cape -= (10f + 5f * side) * strength;
    }
}
