namespace Cindervale;

/// <summary>
/// A crosshair on whom a hero's weapon will strike, where it could be somebody else. What he loses is written above him, and says the same. If that stroke will
/// leap back to the hero, it is a burning bolt above him that points to the hero.
/// </summary>
public sealed class HunterMark : CinderBehaviour
{
    private const float PopDuration = 0.175f; // seconds
    private const float PopSize = 1.4f;
    private const float SizeOfMany = 0.6f; // a volley that reaches a whole crowd must not hide it
    private const float AlphaOnOther = 0.4f;

    private const float BelowFace = 0.35f; // units, from his middle
    private const float OtherBegins = 2.5f; // units by which somebody else may be further away, and yet be meant

    // Of the bolt: units above the point where exclamations stand.
    private const float RegularYOffset = -0.1f;
    private const float IndicatorOffset = 0.5f;
    private const float ExclamationOffset = 1.15f;
    private const float AboveBar = 0.45f; // of an elite

    private readonly Timer timer = new();
    private HunterMarkSystem? parentSystem;
    private Sprite look = null!;
    private Picture forward = null!, back = null!;

    [Own] public Creature? targetCreature;

    public static HunterMark Take(HunterMarkSystem system, Creature target)
    {
        var mark = game.availableHunterMarks.Take() ?? Make();
        (mark.parentSystem, mark.targetCreature) = (system, target);
        mark.timer.SetNewDuration(PopDuration);
        mark.Object.Active = true;
        mark.Late();
        return mark;
    }

    private static HunterMark Make()
    {
        var thing = new SceneObject("HunterMark", game.hunterMarkContainer, active: false);
        var mark = new HunterMark { forward = Pictures.Get("fx/hunter_mark"), back = Pictures.Get("fx/hunter_mark_back") };
        mark.look = thing.Add(new Sprite { Picture = mark.forward, SortingLayer = SortingLayers.MarksOfFoes });
        return thing.Add(mark);
    }

    // After everybody has moved, or it would lag behind its victim.
    public override void Late()
    {
        if (!targetCreature.Exists() || targetCreature.body is not { } body || !body.Exists() || !parentSystem.Exists() || !parentSystem.creature.IsAlive)
        {
            parentSystem?.Forget(this);
            ReturnToPool();
            return;
        }

        var (owner, weapon) = (parentSystem.creature, parentSystem.creature.CurrentWeapon);
        var next = weapon?.hunterMarkAoeModule?.nextTarget;
        bool isOneOfMany = parentSystem.HasManyMarks && next == null;
        bool isMeant = next == null || next == targetCreature;
        bool leapsBack = weapon is LightningOrb orb && orb.IsTooNear(targetCreature);
        bool isSeen = isMeant && (leapsBack || CouldBeAnother(owner, body) && !game.floatingTextFactory.TellsLossOf(targetCreature.NetID));
        if (isSeen && !look.Enabled)
            timer.SetNewDuration(PopDuration);
        look.Enabled = isSeen;
        look.Picture = leapsBack ? back : forward;
        look.SortingLayer = leapsBack ? SortingLayers.WorldMarks : SortingLayers.MarksOfFoes;
        look.FlipX = leapsBack && owner.body is { } caster && caster.CenterPointPosition.X > body.CenterPointPosition.X;
        Object.Position = leapsBack ? PlaceAbove(body) : body.CenterPointPosition.PlusY(-BelowFace);
        look.Tint = leapsBack ? Color.White
            : owner.SoulColors.soulColor_body.WithAlpha(isOneOfMany ? game.fightWatch.LoudnessAt(Object.Position) : isSeen && LiesOnOther ? AlphaOnOther : 1f);
        Object.LocalScale = new Vector2(float.Lerp(PopSize, 1f, timer.PercentageDoneSmoothStep) * (isOneOfMany ? SizeOfMany : 1f));
    }

    /// <summary>In a heap, the air above one is the face of the next.</summary>
    private bool LiesOnOther
    {
        get
        {
            var (middle, half) = (Camera.Main!.ToPixel(Object.Position), look.Picture!.WorldSize * (0.5f * Camera.Main.PixelsPerUnit));
            return game.floatingTextFactory.TakenNow.CoversFigureOfOther(new Box(middle - half, middle + half), targetCreature!.NetID);
        }
    }

    private static bool CouldBeAnother(Creature hero, CreatureBody target)
    {
        if (hero.body is not { CenterPointPosition: var from })
            return false;
        float within = Vector2.Distance(target.CenterPointPosition, from) + OtherBegins;
        foreach (var foe in hero.OpposingFaction!.creaturesOnScreen)
        {
            if (foe.Exists() && foe is { IsAlive: true, body: { } other } && other != target && other.Exists() && Vector2.Distance(other.CenterPointPosition, from) < within)
                return true;
        }

        return false;
    }

    private static Vector2 PlaceAbove(CreatureBody body)
    {
        float offset = body.ShowsExclamation ? ExclamationOffset : body.IsShownAsStunned ? IndicatorOffset : 0f;
        var place = body.ExclamationPointPosition.PlusY(RegularYOffset + offset);
        return body.eliteHealthbar is { IsRunning: true } bar ? place with { Y = MathF.Max(place.Y, bar.Object.Position.Y + AboveBar) } : place;
    }

    public void ReturnToPool()
    {
        targetCreature = null;
        parentSystem = null;
        Object.Active = false;
        game.availableHunterMarks.Return(this);
    }
}

public sealed partial class Game
{
    internal readonly FreeList<HunterMark> availableHunterMarks = new();

    internal SceneObject hunterMarkContainer => field ??= new SceneObject("HunterMarks", Object);
}
