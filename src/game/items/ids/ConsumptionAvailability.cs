namespace Cindervale;

/// <summary>Whether a potion can be drunk now, or why not.</summary>
public enum ConsumptionAvailability : sbyte
{
    AbleToConsume = 1,
    CreatureNotAlive = -1,
    CreatureHasFullHealth = -2,
    NotAPotion = -3,
    RoomDoesNotAllowHealing = -4,
    CreatureIsNull = -5,
    CreatureIsBusyDrinking = -6,
}
