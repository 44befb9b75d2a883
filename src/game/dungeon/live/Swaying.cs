namespace Cindervale;

/// <summary>Hangs or stands loosely in a room: whoever passes takes it along, and it swings until it rests again.</summary>
public sealed class Swaying : CinderBehaviour
{
    private const float Stiffness = 60f; // each second, for each degree away from rest
    private const float Friction = 3.4f; // each second
    private const float Drag = 190f; // degrees/s² for each unit/s of whoever passes
    private const float FastestPasser = 9f; // units/s; beyond, it doesn't lean further
    private const float Breeze = 1.2f; // degrees

    private readonly Sprite sprite;
    private readonly float give;
    private Box area;
    private float rest, angle, speed;

    /// <param name="give">How easily it moves: 1 for grass. Below 0 it hangs, and its lower end goes along.</param>
    public Swaying(Sprite sprite, float give) => (this.sprite, this.give) = (sprite, give);

    public override void FirstFrame() => (area, rest) = (sprite.WorldBounds, Object.LocalAngle);

    public override void Frame()
    {
        if (!sprite.IsVisible)
            return;
        float passing = Math.Clamp(SpeedOf(db.faction_light) + SpeedOf(db.faction_dark), -FastestPasser, FastestPasser);
        speed -= (passing * Drag * give + angle * Stiffness + speed * Friction) * Clock.Delta;
        angle += speed * Clock.Delta;
        Object.LocalAngle = rest + angle + Breeze * give * MathF.Sin(Clock.Time * 1.3f + area.Min.X);
    }

    private float SpeedOf(Faction faction)
    {
        float sum = 0f;
        foreach (var creature in faction.creaturesOnScreen)
        {
            if (creature.Exists() && creature.body.Exists() && area.Overlaps(creature.body.ColliderBounds))
                sum += creature.body.PassingVelocity.X;
        }

        return sum;
    }
}
