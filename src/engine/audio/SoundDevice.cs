using System.Reflection;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>
/// Opens the sound device again when it was lost: the sound server restarts, a headset is pulled out. The framework opens it once and never looks back, so we
/// ask the library below it. Whatever was playing goes on where it was. It also has the library hold back what would be louder than the device can be.
/// </summary>
internal sealed unsafe class SoundDevice
{
    private const float BetweenLooks = 1f; // seconds
    private const int Connected = 0x313, StopSourcesOnDisconnect = 0x19AB, OutputLimiter = 0x199A; // of the library

    private readonly nint device;
    private readonly delegate* unmanaged[Cdecl]<nint, int, int, int*, void> getInteger;
    private readonly delegate* unmanaged[Cdecl]<nint, nint, int*, byte> reopen;
    private float lookedAt;
    private Job? opening;

    private SoundDevice(nint library, nint device, nint reopen)
    {
        this.device = device;
        this.reopen = (delegate* unmanaged[Cdecl]<nint, nint, int*, byte>)reopen;
        getInteger = (delegate* unmanaged[Cdecl]<nint, int, int, int*, void>)NativeLibrary.GetExport(library, "alcGetIntegerv");
        ((delegate* unmanaged[Cdecl]<int, void>)NativeLibrary.GetExport(library, "alDisable"))(StopSourcesOnDisconnect);
    }

    /// <summary>The one that the framework has opened. Null if there is none, or if its library cannot do this.</summary>
    public static SoundDevice? Find()
    {
        // The very file that the framework has loaded.
        string file = OperatingSystem.IsWindows() ? "openal.dll" : OperatingSystem.IsMacOS() ? "libopenal.dylib" : "libopenal.so";
        if (!NativeLibrary.TryLoad(file, Assembly.GetExecutingAssembly(), null, out nint library))
            return null;
        nint context = ((delegate* unmanaged[Cdecl]<nint>)NativeLibrary.GetExport(library, "alcGetCurrentContext"))();
        nint device = context == 0 ? 0 : ((delegate* unmanaged[Cdecl]<nint, nint>)NativeLibrary.GetExport(library, "alcGetContextsDevice"))(context);
        if (device == 0)
            return null;
        nint reset = AddressOf("alcResetDeviceSOFT\0"u8), reopen = AddressOf("alcReopenDeviceSOFT\0"u8);
        fixed (int* wishes = Wishes)
        {
            if (reset != 0 && ((delegate* unmanaged[Cdecl]<nint, int*, byte>)reset)(device, wishes) == 0)
                Log.Warn("The sound device can't hold back what is too loud: many blasts at once may crack.");
        }

        return reopen == 0 ? null : new SoundDevice(library, device, reopen);

        nint AddressOf(ReadOnlySpan<byte> function)
        {
            fixed (byte* name = function)
                return ((delegate* unmanaged[Cdecl]<nint, byte*, nint>)NativeLibrary.GetExport(library, "alcGetProcAddress"))(device, name);
        }
    }

    /// <summary>How every device shall be opened: names and values, up to a zero.</summary>
    private static ReadOnlySpan<int> Wishes => [OutputLimiter, 1, 0];

    private void Reopen()
    {
        fixed (int* wishes = Wishes)
            reopen(device, 0, wishes);
    }

    private bool IsConnected
    {
        get
        {
            int answer = 1;
            getInteger(device, Connected, 1, &answer);
            return answer != 0;
        }
    }

    /// <summary>Once in each frame.</summary>
    public void KeepOpen()
    {
        if (Clock.UnscaledTime - lookedAt < BetweenLooks || opening is { IsDone: false })
            return;
        lookedAt = Clock.UnscaledTime;
        if (IsConnected)
        {
            if (opening != null)
                Log.Info("The sound device is back.");
            opening = null;
            return;
        }

        if (opening == null)
            Log.Info("The sound device is gone; the game looks for another one.");
        opening = Jobs.Run(_ => Reopen()); // it may wait for a server that is just starting
    }
}
