namespace Cindervale;

/// <summary>Marks what a panel of the HUD covers of the screen.</summary>
public sealed class UIObstructor : CinderBehaviour
{
    public UIRect bottomLeftPoint = null!;
    public UIRect topRightPoint = null!;

    public SimpleRect Pixels => new(bottomLeftPoint.ToPixel(Vector2.Zero), topRightPoint.ToPixel(Vector2.One));
}

/// <summary>Where the HUD covers the screen at the moment, so that nothing important is drawn there.</summary>
public sealed class UIObstructorTracker : CinderBehaviour
{
    public readonly List<SimpleRect> pixelSimpleRects = [];

    public override void Frame()
    {
        if (Clock.Scale <= 0f || !game.PlayerIsRompingThroughDungeon)
            return;
        pixelSimpleRects.Clear();
        foreach (var player in game.activeHumanPlayers)
        {
            if (!player.hud.Exists())
                continue;
            Add(player.hud.obstructor);
            Add(player.hud.modifierUIGroup?.obstructor);
        }
    }

    private void Add(UIObstructor? obstructor)
    {
        if (obstructor.Exists() && obstructor.Object.ActiveInTree)
            pixelSimpleRects.Add(obstructor.Pixels);
    }
}

public partial class HUD
{
    public UIObstructor? obstructor;

    /// <summary>The panel of the item in the hand.</summary>
    public ModifierUIGroup? modifierUIGroup;
}
