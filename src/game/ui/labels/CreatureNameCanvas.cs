using System.Globalization;

namespace Cindervale;

/// <summary>The names above heroes who do not play alone.</summary>
public sealed class CreatureNameCanvas : CinderBehaviour
{
    private const float ReachOfWheel = 3f; // units around a hero who chooses a weapon: what he reads then must not be covered

    private readonly FreeList<CreatureNameLabel> availableLabels = new();
    private readonly List<CreatureNameLabel> labels = [];

    /// <summary>Before the HUD camera, which measures in pixels.</summary>
    public override void OnCreated()
    {
        Object.Layer = Layer.UI;
        Object.Add(new UICanvas { SortingLayer = SortingLayers.World, SortingOrder = -1 });
    }

    /// <summary>The one that the creature has already, or a new one.</summary>
    public CreatureNameLabel CreateLabelForCreature(Creature creature, string name)
    {
        if (labels.Find(label => label.creature == creature) is { } existing)
            return existing;
        var label = availableLabels.Take() ?? CreatureNameLabel.Make(Object);
        labels.Add(label);
        label.creature = creature;
        label.SetFontSize(CreatureNameLabel.DefaultFontSize * app.options.uiScale.UpscalePercentage);
        label.SetNameLabelText(name);
        label.Object.Active = true;
        label.Follow();
        return label;
    }

    public override void OnNotice(Notice notice)
    {
        if (notice != Notice.ScreenSizeChanged)
            return;
        foreach (var label in labels)
            label.SetFontSize(CreatureNameLabel.DefaultFontSize * app.options.uiScale.UpscalePercentage);
    }

    public override void Late()
    {
        for (int i = labels.Count - 1; i >= 0; i--)
        {
            var label = labels[i];
            if (label.creature.Exists() && label.creature.body.Exists())
            {
                label.SetHiddenBy(ThingHidingLabel.WeaponWheel, IsInWayOfWheel(label.creature));
                label.TellWish();
                label.AskForHelp();
                label.Follow();
                continue;
            }

            labels.RemoveAt(i);
            label.BecomeIdle();
            availableLabels.Return(label);
        }

        for (int i = 0; i < labels.Count && Camera.Main.Exists(); i++)
        {
            MakeRoomFor(i);
            labels[i].SetHiddenBy(ThingHidingLabel.Prompt, IsBelowPanel(labels[i]) || IsInPrompt(labels[i].creature!));
            labels[i].StepBack();
        }
    }

    /// <summary>Of names, and of what heroes could do there.</summary>
    /// <param name="pixels">Of other words over the room.</param>
    public bool AnyIsIn(in Box pixels)
    {
        foreach (var label in labels)
        {
            if (label.Object.ActiveInTree && label.PixelBox.Overlaps(pixels))
                return true;
        }

        return PromptAt(pixels) != null;
    }

    /// <summary>Below a panel, and above its prompt, there is no room for names. Prompts have their player's colour, too.</summary>
    private static bool IsBelowPanel(CreatureNameLabel label)
    {
        var places = label.BoxWhenRaised(0f).With(label.BoxWhenRaised(label.PixelBox.Height));
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud?.ModifierUIForChest is { IsSeen: true } chest && chest.CurrentGroup.panel.PixelBox.Overlaps(label.PixelBox))
                return true;
            if (player.hud is { interactableTooltip: { IsRead: true } prompt } hud && (hud.ModifierUIForChest is { IsSeen: true } || game.offeringPopup.IsActive)
                && prompt.panel.PixelBox.Overlaps(places))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whoever could help him up reads his name right there, or sees the sign in its place.</summary>
    private static bool IsInPrompt(Creature fallen)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud is { interactableTooltip.IsRead: true, LastInteractableObject: CreatureReviveTrigger trigger } && trigger.Revives(fallen))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Heroes who stand in one place have their names above each other, and above what they could do there. While a friend is over somebody's head, his name is
    /// below his feet. They may jump about: a name never changes sides for a moment only, and rather lies over a friend for so long. It stays with its hero: where
    /// others hold it up, it passes before them.
    /// </summary>
    private void MakeRoomFor(int index)
    {
        const float SinkingSpeed = 240f, RisingSpeed = 900f; // pixels per second
        const float FarthestFromHero = 1.25f; // times its height, above the names and words over his head
        var label = labels[index];
        float before = MathF.Max(0f, label.RaisedBy), height = label.PixelBox.Height;
        float past = FindRoomAbove(index, 0f, pastHeroes: true), pastWords = FindRoomAbove(index, 0f, pastHeroes: false);
        bool hasRoomAbove = past - pastWords <= height && (past == 0f || label.BoxWhenRaised(past).Max.Y <= Canvas_ScreenBounds.Seen.Max.Y);
        var below = label.BoxBelowFeet;
        bool mayBeBelow = below.Min.Y > GameCamera.HeightOfDisplays && below.Max.Y < Canvas_ScreenBounds.Seen.Max.Y
            && FindObstacle(index, below, pastHeroes: false) == null;
        bool hasRoomBelow = mayBeBelow && FindObstacle(index, below, pastHeroes: true) == null;
        if (label.ChooseSide(hasRoomAbove, hasRoomBelow, mayBeBelow))
        {
            label.SetHiddenBy(ThingHidingLabel.OtherHero, false);
            return;
        }

        float raised = FindRoomAbove(index, MathF.Max(0f, before - SinkingSpeed * Clock.Delta), pastHeroes: !(hasRoomBelow && label.IsPatient));
        float farthest = pastWords + FarthestFromHero * height;
        if (raised > farthest)
            raised = MathF.Max(pastWords, MathF.Min(farthest, before) - RisingSpeed * Clock.Delta);
        label.SetHiddenBy(ThingHidingLabel.OtherHero, label.BoxWhenRaised(raised).Max.Y > Canvas_ScreenBounds.Seen.Max.Y && raised > 0f);
        float eased = MathF.Min(raised, before + RisingSpeed * Clock.Delta);
        label.Raise(PromptAt(label.BoxWhenRaised(eased)) == null ? eased : raised); // prompts come at once, and lie before it
    }

    /// <returns>How far it has to be raised, at least as far as it is.</returns>
    private float FindRoomAbove(int index, float raised, bool pastHeroes)
    {
        const float Gap = 4f; // pixels
        for (int tries = 0; tries <= 3 * labels.Count && FindObstacle(index, labels[index].BoxWhenRaised(raised), pastHeroes) is { } top; tries++)
            raised += top + Gap - labels[index].BoxWhenRaised(raised).Min.Y;
        return raised;
    }

    /// <returns>The upper edge of what is in the way.</returns>
    private float? FindObstacle(int index, in Box wished, bool pastHeroes)
    {
        for (int i = 0; i < labels.Count; i++)
        {
            if (i == index || labels[i].creature?.body is not { Object.ActiveInTree: true } body)
                continue;
            var bounds = body.ColliderBounds;
            var hero = new Box(Camera.Main!.ToPixel(bounds.Min), Camera.Main.ToPixel(bounds.Max));
            if (pastHeroes && hero.Overlaps(wished))
                return hero.Max.Y;
            if (i < index && labels[i].Object.Active && labels[i].PixelBox is var other && other.Overlaps(wished))
                return other.Max.Y;
        }

        return PromptAt(wished);
    }

    private static float? PromptAt(in Box place)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud?.interactableTooltip is { IsRead: true } prompt && prompt.panel.PixelBox is var words && words.Overlaps(place))
                return words.Max.Y;
        }

        return null;
    }

    /// <summary>Where nobody stands any more, there is nothing to be read either.</summary>
    private static bool IsInWayOfWheel(Creature creature)
    {
        if (!game.currentGameStruct.AnyPlayerCreatureStands)
            return true;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { WeaponWheelIsShowing: true, body: { } body } chooser && body.Exists() &&
                (chooser == creature || Vector2.Distance(body.CenterPointPosition, creature.body!.CenterPointPosition) <= ReachOfWheel))
            {
                return true;
            }
        }

        return false;
    }
}

/// <summary>One name, in the colour of its player.</summary>
public sealed class CreatureNameLabel : CinderBehaviour
{
    private const float Faintest = 0.75f; // far from his friend, a hero is found by his name
    public const float DefaultFontSize = 15f;

    // Seconds.
    private const float StaysBelowFeet = 1.2f; // after the friend has left his head
    private const float StaysOnSide = 1.5f; // or one would look for it again and again
    private const float Patience = 0.25f;

    private const float GapBelowFeet = 9f; // pixels, for the tail
    private const float LengthOfTail = 6f; // pixels, as far as it is seen
    private const float AirOverHead = 0.3f; // units

    private static readonly Vector2 margin = new(10f, 4f); // of a text of the usual size
    private static readonly Vector2 badge = new(30f, 22f); // without the name
    private static readonly Vector2 sizeOfHeart = new(30f, 27f);
    private const float RoomForHeart = 18f; // pixels; the rest of it stands out

    // Parts of the usual size of whatever is in the picture.
    private const float Smallest = 0.75f; // words can still be read
    private const float SmallestThatIsSought = 0.9f; // without words, or of whoever wants something
    private const float TooSmall = 0.7f; // a name would be wider than two heroes: colour and number say it alone
    private const float LargeAgain = 0.76f;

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
    private bool isFar;
    private Vector2 place; // over the head
    private Vector2 outside; // from there to where it would be if the picture were larger
    private float feet; // pixels
    private Vector2 pointsTo = -Vector2.UnitY; // up, down or to a side
    private readonly Timer belowTimer = new(), sideTimer = new();
    private float takenFor; // seconds: a friend is where it stands

    private string name = "";
    private float waited; // seconds at a way out
    private (string? ID, Language? In) wish;

    [Own] public Creature? creature;

    public static CreatureNameLabel Make(SceneObject canvas)
    {
        var rect = UIRect.Make("NameLabel", canvas, active: false);
        rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(100f, 24f));
        var label = rect.Object.Add(
            new CreatureNameLabel { rect = rect, group = rect.Object.Add<UIGroup>(), background = Widgets.Image("background", rect, "ui/tag") });
        label.arrow = Widgets.Image("arrow", rect, "ui/tag_tail");
        label.text = Widgets.Label("name", rect, (int)DefaultFontSize);
        label.text.Wraps = false;
        label.number = Widgets.Label("number", rect, (int)DefaultFontSize);
        label.heart = Widgets.Image("heart", rect, "ui/hud_heart");
        label.heart.Object.Add(new HeartbeatThumper { largest = 1.4f });
        label.heart.Object.Active = false;
        return label;
    }

    /// <param name="newName">As it was typed: here it is made harmless.</param>
    public void SetNameLabelText(string newName)
    {
        (name, waited, wish) = (newName, 0f, default);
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
        var way = game.IsCouchCoop && creature is { IsAlive: true, body: { } body } ? game.dungeonRoom.WayOutAt(body.CenterPointPosition) : null;
        waited = way == null ? 0f : waited + Clock.Delta;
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
        text.FontSize = number.FontSize = (int)MathF.Round(size, MidpointRounding.ToEven);
        scale = size / DefaultFontSize;
        Fit();
    }

    public void SetBackgroundColor(Color color) => background.Tint = arrow.Tint = color;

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
        var now = MathF.Abs(outside.X) > Size.X * 0.5f ? new Vector2(MathF.Sign(outside.X), 0f) : IsBelowFeet || outside.Y > 0f ? Vector2.UnitY : -Vector2.UnitY;
        if (now == pointsTo)
            return;
        pointsTo = now;
        PlaceTail();
    }

    private void PlaceTail()
    {
        var tail = arrow.Rect;
        tail.AnchorMin = tail.AnchorMax = (pointsTo + Vector2.One) * 0.5f;
        (tail.Pivot, tail.SizeDelta, tail.AnchoredPosition) = (new Vector2(0.5f, 1f), new Vector2(20f, 12f) * scale, pointsTo * (-LengthOfTail * scale));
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
        text.Tint = text.Tint.WithAlpha(1f - condensed);
        number.Tint = text.Tint.WithAlpha(condensed);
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
        bool isNews = wish.ID != null, isSought = isNews || !creature!.IsAlive;
        float wanted = isFar && !isNews ? 1f : 0f, step = Clock.UnscaledDelta / Duration;
        if (condensed != wanted)
        {
            condensed = Math.Clamp(wanted, condensed - step, condensed + step);
            ShowCondensed();
            rect.Size = Vector2.Lerp(whole, small, condensed);
        }

        Object.LocalScale = new Vector2(Math.Clamp(nearness, float.Lerp(isSought ? SmallestThatIsSought : Smallest, SmallestThatIsSought, condensed), 1f));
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
        var head = place;
        if (wish.ID != null || game.IsCouchCoop && !creature.IsAlive) // he needs his friends
        {
            float unit = app.options.uiScale.UpscalePercentage;
            place.X = GameCamera.KeepBetweenSides(place.X / unit, Size.X / unit) * unit;
            // The picture may be with a friend far above or below him.
            float half = Size.Y * 0.5f + Margin * unit, lowest = GameCamera.HeightOfDisplays + half;
            place.Y = Math.Clamp(place.Y, lowest, MathF.Max(lowest, Canvas_ScreenBounds.Seen.Max.Y - half));
        }

        outside = head - place;
        PointAtHero();
        Object.Position = place.PlusY(RaisedBy);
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

    public Box BoxBelowFeet => Box.Around(new Vector2(place.X, feet - GapBelowFeet * scale - Size.Y * 0.5f), Size);

    public bool IsBelowFeet { get; private set; }

    /// <summary>A friend may only leap past, and the name has just been elsewhere.</summary>
    public bool IsPatient => takenFor < Patience || sideTimer.IsRunning;

    /// <param name="mayBeBelow">If need be, over a friend.</param>
    /// <returns>Whether it is below his feet now. It does not cross his face on its way.</returns>
    public bool ChooseSide(bool hasRoomAbove, bool hasRoomBelow, bool mayBeBelow)
    {
        takenFor = (IsBelowFeet ? hasRoomBelow : hasRoomAbove) ? 0f : takenFor + Clock.Delta;
        if (!hasRoomAbove)
            belowTimer.SetNewDuration(StaysBelowFeet);
        bool isBelow = creature is { IsAlive: false } ? hasRoomBelow || mayBeBelow && !hasRoomAbove // others stand over him
            : IsBelowFeet ? mayBeBelow && (sideTimer.IsRunning || belowTimer.IsRunning && (IsPatient || !hasRoomAbove))
            : hasRoomBelow && !IsPatient;
        if (isBelow != IsBelowFeet)
        {
            IsBelowFeet = isBelow;
            takenFor = 0f;
            sideTimer.SetNewDuration(StaysOnSide);
            PointAtHero();
        }

        if (isBelow)
            Raise(BoxBelowFeet.Centre.Y - place.Y);
        return isBelow;
    }

    /// <summary>Whoever knows the name of a friend still wants to see what hangs over his head.</summary>
    public void StepBack() => group.Alpha = HudGround.StepBack(group.Alpha, MathF.Max(Faintest, HudGround.AlphaBesideHero(PixelBox)));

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
        creature = null;
        isFar = false;
        thingsHidingLabel.Clear();
        Object.Active = false;
    }
}

public sealed partial class Game
{
    /// <summary>Who is who.</summary>
    public CreatureNameCanvas creatureNameCanvas = null!;

    /// <summary>Where friends are whom nobody sees here.</summary>
    public OffscreenIndicatorCanvas offscreenIndicatorCanvas = null!;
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
        nameLabel.SetBackgroundColor(colors.creatureLabelBackgroundColor);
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
