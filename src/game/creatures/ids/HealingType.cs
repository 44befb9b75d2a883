namespace Cindervale;

public enum HealingType : byte
{
    Default = 0,
    CreatureRevival = 1,

    /// <summary>Lady Cindervale's, who counts how often somebody came to her. Only his own healing is called that, not that of his friends.</summary>
    LadyCindervale = 2,
}
