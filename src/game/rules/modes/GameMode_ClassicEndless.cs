namespace Cindervale;

/// <summary>The keep as it is: no end, and everything may happen.</summary>
public sealed class GameMode_ClassicEndless(string icon) : GameMode(GameModeID.ClassicEndless, icon)
{
    public override bool IsStandardDungeon => true;

    public override string Name => GetString("Ruleset_StandardDungeon");
}
