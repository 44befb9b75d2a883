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
                label.Follow();
                continue;
            }

            labels.RemoveAt(i);
            label.BecomeIdle();
            availableLabels.Return(label);
        }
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
    public const float DefaultFontSize = 15f;

    private static readonly Vector2 margin = new(10f, 4f); // of a text of the usual size

    private readonly List<ThingHidingLabel> thingsHidingLabel = [];
    private UIRect rect = null!;
    private UIText text = null!;
    private UIImage background = null!;
    private UIImage arrow = null!;
    private float scale = 1f;

    public Shaker shaker = null!;

    [Own] public Creature? creature;

    public static CreatureNameLabel Make(SceneObject canvas)
    {
        var rect = UIRect.Make("NameLabel", canvas, active: false);
        rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(100f, 24f));
        var shaken = UIRect.Make("shaken", rect).Stretch();
        var label = rect.Object.Add(new CreatureNameLabel { rect = rect, background = Widgets.Image("background", shaken, "ui/tag") });
        label.shaker = shaken.Object.Add(new Shaker { maxAmount = 3f });
        label.arrow = Widgets.Image("arrow", shaken, "ui/tag_tail");
        label.text = Widgets.Label("name", shaken, (int)DefaultFontSize);
        label.text.Wraps = false;
        return label;
    }

    /// <param name="name">As it was typed: here it is made harmless.</param>
    public void SetNameLabelText(string name)
    {
        text.Text = UIText.Plain(name);
        Fit();
    }

    public void SetFontSize(float size)
    {
        text.FontSize = (int)MathF.Round(size, MidpointRounding.ToEven);
        scale = size / DefaultFontSize;
        Fit();
    }

    public void SetBackgroundColor(Color color) => background.Tint = arrow.Tint = color;

    private void Fit()
    {
        rect.Size = new Vector2(text.PreferredWidth, text.FontSize * 1.2f) + margin * 2f * scale;
        arrow.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, -6f * scale), new Vector2(20f, 12f) * scale);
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

    public void Follow()
    {
        if (Camera.Main.Exists() && creature?.body is { } body)
            Object.Position = body.Object.ActiveInTree ? Camera.Main.ToPixel(body.NameLabelWorldPosition) : new Vector2(-1000f);
    }

    /// <summary>At least one of its corners.</summary>
    public bool IsVisibleOnScreen
    {
        get
        {
            if (!Object.ActiveInTree)
                return false;
            var (middle, half) = (Object.Position, rect.Size * 0.5f);
            var screen = Camera.Main!.PixelSize;
            return middle.X + half.X >= 0f && middle.X - half.X <= screen.X && middle.Y + half.Y >= 0f && middle.Y - half.Y <= screen.Y;
        }
    }

    internal void BecomeIdle()
    {
        creature = null;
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
        nameLabel.SetBackgroundColor(ColorOfPlayer.creatureLabelBackgroundColor);
        if (owner.IsRemote)
            game.offscreenIndicatorCanvas.ShowCreature(this);
    }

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
                : db.GetCouchCoopPlayerProfile(game.currentGameStruct.netIDDatabase.playerStructs.Values.ToList().IndexOf(owner));
        }
    }
}
