/*
 * Starts the game behind its title and lays one text over it that lists the options and is steered
 * by keys. Build makes the canvas and the text, and puts Chooser on the same object, since Chooser
 * writes through that text. Each frame Chooser waits for the imported options, applies the keys,
 * and then rewrites the text if it may be out of date.
 */
namespace Cindervale.Desktop;

/// <summary>The game on its title, and over it all settings that work here. A change acts at once and is stored.</summary>
internal static class SettingsPage
{
    public static void Build()
    {
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        if (!Camera.Main.Exists())
            Camera.Main = new SceneObject("camera").Add(new Camera { Size = 10f, Background = Color.Hex("#1d424c") });
        var canvas = UIRect.Make("settings");
        canvas.Object.Add<UICanvas>().Kind = UICanvasKind.Overlay;
        canvas.Object.Add<UIScaler>();
        var list = UIRect.Make("list", canvas).Stretch(new UIEdges(40f, 40f, 40f, 40f));
        list.Object.Add(new UIText { FontSize = 22, Align = UIAlign.UpperLeft });
        list.Object.Add<Chooser>();
    }

    private sealed class Chooser : Component
    {
        private const int Lines = 20;

        private List<Option>? options;
        private int at;
        private Language? writtenIn;

        public override void Frame()
        {
            if (App.Global.options is not { HasFinishedImporting: true } all)
                return;
            bool isNew = options == null;
            options ??= [.. all.All.Where(static option => option.WorksOnCurrentPlatform && option is not Option_Text)];

            // Opposite keys cancel out, and a page key counts as twenty lines. The ends do not
            // wrap: from 5, PageUp would lead to -15 and stops at 0.
            int down = Pressed(KeyCode.Down, KeyCode.Up) + Pressed(KeyCode.PageDown, KeyCode.PageUp) * Lines;
            int change = Pressed(KeyCode.Right, KeyCode.Left);
            at = Math.Clamp(at + down, 0, options.Count - 1);
            if (change != 0)
                options[at].Step(change, saveToDisk: true);
            if (Keys.WentDown(KeyCode.Delete))
                options[at].ResetToDefault(saveToDisk: true);
            if (Keys.WentDown(KeyCode.L))
                ChangeLanguage();
            // A language can also change without a key going down here, so it is compared with the
            // one last written in.
            if (isNew || writtenIn != Language.Current || !Keys.AllWentDown.IsEmpty)
                Write(options);
            writtenIn = Language.Current;
        }

        private static void ChangeLanguage()
        {
            var all = Database.Global.languages.FindAll(static language => language.CanBeSelected);
            // After the last selectable language comes the first. If the current one is not among
            // them, IndexOf gives -1 and the first is taken too.
            App.Global.options.SetLanguage(all[(all.IndexOf(Language.Current) + 1) % all.Count], writeOptionsToDisk: true);
        }

        private static int Pressed(KeyCode more, KeyCode less) => (Keys.WentDown(more) ? 1 : 0) - (Keys.WentDown(less) ? 1 : 0);

        private void Write(List<Option> all)
        {
            var text = new System.Text.StringBuilder();
            // Keeps ten lines above the chosen one where it can. Of 50 options, 25 gives a first
            // line of 15, while 45 would give 35 and is held at 30. The inner Max keeps the upper
            // bound at 0 when there are fewer than twenty.
            int first = Math.Clamp(at - Lines / 2, 0, Math.Max(0, all.Count - Lines));
            foreach (var option in all.Skip(first).Take(Lines))
                text.Append(option == all[at] ? "<color=#ffcc5e>" : "<color=#ffffff>").Append(option.Title).Append(": ").Append(option.ValueAsString).Append("</color>\n");
            text.Append("\n<color=#9fb7ae>").Append(all[at].Description).Append("</color>");
            Object.Get<UIText>()!.Text = text.ToString();
        }
    }
}
