/*
 * Scatters plants, small animals and dripping places over the room without reserving a cell.
 * PlaceLife walks once through shuffled and tries Grow, PlaceAnimal and PlaceDrip on the cells
 * that fit. Whether a plant grows depends on Chance, whereas animals and drips stop at a number
 * and keep a distance from those already listed, so the order of shuffled decides which cells get
 * them. The cell sets and skin must be ready before.
 */
namespace Cindervale;

// What lives here without fighting: it grows in the ash, and small animals look for something to eat.
public sealed partial class DungeonRoom
{
    private const int GrowthChance = 75; // percent, for each free cell with a floor
    private const int SecondGrowthChance = 40;
    private const int MostAnimals = 4;
    private const float BetweenAnimals = 5f; // cells
    private const int MostDrips = 5;
    private const float BetweenDrips = 4f;

    private static readonly Color lifeLight = Grey(0.95f);

    private readonly List<Vector2> animals = [], drips = [];

    /// <summary>Before anything else takes cells: it needs none for itself.</summary>
    private void PlaceLife()
    {
        animals.Clear();
        drips.Clear();
        foreach (var cell in shuffled)
        {
            if (!IsClear(cell) || !IsLit(cell))
                continue;
            if (IsBlock(cell + south))
            {
                Grow(cell);
                PlaceAnimal(cell);
            }

            // A drop needs a ceiling to hang from and two open cells below to fall through.
            if (skin!.drips && IsBlock(cell + north) && IsOpen(cell + south) && IsOpen(cell + south * 2f))
                PlaceDrip(cell);
        }
    }

    private void Grow(Vector2 cell)
    {
        var growth = skin!.growth;
        if (growth.Length == 0 || Chance(cell, 11) >= GrowthChance)
            return;
        // Chance gives 0 to 99, so the first plant stands from -0.7 to 0.29 and the second from
        // 0.2 to 0.794. With a single picture in growth, both use it.
        Place(growth[0], Chance(cell, 12) / 100f - 0.7f);
        if (Chance(cell, 13) < SecondGrowthChance)
            Place(growth[^1], Chance(cell, 14) / 100f * 0.6f + 0.2f);

        void Place(string picture, float x)
        {
            // The ash lies over its roots.
            var plant = shape.AddPicture(picture, cell * Scale + floorOfCell.PlusX(x), SortingLayers.Block, 15);
            (plant.Tint, plant.FlipX) = (lifeLight, Chance(cell, 15) < 50);
            plant.Object.Add(new Swaying(plant, give: 1f));
            decals.Add(plant.Object);
        }
    }

    private void PlaceAnimal(Vector2 cell)
    {
        if (skin!.animal is not { } animal || animals.Count == MostAnimals || !IsFarFromAll(animals, cell, BetweenAnimals))
            return;
        animals.Add(cell);
        var sprite = shape.AddPicture(animal, cell * Scale + floorOfCell.PlusY(0.06f), SortingLayers.RoomBack, 30);
        sprite.Tint = lifeLight;
        sprite.OnlyOutsideMasks = true; // no bird flies through rock
        var onWings = skin.animalOnWings is { } wings ? Pictures.Get(wings) : null;
        // The range is counted from where the animal starts: the way west is negated, the way east
        // stays positive.
        sprite.Object.Add(new SmallAnimal(sprite, onWings, -LengthOfFloor(cell, west), LengthOfFloor(cell, east)));
        decals.Add(sprite.Object);
    }

    /// <summary>To the wall or the edge, in units.</summary>
    private float LengthOfFloor(Vector2 cell, Vector2 side)
    {
        float length = 0.6f;
        // Each further open cell with rock below adds one Scale, so two more cells give 0.6 + 2 *
        // Scale. A wall or a gap in the floor ends the count.
        while (IsOpen(cell += side) && IsBlock(cell + south))
            length += Scale;
        return length;
    }

    private void PlaceDrip(Vector2 cell)
    {
        if (drips.Count == MostDrips || !IsFarFromAll(drips, cell, BetweenDrips))
            return;
        drips.Add(cell);
        var drip = new SceneObject("drip", shape) { LocalPosition = cell * Scale + new Vector2(Chance(cell, 16) / 100f - 0.5f, 0.9f) };
        drip.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("ceilingDrips"), SortingLayer = SortingLayers.RoomBack, OnlyOutsideMasks = true });
        decals.Add(drip);
    }
}
