namespace Zidaz.Desktop;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>The system's file dialog for choosing a picture.</summary>
internal static unsafe class PictureDialog
{
    // Allocated permanently, because the system reads it until the dialog is closed.
    private static readonly SDL_DialogFileFilter* Pictures = MakeFilter("Pictures", "png;jpg;jpeg");

    private static Action<string?>? mChosen;

    /// <summary>Shows the dialog. If another one is still open, that one counts as canceled.</summary>
    public static void Open(SDL_Window* window, Action<string?> chosen)
    {
        Interlocked.Exchange(ref mChosen, chosen)?.Invoke(null);
        SDL_ShowOpenFileDialog(&OnChosen, 0, window, Pictures, 1, (byte*)null, false);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnChosen(nint userData, byte** files, int filter) =>
        Interlocked.Exchange(ref mChosen, null)?.Invoke(files == null ? null : Marshal.PtrToStringUTF8((nint)files[0]));

    private static SDL_DialogFileFilter* MakeFilter(string name, string pattern)
    {
        var filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = (byte*)Marshal.StringToCoTaskMemUTF8(name);
        filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8(pattern);
        return filter;
    }
}
