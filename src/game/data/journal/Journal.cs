namespace Cindervale;

/// <summary>A creature's book of deeds, one page for each room of the run.</summary>
public sealed partial class Journal : CinderClass
{
    [NotSaved] public readonly CreatureStruct? parentCreatureStruct;

    /// <summary>By room number.</summary>
    public readonly OrderedMap<ushort, JournalPage> pages = new();

    public Journal() { }

    public Journal(CreatureStruct parentCreatureStruct) => this.parentCreatureStruct = parentCreatureStruct;
}
