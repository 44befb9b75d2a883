namespace Cindervale;

/// <summary>Somebody on the stage of the menu. He has a figure and no body, and goes on while the game is paused.</summary>
internal sealed class StageFigure
{
    private const float Footing = 0.08f; // ash would hide the feet
    private const float LeapSeconds = 0.96f, LeapHeight = 1.5f; // lower than in a room, or he would leave the picture
    private const float StepLength = 2.2f; // units for two steps

    private readonly SceneObject shadow;
    private readonly Action<string>? onMoment;
    private MotionPlayer player;
    private float leaping = LeapSeconds, leapHeight, walked, stride;

    public readonly Puppet puppet;

    /// <summary>Units from the middle of the stage.</summary>
    public float x;

    /// <summary>Units above the floor, for whoever sits on something.</summary>
    public float seat;

    /// <summary>Units a second; below 0 to the left.</summary>
    public float speed;

    public bool looksLeft;

    /// <summary>Holds something before him.</summary>
    public bool isBraced;

    /// <summary>To his mouth.</summary>
    public bool raisesArm;

    /// <param name="puppet">On the stage.</param>
    /// <param name="shadow">Below his feet.</param>
    /// <param name="onMoment">Told of what happens on the way of his motions.</param>
    public StageFigure(Puppet puppet, SceneObject shadow, Action<string>? onMoment = null) =>
        (this.puppet, this.shadow, this.onMoment) = (puppet, shadow, onMoment);

    public bool IsThere
    {
        get => puppet.Object.Active;
        set => puppet.Object.Active = shadow.Active = value;
    }

    public void Play(string motion) => player.Play(Motion.Get(motion));

    /// <param name="room">Above his head, in units.</param>
    public void Leap(float room)
    {
        (leaping, leapHeight) = (0f, MathF.Min(LeapHeight, room));
        Play("leap");
    }

    /// <summary>Whatever he was doing.</summary>
    public void Calm()
    {
        player = default;
        (leaping, speed, isBraced, raisesArm) = (LeapSeconds, 0f, false, false);
    }

    public void Frame(float time, float delta)
    {
        x += speed * delta;
        walked += MathF.Abs(speed) * delta / StepLength;
        stride += ((speed == 0f ? 0f : 1f) - stride) * MathF.Min(1f, 14f * delta);
        float height = 0f;
        if (leaping < LeapSeconds)
        {
            leaping += delta;
            float part = MathF.Min(1f, leaping / LeapSeconds);
            height = 4f * leapHeight * part * (1f - part);
            if (leaping >= LeapSeconds)
            {
                Play("landing");
                height = 0f;
            }
        }

        var pose = puppet.Rest;
        pose.Breathe(time);
        pose.Waddle(walked % 1f, stride);
        if (isBraced)
            (pose.FarArm, pose.Lean) = (70f, pose.Lean - 3f);
        if (raisesArm)
            (pose.Arm, pose.Weapon, pose.Head) = (125f, 60f, pose.Head + 12f);
        player.Apply(ref pose, delta, onMoment);
        pose.Offset.Y += Footing;
        puppet.Show(pose);
        puppet.Object.SetLocalPlacement(new Vector2(x, seat + height), 0f, new Vector2(looksLeft ? -1f : 1f, 1f));
        shadow.LocalPosition = new Vector2(x, shadow.LocalPosition.Y);
    }
}
