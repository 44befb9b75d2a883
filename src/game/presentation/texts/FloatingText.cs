namespace Cindervale;

/// <summary>A number or a word that pops out of the world, hangs there for a moment and fades. Heroes push it aside: nothing is written on them.</summary>
public sealed partial class FloatingText : CinderBehaviour
{
    private const float Gravity = 11f; // units per second, each second, until it hangs
    private const float LettersOfLine = 0.8f; // of the font size: what is seen of it
    private const float HurriedFade = 0.08f; // seconds
    private const float RaisedFor = 0.5f, SameBlow = 0.05f; // seconds: what goes on is one number that grows, and each blow has its own
    private const float ReadIn = 0.25f, TitleIsReadIn = 0.5f; // seconds
    private const float FirstSizeOfBlow = 0.6f; // of its largest: it can be read in the picture in which it strikes
    private const float FullPop = 44f; // pixels: a long number that pops as much as a short one would cover its neighbours
    private const float OpensWithin = 0.05f, MostOpen = 0.8f; // seconds, and of its alpha
    private const float LinesForFullSize = 1080f, SmallestSize = 0.8f; // in a small picture words would be larger than those whom they are about
    private const float FarFrom = 1.2f, SmallestOfFar = 0.72f; // so they would be where friends have parted, and everybody is small

    private static readonly UIOutline outline = new(Color.Hex("#1a0f22"), 3f);

    private readonly Timer timer = new();
    private FloatingTextState state;
    private FloatingTextProfile profile = null!;
    private UIText uiText = null!;
    private UIGroup canvasGroup = null!;
    private Vector2 position;
    private Vector2 velocity;
    private Vector2 halfSize; // pixels, at its usual size
    private float size;
    private bool givesWay;
    private float alpha, openness; // as far along as it is, and how much shines through it
    private bool isFaint; // until there is something new in it
    private float loudness; // of its alpha
    private float begun, changed; // in the time of the game

    private Vector2 goal; // where it will hang
    private Vector2 reach; // half of the room that it takes there, in units

    /// <summary>All that it will still cover, in the world.</summary>
    public Box Room => new Box(goal - reach, goal + reach).With(new Box(position - reach, position + reach));

    /// <summary>How far it gets until it hangs.</summary>
    public static Vector2 WayOf(Vector2 velocity) => velocity * MathF.Abs(velocity.Y) / Gravity * new Vector2(1f, 0.5f);

    internal static FloatingText Make(SceneObject canvas)
    {
        var rect = UIRect.Make("FloatingText", canvas, active: false);
        return rect.Object.Add(new FloatingText
        {
            canvasGroup = rect.Object.Add(new UIGroup()),
            uiText = rect.Object.Add(new UIText { Font = UIFont.Heading, Align = UIAlign.Centre, Wraps = false, Outline = outline, MadeAtScale = 1.3f }),
        });
    }

    /// <summary>It is not shown before there is a place for it.</summary>
    public void Write(FloatingTextProfile newProfile, string text)
    {
        profile = newProfile;
        uiText.Text = text;
        uiText.FontSize = (int)MathF.Round(newProfile.fontSize * app.options.uiScale.UpscalePercentage, MidpointRounding.ToEven);
        uiText.Tint = newProfile.color;
        halfSize = new Vector2(uiText.PreferredWidth, uiText.FontSize * LettersOfLine) * 0.5f;
    }

    public void MakeDigits(FloatingTextProfile newProfile)
    {
        Write(newProfile, "-+0123456789");
        uiText.MakeLetters();
    }

    /// <summary>0 if it is no number.</summary>
    public uint Amount { get; set; }

    /// <summary>The place in the world about which it tells.</summary>
    public Vector2 Cause { get; set; }

    /// <summary>Who has lost it.</summary>
    public NetID Victim { get; set; }

    /// <summary>Of all that pops up in a fight, what can be missed.</summary>
    public bool IsMinor => profile.IsMinor;

    public bool IsNumber => profile.IsOfNumbers && Amount > 0 && !givesWay;

    /// <summary>Whether more of that can be added to it.</summary>
    public bool CountsOn(FloatingTextProfile other, Vector2 at, NetID victim) =>
        IsNumber && profile.isBlow == other.isBlow && profile.addsUpWithin == other.addsUpWithin
            && (other.isBlow ? Victim == victim : Vector2.Distance(Cause, at) < other.addsUpWithin);

    /// <summary>It can still be raised; later blows have a number of their own.</summary>
    public bool IsNew => profile.isBlow ? Clock.Time - begun < SameBlow : Clock.Time - changed < RaisedFor;

    /// <summary>The next number may end it: old ones among new ones tell nothing about this fight.</summary>
    public bool HasBeenRead => !givesWay && !profile.isNews && Clock.Time - changed > (bearer == null || IsOfFoe ? ReadIn : ReadByLoser);

    public void Raise(FloatingTextProfile newProfile, uint more, string text)
    {
        Amount += more;
        changed = Clock.Time;
        Write(newProfile.fontSize > profile.fontSize ? newProfile : profile, text);
        reach = halfSize * size / Camera.Main!.PixelsPerUnit;
        alpha = 1f;
        if (state != FloatingTextState.Enlarging)
            Enter(FloatingTextState.Shrinking, profile.shrinkDuration);
        game.floatingTextFactory.ClearWayFor(this);
    }

    public bool MakesWayFor(FloatingText other) => other != this && !givesWay && IsMinor && Room.Overlaps(other.Room);

    /// <summary>Half of the room that it takes, in pixels.</summary>
    /// <param name="share">Of the size that it has in this picture.</param>
    public Vector2 HalfSizeAt(float share) => halfSize * (share * SizeInPicture);

    public float Largest => 1f + (profile.largeScale * profile.strengthMultiplier - 1f) * MathF.Min(1f, FullPop * 0.5f / halfSize.X);

    private static float SizeInPicture =>
        Math.Clamp(Screen.Height / LinesForFullSize, SmallestSize, 1f) * Math.Clamp(FarFrom / game.gameCamera.Distance, SmallestOfFar, 1f);

    public void Begin(Vector2 at, Vector2 newVelocity, float share)
    {
        (position, velocity, size, givesWay, bearer) = (at, newVelocity, share * SizeInPicture, false, null);
        begun = changed = Clock.Time;
        (goal, reach) = (at + WayOf(newVelocity), HalfSizeAt(share) / Camera.Main!.PixelsPerUnit);
        alpha = 1f;
        Appear();
    }

    private void Appear()
    {
        (openness, loudness, isFaint) = (0f, 1f, false);
        Enter(FloatingTextState.Enlarging, profile.enlargeDuration);
        Object.ChildIndex = int.MaxValue; // the newest is on top
        Object.Active = true;
        Late();
    }

    private void Enter(FloatingTextState next, float duration)
    {
        state = next;
        timer.SetNewDuration(duration * profile.strengthMultiplier);
    }

    public override void Late()
    {
        position += velocity * Clock.Delta;
        velocity.Y = MathF.CopySign(MathF.Max(0f, MathF.Abs(velocity.Y) - Gravity * Clock.Delta), velocity.Y);
        if (velocity.Y == 0f)
            velocity.X = 0f;

        float scale = 1f;
        switch (state)
        {
            case FloatingTextState.Enlarging:
                scale = Largest * float.Lerp(profile.isBlow || profile.isDeed ? FirstSizeOfBlow : 0f, 1f, timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    Enter(FloatingTextState.Shrinking, profile.shrinkDuration);
                break;
            case FloatingTextState.Shrinking:
                scale = float.Lerp(Largest, 1f, timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    Enter(FloatingTextState.Showing, profile.showingDuration);
                break;
            case FloatingTextState.Showing:
                if (timer.IsDone)
                    Enter(FloatingTextState.FadingOut, profile.fadeOutDuration);
                break;
            default:
                alpha = 1f - timer.PercentageDoneSmoothStep;
                if (timer.IsDone)
                {
                    game.floatingTextFactory.Return(this);
                    return;
                }

                break;
        }

        Object.LocalScale = new Vector2(scale * size);
        if (!Camera.Main.Exists())
            return;
        if (bearer != null)
            GoWithBearer(Camera.Main);
        else
            Place(Camera.Main, halfSize * (scale * size));
        LetDangerThrough();
    }

    /// <summary>Such as who was slain: shot after shot would let it blink.</summary>
    private bool IsSaidOnce => profile is { isRemark: true, isDeed: false } || profile.isAboveAll && Clock.Time - changed > TitleIsReadIn;

    /// <summary>While a shot or a blade passes that can hurt a hero beside it, one sees that, and reads later; and what one has read is faint while somebody is about to strike.</summary>
    private void LetDangerThrough()
    {
        var words = new Box(position - reach, position + reach).Enlarged(HalfAShot);
        float step = Clock.Delta / OpensWithin;
        bool hidesDanger = game.dungeonRoom.HurtsHeroesIn(words, alsoWhatWaits: false);
        bool dims = hidesDanger && IsSaidOnce || HasBeenRead && (hidesDanger || game.fightWatch.SeesDanger);
        isFaint = bearer is not { BelongsToAPlayer: true } && (dims || isFaint && (IsSaidOnce || HasBeenRead)); // it doesn't pop up again after the blow
        openness = Math.Clamp(openness + (isFaint || hidesDanger ? step : -step), 0f, MostOpen);
        if (IsMinor && !profile.isDeed && bearer == null)
            loudness = MathF.Min(game.fightWatch.LoudnessAt(position), profile.isRemark ? loudness : 1f);
        canvasGroup.Alpha = game.greatEnd.HoldsBreath || game.fightEnd.IsFlat ? 0f : alpha * (1f - openness) * loudness;
    }

    /// <summary>
    /// Whoever runs into it takes it along. Between two heroes there is no room for it, nor on another text; and once it has popped up, a foe who comes behind it is
    /// worth more, but for news. What the moving picture brings to its edge or under a display goes, too; news stay in the picture.
    /// </summary>
    private void Place(Camera camera, Vector2 half)
    {
        var taken = game.floatingTextFactory.TakenNow;
        var middle = camera.ToPixel(position);
        var push = taken.WayOffHeroes(new Box(middle - half, middle + half));
        var place = profile.isNews ? taken.InPicture(middle + push, halfSize * (Largest * size)) : middle + push;
        if (place != middle)
        {
            position += (place - middle) / camera.PixelsPerUnit;
            goal = position + WayOf(velocity);
            middle = place;
        }

        Object.Position = middle;
        var words = new Box(middle - half, middle + half);
        bool mayGo = (state == FloatingTextState.Showing || profile.isRemark && state != FloatingTextState.FadingOut) && (!profile.isNews || profile.isAboveAll);
        bool isInTheWay = mayGo && (taken.CoversFoe(words) || taken.CoversFigureOfOther(words, Victim) || taken.IsLost(words) || TakenPlaces.CoversRing(words))
            || (profile.isForPeace || profile.isAboveAll && Clock.Time - changed > TitleIsReadIn) && game.fightWatch.SeesDanger
            || push != Vector2.Zero && (taken.CoversHero(words) || !profile.isBlow && LiesOnAnother);
        if (!givesWay && isInTheWay)
            GiveWay();
    }

    /// <summary>Two numbers of one creature would stand in the same place.</summary>
    public void MakeWayForNext()
    {
        if (bearer != null)
            game.floatingTextFactory.Return(this);
        else
            GiveWay();
    }

    public void GiveWay()
    {
        givesWay = true;
        state = FloatingTextState.FadingOut;
        timer.SetNewDuration(HurriedFade);
    }

    private bool LiesOnAnother
    {
        get
        {
            var here = new Box(position - reach, position + reach);
            foreach (var other in game.floatingTextFactory.currentFloatingTexts)
            {
                if (other != this && !other.givesWay && new Box(other.position - other.reach, other.position + other.reach).Overlaps(here))
                    return true;
            }

            return false;
        }
    }
}

public enum FloatingTextState : byte
{
    Null = 0,
    Enlarging = 1,
    Shrinking = 2,
    Showing = 3,
    FadingOut = 4,
}
