namespace Cindervale.Desktop;

/// <summary>Every scene, in the room where runs begin.</summary>
internal static class ScenesPage
{
    public static void Build()
    {
        StartScene.Build();
        new SceneObject("scenes").Add<Director>();
    }

    private sealed class Director : Component
    {
        private bool hasBegun;

        public override void Frame()
        {
            var game = Game.Global;
            if (!hasBegun)
            {
                hasBegun = game.GameState != null && game.GameState == Database.Global.gameState_showingTitleScreen;
                if (hasBegun)
                    game.gameSetup.EnterDungeonForTrial(1);
                if (hasBegun)
                    game.HandOutInputDevices();
                return;
            }

            if (game.dungeonRoomTransitioner.IsActiveOrFading || game.cutscene.IsActive)
                return;
            if (Keys.WentDown(KeyCode.Digit1))
            {
                // Whoever begins it stands at the door.
                game.GetFirstActiveHumanPlayer()!.creature!.body!.Object.Position = SpawnVector.ToWorldPosition(new Vector2(6f, -1f));
                ScriptedSequence.StartScriptedSequence(ScriptedSequenceID.HomeRoomIntro_v2);
            }
        }
    }
}
