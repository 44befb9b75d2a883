namespace Cindervale;

// A foe's flail circles for seconds, and most rounds hurt nobody. Ball and owner burn while it is on its way to a hero, and are calm otherwise.
public sealed partial class Flail
{
    private const float FlaresUpIn = 0.06f;
    private const float CoolsDownIn = 0.05f;
    private const float LeastWarning = 0.36f; // seconds, also for whoever runs into it
    private const float LeastGold = 0.16f; // likewise: ten pictures

    // Of a foe's flames: near the stick they would hide its owner, and of several balls one looks at the first.
    private const float SizeAtStick = 0.45f, Size = 0.6f;
    private const float FullSizeAt = 1.6f; // units of chain
    private const float LightOfSecond = 0.75f, LightOfLater = 0.3f;
    private const float GrowsIn = 0.1f; // seconds

    /// <summary>Behind the ball, and much larger: red, and before it a pale line.</summary>
    public Sprite[] flames = [];

    private float heat; // 0 to 1
    private float comesFirst; // 0 to 1
    private float burntFor; // seconds

    public override float WindUp => DoesFeat ? HammersFor : creature?.ai.visiblePlayerCreature is { body: { } hero } ? SecondsUntilThere(hero) : 0f;

    /// <summary>Without end while it passes everybody by.</summary>
    public override float? SecondsUntilBlow => IsThrown ? next.InSeconds : null;

    /// <summary>It will meet a hero, wherever it is now.</summary>
    public bool Burns => heat > 0.5f;

    /// <summary>Seconds in which the ball passes a hero by, though it touches him: its owner has not been seen in gold for long enough.</summary>
    private float SecondsToWarn => IsHeros || CreatureBody?.tell is not { IsShowing: true } tell ? 0f : tell.HasFlashed ? MathF.Max(0f, LeastGold - tell.SecondsSinceFlash) : LeastGold;

    private void Warn(WeaponStruct_Flail record)
    {
        bool isFoes = creature is { creatureStruct.factionID: FactionID.Dark } && record.chainLength > 0f, willMeetHero = isFoes && next.Whom != null;
        burntFor = willMeetHero && CreatureBody is not { tell.GivesWay: true } ? burntFor + Clock.FrameDelta : 0f; // players look at another
        float change = willMeetHero ? Clock.FrameDelta / FlaresUpIn : -Clock.FrameDelta / CoolsDownIn;
        SetHeat(isFoes ? Math.Clamp(heat + change, 0f, 1f) : 0f);
        if (isFoes)
            CreatureBody?.tell?.Calm = 1f - heat;
    }

    private void StopWarning()
    {
        (next, burntFor, hammered) = (nobody, 0f, 0f);
        SetHeat(0f);
    }

    private void SetHeat(float value)
    {
        heat = value;
        float size = float.Lerp(SizeAtStick, Size, MathF.Min(1f, (FlailStruct?.chainLength ?? 0f) / FullSizeAt));
        float asSecond = float.Lerp(LightOfSecond, LightOfLater, Math.Clamp((next.InSeconds - CreatureTell.LeastFlame) / GrowsIn, 0f, 1f));
        float step = Clock.FrameDelta / FlaresUpIn;
        comesFirst = Math.Clamp(CreatureBody?.tell is { IsSoonest: false } ? 0f : 1f, comesFirst - step, comesFirst + step);
        for (int i = 0; i < flames.Length; i++)
        {
            flames[i].Enabled = heat > 0f;
            flames[i].Tint = flames[i].Tint.WithAlpha(heat * float.Lerp(i == 0 ? asSecond : 0f, 1f, comesFirst));
            flames[i].Object.LocalScale = new Vector2(size);
        }
    }
}
