namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

/// <summary>Reports the properties of the computer to the game, and applies the game's settings to it.</summary>
internal sealed unsafe class DesktopPlatform
{
    private const uint RendererName = 0x1F01;

    private bool mIsKeptAwake = true;

    /// <summary>Needs the window's OpenGL context.</summary>
    public DesktopPlatform()
    {
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        Device.Facts = HardwareInfo.Measure(
            Device.Facts,
            Marshal.PtrToStringUTF8(getString(RendererName)) ?? "",
            FindLanguage()
        );
    }

    /// <summary>Makes Linux take back the memory of large images as soon as they are freed. By default, the heap becomes fragmented.</summary>
    public static void LimitHeapFragmentation()
    {
        const int SmallestMapped = -3;
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetMemoryOption(SmallestMapped, 1 << 20);
        }
        catch (EntryPointNotFoundException) { } // not the GNU C library
    }

    /// <summary>Returns free memory inside the heap to Linux, which the C library would otherwise keep.</summary>
    public static void TrimHeap()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            TrimMemory(0);
        }
        catch (EntryPointNotFoundException) { } // not the GNU C library
    }

    /// <summary>
    /// Ignores X11 errors. By default, the first one ends the program immediately: without any message if part of the
    /// graphics driver is missing, and without saving if it happens during the game.
    /// </summary>
    public static void IgnoreX11Errors()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetErrorHandler(&Ignore);
        }
        catch (DllNotFoundException) { } // X11 isn't installed
    }

    /// <summary>Applies changed settings. Called after each tick.</summary>
    public void ApplySettings()
    {
        var keepsAwake = Device.SleepTimeout == Device.NeverSleep;
        if (keepsAwake == mIsKeptAwake)
            return;
        mIsKeptAwake = keepsAwake;
        if (keepsAwake)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;

    [DllImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static extern nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetMemoryOption(int option, int value);

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int TrimMemory(nuint kept);

    private static string FindLanguage()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null)
            return "en-US";
        var language = count == 0 ? "en" : Marshal.PtrToStringUTF8((nint)locales[0]->language) ?? "en";
        var country = count == 0 ? null : Marshal.PtrToStringUTF8((nint)locales[0]->country);
        SDL_free(locales);
        return $"{language}-{country ?? (language == "en" ? "US" : language.ToUpperInvariant())}";
    }
}
