namespace Cindervale.Desktop;

/// <summary>
/// Each kind of foe as it is dressed in each landscape, for whoever sews for them: a line for each landscape, two foes of a kind side by side. Below them stand
/// the heroes, whom nobody may resemble, each beside a foe who wears his body.
/// </summary>
internal static class WardrobePage
{
    private static readonly string[] kinds =
    [
        "enemy/crescent_warrior", "enemy/archer", "enemy/fire_mage", "enemy/bloat", "hero/bandit_foe", "enemy/bushido", "enemy/conductor", "enemy/leaper",
        "enemy/flail_knight", "enemy/flame_lord", "enemy/grenadier", "enemy/outlander",
    ];

    /// <summary>Every body that foes of other kinds may wear, in each landscape.</summary>
    public static void BuildBorrowed()
    {
        var room = Easel.Begin("borrowed", size: 8.6f);
        foreach (var (row, skin) in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null).Index())
        {
            foreach (var (i, bodyID) in Ruleset.Default.EnemyScrambleBodies.Index())
            {
                var look = skin.dressOfFoes!.OnBorrowed(CreatureBodyProfile.Get(bodyID)!.figure, i + row);
                Puppet.Build(look.folder, room, SortingLayers.Creatures, look.colors).Object.Position = new Vector2(i * 1.35f - 14.2f, 5.6f - row * 2.6f);
            }
        }
    }

    /// <summary>The great of each kind, in each landscape: one has to know them by their outlines.</summary>
    public static void BuildGreat()
    {
        var room = Easel.Begin("champions", size: 8.6f);
        foreach (var (row, skin) in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null).Index())
        {
            foreach (var (i, folder) in kinds.Index())
            {
                var look = skin.dressOfFoes!.On(new CreatureFigure(folder), choice: 0);
                var puppet = look.Build(room);
                puppet.Object.Position = new Vector2(i * 2.55f - 14f, 5.2f - row * 2.7f);
                puppet.Object.LocalScale = new Vector2(0.8f);
                var head = puppet[PuppetPart.Head]!;
                head.LocalScale = new Vector2(Creature.EliteHeadScale);
                head.Get<Sprite>()!.Picture = Crest.On(head.Get<Sprite>()!.Picture!, folder);
            }
        }
    }

    public static void Build()
    {
        var room = Easel.Begin("wardrobe", size: 8.6f);
        float y = 6.3f;
        foreach (var skin in DungeonRoomSkin.All)
        {
            if (skin.dressOfFoes is not { } dress)
                continue;
            for (int i = 0; i < kinds.Length * 2; i++)
            {
                var kind = CreatureTemplate.All.Select(static template => template.figure).FirstOrDefault(figure => figure?.folder == kinds[i / 2]);
                var look = dress.On(new CreatureFigure(kinds[i / 2], head: kind?.head ?? "head"), (byte)(i % 2 * 5));
                var puppet = look.Build(room);
                puppet.Object.Position = new Vector2(i * 1.25f - 14.4f + i / 2 * 0.02f, y);
            }

            y -= 2.35f;
        }

        var somewhere = DungeonRoomSkin.All.First(static skin => skin.dressOfFoes != null).dressOfFoes!;
        foreach (var (i, body) in CreatureBodyProfile.All.Where(static body => body.canBeChosenDuringGameSetup).Index())
        {
            Puppet.Build(body.figure.folder, room, SortingLayers.Creatures, body.heroesColors).Object.Position = new Vector2(i * 2.9f - 14f, y);
            var copy = somewhere.OnBorrowed(body.figure, number: 0);
            Puppet.Build(copy.folder, room, SortingLayers.Creatures, copy.colors).Object.Position = new Vector2(i * 2.9f - 12.7f, y);
        }
    }
}
