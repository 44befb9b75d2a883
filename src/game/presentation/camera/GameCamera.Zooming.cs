namespace Cindervale;

// How much is seen.
public sealed partial class GameCamera
{
    private const float CloserWhenHit = 0.15f;
    private const float CouchCoopPace = 6f; // part of the way for each second, twice: it sets out as softly as it arrives
    private const float CouchCoopPaceBack = 1f; // once: friends who run to and fro don't make the picture pump
    private const float CouchCoopPaceToFight = 2.5f; // likewise, as soon as one of them is out of it
    internal const float LargestFigures = 1.3f; // or they would stand in ceilings
    private const float LargestSize = 40f; // the highest rooms fit; with a large interface no size may be enough

    // Less than usual, in scenes: of every 5.4 units.
    private const float CutsceneZoomIncrement = 0.5f;
    private const float CutsceneZoomIncrement_Closer = 1.1f;
    private const float CutsceneZoomIncrement_Closer2 = 1.7f;

    private readonly Timer zoomTimer = new();
    private bool isZooming;
    private float zooming_sizeA, zooming_sizeB;
    private float comesToSize; // on its way to what friends need

    public static float DefaultSize => platform.cameraSizeProfile.DefaultSize;

    /// <summary>1, or more while the picture shows more than usual: signs that have to be seen then are as much larger.</summary>
    public float Distance => MathF.Max(1f, engineCamera.Size / DefaultSize);

    /// <summary>
    /// While friends are far from each other, whoever fights is drawn larger than the room: a blow and its warning must be read there, too. What he reaches stays
    /// the same.
    /// </summary>
    private float SizeOfFigures => MathF.Min(Distance, LargestFigures);

    private float closeness = 1f; // of the default size
    private float UsualSize => DefaultSize * closeness * nearness;

    private const float NearnessInFight = 0.76f; // of friends, of the usual size
    private const float ClosestFightOfFriends = 0.62f; // of the default size: foes on the next ledge below are seen
    private const float ClosestRoom = 0.71f; // of the default size

    private const float ComesNearer = 2f; // part of the way for each second, twice
    private const float AsGoodAsThere = 0.0005f; // of the usual size

    private float comesToNearness = 1f, nearness = 1f;

    private void ComeNearer(bool fights, float delta)
    {
        WatchFight(fights, delta);
        float wanted = FindNearness();
        if (nearness == wanted || mode != GameCameraMode.Default || isZooming || shakeEffect_zoomIn)
            return;
        float part = Math.Clamp(delta * (!fights || wanted < nearness ? ComesNearer : isDuel || isCutOff ? GoesBackForThreat : GoesBack), 0f, 1f);
        comesToNearness = float.Lerp(comesToNearness, wanted, part);
        nearness = float.Lerp(nearness, comesToNearness, part);
        if (MathF.Abs(nearness - wanted) < AsGoodAsThere)
            nearness = comesToNearness = wanted;
        engineCamera.Size = UsualSize;
    }

    /// <summary>Where one fights, figures have an eighth of the picture's height. Small and thin rooms are seen from nearer still, or most of it would be rock.</summary>
    private static float Closeness(DungeonRoom room)
    {
        const float Usual = 0.86f;
        const float Thin = 0.6f, Wide = 1.1f; // open cells for each block around them
        float width = (float)room.finalWallVectors.Count / Math.Max(1, room.blockVectors.Count);
        return float.Lerp(ClosestRoom, Usual, Math.Clamp((width - Thin) / (Wide - Thin), 0f, 1f));
    }

    private float closenessHere = 1f; // likewise

    /// <summary>Friends who stand together in a corridor are seen from nearby, too: else their fight would be a thin band between rock.</summary>
    private static float ClosenessAt(DungeonRoom room, Vector2 place)
    {
        const float Closest = 0.76f, Narrow = 0.2f, Wide = 0.4f; // of the picture, as far as it is open
        var view = Box.Around(place, new Vector2(Screen.Size.X / Screen.Size.Y, 1f) * (2f * DefaultSize));
        return float.Lerp(Closest, 1f, Math.Clamp((room.OpenPartOf(view) - Narrow) / (Wide - Narrow), 0f, 1f));
    }

    public void SetCameraSize(float newSize) => engineCamera.Size = comesToSize = Rounded(newSize);

    public void ZoomInCameraForCutscene(float duration) => ZoomTo(CloserBy(CutsceneZoomIncrement), duration);
    public void ZoomInCameraForCutscene_Closer(float duration) => ZoomTo(CloserBy(CutsceneZoomIncrement_Closer), duration);
    public void ZoomInCameraForCutscene_Closer2(float duration) => ZoomTo(CloserBy(CutsceneZoomIncrement_Closer2), duration);

    private float CloserBy(float increment) => DefaultSize * closeness * (1f - increment / 5.4f);

    private void ZoomTo(float size, float duration)
    {
        (isZooming, zooming_sizeA, zooming_sizeB) = (true, engineCamera.Size, size);
        zoomTimer.SetNewDuration(duration);
        Late();
    }

    private void Zoom()
    {
        if (!isZooming)
            return;
        // A timer without a duration is done and yet has done nothing.
        float done = zoomTimer.IsDone ? 1f : zoomTimer.PercentageDoneSmoothStep;
        SetCameraSize(float.Lerp(zooming_sizeA, zooming_sizeB, done));
        isZooming = !zoomTimer.IsDone;
    }

    /// <summary>Goes further away as soon as heroes part, and comes back gently. Nobody outruns it.</summary>
    private void FitPlayers(float delta)
    {
        float size = SizeForHeroes, pace = isShot ? PaceOfShots : size > comesToSize ? CouchCoopPace : heroes.Exists(static hero => hero.HasLeft) ? CouchCoopPaceToFight : CouchCoopPaceBack;
        comesToSize = float.Lerp(comesToSize, size, Math.Clamp(delta * pace, 0f, 1f)); // rounded, it would stand still on fast machines
        float eased = float.Lerp(engineCamera.Size, comesToSize, Math.Clamp(delta * (isShot ? PaceOfShots : CouchCoopPace), 0f, 1f));
        float least = heroes.Count == 0 ? 0f : MathF.Min(LargestSize, Fit(HeroesInAir));
        eased += CatchUp(MathF.Max(0f, least - eased), delta, ref hasteOfSize);
        engineCamera.Size = heroes.Count == 0 ? eased : MathF.Max(eased, MathF.Min(LargestSize, Fit(leaps, beside: 0f)));
    }

    public void ResetSizeAndMode()
    {
        mode = GameCameraMode.Default;
        SetCameraSize(UsualSize);
        isZooming = false;
        ResetShakeStuff();
    }
}
