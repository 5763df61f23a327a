namespace DEZidaz;

/// <summary>Tells of fingers by static events; positions count from the top left.</summary>
public class TouchManager : Component
{
    static TouchManager() => Stage.Resetting += () => (pInstance, OnFingerDownEvent, OnTouchEvent, OnFingerUpEvent) = (null, null, null, null);

    public delegate void OnFingerDown(int fingerID, Vector2 position);
    public delegate void OnTouch(int fingerID, Vector2 position);
    public delegate void OnFingerUp(int fingerID, Vector2 position);

    public static event OnFingerDown? OnFingerDownEvent;
    public static event OnTouch? OnTouchEvent;
    public static event OnFingerUp? OnFingerUpEvent;

    public static TouchManager? pInstance { get; private set; }

    public static TouchManager Init()
    {
        if (pInstance != null) return pInstance;
        pInstance = new SceneObject("TouchManager").Add<TouchManager>();
        pInstance.Owner.Keep();
        return pInstance;
    }

    protected override void Update()
    {
        foreach (var touch in Inputs.Touches)
        {
            var point = touch.Position with { Y = Screen.Height - touch.Position.Y };
            if (touch.Phase == TouchPhase.Began) OnFingerDownEvent?.Invoke(touch.Number, point);
            else if (touch.Phase is TouchPhase.Moved or TouchPhase.Stationary) OnTouchEvent?.Invoke(touch.Number, point);
            else OnFingerUpEvent?.Invoke(touch.Number, point);
        }
    }

    public bool TouchStartedOnUI(int fingerID) => Pointers.IsOverCanvas(fingerID);
}
