namespace Cindervale;

/// <summary>Lets a body light up at a hit, lose its colour when it falls, and be like air for what passes through it.</summary>
public sealed class SpriteHitFlasher : CinderBehaviour
{
    // Seconds.
    public const float RedHitDuration = 0.25f;
    public const float BlueHitDuration = 2.75f;
    public const float PurpleHitDuration = 4f;

    private const float BrightestDuration = 0.05f; // of a hit: as long as both stand still
    private const float Calm = 0.6f; // of his own colours that a boss keeps, who is struck all the time and must still have a face, and whom foes have struck

    // Of a foe's: whoever is hurt needs to see what comes next, but a scratch is seen as well.
    private const float LightOfHeroes = 0.82f;
    private const float LeastLightOfHeroes = 0.66f;

    private const float PassesFor = 0.25f; // seconds
    private const float WoundIsSeenFor = 0.13f; // seconds, before anything else
    private const float Thinnest = 0.36f; // of a body through which something passes: his own light shines in it, and his face is still seen

    private static readonly Color redHit = Color.Hex("#ffc4b8"), blueHit = Color.Hex("#6fc0ff"), purpleHit = Color.Hex("#c070ff");
    private static readonly Color pallor = Color.Hex("#b4aace");

    public List<Sprite> spriteRenderers = [];
    public CreatureBody parentCreatureBody = null!;

    private readonly List<Color> originalColors = [];
    private readonly Timer timer = new(), passing = new();
    private Color hit;
    private float calm;
    private bool isFallen;

    public SpriteHitFlasher() => Enabled = false;

    public bool HasJustBeenStruck => timer.IsRunning && timer.Duration == RedHitDuration;

    /// <summary>He has been struck in this moment.</summary>
    public bool IsAtItsBrightest => HasJustBeenStruck && timer.SecondsElapsed < BrightestDuration;

    public override void OnCreated()
    {
        foreach (var sprite in spriteRenderers)
            originalColors.Add(sprite.Tint);
    }

    /// <param name="motion">How the body takes it; a boss always stands.</param>
    /// <param name="strength">From 0 to 1.</param>
    public void FlashSprites_RedHit(string motion = "struck", float strength = 1f)
    {
        float light = parentCreatureBody.BelongsToAPlayer ? float.Lerp(LeastLightOfHeroes, LightOfHeroes, strength) : 1f - Calm * (1f - strength);
        parentCreatureBody.motion.Suffer(parentCreatureBody.IsBoss ? "bossStruck" : motion, light);
        BeginFlashing(redHit, RedHitDuration, strength);
    }

    public void FlashSprites_BlueHit() => BeginFlashing(blueHit, BlueHitDuration);
    public void FlashSprites_PurpleHit() => BeginFlashing(purpleHit, PurpleHitDuration);

    /// <summary>Something goes through a hero, and does him no harm: he fades, and is himself again as soon as it is gone. One of the great who roars stays whole.</summary>
    public void LetPass()
    {
        if (!parentCreatureBody.BelongsToAPlayer)
            return;
        passing.SetNewDuration(PassesFor);
        Enabled = true;
    }

    /// <summary>How much of him is there.</summary>
    private float Density =>
        passing.IsDone || HasJustBeenStruck && timer.SecondsElapsed < WoundIsSeenFor ? 1f : float.Lerp(Thinnest, 1f, passing.PercentageDone * passing.PercentageDone);

    /// <summary>Who waits for help is not taken for somebody who fights.</summary>
    public void SetFallen(bool hasFallen)
    {
        isFallen = hasFallen;
        Enabled = true;
        Frame();
    }

    private void BeginFlashing(Color color, float duration, float strength = 1f)
    {
        hit = color;
        calm = Calm * (parentCreatureBody.IsBoss ? 1f : 1f - strength);
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float progress = timer.IsDone ? 1f : float.Lerp(calm, 1f, timer.PercentageDoneSmoothStep);
        float density = Density;
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            var color = Color.Blend(hit, isFallen ? originalColors[i] * pallor : originalColors[i], progress);
            spriteRenderers[i].Tint = color.WithAlpha(color.A * density);
        }

        if (timer.IsDone && passing.IsDone)
            Enabled = false;
    }
}
