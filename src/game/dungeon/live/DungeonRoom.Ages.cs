namespace Cindervale;

// The deeper a landscape lies, the more has come over it.
public sealed partial class DungeonRoom
{
    private const int HemChance = 50; // percent, for each free cell with a ceiling, where it hangs over nobody's face
    private const int ScarChance = 22; // for every other block that is seen
    private const float BetweenThingsOfAge = 5f; // cells
    private const float FromTorches = 1.5f; // so large, they would outshine those who fight before them

    private static readonly Color hemLight = Grey(0.6f); // many, and fighters leap before them
    private static readonly Color scarLight = Grey(0.58f);

    private RoomPieces hems = null!, scars = null!;

    private void MakeMarksOfAge()
    {
        hems = new RoomPieces(new SceneObject("Hems", shape), SortingLayers.Block, 14);
        scars = new RoomPieces(new SceneObject("Scars", shape), SortingLayers.Block, 1);
    }

    private void ScarBlocks()
    {
        scars.Begin();
        foreach (var cell in blockVectors)
        {
            if (age == null || scenery.Blocks == null)
                break;
            if ((cell.X + cell.Y) % 2f != 0f || Chance(cell, 23) >= ScarChance || !IsInLight(cell)
                || IsOfGatehouse(cell) || gable?.Contains(cell) == true || rareBlocks.Exists(rare => rare.Cell == cell))
            {
                continue;
            }

            bool isTurned = Chance(cell, 24) < 50;
            var scar = scars.Place(Pictures.Get(age.Scar), isTurned ? CornerOf(cell).PlusX(Scale) : CornerOf(cell));
            (scar.Tint, scar.FlipX) = (scarLight, isTurned);
        }

        scars.End();
    }

    private void HangHem(Age age, Vector2 cell)
    {
        if (Chance(cell, 21) >= HemChance)
            return;
        var hem = hems.Place(Pictures.Get(age.Ceiling, scenery.Recolouring), cell * Scale + new Vector2(0f, 1f));
        (hem.Tint, hem.FlipX) = (hemLight, Chance(cell, 22) < 50);
    }

    /// <summary>Before all others: there are few of them, and they are seen first.</summary>
    private void PlaceThingsOfAge()
    {
        if (age == null)
            return;
        PlaceThingsOfAge(age.LargeThing, south, floorOfCell, 2);
        PlaceThingsOfAge(age.HangingThing, north, new Vector2(0f, 1f), 1);
        PlaceThingsOfAge(age.SmallThing, south, floorOfCell, 2);
    }

    private void PlaceThingsOfAge(string name, Vector2 sideOfRock, Vector2 at, int layer)
    {
        foreach (var cell in shuffled)
        {
            if (IsClear(cell) && IsBlock(cell + sideOfRock) && !IsBlock(cell - sideOfRock) && IsFarFromAll(things, cell, BetweenThings) && IsFarFromAll(torches, cell, FromTorches))
                PlaceThing(name, cell, at, layer, BetweenThingsOfAge);
        }
    }
}
