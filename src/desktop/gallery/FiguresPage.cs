/*
 * Builds a puppet for each picture whose name ends in "/torso" and sets them in a grid; Striking
 * then plays one motion on all of them at a key press.
 */
namespace Cindervale.Desktop;

/// <summary>Every figure of the game beside the others, for whoever has drawn or moved one.</summary>
internal static class FiguresPage
{
    private const int Columns = 11;

    public static void Build()
    {
        var room = Easel.Begin("figures", size: 11f);
        int count = 0;
        foreach (var torso in Pictures.Names)
        {
            // The ending has six characters, so cutting them off below leaves the figure's name.
            if (!torso.EndsWith("/torso", StringComparison.Ordinal))
                continue;
            var puppet = Puppet.Build(torso[..^6], room, SortingLayers.Creatures);
            // Eleven columns from -17.5 to 17.5, rows downwards: figure 12 stands at (-14, 0.7).
            puppet.Object.Position = new Vector2(count % Columns * 3.5f - 17.5f, 5.6f - count / Columns * 4.9f);
            puppet.Object.LocalScale = new Vector2(0.9f);
            if (puppet[PuppetPart.Arm] != null)
                puppet.Hold("weapon/axe");
            puppet.Object.Add(new Actor { flaps = puppet[PuppetPart.Wing] != null });
            count++;
        }

        room.Add<Striking>();
    }

    private sealed class Striking : Component
    {
        private readonly List<Actor> actors = [];

        /// <summary>
        /// Collected once, so actors added later would not move.
        /// </summary>
        public override void FirstFrame() => Object.GetAllBelow(actors);

        public override void Frame()
        {
            string? motion = Keys.WentDown(KeyCode.Space) ? "swing" : Keys.WentDown(KeyCode.H) ? "struck" : Keys.WentDown(KeyCode.L) ? "landing" : null;
            foreach (var actor in actors)
            {
                if (motion != null)
                    actor.Play(motion);
            }
        }
    }
}
