namespace Cindervale;

/// <summary>Whom a trap has just hurt, traps of its kind spare for a moment; whoever was just helped up, all of them.</summary>
public sealed class TrapDamageNullifier : CinderBehaviour
{
    // Seconds.
    private const float AfterDamage = 0.65f;
    private const float RevivalGracePeriod = 1.5f;

    private static readonly DungeonRoomObjectID[] kinds = Array.ConvertAll(RoomObjectKind.traps, static trap => trap.id);

    private readonly float[] safeUntil = new float[kinds.Length];

    public bool DamageIsAllowedFromTrap(Trap trap) => Clock.Time >= safeUntil[Array.IndexOf(kinds, trap.id)];

    public void NullifyTrapDamage(Trap trap) => Spare(Array.IndexOf(kinds, trap.id), AfterDamage);

    public void NullifyAllTrapDamageForPostRevival()
    {
        for (int i = 0; i < kinds.Length; i++)
            Spare(i, RevivalGracePeriod);
    }

    private void Spare(int kind, float seconds) => safeUntil[kind] = MathF.Max(safeUntil[kind], Clock.Time + seconds);
}
