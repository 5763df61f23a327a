namespace Zidaz.Desktop;

using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

/// <summary>Message box of the system with text and up to two buttons. Also works if the game's content is missing or the disk is full.</summary>
public static unsafe class SystemMessageBox
{
    private static bool CanShow
    {
        get
        {
            try
            {
                return DesktopWindow.HasDisplay
                    && (
                        SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO).HasFlag(SDL_InitFlags.SDL_INIT_VIDEO)
                        || SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)
                    );
            }
            catch (DllNotFoundException)
            {
                return false;
            }
        }
    }

    // The game's window, or null before it opens. A message box without an owner disappears behind the window at the first click.
    private static SDL_Window* Owner
    {
        get
        {
            using var windows = SDL_GetWindows();
            return windows is { Count: > 0 } ? windows[0] : null;
        }
    }

    /// <summary>Shows an error message.</summary>
    public static void ShowError(string title, string text)
    {
        Log.Print(text);
        if (CanShow)
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, Owner);
    }

    /// <summary>Asks a question. Returns true for the first button, or false if there is no display.</summary>
    public static bool Ask(string title, string text, string yes, string no)
    {
        Log.Print(text);
        if (!CanShow)
            return false;
        var texts = new[] { title, text, yes, no }.Select(Marshal.StringToCoTaskMemUTF8).ToArray();
        try
        {
            var buttons = stackalloc SDL_MessageBoxButtonData[2];
            buttons[0] = new SDL_MessageBoxButtonData
            {
                flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT,
                buttonID = 1,
                text = (byte*)texts[2],
            };
            buttons[1] = new SDL_MessageBoxButtonData
            {
                flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT,
                buttonID = 0,
                text = (byte*)texts[3],
            };
            var box = new SDL_MessageBoxData
            {
                flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING,
                window = Owner,
                title = (byte*)texts[0],
                message = (byte*)texts[1],
                numbuttons = 2,
                buttons = buttons,
            };
            var answer = 0;
            return SDL_ShowMessageBox(&box, &answer) && answer == 1;
        }
        finally
        {
            foreach (var word in texts)
                Marshal.FreeCoTaskMem(word);
        }
    }
}
