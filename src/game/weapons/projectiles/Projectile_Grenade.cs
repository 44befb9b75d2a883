namespace Cindervale;

/// <summary>
/// Goes off after a while, or when another shot strikes it. Heroes see when, and how far: one that may hurt them, also of their own, blinks faster and faster in
/// a ring as wide as its blast. It lies behind them and behind whoever is about to strike, and its outline before them.
/// </summary>
public sealed class Projectile_Grenade : Projectile
{
    private const float FirstBlink = 2.5f, LastBlink = 11f; // a second
    private const float Swelling = 0.35f; // of its size, at the end
    private const float LightOfHeroes = 0.5f; // of the blinking, as long as no hero stands beside it
    private const float LightAtFirst = 0.25f, LightAtEnd = 0.75f; // of the ring

    /// <summary>Around all whom the blast will strike.</summary>
    public Sprite ring = null!;

    private float blink; // turns

    public override bool ActsLikeGrenade => true;

    public override void OnEnabled()
    {
        blink = 0f;
        ring.Enabled = !FactionIsLight;
    }

    public override void Frame()
    {
        base.Frame();
        if (isBeingDestroyed)
        {
            ring.Enabled = false;
            return;
        }

        ring.Enabled = !FactionIsLight || rim.Enabled;
        float burnt = destroyTimer.PercentageDone;
        blink = (blink + Clock.FrameDelta * float.Lerp(FirstBlink, LastBlink, burnt)) % 1f;
        bool isLit = blink > 0.5f;
        look.Flash = isLit ? CreatureTellProfile.Red.eyeColor.WithAlpha(ring.Enabled ? LightOfBlink : LightOfHeroes) : default;
        look.Object.LocalScale = new Vector2(1f + Swelling * burnt);
        ring.Tint = BlastRing.Tint(float.Lerp(LightAtFirst, LightAtEnd, burnt) * BlastRing.Nearness(Object.Position), isLit);
    }
}
