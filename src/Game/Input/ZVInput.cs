namespace DEZidaz;

/// <summary>The game's own names for what fingers and keys do.</summary>
public class ZVInput : ZVBehaviour
{
    private static ZVInput? mInstance;

    static ZVInput() => Stage.Resetting += () => mInstance = null;

    public static ZVInput pInstance
    {
        get
        {
            if (mInstance == null) Init();
            return mInstance!;
        }
    }

    public bool pIsReady => true;

    public InputMode pInputMode => InputMode.TOUCH;

    public static void Init()
    {
        if (mInstance != null) return;
        var home = new SceneObject("InputManager");
        home.Keep();
        mInstance = home.Add<ZVInput>();
    }

    /// <summary>The mouse or last touch for -1; null for a finger that is not down.</summary>
    public static Vector2? GetFingerOrMousePos(int fingerID)
    {
        var touches = Inputs.Touches;
        if (fingerID < 0) return touches.Count > 0 ? touches[^1].Position : Inputs.PointerPosition;
        foreach (var touch in touches)
            if (touch.Number == fingerID) return touch.Position;
        return null;
    }
}
