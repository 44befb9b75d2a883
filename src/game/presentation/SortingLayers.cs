namespace Cindervale;

/// <summary>All layers of the picture from back to front. Order numbers, where the remarks name them, count inside a layer.</summary>
public static class SortingLayers
{
    private static readonly List<SortingLayer> all = [];

    public static readonly SortingLayer Wall = Next("Wall"); // back wall pieces
    public static readonly SortingLayer WallMarks = Next("WallMarks", givesWay: true); // candles, grates, furniture
    public static readonly SortingLayer BlockFade = Next("BlockFade"); // wall fades; light of torches 10, blood and scorch marks 15, windows 40
    public static readonly SortingLayer Door = Next("Door"); // slabs -1, blood on them 0, their frames 1
    public static readonly SortingLayer PuddleBehindBlock = Next("Puddle_BehindBlock");
    // Blocks 0, outer fades 1, skirting 2, ceiling shadows of spinners 3; hides what slides into it, but cuts nobody who stands beside it.
    public static readonly SortingLayer Block = Next("Block");
    public static readonly SortingLayer Remains = Next("Remains"); // what is left of the slain, when it lies still: nothing in the room vanishes under a large head
    public static readonly SortingLayer Fixtures = Next("Fixtures", givesWay: true); // waypoints, shelves, statues of kittens: nobody uses them in a fight
    public static readonly SortingLayer RoomBack = Next("RoomBack"); // other statues, ropes, chains, spikes
    public static readonly SortingLayer SpinnerBase = Next("Elemental Spinner Trap Base"); // what balls turn about; a curse that has reached its kitten
    public static readonly SortingLayer GibsBehind = Next("Gibs_Behind"); // blood and smoke behind the figures
    public static readonly SortingLayer RoomFront = Next("RoomFront"); // chests, pedestals, traps
    public static readonly SortingLayer ShieldLowered = Next("LightShieldLowered"); // a shield on the back
    public static readonly SortingLayer Creatures = Next("Creatures"); // bodies, soul groups
    public static readonly SortingLayer WeaponTrail = Next("WeaponTrailRenderer");
    public static readonly SortingLayer HeldItems = Next("HeldItems"); // weapons, potions, carried keys
    public static readonly SortingLayer ShieldRaised = Next("LightShieldRaised");
    public static readonly SortingLayer HeroesBlows = Next("HeroesBlows"); // the light of their blades
    public static readonly SortingLayer Dusk = Next("Dusk"); // falls on all that is further back, away from the heroes who fight
    public static readonly SortingLayer BehindFoes = Next("BehindFoes"); // in full light, and behind all who live: loot that still flies, and traps that pass one of the great
    public static readonly SortingLayer Foes = Next("Foes"); // each with all that he holds
    public static readonly SortingLayer Projectiles = Next("Projectiles");
    public static readonly SortingLayer FireballGlow = Next("FireballGlow"); // glows, cutscene spells
    public static readonly SortingLayer GibsFront = Next("Gibs_Front");
    public static readonly SortingLayer WorldEffects = Next("WorldEffects"); // shared particles, lightning, soot
    public static readonly SortingLayer Struck = Next("Struck"); // whom a hero has just struck: no light and no sparks hide how he takes it
    public static readonly SortingLayer Blades = Next("Blades"); // traps that turn, run through the room or are about to shoot, the tails of what foes shoot, and heroes' own bombs that threaten them: they hurt on while others fight there; and the slain, at the moment of the last blow
    public static readonly SortingLayer Danger = Next("Danger"); // the foe who strikes next, and what he holds: no blood and no sparks hide him
    public static readonly SortingLayer MarksOfFoes = Next("MarksOfFoes"); // crosshairs, exclamations and the bars of the great above them, and the red star behind a hero who is struck: never on a hero
    public static readonly SortingLayer Heroes = Next("Heroes"); // the players' own, with all that they hold: nothing that happens around them hides them; and behind them, foes' bombs and the lines of traps
    public static readonly SortingLayer BeforeHeroes = Next("BeforeHeroes"); // head and weapon of a foe who burns behind a hero: one sees who strikes, and how
    public static readonly SortingLayer Darkness = Next("Darkness"); // at the ends of corridors; swallows whoever leaves
    public static readonly SortingLayer FoesInDarkness = Next("FoesInDarkness"); // while somebody fights there, it hides nobody
    public static readonly SortingLayer HeroesInDarkness = Next("HeroesInDarkness"); // and before all figures, floating words
    public static readonly SortingLayer Shots = Next("Shots"); // what foes have shot: it is so small that a hand or a blade would hide it
    public static readonly SortingLayer Outlines = Next("Outlines"); // of heroes whom the dark hides, and of a foe or a blade behind a hero
    public static readonly SortingLayer WorldMarks = Next("WorldMarks"); // what tells a hero that he will strike himself, his own exclamation, the revival canvas
    public static readonly SortingLayer Title = Next("Canvas: Title");
    public static readonly SortingLayer World = Next("Canvas: World"); // name labels, speech bubbles, arrows at the screen edge
    public static readonly SortingLayer WordsOverRoom = Next("Canvas: Words over the room"); // its name, who has fallen, low health, warnings: before everybody, and gone or faint as soon as somebody is behind them
    public static readonly SortingLayer ScreenTints = Next("Canvas: ScreenEffects"); // low health, hit flash, stun and poison overlays
    public static readonly SortingLayer Hud = Next("Canvas: HUD"); // HUD 0, the soul on it 1
    public static readonly SortingLayer TouchControls = Next("Canvas: Touch Controls");
    public static readonly SortingLayer Cutscene = Next("Canvas: Cutscene"); // bars, dialogue
    public static readonly SortingLayer Menu = Next("Canvas: Menu"); // menu, pause menu, chooser, boards, game over
    public static readonly SortingLayer ContextMenu = Next("Canvas: ContextMenu");
    public static readonly SortingLayer Prompt = Next("Canvas: Prompt"); // text prompt, feedback, device assigner, scrollable box
    public static readonly SortingLayer AlertBox = Next("Canvas: Alert Box");
    public static readonly SortingLayer Notifications = Next("Canvas: Notifications");
    public static readonly SortingLayer RoomTransitioner = Next("Canvas: DungeonRoomTransitioner"); // black cover 0, alerts and room names that must stay above it 1
    public static readonly SortingLayer Cover = Next("Canvas: Cover"); // white fade, exit and title fades, loading screen
    public static readonly SortingLayer Developer = Next("Canvas: Developer"); // console, bar, debug panel, error banner

    private static SortingLayer Next(string name, bool givesWay = false)
    {
        all.Add(new SortingLayer(all.Count + 1, name, givesWay));
        return all[^1];
    }
}
