/*
 * Checks how much of a hit is left once GetAmountAfterResistances has weighed protection, traps
 * and elite hunters. Both tests take their creatures from a sample run and ask for the number
 * directly, without a room or frames.
 */
namespace Cindervale.Tests;

public class ResistanceTests : WithRegistry
{
    /// <summary>
    /// Protections that fit the element add up: 10 - 3 - 4 = 3 for fire, and ElementalResist spares
    /// cold but not physical hits. A real hit leaves at least 1, a hit of 0 stays 0. In the poison
    /// row 65535 + 5 goes beyond a ushort; wrapped round to 4 it would leave 6 instead of 1.
    /// </summary>
    private static readonly object[][] hits =
    [
        // the hit, what is left, what protects
        [10u, ElementID.Fire,     3u,  new Alterant { AllResist = 3, FireResist = 4 }],
        [10u, ElementID.Fire,     1u,  new Alterant { AllResist = 3, FireResist = 4, ElementalResist = 5 }], // nobody is untouchable
        [10u, ElementID.Physical, 7u,  new Alterant { AllResist = 3, ElementalResist = 5 }],
        [10u, ElementID.Cold,     2u,  new Alterant { AllResist = 3, ElementalResist = 5, FireResist = 9, PhysicalResist = 9 }],
        [10u, ElementID.Poison,   1u,  new Alterant { AllResist = ushort.MaxValue, PoisonResist = 5 }],
        [0u,  ElementID.Fire,     0u,  new Alterant { PhysicalResist = 4 }],
    ];

    [TestCaseSource(nameof(hits))]
    public void ProtectionTakesItsPart(uint amount, ElementID elementID, uint expected, Alterant protection)
    {
        var hero = SampleRun.With(rooms: 1).Hero();
        hero.AlterantTracker.alterants.Add(protection);
        hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        Assert.That(hero.GetAmountAfterResistances(new DamageBlob(amount, elementID: elementID), isFromTrap: false), Is.EqualTo(expected));
    }

    [Test]
    public void TrapsAndEliteHuntersHurtEnemiesMore()
    {
        var run = SampleRun.With(rooms: 1);
        var enemy = run.netIDDatabase.creatureStructs.At(0).Value;
        var hit = new DamageBlob(3) { extraDamageAgainstElites = 2 };
        float factor = run.Ruleset.TrapDamageAgainstEnemyMultiplier;
        // Rounded up, so a factor of 1.5 would turn 3 into 5. The enemy isn't elite yet, so the
        // extra 2 stay out until the last check, where 3 + 2 = 5.
        Assert.That(enemy.GetAmountAfterResistances(hit, isFromTrap: true), Is.EqualTo((uint)MathF.Ceiling(3 * factor)));
        Assert.That(run.Hero().GetAmountAfterResistances(hit, isFromTrap: true), Is.EqualTo(3));
        enemy.isElite = true;
        Assert.That(enemy.GetAmountAfterResistances(hit, isFromTrap: false), Is.EqualTo(5));
    }
}
