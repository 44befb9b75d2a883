using static Cindervale.GameModeID;

namespace Cindervale;

/// <summary>The best runs on this device, of one kind at a time.</summary>
public sealed class Category_HighScores : ScrollableCategory
{
    private readonly FilterGroup filterGroup_gameMode = new("GameSetup_GameMode",
        Array.ConvertAll<GameModeID, Filter>(
            [
                ClassicEndless, KittenCollectathon,
                WeaponChallenge_Axe, WeaponChallenge_Boomerang, WeaponChallenge_Bow, WeaponChallenge_ElementalBall,
                WeaponChallenge_ElementalStaff, WeaponChallenge_Flail, WeaponChallenge_Grenade, WeaponChallenge_Katana,
                WeaponChallenge_LightningOrb, WeaponChallenge_Scythe, WeaponChallenge_StunBomb, EnemyChallenge_Archers, EnemyChallenge_Bandits,
                EnemyChallenge_Bloats, EnemyChallenge_Bushido, EnemyChallenge_Conductors, EnemyChallenge_Warriors, EnemyChallenge_FlailKnights,
                EnemyChallenge_FlameLords, EnemyChallenge_Grenadiers, EnemyChallenge_Leapers, EnemyChallenge_Mages,
                EnemyChallenge_Outlanders, EnemyChallenge_Zavivus,
            ],
            static id => new Filter_GameMode(id)),
        FilterGroupType.HighScores);
    private readonly FilterGroup filterGroup_difficulty = new("DifficultyMode_Difficulty",
        Array.ConvertAll<DifficultyID, Filter>([DifficultyID.Feral, DifficultyID.Cuddly], static id => new Filter_Difficulty(DifficultyMode.Get(id)!)),
        FilterGroupType.HighScores);
    private readonly FilterGroup filterGroup_players = new(
        "COMMON_Players", [.. Enumerable.Range(1, GameMode.MostPlayers).Select(static players => new Filter_PlayerCount((byte)players))],
        FilterGroupType.HighScores);

    public override CategoryID ID => CategoryID.HighScores;
    public override string Name => GetString("HighScore_HighScores");
    public override string Description => GetString("HighScore_CategoryDescription");
    public override string ConfirmText => GetString("COMMON_View");
    public override TabGroup ParentTabGroup => db.tabGroup_progress;
    public override TabID ParentTabID => TabID.HighScores;
    public override bool IsAMainProgressCategory => true;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.HighScores;
    public override bool LogWarningIfCategoryIsEmpty => false;

    public override void CreateAndShowFiltersIfNeeded()
    {
        FilterGroup[] groups = [filterGroup_gameMode, filterGroup_difficulty, filterGroup_players];
        if (canvasMenu.PrepForFilterGroups(groups))
            return;
        foreach (var group in groups)
            canvasMenu.CreateMenuFilter(group, this);
    }

    /// <summary>All ten at once, if that leaves the figures large enough to be read; else the rest is scrolled to.</summary>
    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        const float Margin = 14f, SmallestScale = 0.75f;
        var table = panel.Content(HighScoreTable.Make);
        var room = canvasMenu.rightPanel_viewport.Size - new Vector2(2f * Margin);
        float broad = room.X / HighScoreTable.Width, high = room.Y / HighScoreTable.Height;
        table.SetScale(MathF.Min(broad, MathF.Max(high, SmallestScale)));
        table.Rect.AnchoredPosition = new Vector2(0f, -Margin);
        table.Show(new(
            filterGroup_gameMode.CurrentFilter.GameModeID, filterGroup_players.CurrentFilter.PlayerCount, filterGroup_difficulty.CurrentFilter.Difficulty!.id));
        // Nobody scrolls to the end of nothing.
        table.Rect.Height = table.IsEmpty ? MathF.Min(HighScoreTable.Height, room.Y / table.Object.LocalScale.Y) : HighScoreTable.Height;
        return table.BottomPoint;
    }
}
