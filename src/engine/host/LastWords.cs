using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>A plain box of the system for what must be said when there is no window, or none any more.</summary>
public static partial class LastWords
{
    private const uint Error = 0x10;

    /// <summary>Returns when the player has read it.</summary>
    public static void Show(string title, string text)
    {
        try
        {
            if (OperatingSystem.IsWindows())
                _ = MessageBox(0, text, title, Error); // also where the library for windows is what is missing
            else
                Sdl.ShowError(title, text);
        }
        catch (Exception failure) when (failure is DllNotFoundException or EntryPointNotFoundException or TypeInitializationException)
        {
            // The log has it.
        }
    }

    /// <summary>For a player, who can't read what a programmer needs.</summary>
    public static string ReasonOf(Exception fault) => fault switch
    {
        Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException =>
            "The graphics card can't be used. Its driver is probably missing: the game needs OpenGL 3 or newer.",
        System.Reflection.TargetInvocationException or TypeInitializationException when fault.InnerException != null => ReasonOf(fault.InnerException),
        DllNotFoundException => // its message goes on with advice for programmers
            $"A file of the game is missing. Please copy it anew, with all that belongs to it.\n{fault.Message.Split(". ")[0]}",
        _ => fault.Message,
    };

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
