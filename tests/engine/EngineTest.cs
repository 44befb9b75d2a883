using System.Diagnostics.CodeAnalysis;

namespace Cindervale.Tests;

/// <summary>
/// Base of all tests that need a scene. Each test starts with an empty engine of its own: build something, press keys,
/// <see cref="Step"/>, look. Exceptions of components end the test where they are thrown, and an error in the log makes it fail, unless it
/// was announced by <see cref="ExpectError"/>.
/// </summary>
[SuppressMessage("Structure", "NUnit1032", Justification = "StopEngine disposes it.")]
public abstract class EngineTest
{
    /// <summary>The fake window, devices and clock, and everything that can be observed.</summary>
    private protected Headless Engine { get; private set; } = null!;

    /// <summary>Another screen, day or start argument than usual.</summary>
    private protected virtual Headless Start() => new();

    [SetUp]
    public void StartEngine() => Engine = Start();

    [TearDown]
    public void StopEngine()
    {
        var faults = Engine.Faults();
        Engine.Dispose();
        SeedFactory.Chance = null;
        Assert.That(faults, Is.Empty, "what went wrong in the engine");
    }

    private protected void Step(int frames = 1) => Engine.Step(frames);

    private protected void Run(float seconds) => Engine.Run(seconds);

    /// <summary>Presses a key for one frame, and runs that frame.</summary>
    private protected void Press(KeyCode key)
    {
        Engine.Devices.Press(key);
        Step();
    }

    /// <summary>Types a text into whatever listens.</summary>
    private protected void Type(string text)
    {
        Engine.Devices.Type(text);
        Step();
    }

    /// <summary>Clicks on a point of the screen, counted in pixels from its lower left corner.</summary>
    private protected void Click(Vector2 pixel)
    {
        Engine.Devices.Click(pixel);
        Step();
    }

    /// <summary>Clicks on the visible text that holds these words.</summary>
    private protected void Click(string words) =>
        Click((Engine.FindText(words) ?? throw new InvalidOperationException($"Nobody can read '{words}'.")).Rect.PixelBox.Centre);

    private protected void ExpectError(string text) => Engine.Expect(text);

    /// <summary>An object at a place, with the components that it needs.</summary>
    private protected static SceneObject Make(string name, Vector2 position = default, params Component[] components)
    {
        var thing = new SceneObject(name, parent: null, active: false) { LocalPosition = position };
        foreach (var component in components)
            thing.Add(component);
        thing.Active = true;
        return thing;
    }
}
