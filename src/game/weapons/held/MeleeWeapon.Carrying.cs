namespace Cindervale;

// What is seen of a blow. Between two blows the arm sinks, so that faces stay free and every blow is seen to begin; and while the blade has struck at once, the
// eye needs to see it pass. Only the look does that: what strikes is where the state says.
public partial class MeleeWeapon
{
    private const float CarriedAfter = 0.06f; // seconds without a blow
    private const float SinkingDuration = 0.2f;
    private const float StrokeDuration = 0.034f; // one picture on the way down
    private const float StuckAtLeast = 0.1f; // seconds, at the end of the blow, in whoever it meets
    private const float StuckForEachUnit = 0.18f; // and longer; see WeaponRow.impact
    private const float PullingOutDuration = 0.08f;
    private const float DepthInBody = 0.4f; // units
    private const float LongestLunge = 0.5f; // of the arm: foes keep half a body's distance
    private const float CarriedAngle = -104f; // degrees: forward, and a little down

    private static readonly Vector2 carriedBelow = new(-0.26f, -0.16f); // from where a blow ends

    /// <summary>Where the hand is.</summary>
    public SceneObject hold = null!;

    private readonly Timer untilCarried = new();
    private float carried; // 0 ready to strike, 1 hanging
    private float stroke; // 1 drawn back, 0 has come down
    private readonly Timer stuck = new();
    private float held; // 1 in somebody, 0 free
    private float lunge; // units forward, to whom it struck

    private void Carry(CreatureBody body)
    {
        switch (meleeWeaponState)
        {
            case MeleeWeaponState.Up:
                if (untilCarried.IsDone)
                    carried = MathF.Min(1f, carried + Clock.FrameDelta / SinkingDuration);
                Show(body.axeDownPoint.LocalPosition + carriedBelow, CarriedAngle, carried * carried * (3f - 2f * carried));
                break;
            case MeleeWeaponState.PauseBeforeSwingingDown:
                carried = MathF.Max(0f, carried - Clock.FrameDelta / Swing.pullBackTime);
                Show(body.axeDownPoint.LocalPosition + carriedBelow, CarriedAngle, carried);
                break;
            default:
                carried = 0f;
                stroke = MathF.Max(0f, stroke - Clock.FrameDelta / StrokeDuration);
                Show(PRIMITIVE_UP_POSITION, Swing.DrawnBack, stroke);
                break;
        }
    }

    private void StickIn(Vector2 wound)
    {
        if (!SwingsPrimitively || transformForMeleeManipulation.Parent is not { } body)
            return;
        lunge = Math.Clamp(body.ToLocal(wound).X + DepthInBody - body.ToLocal(meleeWeaponTopPoint.Position).X, 0f, LongestLunge);
        stuck.SetNewDuration(StuckAtLeast + row.impact * StuckForEachUnit);
        StayInBody();
    }

    /// <summary>
    /// Whatever it does meanwhile, it is seen at the end of its blow, in whom it struck, and sinks from there. Nobody's next blow waits for that.
    /// </summary>
    private void StayInBody()
    {
        if (meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown)
        {
            stuck.Reset();
            held = 0f;
        }

        held = stuck.IsRunning ? 1f : MathF.Max(0f, held - Clock.FrameDelta / PullingOutDuration);
        if (held == 0f)
            return;
        carried = 1f;
        var place = PRIMITIVE_DOWN_POSITION + Vector2.Lerp(carriedBelow, new Vector2(lunge, 0f), held);
        Show(place, float.Lerp(CarriedAngle, Swing.down, held), amount: 1f);
    }

    /// <summary>Shows it a part of the way to another pose.</summary>
    private void Show(Vector2 position, float angle, float amount)
    {
        float own = transformForMeleeManipulation.LocalAngle;
        var way = (position - transformForMeleeManipulation.LocalPosition) * amount;
        hold.LocalPosition = Vector2.Transform(way, Matrix3x2.CreateRotation(-own * MathF.PI / 180f));
        hold.LocalAngle = (angle - own) * amount;
    }
}
