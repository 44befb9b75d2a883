namespace Cindervale;

public sealed partial class Game
{
    public GameCamera gameCamera = null!;
    public CouchCoopCameraTarget couchCoopCameraTarget = null!;

    /// <summary>For scenes that want to lead the camera by a thing.</summary>
    public SceneObject dummyGameCameraTarget = null!;

    /// <summary>Sees the interface.</summary>
    public Camera hudCamera = null!;

    private void BuildCameras()
    {
        gameCamera = new SceneObject("GameCamera").Add<GameCamera>();
        couchCoopCameraTarget = new SceneObject("CouchCoopCameraTarget").Add<CouchCoopCameraTarget>();
        dummyGameCameraTarget = new SceneObject("DummyGameCameraTarget");
        hudCamera = new SceneObject("HudCamera") { Layer = Layer.UI }.Add(new Camera { MeasuresInPixels = true, LayerMask = Layer.UI_Bitmask, Order = 1 });
        UICanvas.HudCamera = hudCamera;
    }

    /// <summary>Somebody who plays alone is followed himself; several are kept in view together.</summary>
    /// <param name="warp">At once, else as fast as the camera goes.</param>
    public void SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(bool warp)
    {
        couchCoopCameraTarget.Enabled = false;
        if (GetFirstActiveHumanPlayer()?.creature is not { body: { } body } creature)
            return;
        if (activeHumanPlayers.Count == 1)
        {
            gameCamera.SetTarget(body.centerPoint, creature);
        }
        else
        {
            gameCamera.SetTarget(couchCoopCameraTarget.Object, null);
            couchCoopCameraTarget.Enabled = true;
            couchCoopCameraTarget.Late();
        }

        if (warp)
            gameCamera.WarpToTarget();
    }
}
