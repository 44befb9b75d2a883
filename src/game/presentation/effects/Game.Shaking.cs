namespace Cindervale;

/// <summary>Shakes what the camera shows, for a moment, or throws it to a side.</summary>
public sealed class CameraShaker : CinderBehaviour
{
    private const float Duration = 0.3f; // seconds
    private const float SideToSide = 0.1f; // units
    private const float Rotation = 0.7f; // degrees
    private const float KickDuration = 0.14f; // seconds

    private readonly Timer timer = new();
    private SceneObject? camera;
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

    /// <param name="way">In units. It is there at once, and comes back.</param>
    public void Kick(Vector2 way)
    {
        kick = way;
        kicked.SetNewDuration(KickDuration);
        Enabled = true;
    }

    /// <summary>Whoever moves the camera finds it where he left it.</summary>
    public override void Frame() => Calm();

    public override void Late()
    {
        Calm();
        camera = Camera.Main.Exists() ? Camera.Main.Object : null;
        if (timer.IsDone && kicked.IsDone || camera == null)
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

        if (!kicked.IsDone)
            offset += kick * kicked.PercentageRemaining * kicked.PercentageRemaining;
        camera.LocalPosition += offset;
        camera.LocalAngle += angle;
    }

    private void Calm()
    {
        if (camera.Exists())
        {
            camera.LocalPosition -= offset;
            camera.LocalAngle -= angle;
        }

        (offset, angle) = (default, 0f);
    }
}

public sealed partial class Game
{
    private CameraShaker cameraShaker => field ??= Object.Add(new CameraShaker());

    public void ShakeCamera() => cameraShaker.Shake();
    public void KickCamera(Vector2 way) => cameraShaker.Kick(way);
}
