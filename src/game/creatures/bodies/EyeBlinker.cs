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
    private Picture? open;

    public override void FirstFrame()
    {
        Pictures.Load(closed); // or the first blink would take away the whole head
        Wait();
    }

    private void Wait() => timer.SetNewDuration(game.seedFactory_generic.GetRandomFloat(ShortestPause, LongestPause));

    public override void Frame()
    {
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
            (open, face.Picture) = (face.Picture, closed);
            timer.SetNewDuration(BlinkDuration);
        }
    }
}
