using System.Globalization;

namespace Cindervale;

/// <summary>One name, in the colour of its player.</summary>
public sealed class CreatureNameLabel : CinderBehaviour
{
    private const float Faintest = 0.75f; // far from his friend, a hero is found by his name
    public const float DefaultFontSize = 15f;

    // Seconds.
    private const float StaysBelowFeet = 1.2f; // after the friend has left his head
    private const float StaysSmall = 3f; // after they have parted: it changes once in a fight, not all the time
    private const float Patience = 0.25f; // a friend may only leap past
    private const float ReadsCall = 5f; // then he knows it, and sees the side

    private const float SpeedAside = 400f; // pixels per second

    private const float GapBelowFeet = 9f; // pixels, for the tail
    private const float LengthOfTail = 6f; // pixels, as far as it is seen
    private const float AirOverHead = 0.3f; // units

    private static readonly Vector2 margin = new(10f, 4f); // of a text of the usual size
    private static readonly Vector2 badge = new(44f, 33f); // without the name: read from the couch
    private const float LargerOnBadge = 1.65f; // its number, than names
    private static readonly Vector2 sizeOfHeart = new(30f, 27f);
    private const float RoomForHeart = 18f; // pixels; the rest of it stands out

    // Parts of the usual size of whatever is in the picture.
    private const float Smallest = 0.75f; // words can still be read
    private const float SmallestThatIsSought = 0.9f; // without words, or of whoever wants something
    private const float TooSmall = 0.85f; // a name would be wider than two heroes: colour and number say it alone
    private const float LargeAgain = 0.9f;

    private readonly List<ThingHidingLabel> thingsHidingLabel = [];
    private UIRect rect = null!;
    private UIGroup group = null!;
    private UIText text = null!, number = null!;
    private UIImage heart = null!;
    private UIImage background = null!;
    private UIImage arrow = null!;
    private float scale = 1f;
    private Vector2 whole, small; // with and without the name
    private float condensed; // from 0 to 1: only colour and number are left
    private CouchCoopPlayerProfile colors = db.couchCoopPlayerProfile_singleplayer;
    private bool isFar;
    private Vector2 place; // over the head
    private Vector2 outside; // from there to where it would be if the picture were larger
    private float feet; // pixels
    private Vector2 lean; // units
    private Vector2 pointsTo = -Vector2.UnitY; // up, down or to a side
    private readonly Timer nearTimer = new();
    private float wantsElsewhereFor; // seconds
    private float aside; // pixels, beside the names of friends
    private bool isOnFriend;
    private float toldFor; // seconds

    private string name = "";
    private float waited; // seconds at a way out
    private (string? ID, Language? In) wish;

    [Own] public Creature? creature;

    /// <summary>Who calls him from a way out, if it isn't his own name.</summary>
    [Own] public Creature? Caller;

    /// <summary>It says what somebody wants.</summary>
    public bool IsWish => wish.ID != null;

    /// <summary>He needs his friends: if he is outside of it, his name stands at its edge.</summary>
    public bool StaysInPicture => IsWish || game.IsCouchCoop && creature is { IsAlive: false };

    /// <summary>He reads it over his own head: here, the number is enough.</summary>
    public bool IsToldToFriend;

    public bool IsSeen => Object.Active && !isOnFriend;

    public static CreatureNameLabel Make(SceneObject canvas)
    {
        var rect = UIRect.Make("NameLabel", canvas, active: false);
        rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(100f, 24f));
        var label = rect.Object.Add(
            new CreatureNameLabel { rect = rect, group = rect.Object.Add<UIGroup>(), background = Widgets.Image("background", rect, "ui/tag") });
        label.arrow = Widgets.Image("arrow", rect, "ui/tag_tail");
        label.text = Widgets.Label("name", rect, (int)DefaultFontSize);
        label.text.Wraps = false;
        label.number = Widgets.Label("number", rect, (int)DefaultFontSize, tint: Widgets.Ink);
        label.number.Font = UIFont.Bold;
        label.heart = Widgets.Image("heart", rect, "ui/hud_heart");
        label.heart.Object.Add(new HeartbeatThumper { largest = 1.4f });
        label.heart.Object.Active = false;
        return label;
    }

    /// <param name="newName">As it was typed: here it is made harmless.</param>
    public void SetNameLabelText(string newName)
    {
        (name, waited, wish, toldFor) = (newName, 0f, default, 0f);
        Write();
    }

    private void Write()
    {
        text.Text = wish.ID == null ? UIText.Plain(name) : PartyNews.TextFor(wish.ID, "[player_x]", name);
        Fit();
    }

    /// <summary>Friends on one screen leave together: whoever waits for the others at a way out says so.</summary>
    public void TellWish()
    {
        const float Pause = 0.5f; // seconds: those who come together say nothing
        toldFor += Clock.Delta;
        var way = game.IsCouchCoop && (Caller ?? creature) is { IsAlive: true, body: { } body } ? game.dungeonRoom.WayOutAt(body.CenterPointPosition) : null;
        waited = way == null ? 0f : Caller != null ? Pause : waited + Clock.Delta;
        var now = waited < Pause ? default
            : (way!.corridorStruct.HeadsEast ? "Multiplayer_PlayerXWantsToAdvance" : "Multiplayer_PlayerXWantsToGoBack", Language.Current);
        if (now == wish)
            return;
        wish = now;
        Write();
    }

    /// <summary>He lies there, but his heart beats until somebody helps him up.</summary>
    public void AskForHelp()
    {
        if (heart.Object.Active != creature!.IsAlive)
            return;
        heart.Object.Active = !creature.IsAlive;
        Fit();
    }

    public void SetFontSize(float size)
    {
        text.FontSize = (int)MathF.Round(size, MidpointRounding.ToEven);
        number.FontSize = (int)MathF.Round(size * LargerOnBadge, MidpointRounding.ToEven);
        scale = size / DefaultFontSize;
        Fit();
    }

    public void SetColors(CouchCoopPlayerProfile newColors)
    {
        colors = newColors;
        ShowCondensed();
    }

    /// <param name="place">In the party, from 1 on.</param>
    public void SetNumber(int place)
    {
        number.Text = place.ToString(CultureInfo.InvariantCulture);
        ShowCondensed();
    }

    private void Fit()
    {
        float beside = heart.Object.Active ? RoomForHeart * scale : 0f;
        text.Rect.Stretch(new UIEdges(beside, 0f, 0f, 0f));
        number.Rect.Stretch(new UIEdges(beside, 0f, 0f, 0f));
        heart.Rect.Place(new Vector2(0f, 0.5f), new Vector2(beside * 0.5f, 0f), sizeOfHeart * scale).Pivot = new Vector2(0.5f);
        whole = new Vector2(text.PreferredWidth + beside, text.FontSize * 1.2f) + margin * 2f * scale;
        small = badge * scale + new Vector2(beside, 0f);
        rect.Size = Vector2.Lerp(whole, small, condensed);
        PlaceTail();
    }

    /// <summary>To his head or his feet; if he is outside of the picture, to where he is.</summary>
    private void PointAtHero()
    {
        var now = Caller?.body is { } caller ? new Vector2(MathF.Sign(caller.CenterPointPosition.X - creature!.body!.CenterPointPosition.X), 0f)
            : MathF.Abs(outside.X) > Size.X * 0.5f ? new Vector2(MathF.Sign(outside.X), 0f) : IsBelowFeet || outside.Y > 0f ? Vector2.UnitY : -Vector2.UnitY;
        if (now == pointsTo)
            return;
        pointsTo = now;
        PlaceTail();
    }

    private void PlaceTail()
    {
        var tail = arrow.Rect;
        tail.AnchorMin = tail.AnchorMax = (pointsTo + Vector2.One) * 0.5f;
        float toHead = pointsTo.X == 0f ? -aside / Object.LocalScale.X : 0f;
        var size = Caller == null ? new Vector2(20f, 12f) : new Vector2(26f, 20f); // the way he has to go
        (tail.Pivot, tail.SizeDelta, tail.AnchoredPosition) = (new Vector2(0.5f, 1f), size * scale, pointsTo * (-LengthOfTail * scale) + new Vector2(toHead, 0f));
        arrow.Object.LocalAngle = Turn.AngleOf(pointsTo) + 90f; // it is drawn pointing down
    }

    #region Who hides it

    /// <summary>Each reason counts: it is back when all are gone.</summary>
    public void AddThingToHideLabel(ThingHidingLabel thing)
    {
        thingsHidingLabel.Add(thing);
        UpdateVisibility();
    }

    public void RemoveThingToShowLabel(ThingHidingLabel thing)
    {
        thingsHidingLabel.Remove(thing);
        UpdateVisibility();
    }

    public void SetHiddenBy(ThingHidingLabel thing, bool isHidden)
    {
        if (thingsHidingLabel.Contains(thing) == isHidden)
            return;
        if (isHidden)
            AddThingToHideLabel(thing);
        else
            RemoveThingToShowLabel(thing);
    }

    private void UpdateVisibility() => Object.Active = thingsHidingLabel.Count == 0;

    #endregion

    private void ShowCondensed()
    {
        text.Tint = text.Tint.WithAlpha(MathF.Max(0f, 1f - 2f * condensed)); // one after the other, or neither could be read
        number.Tint = number.Tint.WithAlpha(MathF.Max(0f, 2f * condensed - 1f));
        // Light, and of the colour of his outline: in a fight, one looks for both at once.
        background.Tint = arrow.Tint = Color.Blend(colors.creatureLabelBackgroundColor, colors.heroOutlineColor, condensed);
    }

    /// <summary>
    /// It shrinks with its hero, and of whoever stands far off only colour and number are left: a name would hide him and all who strike him. Whoever wants
    /// something keeps his, and whoever has fallen has his heart beside the number.
    /// </summary>
    private void FitDistance()
    {
        const float Duration = 0.2f; // seconds
        float nearness = GameCamera.DefaultSize / game.gameCamera.engineCamera.Size;
        isFar = nearness < (isFar ? LargeAgain : TooSmall);
        bool isNews = IsWish && !IsToldToFriend, isSought = isNews || !creature!.IsAlive;
        float wanted = Caller != null ? (toldFor > ReadsCall || game.fightWatch.IsOn ? 1f : 0f) : (isFar || nearTimer.IsRunning || IsToldToFriend) && !isNews ? 1f : 0f, step = Clock.UnscaledDelta / Duration;
        if (condensed != wanted)
        {
            condensed = Math.Clamp(wanted, condensed - step, condensed + step);
            ShowCondensed();
            rect.Size = Vector2.Lerp(whole, small, condensed);
        }

        Object.LocalScale = new Vector2(Math.Clamp(nearness, float.Lerp(isSought ? SmallestThatIsSought : Smallest, 1f, condensed), 1f));
    }

    public void Follow()
    {
        const float Margin = 12f; // to the edge and to the displays
        RaisedBy = Object.Active ? RaisedBy : 0f;
        if (!Camera.Main.Exists() || creature?.body is not { } body)
            return;
        FitDistance();
        place = body.Object.ActiveInTree ? Camera.Main.ToPixel(body.NameLabelWorldPosition) : new Vector2(-1000f);
        var bounds = body.ColliderBounds;
        feet = Camera.Main.ToPixel(bounds.Min + body.glider.Way).Y;
        var top = (bounds.Max + body.glider.Way).PlusY(bounds.Height * (Camera.Main.SizeOfFigures - 1f));
        place.Y = creature.IsAlive
            ? MathF.Max(place.Y, Camera.Main.ToPixel(top.PlusY(AirOverHead)).Y + Size.Y * 0.5f + LengthOfTail * scale * Object.LocalScale.Y) // it shrinks less than he
            : MathF.Min(place.Y, Camera.Main.ToPixel(top).Y + Size.Y); // he lies there, and whoever helps him stands over him
        if (creature.IsAlive)
            place += LeanOver(body, top.Y);
        var head = place;
        if (StaysInPicture)
        {
            float unit = app.options.uiScale.UpscalePercentage;
            place.X = GameCamera.KeepBetweenSides(place.X / unit, Size.X / unit) * unit;
            // The picture may be with a friend far above or below him.
            float half = Size.Y * 0.5f + Margin * unit, lowest = GameCamera.HeightOfDisplays + half;
            place.Y = Math.Clamp(place.Y, lowest, MathF.Max(lowest, Canvas_ScreenBounds.Seen.Max.Y - half));
        }

        outside = head - place;
        place.X += aside;
        PointAtHero();
        Object.Position = place.PlusY(RaisedBy);
    }

    /// <summary>In a fight, a number goes with his head, wherever he bends, lunges or tumbles, and never lies on it. A name stays calmly over his body.</summary>
    /// <returns>Pixels.</returns>
    private Vector2 LeanOver(CreatureBody body, float top)
    {
        const float Haste = 14f; // of the way that is left, in a second
        var head = body.HeadWithCrest;
        var wished = !game.fightWatch.IsOnOrNear ? Vector2.Zero : new Vector2(head.Centre.X - body.CenterPointPosition.X - body.glider.Way.X, MathF.Max(0f, head.Max.Y + head.Height * (Camera.Main!.SizeOfFigures - 1f) - top - AirOverHead)) * condensed;
        lean = Vector2.Lerp(wished, lean, MathF.Exp(-Haste * Clock.Delta));
        return lean * Camera.Main!.PixelsPerUnit;
    }

    /// <summary>Above its usual place, in pixels.</summary>
    public float RaisedBy { get; private set; }

    private Vector2 Size => rect.Size * Object.LocalScale;

    public Box PixelBox => BoxWhenRaised(RaisedBy);

    public Box BoxWhenRaised(float by) => Box.Around(place.PlusY(by), Size);

    public void Raise(float by)
    {
        RaisedBy = by;
        Object.Position = place.PlusY(by);
    }

    /// <summary>Where it would be without friends.</summary>
    public Vector2 OverHead => place.PlusX(-aside);

    /// <summary>Pixels from there to where the number stands while a friend is seen over him: beside his own head.</summary>
    public Vector2 BesideHead { get; private set; }

    public void StandBesideHead(Vector2 way)
    {
        const float Speed = 800f; // pixels per second
        float step = Speed * Clock.Delta;
        BesideHead = way with { Y = Math.Clamp(way.Y, BesideHead.Y - step, BesideHead.Y + step) };
    }

    /// <summary>With the name, and not only with the number.</summary>
    public float UsualWidth => whole.X * Object.LocalScale.X;

    /// <inheritdoc cref="UsualWidth"/>
    public Box UsualBox => Box.Around(place.PlusY(RaisedBy), whole * Object.LocalScale);

    public float HeightOfHero => creature?.body is { } body ? body.ColliderBounds.Height * Camera.Main!.PixelsPerUnit : 0f;

    /// <param name="by">Pixels.</param>
    /// <param name="isNear">A friend or a danger is so near that there is no room for names.</param>
    public void StandAside(float by, bool isNear)
    {
        if (isNear)
            nearTimer.SetNewDuration(StaysSmall);
        float before = aside, step = SpeedAside * Clock.Delta;
        aside = Math.Clamp(by, aside - step, aside + step);
        if (aside == before)
            return;
        place.X += aside - before;
        PlaceTail();
    }

    public Box BoxBelowFeet => Box.Around(new Vector2(place.X, feet - GapBelowFeet * scale - Size.Y * 0.5f), Size);

    public bool IsBelowFeet { get; private set; }

    /// <returns>Whether it is below his feet now. It does not cross his face on its way.</returns>
    public bool ChooseSide(bool isFreeAbove, bool isFreeBelow)
    {
        bool isFreeHere = IsBelowFeet ? isFreeBelow : isFreeAbove, isFreeThere = IsBelowFeet ? isFreeAbove : isFreeBelow;
        bool hasFallen = creature is { IsAlive: false }, wantsElsewhere = !isFreeHere || IsBelowFeet != hasFallen; // others stand over whoever has fallen
        wantsElsewhereFor = isFreeThere && wantsElsewhere ? wantsElsewhereFor + Clock.Delta : 0f;
        if (wantsElsewhereFor > (isFreeHere && !hasFallen ? StaysBelowFeet : Patience))
        {
            IsBelowFeet = !IsBelowFeet;
            (wantsElsewhereFor, isFreeHere) = (0f, true);
            PointAtHero();
        }

        isOnFriend = !isFreeHere;
        if (IsBelowFeet)
            Raise(BoxBelowFeet.Centre.Y - place.Y);
        return IsBelowFeet;
    }

    /// <param name="raisedBy">Pixels; less than 0 at the upper edge of the picture.</param>
    public void StayOverHead(float raisedBy)
    {
        (IsBelowFeet, isOnFriend, wantsElsewhereFor) = (false, false, 0f);
        PointAtHero();
        Raise(raisedBy);
    }

    /// <summary>Whoever knows the name of a friend still wants to see what hangs over his head. On a friend it would be a lie, and on a foe who burns it would hide him. A number is small, and never faint.</summary>
    public void StepBack() =>
        group.Alpha = HudGround.StepBack(group.Alpha, isOnFriend || HudGround.AttackerIsBehind(PixelBox) ? 0f : condensed == 1f ? 1f : MathF.Max(Faintest, HudGround.AlphaBesideHero(PixelBox)));

    /// <summary>At least one of its corners.</summary>
    public bool IsVisibleOnScreen
    {
        get
        {
            if (!Object.ActiveInTree)
                return false;
            var (middle, half) = (Object.Position, Size * 0.5f);
            var screen = Camera.Main!.PixelSize;
            return middle.X + half.X >= 0f && middle.X - half.X <= screen.X && middle.Y + half.Y >= 0f && middle.Y - half.Y <= screen.Y;
        }
    }

    internal void BecomeIdle()
    {
        (creature, Caller) = (null, null);
        (isFar, isOnFriend, IsBelowFeet, aside, BesideHead, lean) = (false, false, false, 0f, Vector2.Zero, Vector2.Zero);
        thingsHidingLabel.Clear();
        Object.Active = false;
    }
}

public sealed partial class Creature
{
    private CreatureNameLabel? nameLabel;

    /// <summary>Only heroes who do not play alone have one.</summary>
    public CreatureNameLabel? NameLabel => nameLabel is { } label && label.creature == this ? label : null;

    /// <summary>Its player may have another name or colour by now.</summary>
    public void ShowName()
    {
        if (PlayerStruct is not { } owner || !game.currentGameStruct.IsCoop)
            return;
        nameLabel = game.creatureNameCanvas.CreateLabelForCreature(this, owner.name);
        nameLabel.SetNameLabelText(owner.name);
        var colors = ColorOfPlayer;
        nameLabel.SetColors(colors);
        nameLabel.SetNumber(IndexInParty + 1);
        body?.rim?.Color = colors.heroOutlineColor;
        if (owner.IsRemote)
            game.offscreenIndicatorCanvas.ShowCreature(this);
    }

    private int IndexInParty => game.IsCouchCoop && player.Exists() ? game.activeHumanPlayers.IndexOf(player)
        : game.currentGameStruct.netIDDatabase.playerStructs.Values.ToList().IndexOf(PlayerStruct!);

    /// <summary>On a couch the seats decide; online each has one of his own, or that of his place in the party.</summary>
    public CouchCoopPlayerProfile ColorOfPlayer
    {
        get
        {
            if (game.IsCouchCoop && player.Exists())
                return player.CouchCoopProfile;
            if (PlayerStruct is not { } owner)
                return db.couchCoopPlayerProfile_singleplayer;
            return owner.playerColorID != PlayerColorID.Singleplayer_Blue
                ? db.GetCouchCoopPlayerProfile(owner.playerColorID)
                : db.GetCouchCoopPlayerProfile(IndexInParty);
        }
    }
}
