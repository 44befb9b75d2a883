namespace Cindervale.Desktop;

/// <summary>The whole game with something added that only developers want.</summary>
internal static class TestBehaviours
{
    public static void BuildTrailer() => Build(new DevTrailerSceneManager());
    public static void BuildFaults() => Build(new Dev_ErrorTest());

    private static void Build(Component behaviour)
    {
        StartScene.Build();
        new SceneObject("behaviour").Add(behaviour);
    }

    /// <summary>The two sizes in which films of the game are made.</summary>
    private sealed class DevTrailerSceneManager : Component
    {
        public override void Frame()
        {
            if (Keys.WentDown(KeyCode.P))
                Screen.Set(new ScreenMode(1280, 720, Screen.RefreshRate), fullScreen: false);
            else if (Keys.WentDown(KeyCode.O))
                Screen.Set(new ScreenMode(1920, 1080, Screen.RefreshRate), fullScreen: true);
        }
    }

    /// <summary>Something is broken: what does the game do about it? O breaks each part of one frame, P breaks it for good.</summary>
    private sealed class Dev_ErrorTest : Component
    {
        private bool devTesting_throwErrors;
        private long brokenFrame = -1;

        public override void Frame()
        {
            if (Keys.WentDown(KeyCode.O))
                brokenFrame = Clock.FrameNumber + 1; // fixed steps come first
            if (Keys.WentDown(KeyCode.P))
            {
                devTesting_throwErrors = true;
                Database.Global.gameState_forceQuittingDueToError.AddToStackIfNeeded();
            }

            ThrowIfAsked("Frame");
        }

        public override void Fixed() => ThrowIfAsked("Fixed");
        public override void Late() => ThrowIfAsked("Late");

        private void ThrowIfAsked(string phase)
        {
            if (devTesting_throwErrors || brokenFrame == Clock.FrameNumber)
                throw new InvalidOperationException($"As asked for, in {phase}.");
        }
    }
}
