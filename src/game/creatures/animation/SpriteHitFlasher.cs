namespace Cindervale;

/// <summary>Lets a body light up at a hit, and lose its colour when it falls.</summary>
public sealed class SpriteHitFlasher : CinderBehaviour
{
    // Seconds.
    public const float RedHitDuration = 0.25f;
    public const float BlueHitDuration = 2.75f;
    public const float PurpleHitDuration = 4f;

    private const float BrightestDuration = 0.05f; // of a hit: as long as both stand still
    private const float Calm = 0.6f; // of his own colours that a boss keeps, who is struck all the time and must still have a face

    private static readonly Color redHit = Color.Hex("#ffc4b8"), blueHit = Color.Hex("#6fc0ff"), purpleHit = Color.Hex("#c070ff");
    private static readonly Color pallor = Color.Hex("#8078a0");

    public List<Sprite> spriteRenderers = [];
    public CreatureBody parentCreatureBody = null!;

    private readonly List<Color> originalColors = [];
    private readonly Timer timer = new();
    private Color hit;
    private bool isFallen;

    public SpriteHitFlasher() => Enabled = false;

    /// <summary>He has been struck in this moment.</summary>
    public bool IsAtItsBrightest => timer.IsRunning && timer.Duration == RedHitDuration && timer.SecondsElapsed < BrightestDuration;

    public override void OnCreated()
    {
        foreach (var sprite in spriteRenderers)
            originalColors.Add(sprite.Tint);
    }

    /// <param name="motion">How the body takes it; a boss always stands.</param>
    public void FlashSprites_RedHit(string motion = "struck")
    {
        parentCreatureBody.motion.Play(parentCreatureBody.IsBoss ? "bossStruck" : motion);
        BeginFlashing(redHit, RedHitDuration);
    }

    public void FlashSprites_BlueHit() => BeginFlashing(blueHit, BlueHitDuration);
    public void FlashSprites_PurpleHit() => BeginFlashing(purpleHit, PurpleHitDuration);

    /// <summary>Who waits for help is not taken for somebody who fights.</summary>
    public void SetFallen(bool hasFallen)
    {
        isFallen = hasFallen;
        Enabled = true;
        Frame();
    }

    private void BeginFlashing(Color color, float duration)
    {
        hit = color;
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float progress = timer.IsDone ? 1f : float.Lerp(parentCreatureBody.IsBoss ? Calm : 0f, 1f, timer.PercentageDoneSmoothStep);
        for (int i = 0; i < spriteRenderers.Count; i++)
            spriteRenderers[i].Tint = Color.Blend(hit, isFallen ? originalColors[i] * pallor : originalColors[i], progress);
        if (timer.IsDone)
            Enabled = false;
    }
}
