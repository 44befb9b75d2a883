using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>Far more particles than a fight ever has: how much room there is.</summary>
public static class ParticleBench
{
    private const int Count = 5000;

    public static void Run()
    {
        Scene.Reset();
        Camera.Main = new SceneObject("camera").Add(new Camera { Size = 40f });
        ParticleSystem.MostAlive = int.MaxValue;
        var embers = ParticleRecipe.Get("soot_FireGrotto");
        foreach (var picture in embers.Pictures)
            picture.Page ??= Texture.White; // else nothing would be drawn without a window
        var system = new SceneObject("embers").Add(new ParticleSystem { Recipe = embers, Rate = Count / 3.5f }); // their mean life
        system.Warm(10f);

        var painter = new NoPainter();
        Measure.Frames($"{Count:N0} particles, flown and submitted", () =>
        {
            Loop.RunFrame(1f / 60f);
            Stage.Draw(painter);
        });
        Measure.Print("of which are alive at the end", system.Count, "particles");
        Scene.Reset();
        ParticleSystem.Reset();
    }
}
