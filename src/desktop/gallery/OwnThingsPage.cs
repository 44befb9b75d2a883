namespace Cindervale.Desktop;

/// <summary>What each landscape makes in its own way, for whoever draws another thing or another landscape: a line for each, the first one as the keep has it.</summary>
internal static class OwnThingsPage
{
    private const float Scale = 0.5f, Widest = 1.5f, Highest = 2.3f; // the last two in units

    public static void Build()
    {
        var room = Easel.Begin("things", size: 8.6f);
        foreach (var (row, skin) in DungeonRoomSkin.All.Index())
        {
            foreach (var (column, thing) in DungeonRoomSkin.ownThings.Index())
            {
                var sprite = Easel.Show(room, thing, Vector2.Zero, SortingLayers.RoomBack);
                skin.Dress(sprite.Object, skin.Recolouring, skin.sceneries[0].Fire);
                sprite.Object.LocalScale = new Vector2(Scale);
                sprite.Object.Position = new Vector2((column - 9.5f) * Widest, (3f - row) * Highest - 0.4f) - sprite.WorldBounds.Centre;
            }
        }
    }
}
