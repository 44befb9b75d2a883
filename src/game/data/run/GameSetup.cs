namespace Cindervale;

/// <summary>What players choose before a run, and the one call that begins it.</summary>
public sealed class GameSetup : CinderClass
{
    /// <summary>That of the last run that was begun or loaded.</summary>
    public GameSetupMode gameSetupMode = GameSetupMode.Singleplayer;

    /// <summary>Runs with the same text are the same run. Empty for a surprise.</summary>
    public readonly CustomString customString_seed = new(maxLength: 24) { stringID_header = "GameSetup_Seed" };

    /// <summary>Friends tell each other by word of mouth, and titles stand in capitals: "Mice" is "mice".</summary>
    public string seed
    {
        get => customString_seed.StringToDisplay.Trim().ToLowerInvariant();
        set => customString_seed.SetStringAndTrimIfNeeded(value);
    }

    // The hero whom somebody is making in the menus.
    public string newCharacter_customName = "";

    /// <summary>Begins a new run. False if there is none; the player has been told.</summary>
    public bool EnterDungeonAsNewGame(GameSetupMode mode, int totalHumanPlayers, RulesetID rulesetID)
    {
        if (CreateNewGame(mode, totalHumanPlayers, rulesetID) is not { } file)
            return false;
        game.OnPlayerHasChosenToStartGame(hardResetHumanPlayers: false);
        return game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false);
    }

    /// <summary>For those who only want to look at something: a new run that takes no place among the saved ones, and is gone when they leave.</summary>
    public void EnterDungeonForTrial(int totalHumanPlayers)
    {
        gameSetupMode = totalHumanPlayers == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop;
        var run = NewRun(gameSetupMode, totalHumanPlayers, Ruleset.Default.ID, GameModeID.ClassicEndless, DifficultyID.Feral);
        run.BeginNewRun(quickRestart: false);
        game.OnPlayerHasChosenToStartGame(hardResetHumanPlayers: false);
        game.LoadSavedGameFromFile(new File(run, -1), LoadingSpeed.Regular, isQuickRestart: false);
        game.isTrialRun = true;
    }

    /// <summary>Makes a run and writes its file. The run that is played is the one that is then loaded from there, exactly like a saved one.</summary>
    /// <returns>Null if there is no run; the player has been told.</returns>
    public File? CreateNewGame(GameSetupMode mode, int totalHumanPlayers, RulesetID rulesetID)
    {
        if (mode is not (GameSetupMode.Singleplayer or GameSetupMode.CouchCoop))
        {
            Log.Error(mode == GameSetupMode.NetworkCoop
                ? "ERROR: Network co-op game setup code should not reach here anymore."
                : $"ERROR: Case has not been set for GameSetupMode {mode}");
            return null;
        }

        gameSetupMode = mode;
        return Begin(NewRun(mode, totalHumanPlayers, rulesetID, GameModeID.ClassicEndless, DifficultyID.Feral), quickRestart: false);
    }

    /// <summary>The same party once more: as the run that has ended, with the bodies and classes that its heroes had in the end.</summary>
    /// <inheritdoc cref="CreateNewGame" path="/returns"/>
    public File? CreateQuickRestart(GameStruct old, IReadOnlyList<QuickRestartCreatureBlob> heroes)
    {
        var run = NewRun(old.gameSetupMode, heroes.Count, old.rulesetID, old.gameModeID, old.difficultyID);
        for (int i = 0; i < heroes.Count; i++)
        {
            var hero = run.netIDDatabase.playerStructs.At(i).Value.CreatureStruct!;
            hero.creatureBodyID = heroes[i].creatureBodyID;
            hero.characterClassID = heroes[i].characterClassID;
        }

        return Begin(run, quickRestart: true);
    }

    private GameStruct NewRun(GameSetupMode mode, int totalHumanPlayers, RulesetID rulesetID, GameModeID gameModeID, DifficultyID difficultyID)
    {
        var run = new GameStruct();
        run.OnEmptyGameStructCreated(mode, rulesetID, gameModeID, difficultyID, seed);
        for (int i = 0; i < totalHumanPlayers; i++)
            run.AddNewPlayer(i, totalHumanPlayers, game.account.lastUsedHumanPlayerInfos[i]);
        return run;
    }

    private static File? Begin(GameStruct run, bool quickRestart)
    {
        run.CreateSavedGameFileForNewGame(out var file, quickRestart);
        return file;
    }

    /// <summary>Between runs there is an empty one, so that menus can ask for its rules. It is never saved.</summary>
    public GameStruct NewPlaceholder()
    {
        var run = new GameStruct();
        run.OnEmptyGameStructCreated(gameSetupMode, Ruleset.Default.ID, GameModeID.ClassicEndless, DifficultyID.Feral);
        return run;
    }
}
