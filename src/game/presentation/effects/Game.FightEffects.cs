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
    private const float ReachOfLastMark = 1.3f; // units
    private const float PitchOfTurnedAway = 1.3f;
    private const float SizeOnHeroes = 1.2f; // they stand before it
    private const float SizeOfScratch = 0.8f, SizeOfGrievousWound = 1.4f;
    public const float SizeAmongFoes = 0.55f; // what they do to each other: one looks for his own blows, and for theirs at heroes

    internal const string MarkOfTraps = "trapStrikesFoe";

    /// <summary>From far away, figures are drawn larger, and so is what their blows do.</summary>
    internal static float SizeFromAfar => Camera.Main?.SizeOfFigures ?? 1f;

    private readonly Timer manyMarks = new();
    private float sizeOfMark = 1f;

    /// <summary>
    /// What is seen where somebody is struck. An ordinary hit of a hero has no light of its own: whoever is struck has to answer it. Only heavy ones, and what foes and traps do, leave the mark of the weapon, in the
    /// colour of its element; what comes from foes is red.
    /// </summary>
    /// <param name="at">The wound.</param>
    /// <param name="mark">One of assets/effects/moments.md.</param>
    /// <param name="elementID">Of the hit.</param>
    /// <param name="isOfFoe">In a crowd one must see whose blow it was.</param>
    /// <param name="way">Of the blow or the shot.</param>
    /// <param name="struck">It is largest on whoever has died of it: see <see cref="WeightOfHit"/>.</param>
    /// <param name="size">Of that of a trap, if it doesn't slay.</param>
    public void ShowImpact(Vector2 at, string mark, ElementID elementID, bool isOfFoe, Vector2 way, Creature struck, bool isCritical, float size = 1f)
    {
        bool isOfHero = !isOfFoe && mark != MarkOfTraps;
        if (isOfHero)
        {
            contacts.Show(at, way, struck, isCritical);
            ShowWayThrough(struck, way, isCritical);
            if (!struck.BelongsToAPlayer && struck.IsAlive && (WeightOfHit.Of(struck, isCritical) == WeightOfHit.ordinary || struck.body is { IsGreat: true } or { IsFirm: true }))
                return;
        }

        sizeOfMark = manyMarks.IsRunning ? MathF.Max(SmallestMark, sizeOfMark * SmallerEach) : 1f;
        manyMarks.SetNewDuration(FullMarkAfter);
        float climb = Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        float weight = struck.BelongsToAPlayer ? SizeOnHeroes * SizeOfWound(struck.strengthOfWound) : isOfFoe ? SizeAmongFoes : !struck.IsAlive && HidesSomebody(struck, at) ? 1f
            : mark == MarkOfTraps && struck.IsAlive ? size : WeightOfHit.Of(struck, isCritical).mark;
        bool isSeenBeforeIt = !struck.IsAlive && app.options.blood.IsEnabled && !struck.BelongsToAPlayer && !struck.IsZavivu; // his pieces, as one light shape
        particles.Play(isOfFoe ? mark : elementID.MarkOfHeroes(mark), at, mirrored: way.X < 0f, sizeOfMark * weight * SizeFromAfar, isOfFoe ? CreatureTellProfile.Red.glowColor : ColorOfMark(elementID, struck.Striker), climb,
            hasCore: !isSeenBeforeIt && struck.body is not { motion.PlaceInHeap: > 0 }, isOfFoe ? null : MagicLight.Of(struck.Striker, elementID).Dye);
    }

    /// <summary>A hero's blow, bolt or blast flies out of the other side of whoever has outlived it: so nothing hides how he takes it, nor what he is about to do.</summary>
    /// <param name="way">Of what has struck him.</param>
    public void ShowWayThrough(Creature struck, Vector2 way, bool isCritical)
    {
        const float OfHeavy = 1.5f; // times their size
        const float OutOfHim = 0.4f, OutOfGreatFigure = 0.8f; // units: they begin behind him, who is bent that way
        if (struck.BelongsToAPlayer || !struck.IsAlive || struck.body is not { } body || way == Vector2.Zero)
            return;
        float size = (WeightOfHit.Of(struck, isCritical) == WeightOfHit.ordinary ? 1f : OfHeavy) * body.motion.ShareOfBurst * SizeFromAfar;
        var place = SideOf(body, -way) + body.glider.Way.PlusX(body.motion.WayNow) + Vector2.Normalize(way) * OutOfHim;
        particles.Play("blowGoesThrough", place, mirrored: way.X < 0f, size, struck.LightOfLastHit, Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y)));
        if (body is { IsGreat: true, IsFirm: true })
            particles.Play("armourBreaksOff", place + Vector2.Normalize(way) * OutOfGreatFigure, mirrored: way.X < 0f, SizeFromAfar);
    }

    /// <summary>From which side, and how much it has cost, whatever it was: he is one light shape before a red one, and red splinters fly out of his other side.</summary>
    /// <param name="hero">He stands before all marks.</param>
    /// <param name="from">Where it came from.</param>
    /// <param name="strength">From 0 to 1.</param>
    public void ShowWoundOfHero(CreatureBody hero, Vector2 from, float strength)
    {
        const float LeastStreaks = 3f, MostStreaks = 16f;
        var centre = hero.CenterPointPosition;
        var way = centre - from;
        float climb = Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        WoundMark.Show(hero, way, strength);
        particles["woundStreaks"].Emit((int)float.Lerp(LeastStreaks, MostStreaks, strength), centre, mirrored: way.X < 0f, SizeOfWound(strength), climb);
    }

    private static float SizeOfWound(float strength) => float.Lerp(SizeOfScratch, SizeOfGrievousWound, strength);

    /// <summary>Whoever has the screen for himself feels with what he was struck, and what it has cost him.</summary>
    /// <param name="weapon">Null for what nobody holds.</param>
    /// <param name="way">To which side it throws him: -1, 0 or 1.</param>
    public void FeelWound(Creature? hurt, WeaponRow? weapon, Blow blow, float strength, float way)
    {
        const float KickOfScratch = 0.05f, KickOfGrievousWound = 0.26f, ShareOfWeapon = 0.5f; // units
        FeelBlow(hurt, new Vector2(way * (float.Lerp(KickOfScratch, KickOfGrievousWound, strength) + ShareOfWeapon * (weapon?.KickOf(blow) ?? 0f)), 0f));
    }

    /// <summary>Whoever stands beside the slain may strike next.</summary>
    private static bool HidesSomebody(Creature slain, Vector2 at)
    {
        if (slain.Faction is not { } faction)
            return false;
        foreach (var other in faction.creaturesOnScreen)
        {
            if (other != slain && other.Exists() && other is { IsAlive: true, body: { } body } && body.ColliderBounds.IsWithin(ReachOfLastMark, at))
                return true;
        }

        return false;
    }

    /// <summary>What doesn't hurt him, because he roars just now, rings on him and springs back.</summary>
    /// <param name="way">Of the shot.</param>
    public void ShowThatItIsTurnedAway(CreatureBody great, Vector2 way)
    {
        particles.Play("shotIsTurnedAway", SideOf(great, way), mirrored: way.X < 0f, climb: Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y)));
        db.blowIsStoodSound.PlaySofter(loudness: 1f, PitchOfTurnedAway);
    }

    /// <summary>From where the blow comes, in the middle of that side.</summary>
    private static Vector2 SideOf(CreatureBody body, Vector2 way)
    {
        const float InHim = 0.25f, BeforeTheGreat = 0.25f, UpTheGreat = 0.5f; // units: whoever struck stands close, and before it; the heads of the great are larger than they are
        var bounds = body.ColliderBounds.Enlarged(body.IsGreat ? BeforeTheGreat : -InHim);
        if (body.IsGreat)
            bounds = new Box(bounds.Min.PlusY(UpTheGreat), bounds.Max.PlusY(UpTheGreat));
        return MathF.Abs(way.X) < MathF.Abs(way.Y) ? bounds.Centre with { Y = way.Y > 0f ? bounds.Min.Y : bounds.Max.Y } : bounds.Centre with { X = way.X > 0f ? bounds.Min.X : bounds.Max.X };
    }

    /// <summary>Small ones, where somebody is struck: they must not cover the mark.</summary>
    public void ShowHitSparks(Vector2 at, int number) => particles["yellowHitSparks"].Emit(number, at, size: 0.5f);

    /// <summary>Null for a foe's steel and wood, and for those of whoever plays alone: their marks have colours of their own.</summary>
    /// <param name="striker">Null for nobody.</param>
    public static Color? ColorOfMark(ElementID elementID, Creature? striker) =>
        elementID is ElementID.Null or ElementID.Physical ? MagicLight.OutlineOf(striker) : MagicLight.Of(striker, elementID).Color;

    /// <summary>For whoever has the screen for himself: it flashes in the colour of the element, and the camera shakes.</summary>
    /// <param name="elementID">Of the hit.</param>
    /// <param name="strength">From 0 to 1.</param>
    /// <param name="hasDied">Of it.</param>
    /// <param name="way">To which side it threw him: -1, 0 or 1.</param>
    public void ShowHitOnScreen(ElementID elementID, float strength, bool hasDied, float way = 0f)
    {
        screenHitFlasher.Flash(elementID, strength, way);
        if (app.options.shakeCameraOnHit.IsEnabled)
        {
            gameCamera.Shake(applyChromaticAberration: true, zoomIn: true, hasDied ? ShakeAmount.StoneOfDazoviz_ZoomedInWithCutscene : ShakeAmount.Regular,
                doDeathEffect: hasDied, strength);
        }
    }

    /// <summary>A short red line: why something did not work.</summary>
    public void ShowMiniWarning(string stringID) => canvas_miniWarnings.ShowWarning(stringID);
}
