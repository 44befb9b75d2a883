namespace Cindervale;

// For fingers: two arrows beside the frame, where the left thumb holds the screen, step through the rows; a touch on "Page 2 of 3" tells how pages are turned.
public sealed partial class CanvasMenu
{
    private const float RoomForTouchArrows = 150f, TouchArrowSize = 92f; // canvas units

    private UIRect touchArrowContainer = null!;
    private TouchArea touchArea_menuArrowTop = null!, touchArea_menuArrowBottom = null!;
    private TouchscreenImageCalloutHandler touchscreenImageCalloutHandler_leftSideArrows = null!;
    private ButtonPopUpMessage touchscreenPaginationTip = null!;

    /// <summary>A frame that is as broad as the screen would leave them no room.</summary>
    private bool NeedsRoomForTouchArrows =>
        InputDevice.ShouldShowTouchscreenButtons && (game.TotalHumanPlayers < 2 || currentTabGroup is not { includePlayerNameInTitle: true });

    private void BuildTouchArrows(UIRect front)
    {
        touchArrowContainer = Widgets.Group("arrows for thumbs", front, new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(TouchArrowSize, 2f * TouchArrowSize));
        touchArrowContainer.AnchoredPosition = new Vector2(-40f - TouchArrowSize, 0f);
        var pulses = new List<ColorLerper>();
        touchArea_menuArrowTop = Arrow("up", 1f);
        touchArea_menuArrowBottom = Arrow("down", 0f);
        touchscreenImageCalloutHandler_leftSideArrows = touchArrowContainer.Object.Add(new TouchscreenImageCalloutHandler { colorLerpers = [.. pulses] });
        touchArrowContainer.Object.Active = false;
        touchscreenPaginationTip = ButtonPopUpMessage.Make(paginationText.Rect, ButtonPopUpMessageType.TouchscreenPaginationTip);

        TouchArea Arrow(string name, float end)
        {
            var whole = Widgets.Group(name, touchArrowContainer, new Vector2(0.5f, end), Vector2.Zero, new Vector2(TouchArrowSize));
            var arrow = Widgets.Image("arrow", whole, "touch/arrow_classic");
            arrow.Rect.Stretch(new UIEdges(14f));
            arrow.Object.LocalAngle = end == 1f ? 90f : -90f;
            var pulse = arrow.Object.Add(new ColorLerper
            {
                graphic = arrow,
                colorStart = Color.White.WithAlpha(0.5f),
                colorEnd = Widgets.Ember,
                duration = 0.6f,
                profile = ColorLerperProfile.PingPong,
            });
            pulse.timer.useUnscaledTime = true;
            pulses.Add(pulse);
            return whole.Object.Add<TouchArea>();
        }
    }

    /// <summary>Everybody who may use the menu.</summary>
    public void OnGameAwake()
    {
        foreach (var player in game.humanPlayers.Append(game.SystemPlayer!))
        {
            CreatureTouchAreas.Assign(player.menusMoveUp, touchArea_menuArrowTop);
            CreatureTouchAreas.Assign(player.menusMoveDown, touchArea_menuArrowBottom);
        }
    }

    private void ShowTouchArrowsIfNeeded() => touchArrowContainer.Object.Active = NeedsRoomForTouchArrows && currentCategory is { ShowTouchArrows: true };

    private bool TouchesArrow(Vector2 pixel)
    {
        if (!touchArrowContainer.Object.ActiveInTree || !touchArea_menuArrowTop.PositionIsInside(pixel) && !touchArea_menuArrowBottom.PositionIsInside(pixel))
            return false;
        touchscreenImageCalloutHandler_leftSideArrows.IncreaseTapCount();
        return true;
    }

    /// <summary>With the arrows at its ends, which are smaller than a finger.</summary>
    private Box PageNumberBox => paginationText.Rect.PixelBox.Enlarged(24f);

    /// <summary>Its halves turn the pages, as the arrows at their ends tell. A finger on the number itself is asking.</summary>
    private void TouchPageNumber(Vector2 pixel)
    {
        var box = paginationText.Rect.PixelBox;
        float side = pixel.X - box.Centre.X;
        if (CurrentPlayer is not { InputDeviceIsTouchscreen: true } || MathF.Abs(side) > box.Width / 4f)
        {
            TurnSheet(side < 0f ? -1 : 1);
            return;
        }

        touchscreenPaginationTip.DisplayMessage(
            GetString("COMMON_Tip_WithColon").WrapAsYellow() + " "
                + GetString("Touchscreen_UseSideArrowsToNavigatePages").Replace("[new_line]", StringConsts.NewLine, StringComparison.Ordinal));
        touchscreenPaginationTip_popSound.PlaySoundEffect();
    }
}
