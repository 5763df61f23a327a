namespace DEZidaz;

/// <summary>Display of the avatar in the wardrobe: a finger rotates it, and the camera zooms in on the selected part.</summary>
public class UIAvatarDisplay : UI
{
    /// <summary>Rotation in degrees that shows the back and one side.</summary>
    private const float FromBehind = 150;
    private const float TurnTime = .45f;

    public UIButton? _RotateLeftButton;
    public UIButton? _RotateRightButton;

    /// <summary>Rotates the avatar when dragged.</summary>
    public UIWidget _DragWidget;
    public UIButton? m_BtnZoomIn;
    public UIButton? m_BtnZoomOut;

    /// <summary>True to keep the camera where it is, whatever is selected.</summary>
    public bool m_DisablePartZoomOnSelection;
    public Transform _StartMarker;

    /// <summary>Degrees per second while a button is held.</summary>
    public float _RotationSpeed = 40;

    private readonly TurnButtons mTurnButtons = new();
    private bool mIsInitialized;
    private string mPartType = "";

    [NotInScene]
    public ObjectCameraZoom? pObjectCameraZoom { get; set; }

    public bool pZoomed { get; set; }

    private static Transform? Figure => AvAvatar.pObject == null ? null : AvAvatar.pObject.Transform;

    public void PositionAvatar()
    {
        AvAvatar.SetPosition(_StartMarker.Position);
        if (Figure != null)
            Figure.Rotation = _StartMarker.Rotation;
        mIsInitialized = true;
    }

    public void OnCategorySelected(PartCategory category)
    {
        ShowSide(category._PartName == AvatarData.pPartSettings.AVATAR_PART_BACK);
        if (m_DisablePartZoomOnSelection)
            return;
        if (
            pObjectCameraZoom != null
            && pObjectCameraZoom._CameraStartMarker != null
            && category._PartName != mPartType
        )
        {
            mPartType = category._PartName;
            pObjectCameraZoom.ResetCamera(false);
        }
        SetZoomButtonsStatus();
    }

    public void PreviewSelectedItem(AvatarItemData itemData)
    {
        if (m_DisablePartZoomOnSelection)
            return;
        mPartType = AvatarData.GetItemPartType(itemData.mItem);
        if (pObjectCameraZoom != null)
            pObjectCameraZoom.DoZoomInOut(true, Figure, mPartType);
        SetZoomButtonsStatus();
    }

    public void DoZoomInOut(bool zoomIn, string partType)
    {
        mPartType = partType;
        if (mIsInitialized && pObjectCameraZoom != null)
            pObjectCameraZoom.DoZoomInOut(zoomIn, Figure, partType);
        SetZoomButtonsStatus();
    }

    public void SetZoomButtonsStatus()
    {
        if (pObjectCameraZoom == null)
            return;
        if (m_BtnZoomIn != null)
            m_BtnZoomIn.pState = pObjectCameraZoom.pZoomedIn ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (m_BtnZoomOut != null)
            m_BtnZoomOut.pState = pObjectCameraZoom.pZoomedIn ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        pObjectCameraZoom = Get<ObjectCameraZoom>();
    }

    protected override void Update()
    {
        base.Update();
        if (mTurnButtons.pWay is not 0 and var way)
            Turn(way * _RotationSpeed * Clock.Delta);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (mPartType.Length == 0)
            return;
        if (widget == m_BtnZoomIn)
            DoZoomInOut(true, mPartType);
        else if (widget == m_BtnZoomOut)
            DoZoomInOut(false, mPartType);
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        if (widget == _DragWidget)
            Turn(-_RotationSpeed * Clock.Delta * eventData.Delta.X);
    }

    protected override void OnPressRepeated(UIWidget widget)
    {
        base.OnPressRepeated(widget);
        if (widget == _RotateLeftButton)
            mTurnButtons.Hold(1);
        else if (widget == _RotateRightButton)
            mTurnButtons.Hold(-1);
    }

    /// <summary>
    /// Turns the avatar so that bags and wings are seen from behind, the rest from the front; then the child can rotate it.
    /// </summary>
    private void ShowSide(bool isBack)
    {
        if (!mIsInitialized || Figure == null)
            return;
        var isTurning = Tween.Tween.IsRunning(Figure.Owner);
        Tween.Tween.Stop(Figure.Owner);
        var front = _StartMarker.Euler;
        var now = Figure.Euler;
        var turned = Maths.AngleBetween(front.Y, now.Y);
        if (!isTurning && Math.Abs(turned) > 90 == isBack)
            return;
        var turn = isBack ? FromBehind - turned : -turned;
        Tween.Tween.RotateTo(
            Figure.Owner,
            now,
            now + new Vector3(0, turn, 0),
            new Tween.TweenParam(TurnTime, Tween.EaseType.EaseInOutCubic)
        );
    }

    private static void Turn(float angle)
    {
        if (angle != 0 && Figure != null)
            Figure.LocalRotation *= Maths.Turn(0, angle, 0);
    }
}
