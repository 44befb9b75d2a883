namespace Cindervale;

// Players see how far they have come: at half of his health something breaks off a foe for good, off one who takes many blows with each third or quarter, and off the great with each
// third. That blow is a heavy one: it throws an elite to his knees, and others off their feet. It follows from his health and the room he comes from, so nobody has to save or send it.
public sealed partial class CreatureBody
{
    private const float BlowOfHero = 1.6f; // health, for each room behind him: so much a hero's blow takes there, more or less
    private const int BlowsForThirds = 4, BlowsForQuarters = 8;
    private const float BetweenPuffs = 0.16f; // seconds
    internal const int PartsOfTheGreat = 3;
    private const float LoudnessOfCrack = 0.7f, PitchOfCrack = 1.3f; // of those of an elite
    private static readonly Vector2 thrown = new(3.4f, 3.4f); // units a second: a step back

    private Picture? wholeHead;
    private float brokenAt = float.NegativeInfinity, beatenAt = float.NegativeInfinity, risenAt = float.NegativeInfinity; // game time; the second one to his knees, the last one with his roar
    private float smokesAt; // game time
    private int blowsOfRow; // before the one that comes next
    private float countedAt; // game time, those of this row
    private bool breaksAfterBlow; // his own, which nothing stops

    /// <summary>Halves, thirds or quarters of his health that are gone, as one sees them: what has broken off does not grow again.</summary>
    public int PartsLost { get; private set; }

    /// <summary>A fight with one of the great has three, from 0 to 2: from each to the next he has other ways to strike, and rests less. Others have one.</summary>
    internal int Chapter => IsGreat ? PartsLost : 0;

    /// <summary>Which of the three poses and blows of its weapon one of the great shows now: in a row of them, one after the other.</summary>
    internal int WayToStrike { get; private set; }

    /// <summary>Likewise, with a blade.</summary>
    internal GreatBlow GreatBlow { get; private set; } = GreatBlow.chop;

    /// <summary>He begins to threaten. What went before belongs to another row, however soon he comes on again.</summary>
    internal void BeginRow() => (blowsOfRow, countedAt) = (0, Clock.Time);

    /// <summary>He begins to wind up.</summary>
    internal void ChooseWayToStrike()
    {
        if (HasStruckSince(countedAt))
            (blowsOfRow, countedAt) = (blowsOfRow + 1, Clock.Time);
        WayToStrike = creature.ai.Way switch
        {
            WayOfTheGreat.Plain => 0,
            WayOfTheGreat.Leap or WayOfTheGreat.Rush => PartsOfTheGreat - 1,
            _ when creature.CurrentWeapon is RangedWeapon => 1, // low: each of them drives him back
            _ => Math.Min(blowsOfRow + 1, PartsOfTheGreat - 1),
        };
        GreatBlow = creature.ai.Way switch
        {
            WayOfTheGreat.Feat when (creature.CurrentWeapon as MeleeWeapon)?.BlowOfFeat is { } own => own,
            WayOfTheGreat.Leap when motion.HasRockOverHead => GreatBlow.rise,
            not WayOfTheGreat.Rush when motion.HasRockOverHead => blowsOfRow % 2 == 0 ? GreatBlow.sweep : GreatBlow.sweepBack,
            WayOfTheGreat.Plain => GreatBlow.chop,
            WayOfTheGreat.Leap => GreatBlow.plunge,
            WayOfTheGreat.Rush => GreatBlow.rise,
            _ when blowsOfRow == 0 => GreatBlow.sweep,
            _ when blowsOfRow == 1 && creature.ai.GoesOnWithRow(blowsOfRow, creature.CurrentWeapon) => GreatBlow.sweepBack,
            _ => GreatBlow.slam,
        };
    }

    internal bool IsInLastChapter => Chapter == PartsOfTheGreat - 1;

    /// <summary>Something has broken off him in this moment.</summary>
    public bool HasJustBroken => brokenAt == Clock.Time;

    /// <summary>Seconds for which he and whoever has struck him stand still, if something has just broken off him, or he reels.</summary>
    public float StopOfBreaking => !HasJustBroken && !HasJustReeled ? 0f : IsGreat ? FloatConsts.StopOfBreakingTheGreat : FloatConsts.StopOfBreaking;

    /// <summary>It has been beaten back, and one still sees it kneel.</summary>
    internal bool IsOnItsKnees => Clock.Time - beatenAt < BodyMotion.BeatenFor && risenAt < beatenAt;

    internal bool IsGreat => creature.IsElite || IsBoss;

    private int Parts => BelongsToAPlayer || CreatureStruct.factionID != FactionID.Dark || profile.IsFlyer || IsBloat ? 1 : IsGreat ? PartsOfTheGreat
        : (CreatureStruct.MaxHealth / (BlowOfHero * Math.Max(1, (int)CreatureStruct.level))) switch { >= BlowsForQuarters => 4, >= BlowsForThirds => 3, _ => 2 };

    private int PartsLostNow => CreatureStruct is { MaxHealth: > 0 and var all, CurrentHealth: var left } && Parts is > 1 and var parts
        ? parts - Math.Clamp((int)((left * parts + all - 1) / all), 1, parts) : 0;

    // Whoever was wounded before looks like it from the beginning.
    public override void FirstFrame()
    {
        base.FirstFrame();
        if (IsHeavy)
            thisRigidbody.GravityFactor = Heaviness;
        wholeHead = headRenderer?.Picture;
        PartsLost = PartsLostNow;
        ShowWhatIsLeft();
        if (PartsLost == 0)
            return;
        standard?.Suffer(PartsLost, fromX: null);
        creature.ai.BeginChapter();
    }

    /// <summary>
    /// If his health has passed a mark, something breaks off him. An elite is driven back, and to his knees, but not again before he has struck.
    /// </summary>
    /// <param name="from">Where the blow came from; null if nobody knows, as of poison: then it came from before him.</param>
    /// <returns>Whether he is beaten back.</returns>
    internal bool BreakIfNeeded(float? from)
    {
        int lost = PartsLostNow;
        breaksAfterBlow = lost > PartsLost && (tell is { Threatens: true, IsSure: true } || creature.ai.Answers && !motion.WillRoar);
        if (lost <= PartsLost || breaksAfterBlow)
            return false;
        float fromX = from ?? eyePoint.Position.X;
        brokenAt = Clock.Time;
        while (PartsLost < lost)
        {
            PartsLost++;
            if (headRenderer is { } head && wholeHead != null)
                GibFactory.BreakOff(this, head.Object, BrokenHead.PieceOf(bareHead ?? wholeHead, PartsLost), fromX);
        }

        creature.ai.BeginChapter();
        ShowWhatIsLeft();
        standard?.Suffer(lost, fromX);
        game.particles.Play("partBreaksOff", Face?.Centre ?? CenterPointPosition, color: creature.LightOfLastHit);
        db.partBreaksOffSound.PlaySofter(IsGreat ? 1f : LoudnessOfCrack, IsGreat ? 1f : PitchOfCrack);
        if (IsGreat)
            Triumph.ShowThird(creature, CenterPointPosition);
        if (IsBoss || !creature.IsElite || OwesBlowSince(beatenAt)) // he is on his knees already, or rises with a blow
            return false;
        (beatenAt, blowsWhileOpen) = (Clock.Time, 0);
        creature.ai.OnBroken();
        creature.CurrentWeapon?.OnParentCreatureBecameStunned();
        motion.BeBeatenBack(fromX);
        BeThrown(fromX, thrown);
        return true;
    }

    /// <summary>
    /// He stood like a rock, and his blow has come: what he has taken meanwhile throws one of the great to his knees now, or he would be dead before players saw it.
    /// </summary>
    private void BreakAfterBlow()
    {
        bool isStriking = tell is { Threatens: true } || creature.ai.IsCommitted || creature.ai.Answers || requests.attackIsDown; // what he shoots leaves his hand first
        if (!breaksAfterBlow || !IsGreat || isStriking)
            return;
        if (BreakIfNeeded(from: null))
            glider.Hold(StopOfBreaking);
    }

    /// <summary>Whoever has taken many blows, and will take few more.</summary>
    private void Smoke()
    {
        if (PartsLost < 2 || IsGreat || Clock.Time < smokesAt || !FigureIsSeen || !CreatureStruct.IsAlive)
            return;
        smokesAt = Clock.Time + BetweenPuffs;
        game.particles.Play("wornFoeSmokes", Face?.Centre ?? CenterPointPosition);
    }

    private void ShowWhatIsLeft()
    {
        tell?.Chapter = Chapter;
        if (headRenderer == null || wholeHead == null || Parts == 1)
            return;
        ChangeHead(RestOfHead(wholeHead, PartsLost));
        if (PartsLost + 1 >= Parts)
            return;

        // Or he would lose his head for a moment.
        Pictures.Load(RestOfHead(wholeHead, PartsLost + 1));
        Pictures.Load(BrokenHead.PieceOf(bareHead ?? wholeHead, PartsLost + 1));
    }

    /// <summary>What he had on his head breaks, but not the crest of one of the great: he bristles with it to the end.</summary>
    private Picture RestOfHead(Picture whole, int lost) => bareHead == null ? BrokenHead.RestOf(whole, lost) : Crest.On(BrokenHead.RestOf(bareHead, lost), look.folder);
}

public partial class Database
{
    public readonly SoundEffectProfile partBreaksOffSound = new("part_breaks_off");
    public readonly SoundEffectProfile greatOneRoarsSound = new("great_one_roars");
}
