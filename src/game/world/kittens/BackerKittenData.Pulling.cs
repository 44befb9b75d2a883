#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public sealed partial class BackerKittenData
{
    /// <summary>One of the kittens that nobody has met yet; from now on it waits in a room with its reward. 0 if none is left.</summary>
    public byte PullRandomKittenNumber(SeedFactory seedFactory, GameStruct gameStruct, byte luck)
    {
        if (kittenNumbersAvailable.Count == 0)
            return 0;
        int index = seedFactory.GetRandomInt(0, kittenNumbersAvailable.Count);
        byte number = kittenNumbersAvailable[index];
        kittenNumbersAvailable.RemoveAt(index);
        Unfinished.Note("rewards of named kittens");
        return number;
    }
}
