using System.Diagnostics.CodeAnalysis;

namespace Cindervale.Engine;

public static class ExistsTest
{
    /// <summary>
    /// The one test for "is it there": false for null and for everything that has been destroyed, from the very call
    /// that destroyed it. References are never cleared by themselves, so ask before each use that may come later.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };

    /// <inheritdoc cref="Exists(SceneObject?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? thing) => thing is { IsDestroyed: false };
}
