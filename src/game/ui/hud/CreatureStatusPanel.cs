namespace Cindervale;

/// <summary>Tells a player what is good or bad for his creature just now: a row of labels, the latest last.</summary>
public sealed class CreatureStatusPanel : CinderBehaviour
{
    private const float Spacing = 8f;

    private readonly List<CreatureStatusLabel> currentLabels = [];
    private readonly List<CreatureStatusLabel> availableLabels = [];

    private UIRect row = null!;
    private UIGroup group = null!;

    internal bool HasNames { get; private set; } = true;
    public bool IsEmpty => currentLabels.Count == 0;

    /// <summary>How much of a line the signs take without their names, in its own units.</summary>
    public float WidthOfSigns => WidthOf(currentLabels.Count);

    /// <inheritdoc cref="WidthOfSigns"/>
    public static float WidthOf(int signs) => signs * (CreatureStatusLabel.IconSize + Spacing);

    /// <summary>Of what does him harm, that which is worst.</summary>
    public Debuff? Ailment
    {
        get
        {
            Debuff? worst = null;
            foreach (var label in currentLabels)
            {
                if (label is { Debuff.IsBad: true, IsLeaving: false } && worst is not { Stuns: true })
                    worst = label.Debuff;
            }

            return worst;
        }
    }

    public static CreatureStatusPanel Make(UIRect parent)
    {
        var row = UIRect.Make("debuffs", parent);
        row.Object.Add(new UILayoutHorizontal { Spacing = Spacing, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.MiddleLeft });
        row.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        return row.Object.Add(new CreatureStatusPanel { row = row, group = row.Object.Add<UIGroup>() });
    }

    /// <summary>The first one is there before somebody is poisoned.</summary>
    public override void OnCreated() => availableLabels.Add(CreatureStatusLabel.Make(this));

    /// <summary>Below the display of whoever plays alone there may be a fight, or a blade.</summary>
    public void LetFightersBeSeen() =>
        group.Alpha = HudGround.StepBack(group.Alpha, IsEmpty ? 1f : HudGround.AlphaOf(row, new Box(Vector2.Zero, Vector2.One)));

    /// <summary>Labels come and go until they show what the creature has. Called in every frame.</summary>
    /// <param name="isForCouchCoop">Then only the signs are seen: the display says the worst of them after the name.</param>
    public void Show(OrderedMap<DebuffID, Debuff> debuffs, bool isForCouchCoop)
    {
        HasNames = !isForCouchCoop;
        foreach (var label in currentLabels)
        {
            if (!debuffs.TryGetValue(label.Debuff.DebuffID, out var still) || still != label.Debuff)
                label.FadeOut();
        }

        foreach (var debuff in debuffs.Values)
        {
            if (debuff.Stuns && !isForCouchCoop) // whoever plays alone reads it over the room
                continue;
            if (LabelOf(debuff) is { } shown)
                shown.UpdateName();
            else
                CreateLabel(debuff);
        }
    }

    private CreatureStatusLabel? LabelOf(Debuff debuff)
    {
        foreach (var label in currentLabels)
        {
            if (label.Debuff == debuff)
                return label;
        }

        return null;
    }

    private void CreateLabel(Debuff debuff)
    {
        var label = availableLabels.Count > 0 ? availableLabels[^1] : CreatureStatusLabel.Make(this);
        availableLabels.Remove(label);
        label.Object.ChildIndex = Object.ChildCount - 1;
        currentLabels.Add(label);
        label.Begin(debuff);
    }

    internal void ReturnToPool(CreatureStatusLabel label)
    {
        label.Object.Active = false;
        if (!currentLabels.Remove(label))
            return;
        label.Debuff.LetGo();
        availableLabels.Add(label);
    }

    public void ReturnLabelsToPool()
    {
        while (currentLabels.Count > 0)
            ReturnToPool(currentLabels[^1]);
    }
}
