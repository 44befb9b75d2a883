namespace Cindervale;

/// <summary>
/// A corner of a fallen body is enough to hold it, and so is a foe's head. It slides on until all of it lies on the ground, or at least its middle.
/// </summary>
public sealed class ComingToRest : CinderBehaviour
{
    private const float Speed = 2.5f; // units per second
    private const float Step = 0.1f;
    private const float AtRest = 0.2f; // units per second

    public CreatureBody body = null!;

    [Own] private float? goal; // x; null until it has landed
    [Own] private float slidesTo; // -1 west, 1 east

    public override void OnEnabled() => (goal, slidesTo) = (null, 1f);

    public override void Fixed()
    {
        if (body.CreatureStruct.IsAlive)
        {
            Enabled = false; // the next run
            return;
        }

        if (MathF.Abs(body.thisRigidbody.Velocity.Y) > AtRest)
        {
            goal = null;
            return;
        }

        float x = body.ColliderBounds.Centre.X;
        goal ??= FindGoal(x);
        if (goal == null)
        {
            SlideOffHead(x);
            return;
        }

        float way = Math.Clamp(goal.Value - x, -Speed * Clock.FixedDelta, Speed * Clock.FixedDelta);
        if (MathF.Abs(way) > 0.001f)
            body.Object.Position += new Vector2(way, 0f);
    }

    private void SlideOffHead(float x)
    {
        float reach = body.ColliderBounds.Width * 0.5f + Step;
        if (IsRock(x + slidesTo * reach))
            slidesTo = -slidesTo;
        if (!IsRock(x + slidesTo * reach)) // in a shaft it stays up there
            body.Object.Position += new Vector2(slidesTo * Speed * Clock.FixedDelta, 0f);
    }

    /// <returns>Null if there is no ground, but somebody on whom it lies.</returns>
    private float? FindGoal(float x)
    {
        float half = body.ColliderBounds.Width * 0.5f;
        float? poor = null;
        for (float away = 0f; away <= 2f * half; away += Step)
        {
            foreach (float place in (ReadOnlySpan<float>)[x - away, x + away])
            {
                if (!HasGround(place) || IsRock(place - half) || IsRock(place + half))
                    continue;
                if (HasGround(place - half) && HasGround(place + half))
                    return place;
                poor ??= place;
            }
        }

        return poor;
    }

    private bool HasGround(float x) => game.HasBlockOnPoint(new Vector2(x, body.ColliderBounds.Min.Y - 0.2f));
    private bool IsRock(float x) => game.HasBlockOnPoint(new Vector2(x, body.ColliderBounds.Centre.Y));
}
