namespace Cindervale;

/// <summary>Throws words out of the world, and uses them again.</summary>
public sealed class FloatingTextFactory : CinderBehaviour
{
    private static readonly Vector2 defaultVelocity = new(5f, 4.6f); // units per second: at most to either side, and up

    private readonly FreeList<FloatingText> availableFloatingTexts = new();
    private readonly Queue<FloatingTextProfile> withoutDigits = new(
    [
        db.floatingTextProfile_enemyReceivedDamage, db.floatingTextProfile_enemyReceivedDamage_crit, db.floatingTextProfile_creatureReceivedHealing,
        db.floatingTextProfile_goldCollected,
    ]);

    public readonly List<FloatingText> currentFloatingTexts = [];

    /// <summary>Never in a scene that is only watched.</summary>
    public static bool IsWanted => app.options.showFloatingText.IsEnabled && !db.gameState_showingCutscene.IsOnStack;

    /// <summary>Before the HUD camera, which measures in pixels, too: menus lie over the words.</summary>
    public override void OnCreated()
    {
        Object.Layer = Layer.UI;
        Object.Add(new UICanvas { SortingLayer = SortingLayers.World });
    }

    /// <summary>While heroes enter their first room: no fight has time for drawing letters.</summary>
    public override void Frame()
    {
        if (withoutDigits.Count == 0 || !game.PlayerIsRompingThroughDungeon)
            return;
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        floating.MakeDigits(withoutDigits.Dequeue());
        availableFloatingTexts.Return(floating);
    }

    /// <param name="at">In the world.</param>
    /// <param name="profile">Its look.</param>
    /// <param name="text">In the player's language.</param>
    public void CreateFloatingText(Vector2 at, FloatingTextProfile profile, string text)
    {
        if (!IsWanted)
            return;
        var floating = availableFloatingTexts.Take() ?? FloatingText.Make(Object);
        currentFloatingTexts.Add(floating);
        float aside = game.seedFactory_generic.GetRandomFloat(-defaultVelocity.X, defaultVelocity.X);
        floating.Begin(at, new Vector2(aside * profile.strengthMultiplier, defaultVelocity.Y * profile.heightMultiplier), profile, text);
    }

    internal void TakeBack(FloatingText floating)
    {
        currentFloatingTexts.Remove(floating);
        availableFloatingTexts.Return(floating);
    }

    public void ReturnAllFloatingTexts()
    {
        while (currentFloatingTexts.Count > 0)
            currentFloatingTexts[^1].ReturnToFactory();
    }
}
