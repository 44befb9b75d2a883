namespace Cindervale;

/// <summary>Lends out floating words, and finds places for them: what finds none is written smaller, or not at all.</summary>
public sealed class FloatingTextFactory : CinderBehaviour
{
    private static readonly Vector2 defaultVelocity = new(2.6f, 3.6f); // units per second: to either side, and up, no further than one sees whose it is
    private const float SmallShare = 0.75f; // of the usual size
    private const float Gap = 0.12f; // units: "-1" beside "-4" is not "-1-4"
    private const float PauseBetweenRemarks = 2f; // seconds
    private const float HighestAbove = 5f, StepAbove = 0.4f; // units
    private const int MostNumbers = 3; // then those of gold and of others' doing go: one reads the blows, and sees who fights
    private const float BeginsAside = 0.7f; // of the way to its side: several blows in one frame are several numbers from the start

    /// <summary>
    /// Shares of the default, one after the other: they lead to places in two rows of three, so that blows that follow each other quickly can all be read.
    /// </summary>
    private static readonly Vector2[] ways = [new(0.1f, 1.2f), new(1.45f, 0.85f), new(-1f, 1.25f), new(0.1f, 0.8f), new(1.05f, 1.2f), new(-1.45f, 0.85f)];

    private static readonly float[] waysPastDisplay = [0f, 0.7f, -0.7f, 1.4f, -1.4f]; // to the side, of half its width

    private readonly FreeList<FloatingText> availableFloatingTexts = new();
    private readonly Queue<FloatingTextProfile> withoutDigits = new(FloatingTextProfile.all.Values.Where(static profile => profile.IsOfNumbers));
    private readonly TakenPlaces taken = new();
    private int nextWay;
    private int lookedIn = -1, beganIn = -1; // frames: the last ones in which words were moved, and in which new ones came
    private int minorNumbers; // that have come in this frame
    private readonly Timer untilNextRemark = new();

    public readonly List<FloatingText> currentFloatingTexts = [];

    /// <summary>Never in a scene that is only watched.</summary>
    public static bool IsWanted => app.options.showFloatingText.IsEnabled && !db.gameState_showingCutscene.IsOnStack;

    /// <summary>For words that follow heroes and camera when both have moved.</summary>
    internal TakenPlaces TakenNow
    {
        get
        {
            if (lookedIn != Clock.FrameNumber)
                taken.Look();
            lookedIn = Clock.FrameNumber;
            return taken;
        }
    }

    /// <summary>Laid out by the HUD camera, which measures in pixels, but painted in the room, before all figures: its words keep off them, and no ear or tail cuts a number in two.</summary>
    public override void OnCreated()
    {
        Object.Layer = Layer.Default;
        Object.Add(new UICanvas { PaintedBy = Camera.Main, SortingLayer = SortingLayers.HeroesInDarkness, SortingOrder = short.MaxValue });
    }

    /// <summary>While heroes enter their first room: no fight has time for drawing letters.</summary>
    public override void Frame()
    {
        if (withoutDigits.Count == 0 || !game.PlayerIsRompingThroughDungeon)
            return;
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        floating.MakeDigits(withoutDigits.Dequeue());
        availableFloatingTexts.Return(floating);
    }

    /// <param name="at">In the world.</param>
    /// <param name="profile">Its look.</param>
    /// <param name="text">In the player's language.</param>
    /// <param name="amount">If it is a number.</param>
    /// <param name="victim">Who has lost that much, or whom a word is about that ends as soon as he is hurt.</param>
    /// <param name="bearer">Beside whom it stays.</param>
    /// <returns>Whether it has found a place.</returns>
    public bool CreateFloatingText(Vector2 at, FloatingTextProfile profile, string text, uint amount = 0, NetID victim = default, CreatureBody? bearer = null)
    {
        if (!IsWanted || !Camera.Main.Exists() || profile.isRemark && (untilNextRemark.IsRunning || game.greatEnd.IsOn) || profile.isForPeace && (game.fightWatch.IsOn || game.fightWatch.SeesDanger))
            return false;
        if (beganIn != Clock.FrameNumber)
        {
            (beganIn, minorNumbers) = (Clock.FrameNumber, 0);
            taken.Look();
        }

        if (amount > 0 && profile.IsMinor && ++minorNumbers > MostNumbers)
            return false; // a blast in a crowd
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        floating.Write(profile, text);
        (floating.Amount, floating.Cause, floating.Victim) = (amount, at, victim);
        EndWhatFadesAt(bearer);
        if (bearer != null)
            floating.BeginBeside(bearer);
        else if (profile.isAboveAll && FindPlaceAbove(Camera.Main, floating, ref at))
            floating.Begin(at, Vector2.Zero, 1f);
        else if (FindPlace(Camera.Main, floating, profile, ref at, 1f, out var velocity))
            floating.Begin(at, velocity, 1f);
        else if (FindPlace(Camera.Main, floating, profile, ref at, SmallShare, out velocity) || profile is { isNews: true, isAboveAll: false })
            floating.Begin(at, velocity, SmallShare);
        else
            availableFloatingTexts.Return(floating);
        bool isWritten = floating.Object.Active;
        if (isWritten)
        {
            currentFloatingTexts.Add(floating);
            KeepNewestNumbers();
            if (amount > 0 && !profile.IsMinor)
                EndWhatHasBeenRead();
            if (profile.isBlow)
                ClearWayFor(floating);
            if (profile.isRemark)
                untilNextRemark.SetNewDuration(PauseBetweenRemarks);
        }

        lookedIn = -1; // heroes and camera go on moving in this frame
        return isWritten;
    }

    internal void ClearWayFor(FloatingText floating)
    {
        foreach (var other in currentFloatingTexts)
        {
            if (other.MakesWayFor(floating))
                other.GiveWay();
        }
    }

    private void EndWhatHasBeenRead()
    {
        foreach (var other in currentFloatingTexts)
        {
            if (other.HasBeenRead)
                other.GiveWay();
        }
    }

    /// <summary>Whoever is hurt has not blocked that: no such word stands beside what he loses.</summary>
    public void TakeBackWordsAbout(NetID hurt)
    {
        for (int i = currentFloatingTexts.Count - 1; i >= 0; i--)
        {
            if (currentFloatingTexts[i] is { Amount: 0 } word && word.Victim == hurt)
                Return(word);
        }
    }

    /// <summary>One that had been read when somebody else was struck: "-70" on "-68" is "-7068".</summary>
    private void EndWhatFadesAt(CreatureBody? bearer)
    {
        for (int i = currentFloatingTexts.Count - 1; bearer != null && i >= 0; i--)
        {
            if (currentFloatingTexts[i].IsLeftAt(bearer))
                Return(currentFloatingTexts[i]);
        }
    }

    private void KeepNewestNumbers()
    {
        int left = MostNumbers;
        for (int i = currentFloatingTexts.Count - 1; i >= 0; i--)
        {
            if (currentFloatingTexts[i] is { IsNumber: true } floating && --left < 0 && floating.IsMinor)
                floating.GiveWay();
        }
    }

    /// <summary>A number hangs over his head.</summary>
    public bool TellsLossOf(NetID victim)
    {
        foreach (var floating in currentFloatingTexts)
        {
            if (floating.Amount > 0 && floating.Victim == victim)
                return true;
        }

        return false;
    }

    /// <summary>The latest one to which this could be added.</summary>
    public FloatingText? FindNumber(Vector2 at, FloatingTextProfile profile, NetID victim)
    {
        for (int i = currentFloatingTexts.Count - 1; i >= 0; i--)
        {
            if (currentFloatingTexts[i].CountsOn(profile, at, victim))
                return currentFloatingTexts[i];
        }

        return null;
    }

    /// <summary>The lowest place above all who stand there, in the picture. Where a display hangs over them, it is beside that.</summary>
    private bool FindPlaceAbove(Camera camera, FloatingText floating, ref Vector2 at)
    {
        var half = floating.HalfSizeAt(floating.Largest);
        var lowest = camera.ToPixel(at);
        foreach (float aside in waysPastDisplay)
        {
            for (float climbed = 0f; climbed <= HighestAbove; climbed += StepAbove)
            {
                var middle = taken.InPicture(lowest + new Vector2(aside * half.X, climbed * camera.PixelsPerUnit), half);
                var (words, place) = (BoxAround(middle, half), camera.ToWorld(middle));
                if (taken.CoversAnything(words) || taken.CoversFigure(words) || !IsFree(place, half / camera.PixelsPerUnit))
                    continue;
                at = place;
                return true;
            }
        }

        return false;
    }

    /// <summary>The next way that leads to a free place, from a place beside all heroes.</summary>
    private bool FindPlace(Camera camera, FloatingText floating, FloatingTextProfile profile, ref Vector2 at, float share,
        out Vector2 velocity)
    {
        var half = floating.HalfSizeAt(share);
        var start = BoxAround(camera.ToPixel(at), half * floating.Largest);
        var aside = taken.WayOffHeroes(start);
        start = new Box(start.Min + aside, start.Max + aside);
        at += aside / camera.PixelsPerUnit;
        velocity = default;
        for (int tries = 0; tries < ways.Length; tries++)
        {
            velocity = defaultVelocity * ways[nextWay++ % ways.Length] * new Vector2(profile.strengthMultiplier, profile.heightMultiplier);
            var way = FloatingText.WayOf(velocity);
            var (begin, goal) = (at.PlusX(way.X * BeginsAside), at + way);
            var (end, reach) = (BoxAround(camera.ToPixel(goal), half), half / camera.PixelsPerUnit);
            if (!IsFree(BoxAround(begin, reach).With(BoxAround(goal, reach))) || taken.CoversAnything(end)
                || taken.CoversHero(start.With(end)) || taken.CoversFigureOfOther(end, floating.Victim))
            {
                continue;
            }

            at = begin;
            velocity.X *= 1f - BeginsAside;
            return true;
        }

        return false;
    }

    private static Box BoxAround(Vector2 middle, Vector2 half) => new(middle - half, middle + half);

    /// <summary>Whether somebody could write there, too.</summary>
    /// <param name="middle">In the world.</param>
    /// <param name="reach">Half of the room that he needs.</param>
    public bool IsFree(Vector2 middle, Vector2 reach) => IsFree(BoxAround(middle, reach));

    /// <param name="room">In the world.</param>
    private bool IsFree(in Box room)
    {
        foreach (var floating in currentFloatingTexts)
        {
            if (floating.Room.Enlarged(Gap).Overlaps(room))
                return false;
        }

        return true;
    }

    internal void Return(FloatingText floating)
    {
        currentFloatingTexts.Remove(floating);
        floating.Object.Active = false;
        availableFloatingTexts.Return(floating);
    }

    public void ReturnAllFloatingTexts()
    {
        while (currentFloatingTexts.Count > 0)
            Return(currentFloatingTexts[^1]);
    }
}
