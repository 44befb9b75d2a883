namespace Cindervale;

// A piece of one of the great stays where it belongs until he is on his knees.
public partial class Gib_BodyPart
{
    private const float LeastRise = 6f; // units per second: whatever has slain him, one sees him break
    private const float FastestHead = 3f; // likewise: it rolls off him like a boulder, and stays there

    private const float JustAsLarge = 1.005f;
    private const float AboveFloor = 0.1f; // units
    private const float HasteOfShrinking = 7f; // of all by which it has grown with his wounds, in a second: else it would lie in the floor

    private GreatFall? fall;
    private float timesGrown = 1f;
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
        if (profile.isHead)
            (velocityLater, shape.Material) = (Vector2.Clamp(velocityLater, new Vector2(-FastestHead), new Vector2(FastestHead)), heavyFlesh);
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
        if (!profile.isHead)
            return;
        timesGrown = MathF.Max(1f, look.LocalScale.Y / (profile.size * Creature.EliteHeadScale));
        look.LocalScale /= timesGrown;
        FitShape();
        look.LocalScale *= timesGrown;
        ComeOutOfRock(look, over.Floor);
    }

    /// <summary>Where he knelt below low rock, his head would hang in it.</summary>
    private void ComeOutOfRock(SceneObject look, Vector2 floor)
    {
        var centre = Object.ToWorld(shape.Offset);
        float high = MathF.Max(shape.Size.X, shape.Size.Y);
        if (!Physics.InBox(Box.Around(centre, new Vector2(high)), Layer.Block_Bitmask).Any)
            return;
        var (at, angle) = (look.Position, look.Angle);
        Object.Position += floor.PlusY(high * 0.5f + AboveFloor) - centre;
        (look.Position, look.Angle) = (at, angle);
    }

    private void Shrink(SceneObject look)
    {
        if (timesGrown == 1f)
            return;
        float before = timesGrown;
        timesGrown = 1f + (timesGrown - 1f) * MathF.Exp(-HasteOfShrinking * Clock.Delta);
        if (timesGrown < JustAsLarge)
            timesGrown = 1f;
        look.LocalScale *= timesGrown / before;
    }

    private void ForgetFall()
    {
        if (fall != null)
            thisRigidbody!.Simulated = true;
        fall = null;
    }
}
