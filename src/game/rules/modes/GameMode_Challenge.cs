namespace Cindervale;

/// <summary>A run with a rule of its own. Its texts are named after its ID.</summary>
public abstract class GameMode_Challenge(GameModeID id, string icon) : GameMode(id, icon)
{
    public override string Name => GetString($"GameMode_{id}");
    public override string SmallDescription => $"{GetString($"GameMode_{id}_Description")} {GetString("GameMode_HowFarCanYouMakeIt")}";
}

/// <summary>Nothing but one kind of enemy.</summary>
public sealed class GameMode_EnemyChallenge(GameModeID id, string icon, params CreatureTemplateID[] enemyCreatureTemplateIDs)
    : GameMode_Challenge(id, icon)
{
    private static readonly RightPanelColorScheme colorScheme = Cindervale.RightPanelColorScheme.From(Color.Hex("#ff6a4a"));

    public override bool IsEnemyChallenge => true;
    public override CreatureTemplateID[] EnemyChallenge_EnemyCreatureTemplateIDs => enemyCreatureTemplateIDs;

    public override string RightPanelSubtitle => GetString("GameMode_EnemyChallenge");
    public override IRightPanelColorScheme RightPanelColorScheme => colorScheme;
}

/// <summary>Nothing but one kind of weapon.</summary>
public sealed class GameMode_WeaponChallenge(GameModeID id, string icon, InventoryItemID weaponTemplateItemID) : GameMode_Challenge(id, icon)
{
    private static readonly RightPanelColorScheme colorScheme = Cindervale.RightPanelColorScheme.From(Color.Hex("#7fc8ff"));

    public override bool IsWeaponChallenge => true;
    public override InventoryItemID WeaponChallenge_WeaponTemplateItemID => weaponTemplateItemID;

    public override string RightPanelSubtitle => GetString("GameMode_WeaponChallenge");
    public override IRightPanelColorScheme RightPanelColorScheme => colorScheme;
}
