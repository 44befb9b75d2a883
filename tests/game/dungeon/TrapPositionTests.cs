/*
 * Checks where a trap may be mounted, by asking TrapPositionID.IsValidFromWallVector about tiny
 * hand-made rooms. The first test draws a room of three by three cells as text and tries its
 * middle, the second uses a single cell whose row is already reserved.
 */
namespace Cindervale.Tests;

public class TrapPositionTests
{
    // The trap is to be mounted in the middle cell; # is rock, o a spinner.
    [TestCase("###", ".x.", "...", TrapPositionID.Ceiling, true)]
    [TestCase("...", ".x.", "###", TrapPositionID.Ceiling, false)]
    [TestCase("..#", ".x#", "..#", TrapPositionID.EastBlock, true)]
    [TestCase("###", ".x.", "...", TrapPositionID.SpinnerTrap_Top, true)]
    [TestCase("###", ".x.", "..#", TrapPositionID.SpinnerTrap_Top, false, TestName = "An arm needs room to turn")]
    [TestCase("###", ".x.", "o..", TrapPositionID.SpinnerTrap_Top, false, TestName = "Two arms never meet")]
    [TestCase("#..", "#x.", "#..", TrapPositionID.SpinnerTrap_Left, true)]
    [TestCase("...", ".x.", "...", TrapPositionID.SpinnerTrap_Center, true)]
    [TestCase("o..", ".x.", "...", TrapPositionID.SpinnerTrap_Center, true)]
    [TestCase(".o.", ".x.", "...", TrapPositionID.SpinnerTrap_Center, false)]
    public void ATrapFits(string above, string beside, string below, TrapPositionID position, bool fits)
    {
        var room = new DungeonRoomStruct(1);
        var spinners = new HashSet<Vector2>();
        // The lowest row comes first because Y grows upwards. Cell 0 is the left end of the row
        // below, at (0, 0), and cell 4 is the middle, at (1, 1), which is the Vector2.One asked
        // about.
        string[] rows = [below, beside, above];
        for (int cell = 0; cell < 9; cell++)
        {
            var place = new Vector2(cell % 3, cell / 3);
            char letter = rows[cell / 3][cell % 3];
            // A spinner's cell is open as well, so it goes into both the room and the set.
            if (letter != '#')
                room.AddWallVector(place);
            if (letter == 'o')
                spinners.Add(place);
        }

        Assert.That(position.IsValidFromWallVector(Vector2.One, room, [], [], DungeonRoomObjectID.Trap_Spikes, spinners), Is.EqualTo(fits));
    }

    [Test]
    public void ASecondTrapInTheSameLineIsRefused()
    {
        var room = new DungeonRoomStruct(1);
        room.AddWallVector(Vector2.Zero);
        // The only open cell has rock all round, so a refusal can't come from a missing wall. Row
        // 0 stops the fire trap on the side wall, but neither the same trap on the ceiling nor
        // spikes on that side.
        bool Fits(DungeonRoomObjectID trap, TrapPositionID position) => position.IsValidFromWallVector(Vector2.Zero, room, [], reservedRows: [0], trap, []);

        Assert.That(Fits(DungeonRoomObjectID.Trap_FireTrap, TrapPositionID.WestBlock), Is.False);
        Assert.That(Fits(DungeonRoomObjectID.Trap_FireTrap, TrapPositionID.Ceiling));
        Assert.That(Fits(DungeonRoomObjectID.Trap_Spikes, TrapPositionID.WestBlock));
    }
}
