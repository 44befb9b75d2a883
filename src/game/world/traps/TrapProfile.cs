/*
 * Holds what the kinds of traps share: one immutable profile per kind, which Get picks by id.
 * Trap.Frame asks performsLinecasts, and so whether shoot is set, to choose between watching a
 * line and OnTrapUpdate. Those that watch take their tell, sounds, pause and shot from here; the
 * spinners take speed and picture.
 */
using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>What sets the kinds of traps apart.</summary>
public sealed record TrapProfile(ElementID elementID) : IShared
{
    public Element element => Element.Get(elementID)!;

    /// <summary>Shoots at whoever crosses its line.</summary>
    public bool performsLinecasts => shoot != null;
    public Action<Trap, Creature>? shoot { get; init; }
    /// <summary>
    /// Counted from the shot. WatchLine starts the tell only when this is over, so two shots lie
    /// further apart than this.
    /// </summary>
    public float timeBetweenAttacks { get; init; } // seconds
    public CreatureTellProfile? tellProfile { get; init; }
    public SoundEffectProfile? tellSound { get; init; }
    public SoundEffectProfile? attackSound { get; init; }

    public float rotationSpeed { get; init; } // degrees a second

    /// <summary>The picture of the thing, without "prop/".</summary>
    public string picture { get; init; } = "";

    /// <summary>
    /// Must stay above fire and lightning: static fields are set in the order of the text, and
    /// below them both would get null.
    /// </summary>
    private static readonly CreatureTellProfile plainTell = new(Color.White, Color.White); // the pictures have their own colours

    /// <summary>
    /// Whatever has no case of its own gets the poison spinner, without an error, so a new kind
    /// needs a line here.
    /// </summary>
    public static TrapProfile Get(DungeonRoomObjectID id) => id switch
    {
        Trap_Spikes => spikes,
        Trap_FireTrap => fire,
        Trap_LightningTrap => lightning,
        Trap_Pinwheel => pinwheel,
        Trap_ElementalSpinner_Fire => spinner_fire,
        Trap_ElementalSpinner_Arcane => spinner_arcane,
        _ => spinner_poison,
    };

    private static readonly TrapProfile spikes = new(ElementID.Physical);
    private static readonly TrapProfile pinwheel = new(ElementID.Physical) { rotationSpeed = -600f, picture = "trap_pinwheel" };
    /// <summary>
    /// The sign sets the direction: at 78 a turn takes 360 / 78, about 4.6 seconds; arcane turns
    /// the other way.
    /// </summary>
    private static readonly TrapProfile spinner_fire = new(ElementID.Fire) { rotationSpeed = 78f, picture = "trap_ball_fire" };
    private static readonly TrapProfile spinner_arcane = new(ElementID.Arcane) { rotationSpeed = -70f, picture = "trap_ball_arcane" };
    private static readonly TrapProfile spinner_poison = new(ElementID.Poison) { rotationSpeed = 64f, picture = "trap_ball_poison" };

    private static readonly TrapProfile fire = new(ElementID.Fire)
    {
        picture = "trap_fire",
        timeBetweenAttacks = 2.2f,
        tellProfile = plainTell,
        tellSound = new("trap_charge"),
        attackSound = new("fire_trap"),
        shoot = static (trap, _) => FireballWeapon.Shoot(trap, game.seedFactory_generic),
    };

    /// <summary>
    /// Without an attackSound, WatchLine plays none when it shoots.
    /// </summary>
    private static readonly TrapProfile lightning = new(ElementID.Lightning)
    {
        picture = "trap_lightning",
        timeBetweenAttacks = 2.8f,
        tellProfile = plainTell,
        tellSound = new("lightning_trap"), // the stroke itself cracks
        shoot = static (trap, creature) => LightningOrb.Strike(trap, creature, game.seedFactory_generic),
    };
}
