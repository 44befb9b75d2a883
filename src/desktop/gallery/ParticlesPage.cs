/*
 * Goes through one list, moments first and recipes behind them, by timer or by keys. Build sets up
 * floor, figure, particles and label, and Browsing does the rest: FirstFrame prepares systems and
 * letters, Frame decides when something is due, and Show alone changes what plays. Show tells a
 * moment from a recipe by comparing the index with the number of moments, so the two halves of the
 * list must keep their order.
 */
namespace Cindervale.Desktop;

/// <summary>All recipes and moments, one after the other, before a figure: a fight must stay readable under them.</summary>
internal static class ParticlesPage
{
    private const float Ground = -3f;

    public static void Build()
    {
        var room = Easel.Begin("particles", size: 5f);
        Easel.AddFloor(room, Ground);
        var figure = Puppet.Build("hero/goat_lord", room, SortingLayers.Creatures);
        figure.Object.Position = new Vector2(0f, Ground);
        figure.Object.Add(new Actor());
        var canvas = UICanvas.Above(room.Find("canvas"))!;
        room.Add(new Browsing { particles = Easel.AddParticles(room), label = Easel.Write(canvas, "", Vector2.Zero, new Vector2(30f, 20f), 28) });
    }

    private sealed class Browsing : Component
    {
        private const float Pause = 1.2f;

        private static readonly (string Name, string Label)[] shown =
        [
            .. ParticleMoments.All.Keys.Select(static name => (name, $"moment {name}")),
            .. ParticleRecipe.All.Select(static entry => (entry.Key, $"{entry.Value.Section}: {entry.Key}")),
        ];

        private int at;
        private float untilNext;
        private bool isHeld;
        private ParticleSystem? steady;

        public SharedParticles particles = null!;
        public UIText label = null!;

        public override void FirstFrame()
        {
            // The slice leaves out the moments at the front, whose names are for Play and not for
            // this indexer.
            foreach (var (name, _) in shown.AsSpan(ParticleMoments.All.Count))
                _ = particles[name]; // now, not in the middle of the show
            foreach (var (_, text) in shown)
            {
                label.Text = text;
                _ = label.PreferredWidth; // measured once, its letters are known
            }
        }

        public override void Frame()
        {
            int step = (Keys.WentDown(KeyCode.Right) ? 1 : 0) - (Keys.WentDown(KeyCode.Left) ? 1 : 0)
                + (Keys.WentDown(KeyCode.Down) ? 10 : 0) - (Keys.WentDown(KeyCode.Up) ? 10 : 0);
            if (step != 0)
            {
                isHeld = true;
                // The added length keeps the sum from going below zero: from 0, one step left
                // gives the last entry. Up and Left together make -11, so the list needs at least
                // 11 entries.
                Show((at + step + shown.Length) % shown.Length);
            }
            if (Keys.WentDown(KeyCode.Space))
                isHeld = !isHeld;

            if (Keys.WentDown(KeyCode.S))
                Clock.Scale = Clock.Scale < 1f ? 1f : 0.1f;

            untilNext -= Clock.Delta;
            // When held, the same entry starts again after each pause, so that a short burst can
            // be watched repeatedly.
            if (untilNext <= 0f)
                Show(isHeld ? at : (at + 1) % shown.Length);
        }

        private void Show(int which)
        {
            // A steady system that is merely restarted keeps its label. On the first call steady
            // is null, so the text is set whatever the index.
            if (which != at || steady == null)
                label.Text = shown[which].Label;
            at = which;
            untilNext = Pause;
            steady?.Stop();
            steady = null;
            var middle = new Vector2(0f, Ground + 0.8f);
            if (at < ParticleMoments.All.Count)
            {
                particles.Play(shown[at].Name, middle);
                return;
            }
            var system = particles[shown[at].Name];
            // A recipe may have a burst, a rate or both. Only one with a rate is kept in steady,
            // since it goes on until the next Show stops it.
            if (system.Recipe!.Counts.Count > 0)
                system.Emit(system.Recipe.Counts[0], middle);
            if (system.Rate <= 0f)
                return;
            steady = system;
            system.Object.Position = middle;
            system.Play();
        }
    }
}
