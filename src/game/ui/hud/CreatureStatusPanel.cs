/*
 * Keeps a row of labels in step with a creature's debuffs. Show compares both in each call: labels
 * whose debuff is gone start to fade, and debuffs without a label get one. A fading label stays in
 * currentLabels until its animation calls ReturnToPool, which moves it to availableLabels for the
 * next debuff.
 */
namespace Cindervale;

/// <summary>Tells a player what is good or bad for his creature just now: a row of labels, the latest last.</summary>
public sealed class CreatureStatusPanel : CinderBehaviour
{
    private readonly List<CreatureStatusLabel> currentLabels = [];
    private readonly List<CreatureStatusLabel> availableLabels = [];

    public static CreatureStatusPanel Make(UIRect parent)
    {
        var row = UIRect.Make("debuffs", parent);
        row.Object.Add(new UILayoutHorizontal { Spacing = 8f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.MiddleLeft });
        row.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        return row.Object.Add<CreatureStatusPanel>();
    }

    /// <summary>Labels come and go until they show what the creature has. Called in every frame.</summary>
    public void Show(OrderedMap<DebuffID, Debuff> debuffs)
    {
        foreach (var label in currentLabels)
        {
            // The object counts, not just the ID: if a new debuff has replaced one with the same
            // ID, the old label fades and the new debuff gets its own.
            if (!debuffs.TryGetValue(label.Debuff.DebuffID, out var still) || still != label.Debuff)
                label.FadeOut();
        }

        foreach (var debuff in debuffs.Values)
        {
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
        // Does nothing for a label just made, which was never in this list.
        availableLabels.Remove(label);
        // A reused label still sits at its old place among the children, so it is moved to the
        // end.
        label.Object.ChildIndex = Object.ChildCount - 1;
        currentLabels.Add(label);
        label.Begin(debuff);
    }

    internal void ReturnToPool(CreatureStatusLabel label)
    {
        label.Object.Active = false;
        // A label already returned stops here, so its debuff isn't let go twice and it doesn't
        // enter the pool twice.
        if (!currentLabels.Remove(label))
            return;
        label.Debuff.LetGo();
        availableLabels.Add(label);
    }

    public void ReturnLabelsToPool()
    {
        // Skips the fading. Each call removes the last label from the list, which is what ends the
        // loop.
        while (currentLabels.Count > 0)
            ReturnToPool(currentLabels[^1]);
    }
}
