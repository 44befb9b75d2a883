using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees what players see of foes who are about to strike, and how long before each blow, shot, leap or cut they see it.</summary>
internal sealed class WarningWatch
{
    public const float Least = 0.35f; // seconds in which people can answer

    private const float Afterglow = 0.25f; // seconds in which a fading glow is still seen

    private sealed class Foe(Creature creature)
    {
        public readonly Creature creature = creature;
        public readonly CreatureStruct record = creature.creatureStruct;
        public float glowsSince = float.NaN, endedAt;
        public uint health;
        public bool glows, wasBusy;
        public bool isSettled; // it has struck since it glows, or was struck itself

        public bool Exists => creature.Exists() && creature.body.Exists() && creature.creatureStruct == record;
        public bool HasBurst => record is { bloatState: BloatState.Chirping, bloatTimer.IsDone: true };
    }

    private readonly List<Foe> foes = [];
    private uint blockedBefore;

    /// <summary>Seconds, for each time when somebody struck.</summary>
    public readonly List<float> warnings = [];

    /// <summary>How often somebody glowed, and how often nothing came of it, though nobody struck him.</summary>
    public int Threats { get; private set; }

    public int EmptyThreats { get; private set; }

    /// <summary>The end of a row of a table.</summary>
    public override string ToString()
    {
        warnings.Sort();
        int count = warnings.Count;
        return count == 0 ? "0 |" : string.Create(
            CultureInfo.InvariantCulture,
            $"{count} | {100f * warnings.Count(static warning => warning < Least) / count:0.0} % | {warnings[count / 2]:0.00} s | " +
            $"{warnings[count / 20]:0.00} s | {warnings[0]:0.00} s | {100f * EmptyThreats / Math.Max(Threats, 1):0} % |");
    }

    /// <summary>After each frame.</summary>
    public void Look(IReadOnlyList<Creature> heroes)
    {
        foreach (var record in Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            if (record is { factionID: FactionID.Dark, creature: { body: { } body } creature } && body.Exists() && !foes.Exists(foe => foe.record == record))
                foes.Add(new Foe(creature));
        }

        foreach (var foe in foes)
        {
            if (foe.Exists)
                Look(foe);
            else if (foe.HasBurst)
                Note(foe);
        }

        foes.RemoveAll(static foe => !foe.Exists);
        uint blocked = 0;
        foreach (var hero in heroes)
        {
            blocked += hero.creatureStruct.journal?.GetPage(Game.Global.currentGameStruct.CurrentRoomNumber).incomingHitsBlocked ?? 0;
            var hit = hero.creatureStruct.localLastHitInfo;
            if (hero.IsHurtAndAlive && (hit.itemID == InventoryItemID.Weapon_Buzzsaw || hit.itemID.IsMeleeWeapon())) // what flies is seen as well
                foes.FindAll(foe => foe.record.netID == hit.creatureThatDealtDamageNetID).ForEach(Note);
        }

        if (blocked != blockedBefore)
            foes.FindAll(static foe => foe.record.IsZavivu).ForEach(static foe => foe.isSettled = true); // a shield stopped its saw
        blockedBefore = blocked;
    }

    private void Look(Foe foe)
    {
        var body = foe.creature.body!;
        bool glows = body.tell is { IsShowing: true };
        if (glows && !foe.glows)
            (foe.glowsSince, foe.isSettled) = (Clock.Time, false);
        else if (!glows && foe.glows)
            foe.endedAt = Clock.Time;
        foe.glows = glows;
        foe.isSettled |= foe.record.CurrentHealth < foe.health;
        foe.health = foe.record.CurrentHealth;
        if (!glows && !float.IsNaN(foe.glowsSince) && Clock.Time - foe.endedAt > Afterglow)
        {
            foe.glowsSince = float.NaN;
            Threats++;
            EmptyThreats += foe.isSettled ? 0 : 1;
        }

        bool isBusy = foe.creature.CurrentWeapon switch
        {
            BoomerangWeapon { WeaponStruct: { } boomerang } => boomerang.waitingForBoomerangToReturn,
            RangedWeapon { IsElementalStaff: false, timer_canAttackAgain: { HasDuration: true, SecondsElapsed: < 0.01f } } => true,
            { ZavivuBuzzsawModule: null, IsRangedWeapon: false } or ElementalStaff => foe.creature.CurrentWeapon.IsBusySwinging,
            _ => false,
        };
        if (isBusy && !foe.wasBusy)
            Note(foe);
        foe.wasBusy = isBusy;
    }

    private void Note(Foe foe)
    {
        foe.isSettled = true;
        warnings.Add(float.IsNaN(foe.glowsSince) ? 0f : Clock.Time - foe.glowsSince);
    }
}
