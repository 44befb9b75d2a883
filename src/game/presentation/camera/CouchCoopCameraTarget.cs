namespace Cindervale;

/// <summary>The point at which the camera looks when several play on one screen: the middle between them, and whatever panel one of them reads.</summary>
public sealed class CouchCoopCameraTarget : CinderBehaviour
{
    [Own] public bool isRepositioningForChestUI;
    [Own] public bool isRepositioningForPedestalUI;

    // The panel that it made room for last, where it stood then: the further the camera goes, the larger it would be in the room.
    [Own] private InteractableObject? previousChest;
    [Own] private Vector2 previousChestUITopPoint;

    public CouchCoopCameraTarget() => Enabled = false;

    // After the bodies and before the camera.
    public override void Late()
    {
        if (Clock.Scale <= 0f || canvasMenu.IsShowingAndNotSliding)
            return;
        var (forChest, forPedestal) = (isRepositioningForChestUI, isRepositioningForPedestalUI);
        isRepositioningForChestUI = isRepositioningForPedestalUI = false;
        if (game.GetFirstActiveHumanPlayer()?.creature is null)
            return;
        var talk = db.gameState_performingConversation_restrictive;
        if (talk.creatureThatStartedConversation.Exists() && talk.npc?.VoiceBox is { } speaker)
        {
            MoveTo(speaker.PointOfSpeech);
            return;
        }

        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature?.body is not { } body || !body.Exists())
                return;
            Add(body.CenterPointPosition.X, body.eyePoint.Position.Y);
        }

        isRepositioningForChestUI = MakesRoomForChest(forChest);
        if (isRepositioningForChestUI)
            Add(previousChestUITopPoint.X, previousChestUITopPoint.Y);
        if (game.offeringPopup.TopInRoom is { } top && (forPedestal || IsAboveScreen(top)))
        {
            isRepositioningForPedestalUI = true;
            Add(most.X, top.Y + 2f);
        }

        if (isRepositioningForChestUI)
            Add(most.X, most.Y - 2f);
        MoveTo((least + most) * 0.5f);

        void Add(float x, float y) => (least, most) = (Vector2.Min(least, new Vector2(x, y)), Vector2.Max(most, new Vector2(x, y)));
    }

    /// <summary>Once it has made room for a panel, it stays until that has been read.</summary>
    private bool MakesRoomForChest(bool hasMadeRoom)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.hud is not { ModifierUIForChest.TopInRoom: { } top, LastInteractableObject: { } chest } || !hasMadeRoom && !IsAboveScreen(top))
                continue;
            if (!hasMadeRoom || chest != previousChest)
                (previousChest, previousChestUITopPoint) = (chest, top);
            return true;
        }

        if (!previousChest.Exists())
            return false;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature?.body?.currentInteractable?.interactableObject == previousChest)
                return true;
        }

        return false;
    }

    private static bool IsAboveScreen(Vector2 point) => Camera.Main!.ToPixel(point).Y > Screen.Size.Y;

    private void MoveTo(Vector2 middle) => Object.Position = new Vector2(MathF.Round(middle.X, 3), MathF.Round(middle.Y - HeightUnderDisplays * 0.5f, 3));

    /// <summary>The displays stand at the bottom of the screen: the middle of what is left is higher.</summary>
    private static float HeightUnderDisplays => game.GetFirstActiveHumanPlayer()?.hud is HUD_Singleplayer { IsForCouchCoop: true } display
        ? display.TopPixel / game.gameCamera.engineCamera.PixelsPerUnit
        : 0f;
}
