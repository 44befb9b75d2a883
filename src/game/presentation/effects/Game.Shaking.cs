namespace Cindervale;

/// <summary>Shakes what the camera shows, for a moment, or throws it to a side.</summary>
public sealed class CameraShaker : CinderBehaviour
{
    private const float Duration = 0.3f; // seconds
    private const float SideToSide = 0.1f; // units
    private const float Rotation = 0.7f; // degrees
    private const float KickDuration = 0.1f, LongerForWay = 0.4f; // seconds, and for each unit: what is heavy comes back slowly

    private const float Punch = 0.04f, PunchDuration = 0.15f; // of the height of the picture, and seconds

    private readonly Timer timer = new();
    private SceneObject? camera;
    private readonly Timer punched = new();
    private float sizeBefore, sizeShown;
    private Vector2 offset;
    private float angle;
    private readonly Timer kicked = new();
    private Vector2 kick;

    public CameraShaker() => Enabled = false;

    public void Shake()
    {
        timer.SetNewDuration(Duration);
        Enabled = true;
    }

    /// <param name="way">In units. It is there at once, and comes back. The heaviest of several is felt.</param>
    public void Kick(Vector2 way)
    {
        if (way.LengthSquared() < KickNow.LengthSquared())
            return;
        kick = way;
        kicked.SetNewDuration(KickDuration + LongerForWay * way.Length());
        Enabled = true;
    }

    /// <summary>The picture is closer at once, and goes back.</summary>
    public void PunchIn()
    {
        punched.SetNewDuration(PunchDuration);
        Enabled = true;
    }

    private Vector2 KickNow => kicked.IsDone ? default : kick * kicked.PercentageRemaining * kicked.PercentageRemaining;

    /// <summary>Whoever moves the camera finds it where he left it.</summary>
    public override void Frame() => Calm();

    public override void Late()
    {
        Calm();
        camera = Camera.Main.Exists() ? Camera.Main.Object : null;
        if (timer.IsDone && kicked.IsDone && punched.IsDone || camera == null)
        {
            Enabled = false;
            return;
        }

        var chance = game.seedFactory_generic;
        float strength = timer.IsDone ? 0f : timer.PercentageRemainingSmoothStep;
        if (strength > 0f)
        {
            offset = new Vector2(chance.GetRandomFloat(-SideToSide, SideToSide), chance.GetRandomFloat(-SideToSide, SideToSide)) * strength;
            angle = chance.GetRandomFloat(-Rotation, Rotation) * strength;
        }

        offset += KickNow;
        camera.LocalPosition += offset;
        camera.LocalAngle += angle;
        if (punched.IsDone)
            return;
        sizeBefore = Camera.Main!.Size;
        sizeShown = Camera.Main.Size = sizeBefore * (1f - Punch * punched.PercentageRemaining);
    }

    private void Calm()
    {
        if (camera.Exists())
        {
            camera.LocalPosition -= offset;
            camera.LocalAngle -= angle;
            if (sizeShown > 0f && camera.Get<Camera>() is { } eye && eye.Size == sizeShown) // else somebody has set it meanwhile
                eye.Size = sizeBefore;
        }

        sizeShown = 0f;

        (offset, angle) = (default, 0f);
    }
}

public sealed partial class Game
{
    private CameraShaker cameraShaker => field ??= Object.Add(new CameraShaker());

    public void ShakeCamera() => cameraShaker.Shake();

    /// <summary>Whoever has the screen for himself feels his own blows in it.</summary>
    /// <param name="owner">Who struck or shot.</param>
    /// <param name="way">In units: the picture is thrown along the blow.</param>
    public void FeelBlow(Creature? owner, Vector2 way)
    {
        if (owner is { player: { } player } && player.Exists() && IsFeltOnScreen)
            cameraShaker.Kick(way);
    }

    /// <summary>Likewise the loud blow of a row, and each that slays.</summary>
    public void FeelPunch(Creature? owner)
    {
        if (owner is { player: { } player } && player.Exists() && IsFeltOnScreen)
            cameraShaker.PunchIn();
    }

    /// <summary>Likewise a bomb, in his feet, the nearer the more.</summary>
    /// <param name="at">Its middle.</param>
    /// <param name="weight">How many times as far as others it throws the picture.</param>
    public void FeelBlast(Vector2 at, float weight = 1f)
    {
        const float Kick = 0.24f, FeltWithin = 12f; // units
        float strength = Camera.Main.Exists() ? 1f - Vector2.Distance(at, Camera.Main.Object.Position) / FeltWithin : 0f;
        if (strength > 0f && IsFeltOnScreen)
            cameraShaker.Kick(new Vector2(0f, Kick * strength * weight));
    }

    private bool IsFeltOnScreen => app.options.shakeCameraOnHit.IsEnabled && TotalHumanPlayers == 1;
}
