namespace Cindervale;

/// <summary>
/// A room of the keep behind whoever acts on the stage of the menu. Each group of pages has its own, which says what they are about before anybody has read a
/// word.
/// </summary>
/// <param name="Skin">Whose stones it is built of.</param>
/// <param name="Things">On the wall and the floor, from the back to the front: units from the middle of the floor, and their size.</param>
public sealed record StageRoom(DungeonRoomSkin Skin, params (string Picture, float X, float Y, float Size)[] Things)
{
    /// <summary>What happens there as long as no row wants to show something.</summary>
    public StageAct Act { get; init; } = StageAct.Waiting;

    public static readonly StageRoom Keep = Of(DungeonRoomSkin.Default);

    private static readonly StageRoom
        library = new(SkinOf(DungeonRoomSkinID.Generic),
            ("prop/old_map", 0.3f, 3.35f, 1.25f), ("prop/bookshelf", -1.9f, 0f, 1f), ("prop/bookshelf", 2.4f, 0f, 1f))
        {
            Act = StageAct.WaitingWithFriend,
        },
        organLoft = new(SkinOf(DungeonRoomSkinID.Sanctuary),
            ("prop/buried_organ", 0.3f, 2.5f, 0.76f), ("prop/lyre", -2.5f, 3.3f, 0.8f)),
        gallery = new(SkinOf(DungeonRoomSkinID.RozeraduLair),
            ("prop/painting_b", -1.9f, 2.85f, 1f), ("prop/painting_a", 0.35f, 2.95f, 1.25f), ("prop/painting_c", 2.55f, 2.85f, 1.1f)),
        armoury = new(SkinOf(DungeonRoomSkinID.FireGrotto),
            ("prop/window_crucible", 0.35f, 1.45f, 0.72f), ("prop/crossed_swords", -2.4f, 3.2f, 0.85f), ("prop/weapon_rack", 2.6f, 0f, 0.9f))
        {
            Act = StageAct.Exercising,
        },
        throneRoom = new(SkinOf(DungeonRoomSkinID.RozeraduLair),
            ("prop/window_towers", 0.35f, 1.45f, 0.72f), ("prop/banner_horns", -2.3f, 4.4f, 1f)), // stains come to the right
        pumpRoom = new(SkinOf(DungeonRoomSkinID.Sewers),
            ("prop/window_culvert", 0.35f, 1.45f, 0.72f), ("prop/valve", -2.3f, 2.6f, 0.8f), ("prop/pipe_wall", 2.9f, 3.2f, 1f)),
        cabin = new(SkinOf(DungeonRoomSkinID.BlueDungeon),
            ("prop/window_icebound", 0.35f, 1.45f, 0.72f), ("prop/antlers", -2.4f, 3.4f, 0.8f)),
        bridge = new(SkinOf(DungeonRoomSkinID.Generic),
            ("prop/window_bridge", 0.35f, 1.45f, 0.72f)),
        observatory = new(SkinOf(DungeonRoomSkinID.BlueDungeon),
            ("prop/window_moon", 0.35f, 1.45f, 0.72f)),
        chapel = new(SkinOf(DungeonRoomSkinID.RavenLair),
            ("prop/window_chapel", 0.35f, 1.45f, 0.72f)),
        smithy = new(SkinOf(DungeonRoomSkinID.FireGrotto),
            ("prop/window_kilns", 0.35f, 1.45f, 0.72f), ("prop/wall_tools", -2.4f, 3.2f, 0.85f), ("prop/stove_hatch", 2.95f, 3.2f, 0.75f));

    /// <summary>With its window, and nothing else.</summary>
    public static StageRoom Of(DungeonRoomSkin skin) => new(skin, (skin.windows[0], 0.35f, 1.45f, 0.72f));

    /// <summary>All pages below a tab share one.</summary>
    public static StageRoom Of(Category? page) => page?.ParentTabID switch
    {
        TabID.Options_Language => library,
        TabID.Options_Audio => organLoft,
        TabID.Options_Video => gallery,
        TabID.Options_Input => armoury,
        TabID.Options_Cosmetics => throneRoom,
        TabID.Options_Advanced => pumpRoom,
        TabID.Account => cabin,
        TabID.Play2_CouchCoop => bridge,
        TabID.Play2_OnlineCoop => observatory,
        TabID.Notes_About or TabID.Notes_VersionNotes or TabID.Notes_Credits => chapel,
        _ when page?.ID is CategoryID.Blacksmith or CategoryID.Blacksmith_ForgeWeapon => smithy,
        _ => Keep,
    };

    private static DungeonRoomSkin SkinOf(DungeonRoomSkinID id) => DungeonRoomSkin.Get(id)!;
}
