namespace DEZidaz;

/// <summary>Opens a room after a single tap, for children who don't double-tap.</summary>
public class RoomDoor : Component
{
    public DollhouseManager _DollhouseManager;

    /// <summary>Time for a second tap, which opens the room at once, in seconds.</summary>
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
        // Lifting a hand that merely lay on the screen is no tap, and doesn't cancel the other hand's.
        if (Inputs.IsResting(fingerID))
            return;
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
