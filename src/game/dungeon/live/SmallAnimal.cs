namespace Cindervale;

/// <summary>Lives in a room and wants no part in what happens there: it runs or flies from the first hero who comes near, and hides.</summary>
public sealed class SmallAnimal : CinderBehaviour
{
    private const float Sight = 3.2f, SightUpwards = 2f; // units
    private const float Pace = 7.5f; // units/s
    private const float Climb = 4.5f;
    private const float SecondsInTheAir = 1.1f;
    private const float SecondsToHide = 0.25f;

    private readonly Sprite sprite;
    private readonly Picture? onWings;
    private readonly float from, to;
    private Vector2 home;
    private float fleesTo; // -1 or 1; 0 while it sits
    private float since;
    private float hidden;

    /// <param name="onWings">How it looks in the air; null if it runs.</param>
    /// <param name="from">Where its floor begins, beside its object.</param>
    /// <param name="to">Where it ends.</param>
    public SmallAnimal(Sprite sprite, Picture? onWings, float from, float to) =>
        (this.sprite, this.onWings, this.from, this.to) = (sprite, onWings, from, to);

    public override void FirstFrame()
    {
        home = Object.LocalPosition;
        if (onWings != null)
            Pictures.Load(onWings); // or it would be gone for a moment when it takes off
    }

    public override void Frame()
    {
        if (fleesTo == 0f)
        {
            sprite.FlipX = MathF.Sin(Clock.Time * 0.7f + home.X) > 0.2f; // looks about
            if (!sprite.IsVisible || FindFright() is not { } away)
                return;
            fleesTo = away;
            sprite.FlipX = away < 0f;
            if (onWings != null)
                sprite.Picture = onWings;
        }

        since += Clock.Delta;
        var way = new Vector2(fleesTo * Pace * since, 0f);
        bool isSafe;
        if (onWings != null)
        {
            way.Y = Climb * since;
            Object.LocalScale = new Vector2(1f, 1f + 0.3f * MathF.Sin(since * 38f)); // beats its wings
            isSafe = since > SecondsInTheAir;
        }
        else
        {
            isSafe = way.X < from || way.X > to;
            way = new Vector2(Math.Clamp(way.X, from, to), 0.1f * MathF.Abs(MathF.Sin(since * 22f)));
        }

        Object.LocalPosition = home + way;
        if (!isSafe)
            return;
        hidden += Clock.Delta / SecondsToHide;
        sprite.Tint = sprite.Tint.WithAlpha(Math.Max(0f, 1f - hidden));
        Object.Active = hidden < 1f;
    }

    /// <summary>The side that leads away from a hero; null while none is near.</summary>
    private float? FindFright()
    {
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || !hero.body.Exists())
                continue;
            var way = Object.Position - hero.body.CenterPointPosition;
            if (MathF.Abs(way.X) < Sight && MathF.Abs(way.Y) < SightUpwards)
                return way.X < 0f ? -1f : 1f;
        }

        return null;
    }
}
