/*
 * Fills the database's list and lookup of difficulty modes, which hold the same objects. These are
 * separate from the ones in DifficultyMode.All, so a rule changed in one table must be changed in
 * the other.
 */
namespace Cindervale;

public partial class Database
{
    public readonly List<DifficultyMode> difficultyModes = [];
    public readonly OrderedMap<DifficultyID, DifficultyMode> dict_difficultyModes = new();

    partial void Rebuild_DifficultyModes()
    {
        // Adds to the list without clearing it, so it counts on an empty one.
        difficultyModes.AddRange(
        [
            new(DifficultyID.Feral)
            {
                titleColor = Color.Hex("#ff8a3d"),
                terminal_outlineColor_dull = Color.Hex("#7a3a1c"),
                terminal_outlineColor_selected = Color.Hex("#ff8a3d"),
            },
            new(DifficultyID.Cuddly)
            {
                titleColor = Color.Hex("#8fe06a"),
                unlimitedLives = true,
                terminal_outlineColor_dull = Color.Hex("#3a5e2c"),
                terminal_outlineColor_selected = Color.Hex("#8fe06a"),
            },
        ]);
        // Runs over the finished list, so a new row needs no registration of its own.
        foreach (var difficultyMode in difficultyModes)
            dict_difficultyModes.Register(difficultyMode.id, difficultyMode);
    }

    public DifficultyMode? GetDifficultyMode(DifficultyID id) => dict_difficultyModes.TryGetValue(id, out var difficultyMode) ? difficultyMode : null;
}
