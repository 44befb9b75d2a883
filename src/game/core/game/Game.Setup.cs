namespace Cindervale;

public sealed partial class Game
{
    /// <summary>What is chosen before a run begins.</summary>
    public readonly GameSetup gameSetup = new();
}
