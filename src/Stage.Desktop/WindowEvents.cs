namespace Zidaz.Desktop;

using SDL;
using static SDL.SDL3;

/// <summary>Window events: passes touches, the mouse (as a finger), keys and text to the game, and tracks the state of the window.</summary>
internal sealed unsafe class WindowEvents(SDL_Window* window, Func<Viewport> area)
{
    // Id that the game uses for the mouse. No real finger has it.
    private const long Mouse = -1;

    // Number of ticks after which events are read all the same: by then the audio system is only waiting for a response.
    private const int MaxSkipped = 10;

    private readonly HashSet<long> mFingers = [];
    private int mSkipped;
    private bool mHasTextInput;
    private Vector2 mCompositionPosition;

    /// <summary>Accelerometer, or null on most computers.</summary>
    private readonly SDL_Sensor* mTilt = OpenTiltSensor();

    public bool IsMinimized { get; private set; }

    /// <summary>False once another window has taken the focus. Some systems never report it, so it begins as true.</summary>
    public bool HasFocus { get; private set; } = true;

    public bool IsClosed { get; private set; }

    /// <summary>True if the size or pixel density of the window has changed since the last call, or its content was lost.</summary>
    public bool HasNewSize { get; private set; }

    /// <summary>Waits until the next tick is due, and then handles all events since the last one.</summary>
    public void Read(double seconds)
    {
        HasNewSize = false;
        UpdateTextInput();
        SDL_DelayNS((ulong)(seconds * 1e9));
        ReadAll();
        ReadTilt();
    }

    /// <summary>Waits for the next event while the game is paused.</summary>
    public void WaitWhilePaused()
    {
        HasNewSize = false;
        ReadAll(waits: true);
    }

    /// <summary>Reads all events. Postponed while the audio system is being changed, which rarely takes longer than a tick.</summary>
    private void ReadAll(bool waits = false)
    {
        var isFree = SoundDevice.Changing.TryEnter(waits ? 100 : 0);
        if (isFree)
            mSkipped = 0;
        else if (++mSkipped < MaxSkipped)
            return;
        try
        {
            if (waits)
                SDL_WaitEvent(null);
            SDL_Event e;
            while (SDL_PollEvent(&e))
                Handle(e);
        }
        finally
        {
            if (isFree)
                SoundDevice.Changing.Exit();
        }
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                IsClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                IsMinimized = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED
            or SDL_EventType.SDL_EVENT_WINDOW_SHOWN
            or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                IsMinimized = false;
                HasNewSize = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                HasNewSize = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                HasFocus = true;
                Stage.NotifyFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                HasFocus = false;
                ReleaseAllTouches();
                Stage.NotifyFocus(false);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Touch(Mouse, TouchPhase.Began, OfWindow(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when mFingers.Contains(Mouse):
                Touch(Mouse, TouchPhase.Moved, OfWindow(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when !Device.Facts.IsMobile && mFingers.Count == 0:
                Inputs.PointerPosition = OfWindow(e.motion.x, e.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Touch(Mouse, TouchPhase.Ended, OfWindow(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                var turned = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
                Inputs.ReportWheel(
                    new Vector2(e.wheel.x, e.wheel.y) * turned,
                    OfWindow(e.wheel.mouse_x, e.wheel.mouse_y)
                );
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Touch((long)e.tfinger.fingerID, TouchPhase.Began, OfFinger(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Touch((long)e.tfinger.fingerID, TouchPhase.Moved, OfFinger(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Touch((long)e.tfinger.fingerID, TouchPhase.Ended, OfFinger(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Touch((long)e.tfinger.fingerID, TouchPhase.Canceled, OfFinger(e.tfinger));
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN
            or SDL_EventType.SDL_EVENT_KEY_UP when KeyMap.Of(e.key.scancode) is not KeyCode.None and var key:
                Inputs.ReportKey(key, e.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Inputs.ReportText(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING when Inputs.CompositionMode != CompositionMode.Off:
                Inputs.ReportText("", e.edit.GetText() ?? "");
                break;
        }
    }

    private static SDL_Sensor* OpenTiltSensor()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_SENSOR))
            return null;
        using var sensors = SDL_GetSensors();
        for (var i = 0; i < sensors?.Count; i++)
            if (SDL_GetSensorTypeForID(sensors[i]) == SDL_SensorType.SDL_SENSOR_ACCEL)
                return SDL_OpenSensor(sensors[i]);
        return null;
    }

    // SDL reports the force that holds the device up, but the game expects the direction of gravity.
    private void ReadTilt()
    {
        var force = stackalloc float[3];
        if (mTilt != null && SDL_GetSensorData(mTilt, force, 3))
            Inputs.ReportAcceleration(new Vector3(force[0], force[1], force[2]) / -SDL_STANDARD_GRAVITY);
    }

    private void Touch(long finger, TouchPhase phase, Vector2 point)
    {
        if (phase == TouchPhase.Began)
            mFingers.Add(finger);
        else if (phase == TouchPhase.Moved ? !mFingers.Contains(finger) : !mFingers.Remove(finger))
            return;
        Inputs.ReportTouch(finger, phase, point);
    }

    // Releases outside the window aren't reported, so all touches are canceled here.
    private void ReleaseAllTouches()
    {
        foreach (var finger in mFingers.ToArray())
            Touch(finger, TouchPhase.Canceled, Inputs.PointerPosition);
    }

    /// <summary>Starts text input with a text field, as systems only show a keyboard and the input method's window (IME) at that time.</summary>
    private void UpdateTextInput()
    {
        var isWriting = TextField.Current is not null || Inputs.CompositionMode == CompositionMode.On;
        if (isWriting != mHasTextInput)
        {
            mHasTextInput = isWriting;
            if (isWriting)
                SDL_StartTextInput(window);
            else
                SDL_StopTextInput(window);
        }
        if (!isWriting || mCompositionPosition == Inputs.CompositionPlace)
            return;
        mCompositionPosition = Inputs.CompositionPlace;
        var position = ToWindow(mCompositionPosition);
        var row = new SDL_Rect
        {
            x = (int)position.X,
            y = (int)position.Y,
            w = 1,
            h = 1,
        };
        SDL_SetTextInputArea(window, &row, 0);
    }

    private Vector2 OfFinger(in SDL_TouchFingerEvent finger)
    {
        int width;
        int height;
        SDL_GetWindowSize(window, &width, &height);
        return OfWindow(finger.x * width, finger.y * height);
    }

    /// <summary>Converts from SDL's window coordinates, in points from the upper left corner.</summary>
    private Vector2 OfWindow(float x, float y)
    {
        int height;
        SDL_GetWindowSizeInPixels(window, null, &height);
        var pixel = new Vector2(x, y) * SDL_GetWindowPixelDensity(window);
        return area().ToScreen(pixel with { Y = height - pixel.Y });
    }

    private Vector2 ToWindow(Vector2 point)
    {
        int height;
        SDL_GetWindowSizeInPixels(window, null, &height);
        var pixel = area().ToPixel(point);
        return new Vector2(pixel.X, height - pixel.Y) / SDL_GetWindowPixelDensity(window);
    }
}
