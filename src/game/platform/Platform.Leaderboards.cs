namespace Cindervale;

public partial class Platform
{
    /// <summary>Whether runs are compared with those of the whole world.</summary>
    public virtual bool UsesLeaderboards => false;

    /// <summary>A party has just entered a room for the first time.</summary>
    public virtual void SubmitSpeedrunEntry(GameStruct gameStruct, ushort roomNumber, int seconds) { }
}
