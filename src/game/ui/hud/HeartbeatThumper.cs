using static Cindervale.HeartbeatThumperState;

namespace Cindervale;

/// <summary>The heart beside the health: it beats twice, rests, and stops when the health is gone.</summary>
public sealed class HeartbeatThumper : CinderBehaviour
{
    private static readonly Vector2 smallScale = new(0.95f);
    private static readonly Vector2 largeScale = new(1.12f);

    /// <summary>0 lets the present beat end.</summary>
    public float currentHealthPercentage = 1f;

    /// <summary>Fades a little between the beats: the red edges of the screen.</summary>
    public UIGroup? beatsAlong;

    private readonly Timer timer = new();

    public HeartbeatThumperState State { get; private set; }

    public override void FirstFrame() => Enter(Enlarging1);

    public override void Frame()
    {
        if (State is Null or Pause)
        {
            GoOn();
            return;
        }

        float part = timer.PercentageDoneSmoothStep;
        float size = State is Enlarging1 or Enlarging2 ? part : 1f - part;
        Object.LocalScale = Vector2.Lerp(smallScale, largeScale, size);
        if (beatsAlong is { IsRunning: true })
            beatsAlong.Alpha = 0.7f + 0.3f * size;
        GoOn();
    }

    private void GoOn()
    {
        if (!timer.IsDone)
            return;
        bool isAlive = currentHealthPercentage > 0f;
        if (State is Enlarging1 or Enlarging2 || isAlive)
            Enter(State is Null or Pause ? Enlarging1 : State + 1);
    }

    private void Enter(HeartbeatThumperState next)
    {
        State = next;
        timer.SetNewDuration(next switch { Enlarging1 or Enlarging2 => 0.09f, Shrinking1 => 0.11f, Shrinking2 => 0.22f, _ => 0.55f });
    }
}

public enum HeartbeatThumperState : byte
{
    Null = 0,
    Enlarging1 = 1,
    Shrinking1 = 2,
    Enlarging2 = 3,
    Shrinking2 = 4,
    Pause = 5,
}
