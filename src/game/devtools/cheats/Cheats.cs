namespace Cindervale;

/// <summary>Something that developers switch on, and for which one place in the game asks. It holds until a command changes it or the program ends.</summary>
public class Cheat
{
    public bool isEnabled;

    public void ToggleCheat() => isEnabled = !isEnabled;
}

/// <summary>A cheat that decides instead of rules and chance.</summary>
public sealed class Cheat<T> : Cheat
{
    public T value { get; private set; } = default!;

    public void Force(T newValue) => (value, isEnabled) = (newValue, true);

    /// <summary>Whether the cheat decides, and what: <c>if (cheats.forceEnemy.Decides(out var templateID))</c>.</summary>
    public bool Decides(out T decision)
    {
        decision = value;
        return isEnabled;
    }
}

/// <summary>
/// What developers can force on the game. <see cref="DevCommand"/>s switch these on; each has its reader where the game would decide otherwise.
/// </summary>
public sealed class Cheats
{
    // Fights.
    public readonly Cheat enemiesStandStill = new();
    public readonly Cheat nullifyAllDamage = new();
    public readonly Cheat unlimitedHealth = new(); // players feel hits, but lose nothing

    // The way.
    public readonly Cheat<ushort> forceRoomNumber = new(); // of the next room, once
    public readonly Cheat<DungeonRoomSequenceID> forceRoomSequence = new();

    // New rooms.
    public readonly Cheat forceElites = new();
    public readonly Cheat<CreatureTemplateID> forceEnemy = new();
    public readonly Cheat<byte> monsterDensity = new();
    public readonly Cheat<LockedAreaID> forceLockedArea = new(); // in every room
    public readonly Cheat<TrapGroup> forceTrapGroup = new();
    public readonly Cheat<DungeonRoomSkin> forceRoomSkin = new();
    public readonly Cheat<float> forceTiltedAngle = new(); // degrees
    public readonly Cheat<byte> forceRoomModifiers = new(); // how many are rolled while the list below is empty
    public readonly List<RoomModifierID> specificRoomModifiers = [];

    // Items and rewards.
    public readonly Cheat<RarityTierComboID> forceItemRarity = new();
    public readonly Cheat<VesselIntensity> forcePotionVesselIntensity = new();
    public readonly Cheat forceMerchantsToStockEverything = new();
    public readonly Cheat forcePlayerReservation = new();
    public readonly Cheat<RewardID> forceBonusReward = new();
    public readonly Cheat<RewardID> forceMysteryReward = new();
    public readonly Cheat forceExposeMysteryReward = new();

    // Kittens.
    public readonly Cheat<KittenEyeColorID> forceKittenEyeColor = new();
    public readonly Cheat<KittenFurColorID> forceKittenFurColor = new();
    public readonly Cheat<KittenHatID> forceKittenHat = new();
    public readonly Cheat<KittenStyle> forceKittenStyle = new();
}

public sealed partial class Game
{
    /// <summary>As it was started, nothing is forced.</summary>
    public readonly Cheats cheats = new();
}
