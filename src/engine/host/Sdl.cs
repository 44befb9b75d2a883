using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>
/// The few calls into the SDL library that the framework brings along but does not pass on: exact keys, typed text, the clipboard, display
/// modes, the battery, the browser.
/// </summary>
internal static unsafe partial class Sdl
{
    private const string Library = "SDL2";

    static Sdl()
    {
        // The very file that the framework has loaded, else there would be two of them that know nothing of each other.
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        NativeLibrary.SetDllImportResolver(Assembly.GetExecutingAssembly(),
            (name, assembly, search) => name == Library ? NativeLibrary.Load(file, assembly, search) : 0);
    }

    public enum EventKind : uint
    {
        System = 0x201,
        KeyDown = 0x300, KeyUp = 0x301, Text = 0x303,
        MouseMoved = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403,
        FingerDown = 0x700, FingerUp = 0x701, FingerMoved = 0x702,
    }

    /// <summary>The fields that we read of all kinds of events, each at its place in the common memory.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    public struct Event
    {
        [FieldOffset(0)] public EventKind Kind;
        [FieldOffset(8)] public SystemMessage* System;
        [FieldOffset(12)] public uint MouseId;
        [FieldOffset(13)] public byte IsRepeat;
        [FieldOffset(16)] public int ScanCode;
        [FieldOffset(20)] public int KeySymbol;
        [FieldOffset(12)] public TextBuffer Text;
        [FieldOffset(16)] public byte MouseButton;
        [FieldOffset(20)] public int MouseX;
        [FieldOffset(24)] public int MouseY;
        [FieldOffset(24)] public uint IsWheelFlipped;
        [FieldOffset(32)] public float WheelY;
        [FieldOffset(16)] public long Finger;
        [FieldOffset(24)] public float FingerX; // 0 to 1 from the upper left
        [FieldOffset(28)] public float FingerY;
    }

    /// <summary>What Windows says to the window.</summary>
    [StructLayout(LayoutKind.Explicit)]
    public struct SystemMessage
    {
        private const uint WantsToEndSession = 0x11;

        [FieldOffset(16)] private readonly uint number;

        /// <summary>The player signs out or shuts down. As soon as this is answered, the program may be ended.</summary>
        public readonly bool IsFarewell => number == WantsToEndSession;
    }

    [InlineArray(32)]
    public struct TextBuffer
    {
        private byte first;
    }

    /// <summary>Mouse events with this id are only the shadow of a finger.</summary>
    public const uint MouseOfTouch = uint.MaxValue;

    [StructLayout(LayoutKind.Sequential)]
    public struct DisplayMode
    {
        public uint Format;
        public int Width, Height, RefreshRate;
        public nint Driver;
    }

    public enum PowerState { Unknown, OnBattery, NoBattery, Charging, Charged }

    /// <summary>Where there is no display, it draws to nowhere without a word.</summary>
    public static bool HasDisplay => Marshal.PtrToStringUTF8(GetVideoDriver()) is not ("offscreen" or "dummy");

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetVideoDriver();

    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> watch, nint with);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void RemoveEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> watch, nint with);

    /// <summary>Events of the system are only told to whoever asks for them.</summary>
    public static void HearSystem() => SetEventState((uint)EventKind.System, 1);

    [LibraryImport(Library, EntryPoint = "SDL_EventState")]
    private static partial byte SetEventState(uint kind, int state);

    /// <summary>Works without a window, and returns when the player has read it.</summary>
    public static void ShowError(string title, string text) => ShowMessageBox(0x10, title, text, 0);

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int ShowMessageBox(uint flags, string title, string text, nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial nint GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetClipboardText(string text);

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(nint memory);

    [LibraryImport(Library, EntryPoint = "SDL_OpenURL", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int OpenPage(string address);

    [LibraryImport(Library, EntryPoint = "SDL_GetPowerInfo")]
    public static partial PowerState GetPower(out int seconds, out int percent);

    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial nint GetPreferredLocales();

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    public static partial int GetDisplayOf(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetNumDisplayModes")]
    public static partial int CountModes(int display);

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayMode")]
    public static partial int GetMode(int display, int index, out DisplayMode mode);

    [LibraryImport(Library, EntryPoint = "SDL_GetDesktopDisplayMode")]
    public static partial int GetDesktopMode(int display, out DisplayMode mode);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentDisplayMode")]
    public static partial int GetCurrentMode(int display, out DisplayMode mode);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowDisplayMode")]
    public static partial int SetWindowMode(nint window, in DisplayMode mode);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowSize")]
    public static partial void SetWindowSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    public static partial void SetLeastWindowSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowPosition")]
    public static partial void SetWindowPosition(nint window, int x, int y);

    /// <summary>A position: the middle of that display.</summary>
    public static int CentredOn(int display) => 0x2FFF0000 | display;

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    public static partial uint GetWindowFlags(nint window);

    public const uint MinimisedFlag = 0x40;

    private const uint RedFirst = 376840196; // four bytes: red, green, blue, alpha

    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceWithFormatFrom")]
    private static partial nint MakeSurface(uint* pixels, int width, int height, int depth, int pitch, uint format);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetWindowIcon(nint window, nint surface);

    /// <summary>The system keeps a copy.</summary>
    public static void SetWindowIcon(nint window, ReadOnlySpan<uint> pixels, int width, int height, int rowLength)
    {
        fixed (uint* first = pixels)
        {
            nint surface = MakeSurface(first, width, height, 32, rowLength * 4, RedFirst);
            if (surface == 0)
                return;
            SetWindowIcon(window, surface);
            FreeSurface(surface);
        }
    }

    [LibraryImport(Library, EntryPoint = "SDL_GL_SetSwapInterval")]
    public static partial int SetSwapInterval(int screens);

    [LibraryImport(Library, EntryPoint = "SDL_GL_ExtensionSupported", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int HasExtension(string name);

    [LibraryImport(Library, EntryPoint = "SDL_GL_GetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetGraphicsCall(string name);

    /// <summary>In kilobytes, while a window is open; 0 if the driver does not tell.</summary>
    public static int GraphicsMemory
    {
        get
        {
            const int DedicatedMemory = 0x9047;
            int kilobytes = 0;
            if (HasExtension("GL_NVX_gpu_memory_info") != 0 && GetGraphicsCall("glGetIntegerv") is not 0 and var getInteger)
                ((delegate* unmanaged<int, int*, void>)getInteger)(DedicatedMemory, &kilobytes);
            return kilobytes;
        }
    }

    public static string Clipboard
    {
        get
        {
            nint text = GetClipboardText();
            string copy = Marshal.PtrToStringUTF8(text) ?? "";
            Free(text);
            return copy;
        }
        set => _ = SetClipboardText(value);
    }

    /// <summary>The player's first language, such as "de"; empty if the system does not tell.</summary>
    public static string Language
    {
        get
        {
            nint locales = GetPreferredLocales();
            if (locales == 0)
                return "";
            string language = Marshal.PtrToStringUTF8(Marshal.ReadIntPtr(locales)) ?? "";
            Free(locales);
            return language;
        }
    }
}
