namespace Cindervale;

// What a fight shows besides its creatures.
public sealed partial class Game
{
    public void EmitDeathstrikeEffect(Vector2 position)
    {
        particles.Play("deathstrike", position);
        db.deathstrikeSound.PlaySoundEffect();
        db.deathstrikeSounds_whispers.PlaySoundEffect();
    }

    private const float FullMarkAfter = 0.13f; // seconds since the last one: where many are struck at once, each mark is smaller
    private const float SmallerEach = 0.8f, SmallestMark = 0.5f;

    private readonly Timer manyMarks = new();
    private float sizeOfMark = 1f;

    /// <summary>The mark of the weapon, in the colour of its element.</summary>
    /// <param name="at">The wound.</param>
    /// <param name="mark">One of assets/effects/moments.md.</param>
    /// <param name="elementID">Of the hit.</param>
    /// <param name="way">Of the blow or the shot.</param>
    public void ShowImpact(Vector2 at, string mark, ElementID elementID, Vector2 way)
    {
        sizeOfMark = manyMarks.IsRunning ? MathF.Max(SmallestMark, sizeOfMark * SmallerEach) : 1f;
        manyMarks.SetNewDuration(FullMarkAfter);
        float climb = Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        particles.Play(mark, at, mirrored: way.X < 0f, sizeOfMark, ColorOfMark(elementID), climb);
    }

    /// <summary>Small ones, where somebody is struck: they must not cover the mark.</summary>
    public void ShowHitSparks(Vector2 at, int number) => particles["yellowHitSparks"].Emit(number, at, size: 0.5f);

    /// <summary>Null for steel and wood: their marks have colours of their own.</summary>
    public static Color? ColorOfMark(ElementID elementID) => elementID is ElementID.Null or ElementID.Physical ? null : elementID.LightColor;

    /// <summary>For whoever has the screen for himself: it flashes in the colour of the element, and the camera shakes.</summary>
    /// <param name="elementID">Of the hit.</param>
    /// <param name="hasDied">Of it.</param>
    public void ShowHitOnScreen(ElementID elementID, bool hasDied)
    {
        screenHitFlasher.Flash(elementID);
        if (app.options.shakeCameraOnHit.IsEnabled)
        {
            gameCamera.Shake(applyChromaticAberration: true, zoomIn: true, hasDied ? ShakeAmount.StoneOfDazoviz_ZoomedInWithCutscene : ShakeAmount.Regular,
                doDeathEffect: hasDied);
        }
    }

    /// <summary>A short red line: why something did not work.</summary>
    public void ShowMiniWarning(string stringID) => canvas_miniWarnings.ShowWarning(stringID);
}
