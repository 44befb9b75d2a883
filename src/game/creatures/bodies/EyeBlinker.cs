namespace Cindervale;

/// <summary>
/// Closes the eyes of a hero or a resident for a moment, now and then, and of whoever has fallen until he stands. The glow in those of foes never goes out.
/// </summary>
public sealed class EyeBlinker : CinderBehaviour
{
    // Seconds.
    private const float BlinkDuration = 0.165f;
    private const float ShortestPause = 1.35f, LongestPause = 3.6f;

    public CreatureBody parentBody = null!;
    public Sprite face = null!;
    public Picture closed = null!;

    private readonly Timer timer = new();
    private readonly Timer hurts = new();
    private Picture? open, squeezed;

    public override void FirstFrame() => Wait();

    /// <summary>He looks different from now on.</summary>
    public void ChangeFace(Picture newFace)
    {
        (face.Picture, open, squeezed) = (newFace, null, null);
        closed = Pictures.Recolour(newFace, CreatureFigure.closedEyes);
        Wait();
    }

    /// <summary>It hurts. That neither begins nor delays a blink: chance goes on as it would have.</summary>
    public void Squeeze(float seconds)
    {
        if (open != null)
            return;
        squeezed ??= face.Picture;
        face.Picture = closed;
        hurts.SetNewDuration(seconds);
    }

    private void Wait()
    {
        Pictures.Load(closed); // or the next blink would take away the whole head
        timer.SetNewDuration(game.seedFactory_generic.GetRandomFloat(ShortestPause, LongestPause));
    }

    public override void Frame()
    {
        if (squeezed != null && hurts.IsDone)
            (face.Picture, squeezed) = (squeezed, null);
        bool hasFallen = !parentBody.CreatureStruct.IsAlive;
        if (Clock.Scale <= 0f || (hasFallen ? open != null : !timer.IsDone))
            return;
        if (open != null)
        {
            (face.Picture, open) = (open, null);
            Wait();
        }
        else if (parentBody.creature.IsIncapacitated && !hasFallen)
        {
            Wait();
        }
        else
        {
            (open, face.Picture, squeezed) = (squeezed ?? face.Picture, closed, null);
            timer.SetNewDuration(BlinkDuration);
        }
    }
}
