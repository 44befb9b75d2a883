namespace Cindervale;

// A piece of one of the great stays where it belongs until he lies on the floor, and there it stays, too: he is dead at once, dull, and behind whoever lives.
public partial class Gib_BodyPart
{
    private const float JustAsLarge = 1.005f;
    private const float AboveFloor = 0.1f; // units
    private const float ShareInRock = 0.3f; // of its height: less than that, the floor pushes out by itself
    private const float HasteOfShrinking = 7f; // of all by which it has grown with his wounds, in a second: else it would lie in the floor

    private static readonly Vector2 rebound = new(0.9f, 1.5f); // units per second: the blow of the floor

    private GreatFall? fall;
    private float timesGrown = 1f, timesSwollen = 1f;
    private (Vector2 At, float Angle) reeled, knelt;
    private (Vector2 Middle, float Radius) rests;

    internal void GoDown(GreatFall newFall, Vector2 at, float angle)
    {
        (fall, reeled) = (newFall, (at, angle));
        standsFor = lateBy = standsFor + GreatFall.Lasts;
        (spriteRenderer.SortingLayer, spriteRenderer.Flash) = (newFall.SeenIn, default);
        Object.Get<SlowFlight>()?.End();
        shape.Material = heavyFlesh;
        (thisRigidbody!.Velocity, thisRigidbody.Simulated) = (Vector2.Zero, false);
        positionFixer?.Enabled = false; // his head may be in the rock until he lies there
    }

    internal void EndOnKnees(Vector2 at, float angle, Vector2 middle, float radius) => (knelt, rests) = ((at, angle), (middle, radius));

    private void GoDown(SceneObject look, GreatFall newFall, float seconds)
    {
        (look.Position, look.Angle, float size) = newFall.PlaceOf(seconds, (stoodAt, stoodAngle), reeled, knelt, rests.Middle, rests.Radius);
        Swell(look, size);
        spriteRenderer.Flash = GreatEnd.Heat;
    }

    private void Swell(SceneObject look, float size)
    {
        look.LocalScale *= size / timesSwollen;
        timesSwollen = size;
    }

    private void Land(SceneObject look, GreatFall over)
    {
        ForgetFall();
        Swell(look, 1f);
        (spriteRenderer.SortingLayer, spriteRenderer.Flash) = (SortingLayers.GibsBehind, default);
        Shine(LightAtRest);
        (thisRigidbody!.Velocity, thisRigidbody.Spin) = (rebound * new Vector2(over.Way, 1f), 0f);
        var (at, angle) = (look.Position, look.Angle);
        (Object.Position, Object.Angle) = (at, angle);
        (look.LocalPosition, look.LocalAngle) = (default, 0f);
        over.Land(at);
        if (!profile.isHead)
            return;
        timesGrown = MathF.Max(1f, look.LocalScale.Y / (profile.size * Creature.EliteHeadScale));
        look.LocalScale /= timesGrown;
        FitShape();
        look.LocalScale *= timesGrown;
        ComeOutOfRock(look, over.Floor);
    }

    /// <summary>Where he fell below low rock, his head would hang in it.</summary>
    private void ComeOutOfRock(SceneObject look, Vector2 floor)
    {
        var centre = Object.ToWorld(shape.Offset);
        float high = MathF.Max(shape.Size.X, shape.Size.Y);
        if (!Physics.InBox(Box.Around(centre, new Vector2(high * ShareInRock)), Layer.Block_Bitmask).Any)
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
        {
            thisRigidbody!.Simulated = true;
            positionFixer?.Enabled = true;
        }

        fall = null;
    }
}
