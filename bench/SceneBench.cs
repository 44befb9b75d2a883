using Cindervale.Engine;

namespace Cindervale.Bench;

public static class SceneBench
{
    private class Still : Component
    {
        public float number = 1f;
        public Component? friend;
    }

    private sealed class Stepping : Still
    {
        public override void Frame() => number += Clock.Delta;
    }

    public static void Run()
    {
        Scene.Reset();
        for (int i = 0; i < 3000; i++)
        {
            var thing = new SceneObject("thing");
            for (int c = 0; c < 5; c++)
            {
                if (i % 2 == 0)
                    thing.Add<Stepping>();
                else
                    thing.Add<Still>();
            }
        }
        Measure.Frames("3,000 objects with 5 components, half stepping", static () => Loop.RunFrame(1 / 60f));

        Scene.Reset();
        var template = new SceneObject("template", active: false);
        var parent = template;
        var nursery = new SceneObject("nursery");
        for (int i = 1; i < 30; i++)
        {
            var part = new SceneObject("part", parent);
            part.Add(new Still { friend = template.GetBelow<Still>() });
            parent = i % 5 == 0 ? template : part;
        }
        Measure.Call("copy of a template of 30 objects", () => template.Copy(nursery), () =>
        {
            nursery.Destroy();
            Scene.EndFrame();
            nursery = new SceneObject("nursery");
        });
        Scene.Reset();
    }
}
