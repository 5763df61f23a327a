/*
 * Moves a trophy between its shelf and a marker at the front. Show starts the move, and Zoom
 * records the trophy's place before it leaves; when the tween ends, OnZoomDone either shows this
 * screen or puts the trophy back under its old parent. Both directions share one tween setting and
 * one callback, so pIsZoomIn alone tells which of them has ended. Subclasses override the virtual
 * steps and use the protected helpers.
 */
namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Close-up of a trophy: brings it from its shelf to the front, where it can be rotated and tapped, and back again.</summary>
public class UITrophyPreview : UI
{
    /// <summary>Rotates the trophy when dragged, and makes it react when tapped.</summary>
    public UIWidget m_DragWidget;
    public UIWidget m_BtnZoomOut;

    /// <summary>Position and size of the trophy in the close-up.</summary>
    public Transform m_PreviewMarker;

    /// <summary>Degrees per second for each unit that the finger moves.</summary>
    public float m_RotationSpeed = 40;
    public TweenParam m_ZoomTweenParam = new(.4f, EaseType.EaseOutQuad);
    public SoundClip? m_TapAnimSfx;

    protected SceneObject? mPreviewObject;
    protected ZVAnimator? mPreviewObjectAnim;
    private SceneObject? mPreviousPlace;
    private Vector3 mPreviousPosition;
    private Vector3 mPreviousScale;
    private Quaternion mPreviousRotation;

    public event Action? OnPreviewClosed;

    /// <summary>True while the trophy is at the front or on its way there.</summary>
    public bool pIsZoomIn { get; protected set; }

    public virtual void Show(SceneObject trophy, AchievementReward[]? rewards, bool firstTime)
    {
        mPreviewObject = trophy;
        mPreviewObjectAnim = trophy.Get<ZVAnimator>();
        m_ZoomTweenParam.pOnTweenCompleteCallback = _ => OnZoomDone();
        Zoom(true);
    }

    protected virtual void OnZoomDone()
    {
        if (pIsZoomIn)
            pVisible = true;
        else
            StandBack();
    }

    /// <summary>
    /// Listeners of OnPreviewClosed run before the way back starts, while the trophy is still at
    /// the front.
    /// </summary>
    protected virtual void ProcessZoomOut()
    {
        RaisePreviewClosed();
        Zoom(false);
    }

    /// <summary>
    /// Starts the move in either direction and does nothing without a trophy. Zooming in again
    /// before the trophy is back would record a place on the way as its home.
    /// </summary>
    protected virtual void Zoom(bool zoomIn)
    {
        if (mPreviewObject == null)
            return;
        pIsZoomIn = zoomIn;
        var from = mPreviewObject.Transform.Position;
        if (zoomIn)
            RememberPlace();
        else
            pVisible = false;
        // The way back ends at the old parent's position; the exact local offset is restored only
        // by StandBack. Without a recorded parent the target is the marker.
        Tween.Tween.MoveTo(
            mPreviewObject,
            from,
            zoomIn || mPreviousPlace == null ? m_PreviewMarker.Position : mPreviousPlace.Transform.Position,
            m_ZoomTweenParam
        );
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        // The turn grows with the finger's movement and the frame time: at speed 40, a delta of 15
        // in a frame of 1/60 second gives -10 degrees.
        if (widget == m_DragWidget && mPreviewObject != null && eventData.Delta.X != 0)
            mPreviewObject.Transform.LocalRotation *= Maths.Turn(
                0,
                -m_RotationSpeed * Clock.Delta * eventData.Delta.X,
                0
            );
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnZoomOut)
            ProcessZoomOut();
        // A trophy without an animator can be rotated but doesn't react to taps.
        if (widget != m_DragWidget || mPreviewObjectAnim == null)
            return;
        mPreviewObjectAnim.Play("TapAnim", true);
        PlaySFX(m_TapAnimSfx);
    }

    protected static void PlaySFX(SoundClip? clip) => SoundChannel.Play(clip, "SFX_Pool", false);

    protected void PlayVO(AudioSequencer sequencer) => sequencer.Play(Owner);

    protected void EnableRotation(bool on) => m_DragWidget.pState = on ? WidgetState.INTERACTIVE : WidgetState.DISABLED;

    protected void RaisePreviewClosed() => OnPreviewClosed?.Invoke();

    /// <summary>Moves the trophy out of the shelves' clipping mask, to the front.</summary>
    protected void StandAtMarker()
    {
        mPreviewObject!.SetParent(m_PreviewMarker.Owner, keepWorld: false);
        mPreviewObject.Transform.LocalPosition = Vector3.Zero;
        mPreviewObject.Transform.LocalRotation = Quaternion.Identity;
        mPreviewObject.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Stores local values, so that they still fit if the shelf itself has moved in the meantime.
    /// </summary>
    protected void RememberPlace()
    {
        mPreviousPlace = mPreviewObject!.Parent;
        mPreviousPosition = mPreviewObject.Transform.LocalPosition;
        mPreviousRotation = mPreviewObject.Transform.LocalRotation;
        mPreviousScale = mPreviewObject.Transform.LocalScale;
    }

    /// <summary>
    /// Sets the parent first, because the remembered values are relative to it. Does nothing if no
    /// place was recorded.
    /// </summary>
    protected void StandBack()
    {
        if (mPreviewObject == null || mPreviousPlace == null)
            return;
        mPreviewObject.SetParent(mPreviousPlace, keepWorld: false);
        mPreviewObject.Transform.LocalPosition = mPreviousPosition;
        mPreviewObject.Transform.LocalRotation = mPreviousRotation;
        mPreviewObject.Transform.LocalScale = mPreviousScale;
    }
}
