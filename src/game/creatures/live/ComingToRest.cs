namespace Cindervale;

/// <summary>
/// A corner of a fallen body is enough to hold it, and so is a foe's head. It slides on until all of it lies on the ground, or at least its middle. From a
/// ledge on which a foe stands it slides down: nobody finds him under feet.
/// </summary>
public sealed class ComingToRest : CinderBehaviour
{
    private const float Speed = 2.5f; // units per second
    private const float Step = 0.1f;
    private const float AtRest = 0.2f; // units per second
    private const float AirToFoes = 0.4f; // units: they are larger than their shapes

    public CreatureBody body = null!;

    [Own] private float? goal; // x; null until it has landed
    [Own] private float slidesTo; // -1 west, 1 east, 0 nowhere

    public override void OnEnabled() => (goal, slidesTo) = (null, 0f);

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
            SlideOff(x);
            return;
        }

        float way = Math.Clamp(goal.Value - x, -Speed * Clock.FixedDelta, Speed * Clock.FixedDelta);
        if (MathF.Abs(way) > 0.001f)
            body.Object.Position += new Vector2(way, 0f);
    }

    private void SlideOff(float x)
    {
        bool liesOnHead = body.FoeBelowFeet != null;
        if (liesOnHead && body.IsInShaft)
            return;
        if (slidesTo == 0f)
            slidesTo = (body.FoeBelowFeet ?? FoeAt(x, AirToFoes)) is { } foe && x < foe.CenterPointPosition.X ? -1f : 1f;
        if (IsRock(x + slidesTo * (body.ColliderBounds.Width * 0.5f + Step)))
        {
            if (!liesOnHead)
            {
                goal = x; // there is no way down
                return;
            }

            slidesTo = -slidesTo;
        }

        body.Object.Position += new Vector2(slidesTo * Speed * Clock.FixedDelta, 0f);
    }

    /// <returns>Null if there is no ground, but somebody on whom it lies, or who leaves it no room.</returns>
    private float? FindGoal(float x)
    {
        float half = body.ColliderBounds.Width * 0.5f;
        float? narrow = null, poor = null;
        for (float away = 0f; away <= 2f * half; away += Step)
        {
            foreach (float place in (ReadOnlySpan<float>)[x - away, x + away])
            {
                if (!HasGround(place) || IsRock(place - half) || IsRock(place + half) || FoeAt(place, air: -Step) != null)
                    continue;
                bool isFree = FoeAt(place, AirToFoes) == null;
                if (!HasGround(place - half) || !HasGround(place + half))
                    poor ??= isFree ? place : null;
                else if (isFree)
                    return place;
                else
                    narrow ??= place;
            }
        }

        return narrow ?? poor;
    }

    private CreatureBody? FoeAt(float x, float air)
    {
        var own = body.ColliderBounds;
        var place = Box.Around(own.Centre with { X = x }, own.Size + new Vector2(2f * air, -Step));
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe.body is { } other && other.Exists() && place.Overlaps(other.ColliderBounds))
                return other;
        }

        return null;
    }

    private bool HasGround(float x) => game.HasBlockOnPoint(new Vector2(x, body.ColliderBounds.Min.Y - 0.2f));
    private bool IsRock(float x) => game.HasBlockOnPoint(new Vector2(x, body.ColliderBounds.Centre.Y));
}
