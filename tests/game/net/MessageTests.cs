/*
 * Pins the byte layout of network messages and the handling of bad ones. Forms pairs each payload
 * with its expected bytes and a reader for its type, and TravelsInItsFixedForm checks both
 * directions against them. The other tests look at the registry of message numbers and at a
 * damaged list.
 */
namespace Cindervale.Tests;

/// <summary>What travels between machines keeps its form to the last byte, and damaged packets do no harm.</summary>
public sealed class MessageTests : EngineTest
{
    private static readonly NetID hero = new(NetIDType.Temp, 513);

    private static IEnumerable<TestCaseData> Forms()
    {
        // Wraps the static NewFromReader of T in a delegate, so that one test that isn't generic
        // can read all the types.
        static TestCaseData Form<T>(string bytes, T payload) where T : INetworkMessageStruct<T> => new TestCaseData(
            Convert.FromHexString(bytes), payload, (Func<DataReader, object>)(static reader => T.NewFromReader(reader)))
                .SetArgDisplayNames(typeof(T).Name, bytes);

        // Numbers go low byte first: after the type 01, 513 is 01 02, and 70000 (hex 11170) is 70
        // 11 01 00.
        yield return Form("01010270110100" + "07", new NetworkStruct<NetID, uint, byte>(hero, 70000, 7));
        yield return Form("010102" + "00", new NetworkStruct_AimTargets(hero, default, default));
        // An empty target before a set one is written as three zero bytes to keep its place; with
        // both empty, as above, a single 00 is enough.
        yield return Form("010102" + "02" + "000000" + "010102", new NetworkStruct_AimTargets(hero, default, hero));
        yield return Form("010102" + "03", new NetworkCreatureAttackStateStruct(hero, InputActionState.Up, 0));
        yield return Form("010102" + "01" + "0900", new NetworkCreatureAttackStateStruct(hero, InputActionState.Down, 9));
        yield return Form("", default(NetworkStruct_Null));
        yield return Form("01", new NetworkStruct_WeaponSelectorPrefs(WeaponSelectorLayoutID.Radial, 2, 4, InventorySortBy.AttackPower));
        yield return Form("010102" + "010102" + "010102" + "00", new NetworkStruct_SellToMerchantSuccess(hero, hero, hero, null));
        yield return Form("01" + "010102" + "03000000616263", new ChatPanelMessageStruct(ChatPanelMessageType.PlayerMessage, hero, "abc"));
        yield return Form("03" + "02" + "010102", new DungeonRoomTransitionDesire(3, DungeonRoomLoadType.Corridor, hero));
        yield return Form("06", new DungeonRoomTransitionDesire(6));
    }

    [TestCaseSource(nameof(Forms))]
    public void TravelsInItsFixedForm(byte[] bytes, INetworkMessageStruct payload, Func<DataReader, object> read)
    {
        var writer = new DataWriter();
        payload.AddBytesToWriter(writer);

        // Compared with fixed bytes, as a mistake made alike in writing and reading would survive
        // a mere round trip.
        Assert.That(writer.ToArray(), Is.EqualTo(bytes));
        Assert.That(read(new DataReader(bytes)), Is.EqualTo(payload));
    }

    [Test]
    public void EveryMessageHasItsNumber()
    {
        // An ID without a message gives null here and so counts as unspoken. A new ID that is not
        // registered makes the list differ.
        var unspoken = Enum.GetValues<NetworkMessageID>().Where(static id => Network.GetMessage(id)?.ID != id);
        Assert.That(unspoken, Is.EqualTo([NetworkMessageID.Null, NetworkMessageID.CreatePlayerCreature, NetworkMessageID.SetRoomObjectNetIDToWarpTo]));
    }

    /// <summary>
    /// Assert.Throws takes this exact type only, so failing later with another exception does not
    /// pass.
    /// </summary>
    [Test]
    public void ListsThatCannotBeThereAreRefusedBeforeTheyCostMemory() =>
        Assert.Throws<DamagedDataException>(static () => NetworkStruct_Vacuum.NewFromReader(new DataReader(new byte[] { 255, 255, 1, 0 })));
}
