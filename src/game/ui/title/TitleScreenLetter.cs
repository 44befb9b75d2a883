namespace Cindervale;

/// <summary>A letter or an ear of the logo: grows out of its foot, a little too far, and stands.</summary>
public sealed class TitleScreenLetter : CinderBehaviour
{
    private static readonly Curve overshoot = new(new CurveKey(0f, 0f, 4f, 4f), new CurveKey(0.6f, 1.15f), new CurveKey(1f, 1f));

    public Scaler scaler = null!;
    public ParticleSystem? sparks;
    private readonly Timer timer = new();
    private bool hasBegunScaling;

    /// <param name="parent">The logo.</param>
    /// <param name="picture">Its pivot is the foot.</param>
    /// <param name="place">In the logo.</param>
    /// <param name="grows">Where it starts: an ear only lacks its height.</param>
    public static TitleScreenLetter Make(UIRect parent, string picture, Vector2 place, Vector2 grows)
    {
        var image = Pictures.Get(picture);
        var rect = UIRect.Make(picture, parent, active: false);
        rect.Pivot = -image.Frame.Min / image.Frame.Size;
        (rect.SizeDelta, rect.AnchoredPosition) = (image.Frame.Size, place);
        rect.Object.Add(new UIImage { Picture = image });
        return rect.Object.Add(new TitleScreenLetter { scaler = rect.Object.Add(new Scaler { scaleA = grows, duration = 0.16f, curve = overshoot }) });
    }

    /// <summary>Its moment has come, and it has not begun.</summary>
    public bool IsDue => !hasBegunScaling && timer.IsDone;
    public bool Stands => hasBegunScaling && scaler.timer.IsDone;

    public void Hide()
    {
        hasBegunScaling = false;
        Object.Active = false;
    }

    public void WaitFor(float seconds) => timer.SetNewDuration(seconds);

    public void Pop()
    {
        hasBegunScaling = true;
        Object.Active = true;
        scaler.BeginScaling();
        sparks?.Emit(12, Object.ToWorld(new Vector2(0f, 50f)), size: 2.4f);
    }

    public void Stand()
    {
        hasBegunScaling = true;
        scaler.ResetScale();
    }
}
