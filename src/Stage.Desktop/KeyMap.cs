namespace Zidaz.Desktop;

using SDL;
using static SDL.SDL_Scancode;

/// <summary>Maps the key codes of SDL to those of the game.</summary>
internal static class KeyMap
{
    private static readonly Dictionary<SDL_Scancode, KeyCode> Known = new()
    {
        [SDL_SCANCODE_0] = KeyCode.Digit0,
        [SDL_SCANCODE_RETURN] = KeyCode.Return,
        [SDL_SCANCODE_ESCAPE] = KeyCode.Escape,
        [SDL_SCANCODE_BACKSPACE] = KeyCode.Backspace,
        [SDL_SCANCODE_TAB] = KeyCode.Tab,
        [SDL_SCANCODE_SPACE] = KeyCode.Space,
        [SDL_SCANCODE_DELETE] = KeyCode.Delete,
        [SDL_SCANCODE_INSERT] = KeyCode.Insert,
        [SDL_SCANCODE_HOME] = KeyCode.Home,
        [SDL_SCANCODE_END] = KeyCode.End,
        [SDL_SCANCODE_PAGEUP] = KeyCode.PageUp,
        [SDL_SCANCODE_PAGEDOWN] = KeyCode.PageDown,
        [SDL_SCANCODE_LEFT] = KeyCode.Left,
        [SDL_SCANCODE_RIGHT] = KeyCode.Right,
        [SDL_SCANCODE_UP] = KeyCode.Up,
        [SDL_SCANCODE_DOWN] = KeyCode.Down,
        [SDL_SCANCODE_LSHIFT] = KeyCode.LeftShift,
        [SDL_SCANCODE_RSHIFT] = KeyCode.RightShift,
        [SDL_SCANCODE_LCTRL] = KeyCode.LeftControl,
        [SDL_SCANCODE_RCTRL] = KeyCode.RightControl,
        [SDL_SCANCODE_LALT] = KeyCode.LeftAlt,
        [SDL_SCANCODE_RALT] = KeyCode.RightAlt,
        [SDL_SCANCODE_GRAVE] = KeyCode.BackQuote,
        [SDL_SCANCODE_MINUS] = KeyCode.Minus,
        [SDL_SCANCODE_EQUALS] = KeyCode.Equals,
        [SDL_SCANCODE_COMMA] = KeyCode.Comma,
        [SDL_SCANCODE_PERIOD] = KeyCode.Period,
        [SDL_SCANCODE_SLASH] = KeyCode.Slash,
        [SDL_SCANCODE_SEMICOLON] = KeyCode.Semicolon,
        [SDL_SCANCODE_APOSTROPHE] = KeyCode.Quote,
        [SDL_SCANCODE_LEFTBRACKET] = KeyCode.LeftBracket,
        [SDL_SCANCODE_RIGHTBRACKET] = KeyCode.RightBracket,
        [SDL_SCANCODE_BACKSLASH] = KeyCode.Backslash,
        [SDL_SCANCODE_KP_0] = KeyCode.Keypad0,
        [SDL_SCANCODE_KP_ENTER] = KeyCode.KeypadEnter,
        [SDL_SCANCODE_AC_BACK] = KeyCode.Back,
        [SDL_SCANCODE_APPLICATION] = KeyCode.Menu,
        [SDL_SCANCODE_MENU] = KeyCode.Menu,
    };

    public static KeyCode Of(SDL_Scancode key) =>
        key switch
        {
            >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => KeyCode.A + (key - SDL_SCANCODE_A),
            >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => KeyCode.Digit1 + (key - SDL_SCANCODE_1),
            >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => KeyCode.F1 + (key - SDL_SCANCODE_F1),
            >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9 => KeyCode.Keypad1 + (key - SDL_SCANCODE_KP_1),
            _ => Known.GetValueOrDefault(key),
        };
}
