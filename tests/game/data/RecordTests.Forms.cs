/*
 * Holds sample records beside the exact bytes they must be written as. Form pairs a record's own
 * AddBytesToWriter with the expected hex, AllForms joins these cases to those for items and the
 * world, and KeepsItsForm runs each on a fresh writer. A failing case means that the written form
 * has changed, also for files that already exist.
 */
namespace Cindervale.Tests;

public partial class RecordTests
{
    private static TestCaseData Form(string name, Action<DataWriter> write, string bytes) => new TestCaseData(write, bytes).SetArgDisplayNames(name);

    /// <summary>
    /// Numbers stand low byte first: the 1 and 2 of SpawnVector are the floats 0000803F and
    /// 00000040.
    /// </summary>
    private static readonly TestCaseData[] forms =
    [
        Form("enemy", new CreatureStruct
        {
            creatureTemplateID = CreatureTemplateID.Enemy_Leaper,
            creatureBodyID = CreatureBodyID.Leaper,
            factionID = FactionID.Dark,
            SpawnVector = new(1, 2),
        }.AddBytesToWriter, "01 1200 02 0E00 04 0000803F 00000040 06 00000000 00000000 07 FFFFFFFF 0E 0100 18 03 FF"),
        Form("home room", new DungeonRoomStruct(0) { roomID = DungeonRoomID.HomeRoom }.AddBytesToWriter, "01 0100 08 02 FF FF"),
        Form("room to come", new DungeonRoomParams(3, DungeonRoomID.GenericRoom, 10, true, default, DungeonRoomSequenceID.Sewers).AddBytesToWriter,
            "01 0300 02 0200 03 0A 05 01 07 0100 FF"),
        Form("stunning hit", Hit(DamageProfile.GenericCrit, DamageProfile_Debuff.Stun).AddBytesToWriter, "05000000 01 02 01 04 384A 6666E63F FF FF"),
        Form("skill", new Skill(SkillID.Swiftness) { pointsInvested = 2 }.AddBytesToWriter, "0200 01 02 FF"),
        Form("weapon grid", new WeaponSelectorPrefs().AddBytesToWriter, "02 02 03 04 FF"),
    ];

    /// <summary>
    /// A property, so that it joins the two arrays after both are set: the order of static fields
    /// is not fixed between the parts of a class.
    /// </summary>
    private static IEnumerable<TestCaseData> AllForms => [.. forms, .. formsOfItemsAndWorld];

    private static DamageBlob Hit(params DamageProfile[] profiles)
    {
        var blob = new DamageBlob(5);
        foreach (var profile in profiles)
            blob.ImportDamageProfile(profile);
        return blob;
    }

    /// <summary>Saved games and other machines read these bytes.</summary>
    [TestCaseSource(nameof(AllForms))]
    public void KeepsItsForm(Action<DataWriter> write, string bytes)
    {
        var writer = new DataWriter();
        write(writer);
        Assert.That(Convert.ToHexString(writer.Written), Is.EqualTo(bytes.Replace(" ", "")));
    }
}
