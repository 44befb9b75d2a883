/*
 * Hangs a small panel with health, damage and AI state over creatures. CreateLabelsForCreatures
 * goes through the records once and makes the missing labels; from then on each label looks after
 * itself in Late, where it renews its text, follows its creature or destroys itself.
 */
namespace Cindervale;

/// <summary>
/// For developers: what each creature has, deals and wants, above its head. A label goes when its creature does; those who come later have none until somebody
/// asks again.
/// </summary>
public sealed class DevCreatureInfoCanvas : CinderBehaviour
{
    private UICanvas canvas = null!;

    public override void OnCreated() => canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer, order: -1, active: false, fillsScreen: true);

    public void CreateLabelsForCreatures()
    {
        canvas.Object.Active = true;
        foreach (var record in game.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            // A record may have no creature in the scene, and such a one is passed over. The check
            // for a label lets this be called again without making doubles.
            if (record.creature is { } creature && creature.Exists() && !creature.devCreatureInfoLabel.Exists())
                creature.devCreatureInfoLabel = DevCreatureInfoLabel.Make(canvas.Rect, creature);
        }
    }
}

/// <summary>Follows one creature.</summary>
public sealed class DevCreatureInfoLabel : CinderBehaviour
{
    private UIRect panel = null!;
    private UIText text = null!;
    private Creature creature = null!;
    /// <summary>
    /// The facts behind the present text; AI is null while the creature's AI is switched off.
    /// </summary>
    private (uint Health, uint MaxHealth, uint AttackPower, CreatureAIState? AI) shown;

    public string Text => text.Text;

    public static DevCreatureInfoLabel Make(UIRect canvas, Creature creature)
    {
        var panel = Widgets.Image("label", canvas, null, Widgets.Night.WithAlpha(0.6f)).Rect;
        (panel.AnchorMin, panel.AnchorMax, panel.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0.5f, 0f));
        panel.Object.Add(new UILayoutVertical { Padding = new UIEdges(6f, 4f), ControlsWidths = true, ControlsHeights = true });
        panel.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        var text = Widgets.Label("text", panel, 12, UIAlign.UpperLeft);
        text.Wraps = false;
        var label = panel.Object.Add(new DevCreatureInfoLabel { panel = panel, text = text, creature = creature });
        // Called at once, so that text and place are right from the start. If the creature has no
        // label point, the label destroys itself already here.
        label.Late();
        return label;
    }

    public override void Late()
    {
        if (!creature.Exists() || creature.body?.nameLabelPoint is not { } point || !point.Exists())
        {
            Object.Destroy();
            return;
        }

        var record = creature.creatureStruct;
        var facts = (record.CurrentHealth, record.MaxHealth, record.AlterantTracker.CombinedAttackPower, creature.ai.Enabled
            ? creature.ai.state
            : (CreatureAIState?)null);
        // Text is rebuilt only when a fact changes. The test for empty text covers a first set of
        // facts that equals the default of shown, which would otherwise leave the label blank.
        if (facts != shown || text.Text.Length == 0)
        {
            shown = facts;
            text.Text =
                $"HP: {record.HealthStringForHud}\nDMG: {NumberFormatter.FormatNumber(shown.AttackPower)}{(shown.AI is { } state ? $"\nAI: {state}" : "")}";
        }

        // Done even when the facts are unchanged, since creature and camera move on their own.
        panel.AnchoredPosition = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(point.Position);
    }
}

public sealed partial class Creature
{
    /// <summary>
    /// Set by CreateLabelsForCreatures, where a destroyed label counts as missing and is replaced
    /// at the next call.
    /// </summary>
    [Own] public DevCreatureInfoLabel? devCreatureInfoLabel;
}

public sealed partial class Game
{
    public DevCreatureInfoCanvas devCreatureInfoCanvas = null!;
}
