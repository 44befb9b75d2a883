namespace Cindervale;

/// <summary>The layers of scene objects, and the masks with which queries and cameras name them.</summary>
public static class Layer
{
    public const int Default = 0; // also weapon shapes, which only serve to find what they hit
    public const int UI = 5;
    public const int Block = 8; // the merged blocks of a room, and doors
    public const int Creature = 9;
    public const int Shield = 10; // raised ones
    public const int Projectile = 11;
    public const int Gib_BodyPartOrDebris = 12;
    public const int Puddle = 13;
    public const int Gib_Treasure = 14;
    public const int Interactable = 15;
    public const int Trap = 16;
    public const int Gib_TemporaryItem = 19;
    public const int Rope = 20; // with the forces that shake it
    public const int WallDecal = 21; // the back wall: where it is, a room can be played in
    public const int GibTrapClingFixer = 26; // places at traps where loot may not come to rest

    private const int Bitshift = 1;

    public const int UI_Bitmask = Bitshift << UI;
    public const int Block_Bitmask = Bitshift << Block;
    public const int Creature_Bitmask = Bitshift << Creature;
    public const int Shield_Bitmask = Bitshift << Shield;
    public const int Projectile_Bitmask = Bitshift << Projectile;
    public const int Gib_BodyPartOrDebris_Bitmask = Bitshift << Gib_BodyPartOrDebris;
    public const int Puddle_Bitmask = Bitshift << Puddle;
    public const int Gib_Treasure_Bitmask = Bitshift << Gib_Treasure;
    public const int Interactable_Bitmask = Bitshift << Interactable;
    public const int Trap_Bitmask = Bitshift << Trap;
    public const int Gib_TemporaryItem_Bitmask = Bitshift << Gib_TemporaryItem;
    public const int Rope_Bitmask = Bitshift << Rope;
    public const int WallDecal_Bitmask = Bitshift << WallDecal;
    public const int GibTrapClingFixer_Bitmask = Bitshift << GibTrapClingFixer;

    public const int BlocksOrTraps = Block_Bitmask | Trap_Bitmask;
    public const int BlocksOrClingFixers = Block_Bitmask | GibTrapClingFixer_Bitmask;
    public const int CreaturesAndShields = Creature_Bitmask | Shield_Bitmask;

    /// <summary>What stops somebody who walks.</summary>
    public const int SolidForWalking = BlocksOrTraps | CreaturesAndShields;

    /// <summary>Everything loose that an explosion throws about.</summary>
    public const int Gibs = Gib_BodyPartOrDebris_Bitmask | Gib_Treasure_Bitmask | Gib_TemporaryItem_Bitmask;

    /// <summary>Says who pushes whom. Whatever has no row passes through everything, and is only there to be found.</summary>
    public static void SetMeetings()
    {
        Physics.SetMeetings(-1, -1, Meeting.Nothing);
        foreach (var (layer, others, meeting) in meetings)
            Physics.SetMeetings(layer, others, meeting);
    }

    private static readonly (int Layer, int Others, Meeting Meeting)[] meetings =
    [
        (Block_Bitmask,      Creature_Bitmask | Projectile_Bitmask | Gibs,            Meeting.Push),
        (Creature_Bitmask,   CreaturesAndShields | Projectile_Bitmask | Trap_Bitmask, Meeting.Push),
        (Projectile_Bitmask, Shield_Bitmask | Trap_Bitmask,                           Meeting.Push),
        (Projectile_Bitmask, Projectile_Bitmask | Gibs,                               Meeting.Notice), // coins turn no arrow aside
        (Rope_Bitmask,       Rope_Bitmask,                                            Meeting.Notice),
    ];
}
