namespace Cindervale;

/// <summary>What ails somebody, above his head: stars circle the stunned. Those of foes serve one after the other; a hero keeps his own.</summary>
public sealed class StatusIndicator : CinderBehaviour
{
    private const int Stars = 3, StarsOfHero = 5; // his go out one after the other: he sees when he will be himself again
    private const float RotationSpeed = 250f; // degrees a second
    private const float HidingDuration = 0.3f; // seconds
    private const float ScatterDuration = 0.25f, ScatterWidth = 0.8f; // seconds; more than usual
    private const float FlaresUpFor = 0.14f, SizeOfLast = 1.9f; // seconds before one goes out; times as large as usual
    private const float SizeOfHeros = 1.35f; // his player counts them
    private const float SizeOfSpent = 1.7f; // one sees from the other end of the room that he is to be struck
    private const float AboveFlyers = 2.4f; // of the way from their middle to their eyes

    // Units.
    private const float RadiusAside = 0.42f;
    private const float RadiusUpwards = 0.12f;
    private const float AboveBar = 0.5f;

    public CreatureBody linkedCreatureBody = null!;

    private readonly Timer timer = new(), scatterTimer = new();
    private Sprite[] stars = [];
    private float angle;
    private float wholeTime; // seconds that a hero sees them
    private bool isHiding;
    private float endsAt; // game time; infinity if somebody says when

    public static StatusIndicator TakeFor(CreatureBody body)
    {
        if (body.BelongsToAPlayer || game.idleStars.Take() is not { } indicator)
            return MakeFor(body);
        indicator.linkedCreatureBody = body;
        indicator.Object.SetParent(body.Object, keepWorldPlacement: false);
        return indicator;
    }

    private static StatusIndicator MakeFor(CreatureBody body)
    {
        var thing = new SceneObject("StatusIndicator", body.Object, active: false);
        var layer = body.BelongsToAPlayer ? SortingLayers.WorldMarks : SortingLayers.WorldEffects; // a foe's circle behind heroes, and behind who strikes next
        var indicator = thing.Add(new StatusIndicator { linkedCreatureBody = body });
        indicator.stars = new Sprite[body.BelongsToAPlayer ? StarsOfHero : Stars];
        for (int i = 0; i < indicator.stars.Length; i++)
        {
            indicator.stars[i] = new SceneObject("Star", thing).Add(new Sprite { Picture = Pictures.Get("ui/stun_star"), SortingLayer = layer });
        }

        return indicator;
    }

    public bool IsShown => Object.Active && !isHiding;

    /// <param name="seconds">Infinity if somebody will say when it is over.</param>
    public void BeginShowing(float seconds = float.PositiveInfinity)
    {
        endsAt = Clock.Time + seconds;
        linkedCreatureBody.HideExclamation();
        isHiding = false;
        wholeTime = 0f;
        Object.Active = true;
        Late();
    }

    public bool EndsByItself => !float.IsPositiveInfinity(endsAt);

    public void BeginHiding()
    {
        if (!IsShown)
            return;
        isHiding = true;
        timer.SetNewDuration(HidingDuration);
    }

    /// <summary>They fly apart, and come back.</summary>
    public void Scatter() => scatterTimer.SetNewDuration(ScatterDuration);

    // After everybody has moved, or it would lag behind its head.
    public override void Late()
    {
        if (Clock.Time >= endsAt || EndsByItself && linkedCreatureBody.creature is not { IsAlive: true })
            BeginHiding();
        if (isHiding && timer.IsDone)
        {
            Object.Active = false;
            if (!linkedCreatureBody.BelongsToAPlayer)
                linkedCreatureBody.ReturnStars(this);
            return;
        }

        var body = linkedCreatureBody;
        Object.Position = body switch
        {
            { IsZavivu: true } => body.CenterPointPosition.PlusY(AboveFlyers * Vector2.Distance(body.centerPoint.Position, body.eyePoint.Position)),
            { eliteHealthbar: { IsRunning: true } bar } => bar.Object.Position.PlusY(AboveBar), // wherever a blow has thrown his head
            _ => body.ExclamationPointPosition + body.glider.Way,
        };
        Object.Angle = 0f; // whoever is stunned may lie or tumble
        float size = isHiding ? timer.PercentageRemainingSmoothStep : 1f + (scatterTimer.IsRunning ? ScatterWidth * scatterTimer.PercentageRemaining : 0f);
        Object.LocalScale = new Vector2(size * (EndsByItself ? SizeOfSpent : body.BelongsToAPlayer ? SizeOfHeros : 1f));
        angle += RotationSpeed * Clock.FrameDelta;
        float loudness = EndsByItself || body.BelongsToAPlayer ? 1f : game.fightWatch.LoudnessAt(Object.Position); // whoever is spent is to be struck now
        for (int i = 0; i < stars.Length; i++)
        {
            Place(stars[i], angle + 360f / stars.Length * i, body.BelongsToAPlayer ? SizeOfStarOfHero(i) : 1f);
            stars[i].Tint = Color.White.WithAlpha(loudness);
        }
    }

    private float SizeOfStarOfHero(int index)
    {
        float left = MathF.Max(0f, -linkedCreatureBody.creature.FreeSinceStun);
        wholeTime = MathF.Max(wholeTime, left);
        float shinesFor = left - wholeTime * index / stars.Length;
        return shinesFor <= 0f ? 0f : float.Lerp(SizeOfLast, 1f, MathF.Min(1f, shinesFor / FlaresUpFor));
    }

    /// <summary>On a ring that is seen from the side: those behind the head are smaller.</summary>
    private static void Place(Sprite star, float angle, float share)
    {
        var way = Turn.Direction(angle);
        float size = (0.75f - 0.2f * way.Y) * share;
        var middle = star.Picture!.Frame.Centre / 100f; // pictures of the interface have their pivots in a corner
        star.Object.LocalScale = new Vector2(size);
        star.Object.LocalPosition = way * new Vector2(RadiusAside, RadiusUpwards) - middle * size;
    }
}

public sealed partial class CreatureBody
{
    private StatusIndicator? stunnedIndicator;

    public bool IsShownAsStunned => stunnedIndicator is { IsShown: true };
    public void ShowAsStunned() => (stunnedIndicator ??= StatusIndicator.TakeFor(this)).BeginShowing();
    public void StopShowingAsStunned()
    {
        if (IsShownAsStunned && BelongsToAPlayer && creature.IsAlive)
            motion.ComeTo();
        stunnedIndicator?.BeginHiding();
    }

    /// <summary>His own blow has spent him: he will be himself again soon.</summary>
    public void ShowAsSpent(float seconds)
    {
        if (!IsShownAsStunned || stunnedIndicator!.EndsByItself)
            (stunnedIndicator ??= StatusIndicator.TakeFor(this)).BeginShowing(seconds);
    }

    public void StopShowingAsSpent()
    {
        if (stunnedIndicator is { EndsByItself: true } indicator)
            indicator.BeginHiding();
    }

    internal void ReturnStars(StatusIndicator stars)
    {
        stunnedIndicator = null;
        stars.Object.SetParent(game.idleSigns, keepWorldPlacement: false);
        game.idleStars.Return(stars);
    }

    /// <summary>He can't do yet what his player asks for, but one sees that he has heard it.</summary>
    public void StruggleWithStars()
    {
        motion.Struggle();
        stunnedIndicator?.Scatter();
    }
}

public sealed partial class Game
{
    /// <summary>What hung above foes and waits for the next one.</summary>
    internal SceneObject idleSigns => field ??= new SceneObject("IdleSigns", Object, active: false);

    internal readonly FreeList<StatusIndicator> idleStars = new();
}
