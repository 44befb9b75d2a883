/*
 * Sets out puppets in a table, with a line for each dress of foes and two columns for each kind,
 * the plain one and its elite. Nothing here runs after Build, and no creature of the game is made:
 * the puppets come straight from figures.
 */
namespace Cindervale.Desktop;

/// <summary>Each kind of foe as it is dressed in each landscape, beside an elite of its kind: a line for each landscape.</summary>
internal static class WardrobePage
{
    public static void Build()
    {
        var room = Easel.Begin("wardrobe", size: 9f);
        // A template's own figure goes before that of its body. Kinds that share a folder would
        // look alike and appear once.
        var kinds = CreatureTemplate.All.Where(static template => template.isMainEnemy)
            .Select(static template => template.figure ?? CreatureBodyProfile.Get(template.creatureBodyID)!.figure)
            .DistinctBy(static figure => figure.folder).ToList();
        // OfType drops the skins that have no dress, and Index counts after that, so no line stays
        // empty.
        foreach (var (row, dress) in DungeonRoomSkin.All.Select(static skin => skin.dressOfFoes).OfType<FoeDress>().Index())
        {
            for (int i = 0; i < kinds.Count * 2; i++)
            {
                // Columns 6 and 7 both show kind 3, and the odd one becomes the elite below.
                var look = dress.On(kinds[i / 2]);
                var puppet = Puppet.Build(look.folder, room, SortingLayers.Creatures, look.colors);
                puppet.Object.Position = new Vector2(i * 1.27f - 14.6f, 5.6f - row * 2.8f);
                puppet.Object.LocalScale = new Vector2(0.65f);
                if (i % 2 == 0)
                    continue;
                puppet[PuppetPart.Head]!.LocalScale = new Vector2(Creature.EliteHeadScale);
                FoeDress.AddCrest(puppet, look.folder);
            }
        }
    }
}
