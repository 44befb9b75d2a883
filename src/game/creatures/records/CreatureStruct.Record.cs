/*
 * Turns a creature into tagged bytes and back. One static table lists for each tag how its value
 * is written and read, and both AddBytesToWriter and the constructor that takes a DataReader go
 * through it, so the two directions stay side by side. Skills and debuffs are maps, which methods
 * of their own refill from a counted list. A value that the record leaves out keeps what the field
 * initialisers gave it.
 */
namespace Cindervale;

public partial class CreatureStruct
{
    /// <summary>
    /// A row has a tag, then one ref for both directions or a separate writer and reader, which
    /// must handle the same types in the same order: under 38 the state, then the timer. Some rows
    /// put a condition first: Gold 0 is not written and comes back as the 0 it starts with. The
    /// last rows only read, for older records: 19, 20, 36 and 53 consume a value and drop it, 28
    /// keeps it, 25 throws. Tags 1 to 57 are all taken, and an old one must not get a new meaning.
    /// </summary>
    private static readonly RecordFields<CreatureStruct> fields = new("WARNING: No CreatureStruct header byte case set for")
    {
        { 1, static it => ref it.creatureTemplateID },
        { 2, static it => ref it.creatureBodyID },
        { 3, static it => ref it.characterClassID },
        { 4, static (it, to) => to.Put(it.SpawnVector), static (it, from) => it.SpawnVector = Cindervale.SpawnVector.FromReader(from) },
        {
            5, static it => it.inventoryStruct.ItemNetIDs_Readonly.Count > 0, static (it, to) => it.inventoryStruct.AddBytesToWriter(to),
            static (it, from) => it.inventoryStruct = new(from)
        },
        { 6, static (it, to) => to.Put(it.CurrentBodyWorldPosition), static (it, from) => it.CurrentBodyWorldPosition = from.GetVector2() },
        { 7, static (it, to) => to.Put(it.CurrentHealth), static (it, from) => it.CurrentHealth = from.GetUInt() },
        { 8, static it => it.gibIDsToSpawnOnDeath, byte.MaxValue, static (to, gibID) => to.Put(gibID), static from => from.GetKey<GibID>() },
        { 9, static it => ref it.velocity },
        { 10, static it => ref it.facingWest },
        { 11, static it => it.Gold != 0, static (it, to) => to.Put(it.Gold), static (it, from) => it.Gold = from.GetUInt() },
        { 12, static it => it.Souls != 0, static (it, to) => to.Put(it.Souls), static (it, from) => it.Souls = from.GetUInt() },
        { 13, static it => ref it.keys },
        { 14, static it => ref it.level, Written.Always },
        { 15, static it => ref it.isElite },
        { 16, static it => ref it.netID },
        { 17, static it => ref it.parentPlayerNetID },
        { 18, static it => ref it.kittensRescued },
        { 21, static it => ref it.deaths },
        { 22, static it => ref it.name, PlayerStruct.MaxNameLength },
        { 23, static it => ref it.parentDungeonRoomNetID },
        { 24, static it => ref it.factionID, Written.Always },
        { 26, static it => it.healthRegenCooldownTimer },
        { 27, static it => ref it.movementDirection },
        { 29, static it => it.pinwheelDamageCooldownTimer },
        { 30, static it => ref it.soulGroups },
        {
            31, static it => it.skills.Count > 0,
            static (it, to) => to.PutList(it.skills.Values.ToList(), byte.MaxValue, static (to, skill) => skill.AddBytesToWriter(to)),
            static (it, from) => it.ReadSkills(from)
        },
        {
            32, static it => it.debuffs.Values.Any(static debuff => !debuff.HasRunOut),
            static (it, to) => to.PutList(it.debuffs.Values.Where(static debuff => !debuff.HasRunOut).ToList(), byte.MaxValue,
                static (to, debuff) => debuff.AddBytesToWriter(to)), static (it, from) => it.ReadDebuffs(from)
        },
        { 33, static it => ref it.tagID },
        { 34, static it => ref it.eliteChestNetID },
        {
            35, static it => it.healthPotionTicker.IsWorthAddingToWriter, static (it, to) => it.healthPotionTicker.AddBytesToWriter(to),
            static (it, from) => it.healthPotionTicker = new(from)
        },
        {
            37, static it => it.rewards, ushort.MaxValue, static (to, reward) => reward.AddBytesToWriter(to),
            static from => Reward.NewRewardFromReader(from, from.GameStruct)
        },
        {
            38, static it => it.bloatState != BloatState.Null, static (it, to) => { to.Put(it.bloatState); it.bloatTimer.TimerData.AddBytesToWriter(to); },
            static (it, from) => { it.bloatState = from.GetKnown<BloatState>(); it.bloatTimer.ImportTimerData(from.GetTimerData()); }
        },
        { 39, static it => it.elementalSpinnerTrapCooldownTimer },
        { 40, static it => ref it.treasuresDroppedFromFullPockets },
        { 41, static it => it.pendingRewardSets, ushort.MaxValue, static (to, set) => set.AddBytesToWriter(to), static from => new RewardSet(from) },
        { 42, static it => ref it.isBoss },
        { 43, static it => ref it.conversationID },
        {
            44, static it => it.IsZavivu && it.rigidbodyRotation != 0f, static (it, to) => to.Put(it.rigidbodyRotation),
            static (it, from) => it.rigidbodyRotation = from.GetFloat()
        },
        {
            45, static it => it.IsZavivu && it.rigidbodyAngularVelocity != 0f, static (it, to) => to.Put(it.rigidbodyAngularVelocity),
            static (it, from) => it.rigidbodyAngularVelocity = from.GetFloat()
        },
        { 46, static it => ref it.creatureAIState },
        { 47, static it => ref it.kittenStyle },
        { 48, static it => ref it.blessingIDToGrant },
        { 49, static it => ref it.aiOverride },
        { 50, static it => ref it.isGuardingKitten },
        {
            51, static it => it.seedFactory_rewards != null, static (it, to) => to.Put(it.seedFactory_rewards!),
            static (it, from) => it.seedFactory_rewards = from.GetSeedFactory()
        },
        { 52, static it => it.journal != null, static (it, to) => it.journal!.AddBytesToWriter(to), static (it, from) => it.journal = new Journal(from, it) },
        { 54, static it => ref it.throatMode },
        { 55, static it => ref it.spawnType },
        { 56, static it => ref it.holdingImportantGibNetID },
        { 57, static it => ref it.backerKittenNumber },

        // Of old versions.
        { 19, static (_, from) => from.GetUInt() },
        { 20, static (_, from) => from.GetUInt() },
        { 25, static (_, _) => throw new DamagedDataException(
            "CreatureStruct is from an outdated game version. Can't import data past HeaderByte_ItemGridStruct_WeaponWheel.") },
        { 28, static (it, from) => it.currentTemporaryItemID_DEPRECATED = from.GetKnown<TemporaryItemID>() },
        { 36, static (_, from) => from.GetUInt() },
        { 53, static (_, from) => from.GetNetID() },
    };

    /// <summary>
    /// The table holds no creature; its rows get this one as an argument, so creatures can share
    /// it.
    /// </summary>
    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>
    /// The field initialisers run first, so a record without skills gives an empty map and one
    /// without a journal gives null. Journal is handed this creature while it is still being
    /// filled, so it must not count on every field being there.
    /// </summary>
    public CreatureStruct(DataReader reader) => fields.Read(this, reader);

    /// <summary>
    /// The writer stores the skills without their keys, so each key is taken again from the skill's
    /// own SkillID.
    /// </summary>
    private void ReadSkills(DataReader reader)
    {
        skills.Clear();
        // The count is a single byte, which matches the writer's limit of byte.MaxValue; 0 reads
        // nothing and leaves the map empty.
        for (int left = reader.GetByte(); left > 0; left--)
        {
            var skill = Skill.NewFromReader(reader);
            skills[skill.SkillID] = skill;
        }
    }

    /// <summary>
    /// The writer leaves out debuffs that have run out, and the whole tag if no others remain, so
    /// what arrives here was still running when it was written.
    /// </summary>
    private void ReadDebuffs(DataReader reader)
    {
        // The map is readonly, so it is emptied and refilled in place, and entries from before do
        // not mix with those read.
        debuffs.Clear();
        for (int left = reader.GetByte(); left > 0; left--)
        {
            // Each entry is read in full even if it is dropped below, or the next would start at
            // the wrong byte: a count of 3 with one WispHealing reads three and keeps two.
            var debuff = Debuff.NewFromReader(reader);
            debuff.BelongTo(this);
            if (debuff.DebuffID != DebuffID.WispHealing) // the wisp gives it again if there is still reason to
                debuffs[debuff.DebuffID] = debuff;
        }
    }
}
