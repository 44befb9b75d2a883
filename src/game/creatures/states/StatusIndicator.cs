namespace Cindervale;

/// <summary>What ails somebody, above his head: stars circle the stunned. Each body has its own, which waits hidden.</summary>
public sealed class StatusIndicator : CinderBehaviour
{
    private const int Stars = 3;
    private const float RotationSpeed = 250f; // degrees a second
    private const float HidingDuration = 0.3f; // seconds
    private const float AboveFlyers = 2.4f; // of the way from their middle to their eyes

    // Units.
    private const float RadiusAside = 0.42f;
    private const float RadiusUpwards = 0.12f;

    public CreatureBody linkedCreatureBody = null!;

    private readonly Timer timer = new();
    private readonly SceneObject[] stars = new SceneObject[Stars];
    private float angle;
    private bool isHiding;

    public static StatusIndicator MakeFor(CreatureBody body)
    {
        var thing = new SceneObject("StatusIndicator", body.Object, active: false);
        var indicator = thing.Add(new StatusIndicator { linkedCreatureBody = body });
        for (int i = 0; i < Stars; i++)
        {
            var star = indicator.stars[i] = new SceneObject("Star", thing);
            var picture = Pictures.Get("ui/stun_star");
            star.Add(new Sprite { Picture = picture, SortingLayer = SortingLayers.WorldMarks });
        }

        return indicator;
    }

    public bool IsShown => Object.Active && !isHiding;

    public void BeginShowing()
    {
        linkedCreatureBody.HideExclamation();
        isHiding = false;
        Object.Active = true;
        Late();
    }

    public void BeginHiding()
    {
        if (!IsShown)
            return;
        isHiding = true;
        timer.SetNewDuration(HidingDuration);
    }

    // After everybody has moved, or it would lag behind its head.
    public override void Late()
    {
        if (isHiding && timer.IsDone)
        {
            Object.Active = false;
            return;
        }

        var body = linkedCreatureBody;
        Object.Position = body.IsZavivu
            ? body.CenterPointPosition.PlusY(AboveFlyers * Vector2.Distance(body.centerPoint.Position, body.eyePoint.Position))
            : body.ExclamationPointPosition;
        Object.Angle = 0f; // whoever is stunned may lie or tumble
        Object.LocalScale = new Vector2(isHiding ? timer.PercentageRemainingSmoothStep : 1f);
        angle += RotationSpeed * Clock.FrameDelta;
        for (int i = 0; i < Stars; i++)
            Place(stars[i], angle + 360f / Stars * i);
    }

    /// <summary>On a ring that is seen from the side: those behind the head are smaller.</summary>
    private static void Place(SceneObject star, float angle)
    {
        var way = Turn.Direction(angle);
        float size = 0.75f - 0.2f * way.Y;
        var middle = star.Get<Sprite>()!.Picture!.Frame.Centre / 100f; // pictures of the interface have their pivots in a corner
        star.LocalScale = new Vector2(size);
        star.LocalPosition = way * new Vector2(RadiusAside, RadiusUpwards) - middle * size;
    }
}

public sealed partial class CreatureBody
{
    private StatusIndicator? stunnedIndicator;

    public bool IsShownAsStunned => stunnedIndicator is { IsShown: true };
    public void ShowAsStunned() => (stunnedIndicator ??= StatusIndicator.MakeFor(this)).BeginShowing();
    public void StopShowingAsStunned() => stunnedIndicator?.BeginHiding();
}
