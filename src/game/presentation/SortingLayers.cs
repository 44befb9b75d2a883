namespace Cindervale;

/// <summary>All layers of the picture from back to front. Order numbers, where the remarks name them, count inside a layer.</summary>
public static class SortingLayers
{
    private static readonly List<SortingLayer> all = [];

    public static readonly SortingLayer Wall = Next("Wall"); // back wall pieces
    public static readonly SortingLayer WallMarks = Next("WallMarks"); // candles, grates
    public static readonly SortingLayer BlockFade = Next("BlockFade"); // wall fades; light of torches 10, blood and scorch marks 15, windows 40
    public static readonly SortingLayer Door = Next("Door"); // slabs -1, blood on them 0, their frames 1
    public static readonly SortingLayer PuddleBehindBlock = Next("Puddle_BehindBlock");
    // Blocks 0, outer fades 1, skirting 2, ceiling shadows of spinners 3; hides what slides into it, but cuts nobody who stands beside it.
    public static readonly SortingLayer Block = Next("Block");
    public static readonly SortingLayer Remains = Next("Remains"); // what is left of the slain, when it lies still: nothing vanishes under a large head
    public static readonly SortingLayer RoomBack = Next("RoomBack"); // waypoints, shelves, statues, ropes, chains
    public static readonly SortingLayer SpinnerBase = Next("Elemental Spinner Trap Base"); // spinner bases; a curse that has reached its kitten
    public static readonly SortingLayer GibsBehind = Next("Gibs_Behind"); // blood and smoke behind the figures
    public static readonly SortingLayer RoomFront = Next("RoomFront"); // chests, pedestals, traps
    public static readonly SortingLayer ShieldLowered = Next("LightShieldLowered"); // a shield on the back
    public static readonly SortingLayer Creatures = Next("Creatures"); // bodies, soul groups
    public static readonly SortingLayer WeaponTrail = Next("WeaponTrailRenderer");
    public static readonly SortingLayer HeldItems = Next("HeldItems"); // weapons, potions, carried keys
    public static readonly SortingLayer ShieldRaised = Next("LightShieldRaised");
    public static readonly SortingLayer Foes = Next("Foes"); // each with all that he holds, and whoever strikes next before the others
    public static readonly SortingLayer Projectiles = Next("Projectiles");
    public static readonly SortingLayer FireballGlow = Next("FireballGlow"); // glows, cutscene spells
    public static readonly SortingLayer GibsFront = Next("Gibs_Front");
    public static readonly SortingLayer WorldEffects = Next("WorldEffects"); // shared particles, lightning, soot
    public static readonly SortingLayer Heroes = Next("Heroes"); // the players' own, with all that they hold: nothing that happens around them hides them
    public static readonly SortingLayer Darkness = Next("Darkness"); // at the ends of corridors; swallows whoever leaves
    public static readonly SortingLayer Outlines = Next("Outlines"); // of heroes whom a friend or the dark hides
    public static readonly SortingLayer WorldMarks = Next("WorldMarks"); // hunter marks, exclamations, elite bars, the revival canvas
    public static readonly SortingLayer Title = Next("Canvas: Title");
    public static readonly SortingLayer World = Next("Canvas: World"); // name labels, floating texts, speech bubbles, arrows at the screen edge
    public static readonly SortingLayer ScreenTints = Next("Canvas: ScreenEffects"); // low health, hit flash, stun and poison overlays
    public static readonly SortingLayer Hud = Next("Canvas: HUD"); // HUD 0, the soul on it 1
    public static readonly SortingLayer Messages = Next("Canvas: Messages"); // room name, warnings, chat, touch controls
    public static readonly SortingLayer Cutscene = Next("Canvas: Cutscene"); // bars, dialogue
    public static readonly SortingLayer Menu = Next("Canvas: Menu"); // menu, pause menu, chooser, boards, game over
    public static readonly SortingLayer ContextMenu = Next("Canvas: ContextMenu");
    public static readonly SortingLayer Prompt = Next("Canvas: Prompt"); // text prompt, feedback, device assigner, scrollable box
    public static readonly SortingLayer AlertBox = Next("Canvas: Alert Box");
    public static readonly SortingLayer Notifications = Next("Canvas: Notifications");
    public static readonly SortingLayer RoomTransitioner = Next("Canvas: DungeonRoomTransitioner"); // black cover 0, alerts that must stay above it 1
    public static readonly SortingLayer Cover = Next("Canvas: Cover"); // white fade, exit and title fades, loading screen
    public static readonly SortingLayer Developer = Next("Canvas: Developer"); // console, bar, debug panel, error banner

    private static SortingLayer Next(string name)
    {
        all.Add(new SortingLayer(all.Count + 1, name));
        return all[^1];
    }
}
