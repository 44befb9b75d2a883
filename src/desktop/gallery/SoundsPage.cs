/*
 * Builds a room with a moving sound source and, on an overlay canvas, a grid of sounds to be
 * tried. Board gathers the groups and the music at its first frame and fills the grid with one
 * group; Tab empties it and fills it with the next. Each entry carries its own SoundSource, which
 * a click plays. Wandering works apart from this and moves only the spell.
 */
namespace Cindervale.Desktop;

/// <summary>All sounds of one group as a board to click on, all music, and a spell that wanders past the camera.</summary>
internal static class SoundsPage
{
    public static void Build()
    {
        var room = new SceneObject("room");
        Camera.Main = new SceneObject("camera", room).Add(new Camera { Size = 10f, Background = Color.Hex("#1d424c") });

        var spell = new SceneObject("spell", room) { LocalPosition = new Vector2(0f, -7f) };
        spell.Add(new Sprite { Picture = Pictures.Get("shot/fireball") });
        spell.Add(new SoundSource { Sound = Sounds.Get("spell_loop"), NearDistance = 7f, FarDistance = 15f });
        spell.Add(new Wandering());

        var canvas = UIRect.Make("canvas");
        canvas.Object.Add<UICanvas>().Kind = UICanvasKind.Overlay;
        var heading = UIRect.Make("heading", canvas).Place(new Vector2(0f, 1f), new Vector2(40f, -30f), new Vector2(1800f, 60f));
        heading.Object.Add(new UIText { FontSize = 26, Align = UIAlign.UpperLeft });
        var board = UIRect.Make("board", canvas).Stretch(new UIEdges(40f, 40f, 120f, 40f));
        board.Object.Add(new UILayoutGrid { CellSize = new Vector2(300f, 34f), Spacing = new Vector2(8f, 4f), Columns = 6 });
        // Board sits on the grid's own object, so the entries it makes as children are laid out in
        // six columns. The heading lies outside the grid and has to be handed over.
        board.Object.Add(new Board { heading = heading.Object.Get<UIText>()! });
    }

    /// <summary>Carries a sound from one side to the other and back.</summary>
    private sealed class Wandering : Component
    {
        public override void FirstFrame() => Object.Get<SoundSource>()!.Play();

        /// <summary>
        /// X swings between -16 and 16 while Y keeps its height. One round takes 2π / 0.5, about
        /// 12.6 of the clock's units.
        /// </summary>
        public override void Frame() => Object.LocalPosition = new Vector2(MathF.Sin(Clock.Time * 0.5f) * 16f, Object.LocalPosition.Y);
    }

    /// <summary>Shows the sounds of a group and plays what is clicked.</summary>
    private sealed class Board : Component
    {
        private readonly List<(UIRect Rect, UIText Text, Sound Sound)> entries = [];
        private readonly List<SoundGroup> groups = [];
        private readonly List<MusicPiece> pieces = [];
        private int group;
        /// <summary>
        /// Starts before the first piece, so that the first M plays piece 0.
        /// </summary>
        private int piece = -1;
        /// <summary>
        /// What the heading last told. Its group is null at first and so equals no real one, which
        /// makes the first frame write the heading.
        /// </summary>
        private (SoundGroup? Group, float Volume, MusicPiece? Music) shown;

        public UIText heading = null!;

        public override void FirstFrame()
        {
            // Groups stand in the order in which their first sound appears. As they are taken from
            // the sounds, each has at least one entry to show.
            groups.AddRange(Sounds.All.Select(static sound => sound.Group).Distinct());
            pieces.AddRange(Sounds.AllMusic);
            Fill();
        }

        public override void Frame()
        {
            if (Keys.WentDown(KeyCode.Tab))
            {
                group = (group + 1) % groups.Count;
                Fill();
            }
            if (Keys.WentDown(KeyCode.M))
            {
                piece = (piece + 1) % pieces.Count;
                Sounds.Music.Play(pieces[piece], fadeIn: 1f);
            }
            if (Keys.WentDown(KeyCode.S))
                Sounds.Music.FadeOut(3f);
            // The volume lives in the group itself, so it is still there when Tab comes round
            // again. A wheel value of 1 adds 0.1, and 0.95 stops at 1.
            groups[group].Volume = Math.Clamp(groups[group].Volume + Pointer.Wheel * 0.1f, 0f, 1f);
            if (shown != (groups[group], groups[group].Volume, Sounds.Music.Piece))
            {
                shown = (groups[group], groups[group].Volume, Sounds.Music.Piece);
                heading.Text =
                    $"<color=#ffcc5e>{groups[group].Name}</color>, volume {groups[group].Volume:0.0}   Music: {Sounds.Music.Piece?.Name ?? "none"}   "
                        + "<color=#9fb7ae>Click plays, Tab shows the next group, the wheel turns the volume, M plays the next piece, S fades it out.</color>";
            }

            // Entries are plain texts, so pointing and clicking are worked out here from the box
            // of each one.
            foreach (var (rect, text, sound) in entries)
            {
                bool isUnder = rect.PixelBox.Contains(Pointer.Position);
                text.Tint = isUnder ? Color.Hex("#ffcc5e") : Color.White;
                if (isUnder && Keys.WentDown(KeyCode.MouseLeft))
                    text.Object.Get<SoundSource>()!.Play();
            }
        }

        private void Fill()
        {
            // The old entries go before the new ones are made; left in the list, they would still
            // be tested against the pointer by Frame.
            foreach (var (rect, _, _) in entries)
                rect.Object.Destroy();
            entries.Clear();
            foreach (var sound in Sounds.All)
            {
                if (sound.Group != groups[group])
                    continue;
                var rect = UIRect.Make(sound.Name, Object);
                var text = rect.Object.Add(
                    new UIText { Text = sound.TakeCount > 1 ? $"{sound.Name} x{sound.TakeCount}" : sound.Name, FontSize = 20, Align = UIAlign.MiddleLeft });
                rect.Object.Add(new SoundSource { Sound = sound });
                entries.Add((rect, text, sound));
            }
        }
    }
}
