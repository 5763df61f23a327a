namespace DEZidaz;

/// <summary>For children who tap a room only once: it lets them in, too, when no second tap has come.</summary>
public class RoomDoor : Component
{
    public DollhouseManager _DollhouseManager;

    /// <summary>Seconds for a second tap, which leads in at once.</summary>
    public float _Delay = .35f;

    private SceneObject? mRoom;

    protected override void OnEnable()
    {
        base.OnEnable();
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void OnDisable()
    {
        TouchManager.OnFingerUpEvent -= OnFingerUp;
        base.OnDisable();
    }

    private void OnFingerUp(int fingerID, Vector2 position)
    {
        CancelCalls();
        mRoom = _DollhouseManager.FindRoomToEnter(fingerID, position with { Y = Screen.Height - position.Y });
        if (mRoom != null)
            CallLater(nameof(Enter), _Delay);
    }

    private void Enter()
    {
        if (mRoom != null)
            _DollhouseManager.ZoomInto(mRoom);
    }
}
