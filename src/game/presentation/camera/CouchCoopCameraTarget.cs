namespace Cindervale;

/// <summary>The point at which the camera looks when several play on one screen: the middle between them, and whatever panel one of them reads.</summary>
public sealed class CouchCoopCameraTarget : CinderBehaviour
{
    [Own] public bool isRepositioningForChestUI;
    [Own] public bool isRepositioningForPedestalUI;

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
        bool isReading = false;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature?.body is not { } body || !body.Exists())
            {
                isRepositioningForChestUI = isRepositioningForPedestalUI = false;
                return;
            }

            var place = new Vector2(body.CenterPointPosition.X, body.eyePoint.Position.Y);
            Add(place);
            // Once it has made room for a panel, it stays until that has been read.
            if (player.hud?.ModifierUIForChest?.TopInRoom is not { } top || !isRepositioningForChestUI && Camera.Main!.ToPixel(top).Y <= Screen.Size.Y)
                continue;
            Add(top);
            isReading = true;
        }

        isRepositioningForChestUI = isReading;
        isRepositioningForPedestalUI = game.offeringPopup.TopInRoom is { } end && (isRepositioningForPedestalUI || Camera.Main!.ToPixel(end).Y > Screen.Size.Y);
        if (isRepositioningForPedestalUI)
            Add(game.offeringPopup.TopInRoom!.Value);
        if (all is { } area)
            MoveTo(area.Centre);

        void Add(Vector2 place)
        {
            var point = new Box(place, place);
            all = all?.With(point) ?? point;
        }
    }

    private void MoveTo(Vector2 middle) => Object.Position = new Vector2(MathF.Round(middle.X, 3), MathF.Round(middle.Y - HeightUnderDisplays * 0.5f, 3));

    /// <summary>The displays stand at the bottom of the screen: the middle of what is left is higher.</summary>
    private static float HeightUnderDisplays => game.GetFirstActiveHumanPlayer()?.hud is HUD_Singleplayer { IsForCouchCoop: true } display
        ? display.TopPixel / game.gameCamera.engineCamera.PixelsPerUnit
        : 0f;
}
