namespace Cindervale;

/// <summary>One choice of a <see cref="FilterGroup"/>. Pages read from it what they sort or sift by; each kind answers only its own question.</summary>
public abstract class Filter : CinderClass
{
    public FilterGroup? parentFilterGroup;

    public virtual string Name => "<Filter.Name>";

    /// <summary>On the bar.</summary>
    public virtual string NameForTopDisplay => Name;

    /// <summary>It has just become the one that counts.</summary>
    public virtual void OnFilterChanged() { }

    public virtual GameSetupMode GameSetupMode => GameSetupMode.Null;
    public virtual byte PlayerCount => 0;
    public virtual GameModeID GameModeID => default;
    public virtual DifficultyMode? Difficulty => null;

    public virtual LeaderboardAttackMode AttackMode => LeaderboardAttackMode.None;
    public virtual ushort RoomTarget => 0;

    public virtual TaskStatus TaskStatus => TaskStatus.Null;
    public virtual CategoryItemGroup? CategoryItemGroup => null;

    public virtual InventorySortBy InventorySortBy => InventorySortBy.Default;
    public virtual WeaponSelectorLayoutID WeaponSelectorLayoutID => WeaponSelectorLayoutID.Dynamic;
    public virtual int Number => -1;
}
