namespace DEZidaz;

/// <summary>For children who tap a room only once: a sign comes up in it, and whoever taps that goes in, too.</summary>
public class UIRoomDoor : UI
{
    public DollhouseManager _DollhouseManager;
    public UIWidget _Sign;

    /// <summary>Seconds after the first tap, when no second one has come; and how long the sign stays.</summary>
    public float _Delay = .35f, _Stay = 5;

    private SceneObject? mRoom;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _Sign.pVisible = false;
        TouchManager.OnTapEvent += OnTap;
        _DollhouseManager.OnDollhouseCameraUpdated += OnChange;
        _DollhouseManager.OnDollhouseBuildMode += OnChange;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnTapEvent -= OnTap;
        _DollhouseManager.OnDollhouseCameraUpdated -= OnChange;
        _DollhouseManager.OnDollhouseBuildMode -= OnChange;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        Hide();
        if (widget == _Sign && mRoom != null) _DollhouseManager.ZoomInto(mRoom);
    }

    private void OnTap(int fingerID, Vector2 position)
    {
        Hide();
        mRoom = _DollhouseManager.FindRoomToEnter(fingerID, position with { Y = Screen.Height - position.Y });
        if (mRoom != null) CallLater(nameof(Show), _Delay);
    }

    private void Show()
    {
        if (mRoom == null || _DollhouseManager.pIsCameraZoomed || mRoom.Get<BoxCollider>() is not { } box) return;
        var middle = _DollhouseManager._Camera.WorldToScreen(box.WorldBox.Center);
        _Sign.pPosition = new Vector3(middle.X, middle.Y, 0);
        _Sign.pVisible = true;
        CallLater(nameof(Hide), _Stay);
    }

    private void OnChange(bool on) => Hide();

    private void Hide()
    {
        CancelCalls();
        _Sign.pVisible = false;
    }
}
