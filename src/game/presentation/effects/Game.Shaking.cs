/*
 * Adds a random offset and turn to the main camera in Late and takes them away again in the next
 * Frame, so that code running in between works with the unshaken place. Shake starts the timer and
 * enables the component, which disables itself once the time is up.
 */
namespace Cindervale;

/// <summary>Shakes what the camera shows, for a moment.</summary>
public sealed class CameraShaker : CinderBehaviour
{
    private const float Duration = 0.3f; // seconds
    private const float SideToSide = 0.1f; // units
    private const float Rotation = 0.7f; // degrees

    private readonly Timer timer = new();
    private SceneObject? camera;
    private Vector2 offset;
    private float angle;

    public CameraShaker() => Enabled = false;

    /// <summary>
    /// A shake during another one restarts the time and doesn't add to its strength.
    /// </summary>
    public void Shake()
    {
        timer.SetNewDuration(Duration);
        Enabled = true;
    }

    /// <summary>Whoever moves the camera finds it where he left it.</summary>
    public override void Frame() => Calm();

    public override void Late()
    {
        // Has to come before the camera is looked up anew: the offset must leave the camera that
        // got it.
        Calm();
        camera = Camera.Main.Exists() ? Camera.Main.Object : null;
        if (timer.IsDone || camera == null)
        {
            Enabled = false;
            return;
        }

        var chance = game.seedFactory_generic;
        // Scales both ranges: at 0.5 the camera moves by up to 0.05 units on each axis and turns
        // by up to 0.35 degrees.
        float strength = timer.PercentageRemainingSmoothStep;
        offset = new Vector2(chance.GetRandomFloat(-SideToSide, SideToSide), chance.GetRandomFloat(-SideToSide, SideToSide)) * strength;
        angle = chance.GetRandomFloat(-Rotation, Rotation) * strength;
        camera.LocalPosition += offset;
        camera.LocalAngle += angle;
    }

    /// <summary>
    /// Zeroes what it took away, so a second call in a row changes nothing.
    /// </summary>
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
}
