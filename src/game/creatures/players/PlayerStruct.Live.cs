namespace Cindervale;

public partial class PlayerStruct
{
    /// <summary>Who plays here; null for those on other machines.</summary>
    [NotSaved] public Player? player;
}
