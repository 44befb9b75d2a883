/*
 * Carries one change of level as an immutable value, compared field by field.
 */
namespace Cindervale;

public readonly record struct LevelUpEvent(int frame, ushort roomNumber, ushort previousLevel, ushort newLevel);
