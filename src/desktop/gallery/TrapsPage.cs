using static Cindervale.DungeonRoomObjectID;
using static Cindervale.TrapPositionID;

namespace Cindervale.Desktop;

/// <summary>Every kind of trap, with its timing, and a hero who has to get past.</summary>
internal static class TrapsPage
{
    // h the hero; f fire, l lightning, s spikes, p a pinwheel, each beside or below the rock on which it hangs; 1 2 3 the spinners; e a foe
    private static readonly string[] plan =
    [
        "###############",
        "#..s....l...p.#",
        "#.............#",
        "#.....1..2....#",
        "#..e.........f#",
        "#..##.....3...#",
        "#h...s........#",
        "###############",
        "###############",
    ];

    private static readonly Dictionary<char, (DungeonRoomObjectID ID, TrapPositionID Position)> traps = new()
    {
        ['f'] = (Trap_FireTrap, EastBlock),
        ['l'] = (Trap_LightningTrap, Ceiling),
        ['s'] = (Trap_Spikes, Ceiling),
        ['1'] = (Trap_ElementalSpinner_Fire, SpinnerTrap_Center),
        ['2'] = (Trap_ElementalSpinner_Arcane, SpinnerTrap_Center),
        ['3'] = (Trap_ElementalSpinner_Poison, SpinnerTrap_Center),
    };

    public static void Build() => TrainingPage.Open("traps", plan, static (ground, _) =>
    {
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('e'));
        var chance = Game.Global.seedFactory_generic;
        foreach (var (sign, cell) in ground.signs)
        {
            if (traps.TryGetValue(sign, out var trap))
                ground.Add(TrapStruct.New(trap.ID, cell, trap.ID == Trap_Spikes && cell.Y < 4f ? Floor : trap.Position, chance));
        }

        var top = ground.CellOf('p');
        ground.Add(TrapStruct.NewStructForPinwheel(top, Ceiling, top * DungeonRoom.Scale, new Vector2(top.X, 2f) * DungeonRoom.Scale, lerpDuration: 3f));
    });
}
