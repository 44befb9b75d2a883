namespace Cindervale;

/// <summary>Why a creature lets go of what it carries.</summary>
public enum TemporaryItemThrowEvent : byte
{
    FullThrow = 0,
    ShieldRaised = 1,
    CreatureDied = 2,
    NewItemEquipped = 3,
    DrinkingPotion = 4,
    EnteringWaypointOrCorridor = 5,
}
