namespace Cindervale;

/// <summary>Floats above somebody whom a hero's weapon will strike.</summary>
public sealed class HunterMark : CinderBehaviour
{
    public const string Aim = "fx/hunter_mark", Blade = "fx/blade_mark";

    private const float PopDuration = 0.175f; // seconds
    private const float PopSize = 1.4f;
    private const float SizeOfMany = 0.6f; // a blade that reaches a whole crowd must not hide it
    private const float FaintnessOfMany = 0.4f; // beside the one to whom it leads next

    // Units above the point where exclamations stand.
    private const float RegularYOffset = -0.1f;
    private const float IndicatorOffset = 0.5f;
    private const float ExclamationOffset = 1.15f;

    private readonly Timer timer = new();
    private HunterMarkSystem? parentSystem;
    private Sprite look = null!;
    private SpriteRim rim = null!;

    [Own] public Creature? targetCreature;

    public static HunterMark Take(HunterMarkSystem system, Creature target, string picture)
    {
        var mark = game.availableHunterMarks.Take() ?? Make();
        (mark.parentSystem, mark.targetCreature) = (system, target);
        mark.look.Picture = Pictures.Get(picture);
        mark.rim.Enabled = false;
        mark.timer.SetNewDuration(PopDuration);
        mark.Object.Active = true;
        mark.Late();
        return mark;
    }

    private static HunterMark Make()
    {
        var thing = new SceneObject("HunterMark", game.hunterMarkContainer, active: false);
        var look = thing.Add(new Sprite { SortingLayer = SortingLayers.WorldMarks });
        var rim = CreatureTellProfile.Red.AddRim(thing, SortingLayers.WorldMarks);
        return thing.Add(new HunterMark { look = look, rim = rim });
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
        bool burns = weapon != null && weapon.IsTooNear(targetCreature);
        var next = weapon?.hunterMarkAoeModule?.nextTarget;
        bool isOneOfMany = parentSystem.HasManyMarks && next != targetCreature;
        var color = burns ? CreatureTellProfile.Red.glowColor : owner.SoulColors.soulColor_body;
        look.Tint = color.WithAlpha(isOneOfMany && next != null ? FaintnessOfMany : 1f);
        look.Enabled = !(isOneOfMany && (body.HasExclamation || body.IsShownAsStunned)); // one sign above a head is enough
        ShowDanger(burns && look.Enabled);
        float offset = body.HasExclamation ? ExclamationOffset : body.IsShownAsStunned ? IndicatorOffset : 0f;
        Object.Position = body.ExclamationPointPosition.PlusY(RegularYOffset + offset);
        Object.LocalScale = new Vector2(float.Lerp(PopSize, 1f, timer.PercentageDoneSmoothStep) * (isOneOfMany ? SizeOfMany : 1f));
    }

    /// <summary>It burns, and pops up anew, while the blow would also strike whoever aims.</summary>
    private void ShowDanger(bool burns)
    {
        if (burns && !rim.Enabled)
            timer.SetNewDuration(PopDuration);
        rim.Enabled = burns;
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
