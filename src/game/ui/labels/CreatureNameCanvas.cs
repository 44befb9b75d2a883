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
        return labels.Find(label => label.creature == creature && label.Caller == null) ?? Add(creature, caller: null, name);
    }

    private CreatureNameLabel Add(Creature creature, Creature? caller, string name)
    {
        var label = availableLabels.Take() ?? CreatureNameLabel.Make(Object);
        labels.Add(label);
        (label.creature, label.Caller) = (creature, caller);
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
        CallFriends();
        for (int i = labels.Count - 1; i >= 0; i--)
        {
            var label = labels[i];
            if (label.creature.Exists() && label.creature.body.Exists() && (label.Caller == null || IsAwaited(label.creature, label.Caller, isCalled: true)))
            {
                label.SetHiddenBy(ThingHidingLabel.WeaponWheel, IsInWayOfWheel(label.creature));
                label.TellWish();
                label.IsToldToFriend = label.Caller == null && CallsSomebody(label.creature);
                label.AskForHelp();
                label.Follow();
                continue;
            }

            labels.RemoveAt(i);
            label.BecomeIdle();
            availableLabels.Return(label);
        }

        if (!Camera.Main.Exists())
            return;
        foreach (var label in labels)
            label.StandBesideHead(game.fightWatch.IsOnOrNear && label is { IsWish: false, Caller: null } ? FindWayBesideHead(label) : Vector2.Zero);
        for (int i = 0; i < labels.Count; i++)
            StandBesideFriends(i);
        for (int i = 0; i < labels.Count; i++)
        {
            MakeRoomFor(i);
            labels[i].SetHiddenBy(ThingHidingLabel.Prompt, IsBelowPanel(labels[i]) || IsInPrompt(labels[i].creature!));
            labels[i].StepBack();
        }
    }

    /// <summary>Whoever is awaited at a way out that he doesn't see reads it over his own head, with the side to which he has to go.</summary>
    private void CallFriends()
    {
        for (int i = 0; game.IsCouchCoop && i < labels.Count; i++)
        {
            if (labels[i] is not { Caller: null, IsWish: true, creature: { } caller })
                continue;
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.creature is not { } friend || IsCalled(friend, caller) || !IsAwaited(friend, caller, isCalled: false))
                    continue;
                var call = Add(friend, caller, caller.PlayerStruct?.name ?? "");
                call.SetColors(caller.ColorOfPlayer);
                call.SetNumber(game.activeHumanPlayers.IndexOf(caller.player!) + 1);
            }
        }
    }

    private bool IsCalled(Creature friend, Creature caller)
    {
        foreach (var label in labels)
        {
            if (label.creature == friend && label.Caller == caller)
                return true;
        }

        return false;
    }

    private bool CallsSomebody(Creature caller)
    {
        foreach (var label in labels)
        {
            if (label.Caller == caller)
                return true;
        }

        return false;
    }

    private static bool IsAwaited(Creature friend, Creature caller, bool isCalled)
    {
        const float Inside = 60f; // pixels: the picture moves a little to and fro
        return friend is { IsAlive: true, body: { } body } && caller is { IsAlive: true, body: { } waiting } && friend != caller && body.Exists() && waiting.Exists()
            && game.dungeonRoom.LeadsOut(waiting.CenterPointPosition) && !game.dungeonRoom.LeadsOut(body.CenterPointPosition)
            && !IsInPicture(waiting, isCalled ? Inside : 0f);
    }

    private static bool IsInPicture(CreatureBody body, float margin) => body.IsWithinScreenMargin(margin, checkCentre: true)
        && Camera.Main!.ToPixel(body.CenterPointPosition).Y > GameCamera.HeightOfDisplays + margin;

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
    /// Heroes who are near each other, or in a fight, have no room for names, and only colour and number over their heads: side by side, in the order in which they stand.
    /// </summary>
    private void StandBesideFriends(int index)
    {
        const float Gap = 3f, Air = 12f, KeepsSide = 20f; // pixels
        var label = labels[index];
        float aside = label.BesideHead.X;
        bool isNear = game.fightWatch.IsOnOrNear || HudGround.DangerIsIn(label.UsualBox);
        for (int i = 0; i < labels.Count; i++)
        {
            var other = labels[i];
            if (i == index || label.Caller != null || other.Caller != null || !other.Object.Active)
                continue;
            var way = other.OverHead + other.BesideHead - label.OverHead - label.BesideHead;
            isNear |= MathF.Abs(way.X) < (label.UsualWidth + other.UsualWidth) * 0.5f + Air && MathF.Abs(way.Y) < label.HeightOfHero + 2f * label.PixelBox.Height;
            float toOther = MathF.Abs(way.X) > KeepsSide ? way.X : other.PixelBox.Centre.X - label.PixelBox.Centre.X;
            float side = toOther < 0f || toOther == 0f && i < index ? 1f : -1f;
            float missing = (label.PixelBox.Width + other.PixelBox.Width) * 0.5f + Gap + way.X * side;
            if (missing > 0f && MathF.Abs(way.Y) < label.PixelBox.Height && !label.IsWish && !other.IsWish)
                aside += missing * 0.5f * side;
        }

        if (isNear && !label.IsWish && label.Caller == null)
            aside += WayOffFriends(label, aside);
        label.StandAside(aside, isNear);
    }

    /// <summary>What lies on a friend seems to be his: it steps off his head, if that is a small step.</summary>
    /// <param name="aside">Pixels, for the numbers of friends.</param>
    private float WayOffFriends(CreatureNameLabel label, float aside)
    {
        var place = Box.Around(label.OverHead.PlusX(aside).PlusY(label.BesideHead.Y), label.PixelBox.Size);
        foreach (var other in labels)
        {
            if (HeadOfFriend(label, other) is { } head && head.Overlaps(place) && WayOff(head, place) is var way && MathF.Abs(way) <= MostAside(label))
                return way;
        }

        return 0f;
    }

    /// <summary>Whoever has a friend over his head has his number beside it, on the side away from him: over both heads it would seem to be his friend's.</summary>
    /// <returns>Pixels from its usual place; none if that is free.</returns>
    private Vector2 FindWayBesideHead(CreatureNameLabel label)
    {
        const float Stays = 10f; // pixels: it doesn't come and go with each step
        if (label.creature?.body is not { } body)
            return Vector2.Zero;
        var place = Box.Around(label.OverHead, label.PixelBox.Size);
        float side = MathF.Sign(label.BesideHead.X);
        foreach (var other in labels)
        {
            if (HeadOfFriend(label, other) is not { } friend || !friend.Enlarged(side == 0f ? 0f : Stays).Overlaps(place) || side == 0f && MathF.Abs(WayOff(friend, place)) <= MostAside(label))
                continue;
            var head = HeadOf(body);
            if (side == 0f)
                side = friend.Centre.X > head.Centre.X ? -1f : 1f;
            return head.Centre.PlusX(side * (head.Width + place.Width) * 0.5f) - label.OverHead;
        }

        return Vector2.Zero;
    }

    private static float MostAside(CreatureNameLabel label) => label.PixelBox.Width * 0.5f;

    private static float WayOff(in Box head, in Box place) => place.Centre.X < head.Centre.X ? head.Min.X - place.Max.X : head.Max.X - place.Min.X;

    private static Box? HeadOfFriend(CreatureNameLabel label, CreatureNameLabel other)
    {
        const float Fur = 6f; // pixels that it may cover
        if (other.creature == label.creature || other.creature?.body is not { Object.ActiveInTree: true } body)
            return null;
        return HeadOf(body).Enlarged(-Fur);
    }

    /// <summary>In pixels.</summary>
    private static Box HeadOf(CreatureBody body) => new(Camera.Main!.ToPixel(body.HeadWithCrest.Min), Camera.Main.ToPixel(body.HeadWithCrest.Max));

    /// <summary>
    /// A name stands right over the head of its hero, and above what he could do there. While a friend is in that place, it is below his feet; and where it would lie on a
    /// friend, as for a moment while one leaps past the other, it isn't seen. In a fight he looks for himself where he always is: the number stays over his head, beside
    /// whoever is there.
    /// </summary>
    private void MakeRoomFor(int index)
    {
        const float FarthestFromHero = 2.4f; // times its height
        const float SinkingSpeed = 600f, RisingSpeed = 200f; // pixels per second
        var label = labels[index];
        float height = label.PixelBox.Height;
        if (game.fightWatch.IsOnOrNear && label is { IsWish: false, Caller: null, creature.IsAlive: true })
        {
            var usual = label.BoxWhenRaised(0f); // beside those of friends
            float raised = PromptAt(usual) is { } top ? top - usual.Min.Y : 0f, step = RisingSpeed * Clock.Delta;
            if (!label.IsBelowFeet) // most prompts are gone before it gets there: whoever fights only leaps past a chest
                raised = Math.Clamp(raised, label.RaisedBy - step, label.RaisedBy + step);
            if (label.BesideHead.Y != 0f)
                raised = label.BesideHead.Y;
            label.StayOverHead(Math.Clamp(raised, -FarthestFromHero * height, MathF.Max(-FarthestFromHero * height, Canvas_ScreenBounds.Seen.Max.Y - usual.Max.Y)));
            return;
        }

        float least = FindRoomAbove(index, 0f);
        var (above, below) = (label.BoxWhenRaised(least), label.BoxBelowFeet);
        bool isFreeAbove = least <= FarthestFromHero * height && above.Max.Y <= Canvas_ScreenBounds.Seen.Max.Y && !IsOnFriend(label, above);
        bool isFreeBelow = below.Min.Y > GameCamera.HeightOfDisplays && below.Max.Y < Canvas_ScreenBounds.Seen.Max.Y && FindObstacle(index, below) == null
            && !IsOnFriend(label, below);
        if (!label.ChooseSide(isFreeAbove, isFreeBelow))
            label.Raise(MathF.Min(FarthestFromHero * height, FindRoomAbove(index, MathF.Max(0f, label.RaisedBy - SinkingSpeed * Clock.Delta))));
    }

    private bool IsOnFriend(CreatureNameLabel label, in Box place)
    {
        const float Fur = 4f; // pixels that it may cover
        foreach (var other in labels)
        {
            if (other.creature == label.creature || other.creature?.body is not { Object.ActiveInTree: true } body)
                continue;
            var bounds = body.ColliderBounds;
            if (new Box(Camera.Main!.ToPixel(bounds.Min), Camera.Main.ToPixel(bounds.Max)).Enlarged(-Fur).Overlaps(place))
                return true;
        }

        return false;
    }

    /// <returns>How far it has to be raised, at least as far as it is.</returns>
    private float FindRoomAbove(int index, float raised)
    {
        const float Gap = 4f; // pixels
        for (int tries = 0; tries <= 2 * labels.Count && FindObstacle(index, labels[index].BoxWhenRaised(raised)) is { } top; tries++)
            raised += top + Gap - labels[index].BoxWhenRaised(raised).Min.Y;
        return raised;
    }

    /// <returns>The upper edge of what is in the way.</returns>
    private float? FindObstacle(int index, in Box wished)
    {
        for (int i = 0; i < index; i++)
        {
            if (labels[i].IsSeen && labels[i].PixelBox is var other && other.Overlaps(wished))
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

public sealed partial class Game
{
    /// <summary>Who is who.</summary>
    public CreatureNameCanvas creatureNameCanvas = null!;

    /// <summary>Where friends are whom nobody sees here.</summary>
    public OffscreenIndicatorCanvas offscreenIndicatorCanvas = null!;
}
