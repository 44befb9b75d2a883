namespace Cindervale;

/// <summary>The point at which the camera looks when several play on one screen: the middle between them, and whatever panel one of them reads.</summary>
public sealed class CouchCoopCameraTarget : CinderBehaviour
{
    [Own] public bool isRepositioningForChestUI;
    [Own] public bool isRepositioningForPedestalUI;

    /// <summary>Up to there one reads, in the room. Null if all of it can be seen anyway.</summary>
    public float? TopOfPanels { get; private set; }

    public CouchCoopCameraTarget() => Enabled = false;

    // After the bodies and before the camera.
    public override void Late()
    {
        if (Clock.Scale <= 0f || canvasMenu.IsShowingAndNotSliding)
            return;
        if (db.gameState_performingConversation_restrictive.npc?.VoiceBox is { } speaker)
        {
            isRepositioningForChestUI = isRepositioningForPedestalUI = false;
            MoveTo(speaker.PointOfSpeech);
            return;
        }

        Box? all = null;
        TopOfPanels = null;
        bool isReading = false;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature?.body is not { } body || !body.Exists())
            {
                isRepositioningForChestUI = isRepositioningForPedestalUI = false;
                return;
            }

            var place = new Vector2(body.CenterPointPosition.X, body.eyePoint.Position.Y) + player.inView.Aside;
            Add(place);
            // Once it has made room for a panel, it stays until that has been read.
            if (player.hud?.ModifierUIForChest?.TopInRoom is not { } top || !isRepositioningForChestUI && Camera.Main!.ToPixel(top).Y <= Screen.Size.Y)
                continue;
            AddPanel(top);
            isReading = true;
        }

        isRepositioningForChestUI = isReading;
        isRepositioningForPedestalUI = game.offeringPopup.TopInRoom is { } end && (isRepositioningForPedestalUI || Camera.Main!.ToPixel(end).Y > Screen.Size.Y);
        if (isRepositioningForPedestalUI)
            AddPanel(game.offeringPopup.TopInRoom!.Value);
        if (all is { } area)
            MoveTo(area.Centre);

        void AddPanel(Vector2 top)
        {
            Add(top);
            TopOfPanels = MathF.Max(TopOfPanels ?? top.Y, top.Y);
        }

        void Add(Vector2 place)
        {
            var point = new Box(place, place);
            all = all?.With(point) ?? point;
        }
    }

    private void MoveTo(Vector2 middle)
    {
        var place = AboveDisplays(middle);
        Object.Position = new Vector2(MathF.Round(place.X, 3), MathF.Round(place.Y, 3));
    }

    /// <summary>Where a camera has to look, so that something is seen in the middle of what the displays leave free.</summary>
    public static Vector2 AboveDisplays(Vector2 place) => place.PlusY(HeightUnderDisplays * -0.5f);

    /// <summary>The displays stand at the bottom of the screen: the middle of what is left is higher.</summary>
    private static float HeightUnderDisplays => game.GetFirstActiveHumanPlayer()?.hud is HUD_Singleplayer { IsForCouchCoop: true } display
        ? display.TopPixel / game.gameCamera.engineCamera.PixelsPerUnit
        : 0f;
}
