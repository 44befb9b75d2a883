using System.Numerics;
using Cindervale.Engine;

namespace Cindervale.Bench;

public static class UIBench
{
    public static void Run()
    {
        Scene.Reset();
        var canvas = new SceneObject("canvas").Add(new UICanvas());
        var list = UIRect.Make("list", canvas.Object).Stretch();
        list.Object.Add(new UILayoutVertical { Spacing = 2, ControlsWidths = true, FillsWidth = true });
        var last = new UIText();
        for (int i = 0; i < 60; i++)
        {
            // Ten elements: the row, its button and its mark, three icons, four texts.
            var row = UIRect.Make("row", list).Place(new Vector2(0f, 1f), Vector2.Zero, new Vector2(600f, 16f));
            row.Object.Add(new UILayoutHorizontal { Spacing = 4, ControlsWidths = true });
            foreach (var name in new[] { "button", "mark", "icon", "icon", "icon" })
                UIRect.Make(name, row).Object.Add(new UIImage { Texture = Texture.White, Borders = name == "button" ? new UIEdges(4) : null });
            foreach (var text in new[] { "Helmet of the Ember Goat", "Level 12", "<color=#ffcc5e>+15 %</color> attack power", "1,250" })
                last = UIRect.Make("text", row).Object.Add(new UIText { Text = text, FontSize = 13 });
        }

        var batch = new QuadBatch();
        Measure.Frames("a canvas of 600 elements, nothing changed", Frame);
        int number = 0;
        string[] numbers = ["1,250", "1,251"];
        Measure.Frames("a canvas of 600 elements, one text changes", () =>
        {
            last.Text = numbers[++number % 2];
            Frame();
        });
        Measure.Frames("a canvas of 600 elements, switched off and on", () =>
        {
            list.Object.Active = false;
            list.Object.Active = true;
            Frame();
        });
        Measure.Frames("a canvas of 600 elements, everything laid out anew 60 times after small changes", () =>
        {
            for (int i = 0; i < 60; i++)
            {
                last.Text = numbers[++number % 2];
                last.Rect.LayoutNow();
            }
        });
        Scene.Reset();

        void Frame()
        {
            Loop.RunFrame(1 / 60f);
            batch.Clear(null);
            canvas.Draw(batch);
        }
    }
}
