namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>
/// Drag and drop for the child's dominoes. A touch lifts a domino and offers to turn it, a movement drags it. A lifted domino goes to the
/// slot that is touched next; a touch anywhere else puts it back.
/// </summary>
public class DominoSelector : DragDropController
{
    private const float QuarterTurn = 90;

    /// <summary>Dead zone: distance in pixels that the finger moves before the domino follows.</summary>
    private const float Slack = 16;

    /// <summary>Input that turns the lifted domino, as does the button.</summary>
    public string m_RotateButtonName = "Space";
    public UIButton m_RotateButton;
    public TweenParam m_DominoRotationTweenParam = new(.5f, EaseType.EaseOutBack);
    public Vector3 m_DominoSelectOffset;

    /// <summary>Offset from the domino's middle to the button, in meters. It doesn't turn with the domino.</summary>
    public Vector3 m_RotateButtonPositionOffset;

    [Usually("#")]
    public DominoesController m_DominoesController;

    /// <summary>Height at which a domino is dragged above the table, in meters.</summary>
    public float _Height = .7f;

    /// <summary>Snap distance: how near to a free slot at the end of the chain a domino must be dropped, in pixels.</summary>
    public float _Reach = 150;

    private Domino? mSelectedDomino;
    private bool mIsDominoTweening;
    private bool mHasToTurn;
    private int mPressing = -1;
    private Vector2 mPressedAt;

    public event Action<Domino>? OnDominoSelected;

    [NotInScene]
    public Domino? pSelectedDomino => mSelectedDomino;

    public bool pIsTurning => mIsDominoTweening;

    /// <summary>Number of turns since the start of the game.</summary>
    public int pTurns { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_DominoRotationTweenParam.pOnTweenCompleteCallback = OnDominoRotationDone;
    }

    protected override void Start()
    {
        base.Start();
        m_RotateButton.pParentUI!.pEventReceiver.OnClick += (widget, _) =>
        {
            if (widget == m_RotateButton)
                Turn();
        };
        m_DominoesController.DoNotify += notice => mHasToTurn = notice == "RotateAndPlace";
    }

    protected override void Update()
    {
        if (mIsDominoTweening)
            return;
        if (ZVInput.GetButtonDown(m_RotateButtonName))
            Turn();
        FollowFinger();
        base.Update();
    }

    /// <summary>Drags the domino low above the table; nearer to the camera it would look much larger.</summary>
    protected override void Follow()
    {
        base.Follow();
        var eye = _Camera!.Transform.Position;
        var held = pSelectedObject!.Transform.Position;
        pSelectedObject.Transform.Position = eye + (held - eye) * ((eye.Y - _Height) / (eye.Y - held.Y));
    }

    /// <summary>Sends the lifted domino back to its place in the hand.</summary>
    public void PutBack()
    {
        if (mSelectedDomino != null)
            mSelectedDomino.SnapBack();
        Select(null);
    }

    protected override void SelectDraggableItem(int inFingerID, Vector2 inPosition)
    {
        if (
            !Enabled
            || pUIBlocked
            || mIsDominoTweening
            || !m_DominoesController.pIsChildsTurn
            || TouchManager.pInstance?.TouchStartedOnUI(inFingerID) == true
        )
            return;
        var touched = GetRayHitObject(FromBelow(inPosition));
        if (touched == null || touched.Tag != _DragableObjectTag || inFingerID < 0)
        {
            if (
                mSelectedDomino != null
                && touched != null
                && m_DominoesController.pBoard.NameToIndex(touched.Name) != Board.Nowhere
            )
                Carry(mSelectedDomino.Owner, touched);
            else
                PutBack();
            return;
        }
        if (touched.Get<Domino>() is not { } domino || domino.pPlayerID != m_DominoesController.pCurrentPlayer)
            return;
        mPressing = inFingerID;
        mPressedAt = FromBelow(inPosition);
        if (domino == mSelectedDomino)
            return;
        PutBack();
        domino.Lift(m_DominoSelectOffset);
        Select(domino);
        OnDominoSelected?.Invoke(domino);
    }

    /// <summary>A domino that only has to be turned stays lifted, with the button that turns it.</summary>
    protected override void DropObject(Vector2 inScreenPos)
    {
        var dropped = pSelectedObject!.Get<Domino>()!;
        Select(null);
        mHasToTurn = false;
        base.DropObject(FindSlot(inScreenPos) ?? inScreenPos);
        if (!mHasToTurn)
            return;
        dropped.Lift(m_DominoSelectOffset);
        Select(dropped);
    }

    private void FollowFinger()
    {
        if (mPressing < 0)
            return;
        // Another finger may have sent the domino to a slot in the meantime.
        if (
            mSelectedDomino == null
            || pSelectedObject != null
            || ZVInput.GetTouchByFingerID(mPressing) is not { phase: not TouchPhase.Ended } touch
        )
        {
            mPressing = -1;
            m_RotateButton.pVisible = mSelectedDomino != null && pSelectedObject == null;
        }
        else if (Vector2.Distance(touch.position, mPressedAt) > Slack)
        {
            m_RotateButton.pVisible = false;
            Tween.Stop(mSelectedDomino.Owner);
            AttachObjectToPointer(mSelectedDomino.Owner, mPressing);
            mPressing = -1;
        }
    }

    private void Turn()
    {
        if (mSelectedDomino == null || mIsDominoTweening || pSelectedObject != null)
            return;
        m_RotateButton.pVisible = false;
        mIsDominoTweening = true;
        pTurns++;
        mSelectedDomino.PlayRotationSFX();
        var angles = mSelectedDomino.Transform.LocalEuler;
        Tween.RotateLocalTo(
            mSelectedDomino.Owner,
            angles,
            angles - new Vector3(0, QuarterTurn, 0),
            m_DominoRotationTweenParam
        );
    }

    private void OnDominoRotationDone(object? inObject)
    {
        mIsDominoTweening = false;
        Select(mSelectedDomino);
    }

    /// <summary>
    /// Puts the button where the lifted domino was, so that it covers neither the words nor the chain. It appears once the finger has left
    /// without dragging.
    /// </summary>
    private void Select(Domino? domino)
    {
        mSelectedDomino = domino;
        m_RotateButton.pVisible = domino != null && mPressing < 0;
        if (domino == null)
            return;
        var place = domino.Transform.Parent!.ToWorld(m_DominoSelectOffset) + m_RotateButtonPositionOffset;
        m_RotateButton.pPosition = _Camera!.WorldToScreen(place) with { Z = 0 };
    }

    private Vector2? FindSlot(Vector2 place)
    {
        var slots = m_DominoesController
            .pOpenEnds.Select(m_DominoesController.pBoard.GetValidNeighbourTile)
            .OfType<Tile>()
            .Select(tile => _Camera!.WorldToScreen(tile.pObjectOnTile!.Transform.Position).AsVector2());
        return slots
            .Where(slot => Vector2.Distance(slot, place) < _Reach)
            .OrderBy(slot => Vector2.Distance(slot, place))
            .Cast<Vector2?>()
            .FirstOrDefault();
    }
}
