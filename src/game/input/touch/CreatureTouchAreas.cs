namespace Cindervale;

/// <summary>
/// What fingers play with: arrows for the left thumb, three buttons for the right one, what can be used above them, and a row at the lower edge. They are there
/// for whoever plays alone on a touchscreen, and while he arranges them. Each frame looks for itself whether they are wanted.
/// </summary>
public sealed class CreatureTouchAreas : CinderBehaviour
{
    private const float FadeInDuration = 0.675f; // seconds
    private const float DimDuration = 0.1f;
    private const float DimmedAlpha = 0.5f;
    private const float WidthForFullSize = 1600f, SmallestScale = 0.6f; // canvas units
    private const float PreventionDuration = 0.2f;

    /// <summary>He can do little else meanwhile.</summary>
    private static readonly CreatureStateID[] dimmingStates =
    [
        CreatureStateID.Flinching, CreatureStateID.Stunned, CreatureStateID.RevivingCreature, CreatureStateID.UsingWeaponWheel,
    ];

    private readonly Timer fadeTimer = new() { useUnscaledTime = true };
    private readonly Timer interactPreventionTimer = new() { useUnscaledTime = true };
    private UICanvas canvas = null!;
    private UIRect whole = null!;
    private UIGroup everything = null!, walkingAndFighting = null!;
    private bool needsLayout = true, wasArranged;
    private Vector2 laidOutFor;

    public CreatureTouchArea_MovementArrows MovementArrows { get; private set; } = null!;
    public CreatureTouchArea_CombatButtons CombatButtons { get; private set; } = null!;
    public CreatureTouchArea_BottomButtons BottomButtons { get; private set; } = null!;

    public bool IsShown => canvas.Object.Active;

    /// <summary>With a little time between, nobody uses by mistake what has just come under his finger.</summary>
    public bool PreventsInteractions => interactPreventionTimer.IsRunning;

    public void PreventInteractions() => interactPreventionTimer.SetNewDuration(PreventionDuration);

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Messages, active: false);
        whole = UIRect.Make("whole", canvas.Rect).Stretch();
        everything = whole.Object.Add<UIGroup>();
        var hands = UIRect.Make("hands", whole).Stretch();
        walkingAndFighting = hands.Object.Add<UIGroup>();
        MovementArrows = CreatureTouchArea_MovementArrows.Make(hands);
        CombatButtons = CreatureTouchArea_CombatButtons.Make(hands, whole);
        BottomButtons = CreatureTouchArea_BottomButtons.Make(whole);
        TouchArea[] inFront = [.. BottomButtons.TouchAreas, CombatButtons.interact.touchArea, CombatButtons.quickHeal.touchArea];
        MovementArrows.dragger.touchAreasInFront = inFront;
        foreach (var slot in CombatButtons.Slots)
            slot.touchArea.touchAreasInFront = inFront;
        foreach (var option in app.options.All)
        {
            if (option.group == OptionGroup.Input_Touchscreen)
                option.Changed += () => needsLayout = true;
        }
    }

    /// <summary>His actions hear them from now on.</summary>
    public void AssignTo(Player player)
    {
        Assign(player.moveWest, MovementArrows.dragger).needsWestDraggingFromTouchArea = true;
        Assign(player.moveEast, MovementArrows.dragger).needsEastDraggingFromTouchArea = true;
        Assign(player.interact, CombatButtons.interact.touchArea);
        Assign(player.quickHeal, CombatButtons.quickHeal.touchArea);
        foreach (var (id, area) in BottomButtons.ByAction)
            Assign((id == InputActionID.Chat_OpenPanel ? game.SystemPlayer! : player).GetInputAction(id)!, area); // who speaks is not his hero
        CombatButtons.player = player;
    }

    internal static InputAction Assign(InputAction action, TouchArea area)
    {
        (action.touchArea, action.touchAreas) = (area, [area]);
        return action;
    }

    public static bool IsBeingArranged => db.gameState_usingTouchscreenConfigurator == game.GameState;

    private static bool IsWanted => IsBeingArranged
        || game.TotalHumanPlayers == 1 && game.GameState is { allowPlayerCreatureInput: true } && game.activeHumanPlayers[0].InputDeviceIsTouchscreen;

    public override void Frame()
    {
        bool isWanted = IsWanted;
        if (wasArranged != IsBeingArranged)
        {
            wasArranged = IsBeingArranged;
            needsLayout = true; // arrows that have gone with the thumb come back to be seen
            CombatButtons.ShowInteractButtonsForTouchscreenConfigurator(wasArranged);
        }

        if (isWanted != IsShown)
        {
            Pictures.Load(["touch/plate_lit"]); // it would come too late for the first touch
            canvas.Object.Active = isWanted;
            fadeTimer.SetNewDuration(FadeInDuration);
        }

        if (!isWanted)
            return;
        if (needsLayout || laidOutFor != whole.Size)
            LayOut();
        everything.Alpha = fadeTimer.PercentageDoneSmoothStep;
        Dim();
    }

    private void Dim()
    {
        float wanted = 1f;
        if (!IsBeingArranged && game.activeHumanPlayers[0].creature is { } hero)
        {
            foreach (var state in dimmingStates)
            {
                if (hero.StateStackContains(state))
                    wanted = DimmedAlpha;
            }
        }

        float alpha = walkingAndFighting.Alpha, step = Clock.UnscaledDelta * (1f - DimmedAlpha) / DimDuration;
        if (alpha != wanted)
            walkingAndFighting.Alpha = Math.Clamp(wanted, alpha - step, alpha + step);
    }

    /// <summary>Whoever begins anew sees the arrows before he has touched them.</summary>
    public void HardReset()
    {
        interactPreventionTimer.Reset();
        needsLayout = true;
    }

    /// <summary>The middle of a group on the screen.</summary>
    public Vector2? PixelOf(TouchscreenOptionArea area) => area switch
    {
        TouchscreenOptionArea.MovementArrows => MovementArrows.PivotPixel,
        TouchscreenOptionArea.ActionButtons => CombatButtons.PivotPixel,
        TouchscreenOptionArea.InteractButtons => CombatButtons.UsePixel,
        TouchscreenOptionArea.BottomButtons => BottomButtons.Pixel,
        _ => null,
    };

    /// <summary>By all settings at once: it happens only when one of them, or the screen, has changed.</summary>
    private void LayOut()
    {
        (needsLayout, laidOutFor) = (false, whole.Size);
        float scale = Math.Clamp(whole.Width / WidthForFullSize, SmallestScale, 1f);
        MovementArrows.LayOut(scale);
        CombatButtons.LayOut(scale);
        BottomButtons.LayOut(scale);
    }

    /// <summary>As near to a wished point as it can lie with all of it in a span.</summary>
    internal static float Inside(float wished, float before, float after, float length) => MathF.Max(before, MathF.Min(wished, length - after));
}
