namespace Cindervale;

/// <summary>
/// As around bombs: a hero who holds lightning sees around the nearest foe how far its stroke would leap back. It stands there before he aims, also around a foe behind
/// him: whoever turns round and shoots does both in the same moment. It is as blue as lightning, and burns and blinks like a bomb's as soon as he is inside.
/// </summary>
public sealed class BacklashRing : CinderBehaviour
{
    private const float Light = 0.7f, LightWhileOutside = 0.35f;
    private const float BlinksPerSecond = 6f;
    private const float LastsFor = 0.25f; // seconds: whoever hops to and fro would let it flicker

    private Weapon weapon = null!;
    private CreatureBody? foe;
    private Sprite ring = null!;
    private readonly Timer timer = new();

    public static BacklashRing MakeFor(Weapon weapon)
    {
        var thing = new SceneObject("Backlash", game.hunterMarkContainer);
        return thing.Add(new BacklashRing { weapon = weapon, ring = BlastRing.Around(thing, LightningBoltGroup.BacklashRadius) });
    }

    /// <summary>For this frame, and a moment.</summary>
    public void ShowAround(CreatureBody nearestFoe)
    {
        foe = nearestFoe;
        timer.SetNewDuration(LastsFor);
    }

    // After everybody has moved, or it would lag behind him.
    public override void Late()
    {
        if (!weapon.Exists())
        {
            Object.Destroy();
            return;
        }

        ring.Enabled = timer.IsRunning && weapon is { IsActive: true, creature.body: not null } && foe.Exists() && foe.creature.IsAlive;
        if (!ring.Enabled)
            return;
        Object.Position = foe!.CenterPointPosition;
        bool isInside = Vector2.Distance(Object.Position, weapon.creature!.body!.CenterPointPosition) <= LightningBoltGroup.BacklashRadius;
        ring.Tint = isInside
            ? BlastRing.Tint(Light, isLit: Clock.Time * BlinksPerSecond % 1f > 0.5f)
            : ElementID.Lightning.LightColor.WithAlpha(LightWhileOutside);
    }
}
