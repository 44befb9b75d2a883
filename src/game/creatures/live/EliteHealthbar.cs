namespace Cindervale;

/// <summary>
/// How an elite fares, right over its hair wherever a blow throws it: in a crowd one sees whose it is. Does not turn with its body.
/// While he threatens it is gone: that is where he raises his weapon. Nor has he one while he waits in the dark: only his eyes are bright there.
/// What a row of blows has taken stays there as one bright piece until the row is over, or has lasted for long: of someone who takes many, a single one is hardly seen.
/// </summary>
public sealed class EliteHealthbar : CinderBehaviour
{
    private const float Width = 2.3f; // units
    private const float Height = 0.31f;
    private const float Margin = 0.06f;
    private const float LeastOfTheLiving = 0.07f; // of its width
    private const float WidthOfMark = 0.1f; // where something will break off him: one sees three parts
    private const float AirAboveHair = 0.25f; // to its middle
    private const float Highest = 0.5f; // above its place, where another one is
    private const float InPicture = 0.15f; // from its edges
    private const float Haste = 12f; // of the way to where its head is now, in a second

    private const float RowLasts = 0.9f, LongestRow = 1.4f; // seconds after its last blow, and after its first one
    private const float Drains = 0.8f; // of its width, in a second

    private static readonly Color black = Color.Hex("#1a0f22e0"), red = Color.Hex("#f0374a"), pale = Color.Hex("#fff0dc");

    private Sprite image_redBar = null!, image_back = null!, image_taken = null!;
    private Sprite[] marks = [];
    private CreatureBody creatureBody = null!;
    private Vector2 way; // from the body's place
    private float alpha = 1f;
    private float left = 1f, leftBeforeRow = 1f; // of its width
    private float struckAt, rowBegunAt; // game time

    public static EliteHealthbar AddTo(CreatureBody body)
    {
        var thing = new SceneObject("EliteHealthbar", body.Object);
        var back = MakeBar("back", thing, black, order: 0);
        Place(back, x: 0f, new Vector2(Width, Height) + new Vector2(2f * Margin));
        var marks = new Sprite[CreatureBody.PartsOfTheGreat - 1];
        for (int i = 0; i < marks.Length; i++)
        {
            marks[i] = MakeBar("mark", thing, black, order: 2);
            Place(marks[i], ((i + 1f) / CreatureBody.PartsOfTheGreat - 0.5f) * Width, new Vector2(WidthOfMark, Height));
        }

        return thing.Add(new EliteHealthbar { image_back = back, image_taken = MakeBar("taken", thing, pale, order: 1), image_redBar = MakeBar("red", thing, red, order: 1), marks = marks });
    }

    private static Sprite MakeBar(string name, SceneObject bar, Color color, int order) =>
        new SceneObject(name, bar)
            .Add(new Sprite { Picture = Pictures.Get("ui/bar_plain"), Tint = color, SortingLayer = SortingLayers.MarksOfFoes, SortingOrder = order }); // before all that he holds, but on no hero

    /// <summary>Pictures of the interface have their pivots in a corner.</summary>
    private static void Place(Sprite bar, float x, Vector2 size)
    {
        bar.Object.LocalScale = size / bar.Picture!.WorldSize;
        bar.Object.LocalPosition = new Vector2(x, 0f) - bar.Picture.Frame.Centre / bar.Picture.Frame.Size * size;
    }

    public void InitEliteHealthbar(CreatureBody body, float percentage)
    {
        creatureBody = body;
        leftBeforeRow = 0f;
        SetPercentage(percentage);
        way = WayToHair;
        Object.Active = true;
        Late();
    }

    /// <summary>From 0 to 1; it drains towards the west, and is only empty once he is dead.</summary>
    public void SetPercentage(float percentage)
    {
        percentage = percentage <= 0f ? 0f : Math.Clamp(percentage, LeastOfTheLiving, 1f);
        if (percentage < left)
        {
            struckAt = Clock.Time;
            if (leftBeforeRow <= left)
                rowBegunAt = struckAt;
        }

        left = percentage;
        Place(image_redBar, (percentage - 1f) * Width * 0.5f, new Vector2(Width * percentage, Height));
        ShowTaken(MathF.Max(leftBeforeRow, left));
    }

    private void ShowTaken(float before)
    {
        leftBeforeRow = before;
        Place(image_taken, (left + before - 1f) * Width * 0.5f, new Vector2(Width * (before - left), Height));
    }

    public override void Late()
    {
        if (!creatureBody.Exists())
            return;
        var (foot, hair) = (creatureBody.Object.Position, WayToHair);
        way = Vector2.Lerp(hair.PlusY(HeightAboveOthers(foot + hair)), way, MathF.Exp(-Haste * Clock.Delta));
        Object.Position = KeptInPicture(foot + way);

        if (leftBeforeRow > left && (Clock.Time - struckAt > RowLasts || Clock.Time - rowBegunAt > LongestRow))
            ShowTaken(MathF.Max(left, leftBeforeRow - Drains * Clock.Delta));

        float before = alpha;
        bool threatens = creatureBody.tell is { Threatens: true } or { StrikesStill: true }, isRead = Clock.Time - struckAt < RowLasts;
        alpha = HudGround.StepBack(alpha, threatens ? 0f : isRead || creatureBody.creature.ai.HasSecond ? 1f : creatureBody.inCrowd is { Waits: true } ? 0f : game.fightWatch.LoudnessAt(Object.Position));
        if (alpha == before)
            return;
        (image_back.Tint, image_redBar.Tint, image_taken.Tint) = (black.WithAlpha(black.A * alpha), red.WithAlpha(alpha), pale.WithAlpha(alpha));
        foreach (var mark in marks)
            mark.Tint = image_back.Tint;
    }

    /// <summary>As long as he is in it.</summary>
    private Vector2 KeptInPicture(Vector2 place)
    {
        if (Camera.Main?.For(creatureBody.CenterPointPosition) is not { View: var view } || !view.Contains(creatureBody.CenterPointPosition))
            return place;
        var half = AreaAt(place).Size * 0.5f + new Vector2(InPicture);
        return Vector2.Min(Vector2.Max(place, view.Min + half), view.Max - half);
    }

    private Vector2 WayToHair
    {
        get
        {
            var place = creatureBody.eliteHealthbarTargetPoint!.Position;
            if (creatureBody.headRenderer is { } head)
            {
                // Heads are round: the corners of a picture that is thrown back stand up, and nothing is drawn there.
                var (half, lean) = (head.Picture!.WorldSize * head.Object.WorldScale * 0.5f, Turn.Direction(head.Object.Angle));
                place = head.WorldBounds.Centre.PlusY(new Vector2(half.X * lean.Y, half.Y * lean.X).Length() + AirAboveHair);
            }

            return place - creatureBody.Object.Position;
        }
    }

    /// <summary>What it covers.</summary>
    public Box Area => AreaAt(Object.Position);

    private static Box AreaAt(Vector2 place) => Box.Around(place, new Vector2(Width, Height) + new Vector2(2f * Margin));

    /// <summary>Whoever came later makes room, so that two never change places.</summary>
    private float HeightAboveOthers(Vector2 place)
    {
        float height = 0f;
        int own = creatureBody.CreatureNetID.ushortValue;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe.NetID.ushortValue < own && foe.body is { eliteHealthbar: { IsRunning: true } other }
                && other.Area.Overlaps(AreaAt(place.PlusY(height))))
            {
                height = other.Object.Position.Y + Height + 3f * Margin - place.Y;
            }
        }

        return MathF.Min(height, Highest);
    }
}
