using System.Globalization;

namespace Cindervale;

/// <summary>A good or bad state that sits on a creature for a time or until it is taken away.</summary>
/// <remarks>
/// The kinds are rows of <c>Debuff.Kinds.cs</c>; each row is an unused debuff from which others are made. Only kinds that act by themselves have a
/// class of their own.
/// </remarks>
public partial class Debuff(DebuffID debuffID) : Alterant
{
    public DebuffID DebuffID { get; } = debuffID;

    /// <summary>Without a duration the debuff stays until someone removes it.</summary>
    public Timer timer { get; private set; } = new();

    /// <summary>The creature that has it; null before it is applied.</summary>
    protected CreatureStruct? creatureStruct { get; private set; }

    public bool HasRunOut => timer.HasDuration && timer.IsDone;

    // What the rows say besides what an alterant can give.
    private string StringID { get; set; } = "";
    private string StringID_Description { get; set; } = "";
    private Func<Ruleset, int>? X { get; init; } // the number in the description
    private float LifestealShare { get; init; } // of the maximum health
    private float HealthOnKillShare { get; init; } // likewise
    private bool CanBeExtended { get; init; } = true;
    public BuffProfile Profile { get; private set; } = new();

    /// <summary>Holds the creature where it is.</summary>
    public bool Stuns => DebuffID == DebuffID.Stunned;

    public bool Poisons => DebuffID == DebuffID.Poisoned;

    public bool ShouldBeRemovedOnRoomTransition { get; private init; }

    public bool IsGood => Profile.goodness == BuffGoodness.IsGood;
    public bool IsBad => Profile.goodness == BuffGoodness.IsBad;
    public bool CanHaveDurationExtended => CanBeExtended && IsGood && !GenericHealthRegen;

    public override ushort LifestealAmount => (ushort)Math.Min(ShareOfHealth(LifestealShare), ushort.MaxValue);
    public override uint HealthOnKill => ShareOfHealth(HealthOnKillShare);

    private uint ShareOfHealth(float share) => share == 0f || creatureStruct == null ? 0 : (uint)MathF.Ceiling(share * creatureStruct.MaxHealth);

    public string Name => GetString(StringID);

    /// <param name="ruleset">That of the run; some debuffs are worth more under newer rules.</param>
    public string GetDescription(Ruleset ruleset) => StringID_Description.Length == 0
        ? "<Debuff.Description>"
        : GetString(StringID_Description).Replace("[x]", X?.Invoke(ruleset).ToString(CultureInfo.InvariantCulture));

    /// <param name="debuffID">Not Null.</param>
    public static Debuff New(DebuffID debuffID) => (Get(debuffID) ?? throw new DamagedDataException($"There is no debuff {debuffID}.")).NewDebuff();

    /// <summary>A fresh one of this kind.</summary>
    public virtual Debuff NewDebuff()
    {
        var debuff = (Debuff)MemberwiseClone();
        debuff.timer = new Timer();
        return debuff;
    }

    #region Used again

    private readonly FreeList<Debuff> idle = new(); // one for each kind: copies share it
    private int holders = 1; // its creature, and the label that shows it and fades after it

    /// <summary>Like a new one. In a fight they come and go all the time.</summary>
    internal static Debuff Take(DebuffID debuffID)
    {
        if (Get(debuffID)?.idle.Take() is not { } debuff)
            return New(debuffID);
        debuff.holders = 1;
        return debuff;
    }

    internal void Hold() => holders++;

    /// <summary>Whoever calls this forgets it.</summary>
    internal void LetGo()
    {
        if (--holders > 0)
            return;
        (creatureStruct, parentCreature) = (null, null);
        idle.Return(this);
    }

    #endregion

    /// <summary>Begins to run.</summary>
    /// <param name="profile">How long and how strong.</param>
    /// <param name="parentWeaponItemID">What brought it; only poison remembers.</param>
    public void ImportValuesFromDamageProfile(in DamageProfile_Debuff profile, InventoryItemID parentWeaponItemID)
    {
        timer.SetNewDuration(profile.duration);
        _ImportValuesFromDamageProfile(profile, parentWeaponItemID);
    }

    protected virtual void _ImportValuesFromDamageProfile(in DamageProfile_Debuff profile, InventoryItemID parentWeaponItemID) { }

    /// <summary>Comes once, before the debuff is on the creature of a player.</summary>
    public virtual void OnAboutToAffectCreaturePlayer() { }

    /// <summary>Comes when it is applied, and again each time the creature's live form is made anew.</summary>
    public void OnAppliedToCreatureStruct(CreatureStruct owner)
    {
        BelongTo(owner);
        _OnAppliedToCreatureStruct(owner);
    }

    /// <summary>Debuffs from records learn by this whose health they are about.</summary>
    internal void BelongTo(CreatureStruct owner) => (creatureStruct, parentCreature) = (owner, owner.creature);

    protected virtual void _OnAppliedToCreatureStruct(CreatureStruct owner) { }

    public virtual void OnUpdate() { }
    public virtual void OnAffectedCreatureDied(Creature deadCreature) { }
    public virtual void OnRemovedFromCreatureStruct(CreatureStruct owner) { }

    public override string ToString() => $"Debuff_{DebuffID}";
}
