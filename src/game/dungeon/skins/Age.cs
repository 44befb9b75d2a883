namespace Cindervale;

/// <summary>
/// What has come over a landscape: one sees at a glance that one is deeper than where it was seen before. It hangs from the ceilings, grows on the floors, stands about
/// in large shapes that nothing else has, and whoever lives here by now has made other lamps. What lies on the ledges stays: by that one knows the landscape.
/// </summary>
/// <param name="Name">Of its pictures.</param>
/// <param name="Season">The landscape whose air has come with it.</param>
public sealed record Age(string Name, DungeonRoomSkinID Season)
{
    public static readonly Age
        bloom = new("bloom", DungeonRoomSkinID.RavenLair),
        fungus = new("fungus", DungeonRoomSkinID.RozeraduLair),
        crystal = new("crystal", DungeonRoomSkinID.Sanctuary),
        iron = new("iron", DungeonRoomSkinID.FireGrotto),
        wax = new("wax", DungeonRoomSkinID.Sanctuary),
        coral = new("coral", DungeonRoomSkinID.Sewers);

    /// <summary>As wide as a cell, and round or blunt below: nobody shall take it for spikes.</summary>
    public string Ceiling { get; } = $"prop/hem_{Name}";

    /// <summary>Covers a part of many blocks.</summary>
    public string Scar { get; } = $"tile/scar_{Name}";

    public string Lamp { get; } = $"prop/torch_{Name}";

    /// <summary>In place of the <see cref="DungeonRoomSkin.growth"/>.</summary>
    public string[] Growth { get; } = [$"prop/tuft_{Name}"];

    /// <summary>More than a cell high.</summary>
    public string LargeThing { get; } = $"prop/age_{Name}_a";

    /// <summary>Where there is no room for the large one.</summary>
    public string SmallThing { get; } = $"prop/age_{Name}_b";

    public string HangingThing { get; } = $"prop/age_{Name}_c";
}
