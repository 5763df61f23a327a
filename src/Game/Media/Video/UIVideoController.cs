/*
 * Links the buttons, sliders and time texts of a film player to its VideoController. OnInitialize
 * subscribes to the controller and the sliders, and once the controller is initialized, playback
 * may start. From then on OnClick passes commands on, while Update refreshes the times, handles
 * the back key and counts down to hiding the panel. DoFullScreen moves the picture between the two
 * displays; its flag mFullScreen also decides whether the panel may hide and where ShowControls
 * puts it.
 */
namespace DEZidaz.Video;

using Tween;

/// <summary>Control panel of a film player. In full screen, it slides out of view while there is no input.</summary>
public class UIVideoController : UI
{
    private const float SpeedStep = .15f;

    public UIToggleButton? _PlayPauseToggleButton;
    public UIButton? _PlaybackSpeedUp;
    public UIButton? _PlaybackSpeedDown;
    public UIButton? _NextButton;
    public UIButton? _PrevButton;
    public UIButton? _CloseButton;
    public UIToggleButton? _FullScreenButton;
    public VideoSlider _ProgressSlider;
    public Slider? _VolumeSlider;
    public Text? _TimeElapsedText;
    public Text? _TimeRemainText;
    public SceneObject? _DefaultScreenDisplay;
    public SceneObject? _FullScreenDisplay;
    public VideoController _VideoController;
    public bool _SetExclusive;
    public SceneObject m_ControlsAnchor;
    public SceneObject? m_ControlsAnchorFullScreen;
    public SceneObject? m_ControlsAnchorOffscreen;
    public SceneObject? m_ControlsBackground;
    public TweenParam m_ControlsTweenParam = new(.4f);
    public float m_ControlsHideDuration = 5;

    private bool mFullScreen;
    private bool mControlsVisible = true;
    private float mControlsHideTimer;
    private float mControlHeight;
    private Vector3 mControlsLocalPositionNormalScreen;

    public Action<FilmPlayer>? OnVideoPlayerClosed { get; set; }
    public Action? OnNextButtonClicked { get; set; }
    public Action? OnPreviousButtonClicked { get; set; }

    /// <summary>Returns the control panel of a player that has just been loaded.</summary>
    /// <param name="onEnded">Called when a film has ended or been closed.</param>
    public static UIVideoController Of(SceneObject player, Action<FilmPlayer> onEnded)
    {
        // Inactive objects are searched too, as the panel may not be shown yet. The player must
        // contain a panel, or the next line fails.
        var panel = player.GetBelow<UIVideoController>(inactive: true)!;
        // One handler serves both the end of a film and the closing of the player, and replaces
        // handlers set before.
        panel.OnVideoPlayerClosed = panel._VideoController.OnEndPointReached = onEnded;
        return panel;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _VideoController.OnInitialized += VideoControllerInitialized;
        if (_VolumeSlider != null)
            _VolumeSlider.Changed += _ => UpdateVolume();
        _ProgressSlider.pOnSliderDrag += _VideoController.Seek;
        if (_SetExclusive)
            SetExclusive();
        // Read before the panel is ever moved, as ShowControls returns it to this place outside
        // full screen.
        mControlsLocalPositionNormalScreen = m_ControlsAnchor.Transform.LocalPosition;
        if (m_ControlsBackground != null)
            mControlHeight = m_ControlsBackground.Rect!.Size.Y;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        // In full screen the panel is modal, too, which must end with the film.
        if (!_SetExclusive && !mFullScreen)
            return;
        if (newVisible)
            SetExclusive();
        else
            RemoveExclusive();
    }

    /// <summary>Replaces the usual key handling of screens.</summary>
    protected override void Update()
    {
        if (Inputs.IsReleased(KeyCode.Escape))
            FollowBackKey();
        if (_VideoController.pIsPrepared)
            ShowTime();
        var isIdle = !Inputs.AnyBusy && !ZVInput.pInstance.pMouseMoved;
        // Counts down only while a film plays in full screen, so a paused film keeps its controls.
        // Without a play button the panel never hides.
        if (mFullScreen && mControlsVisible && _PlayPauseToggleButton != null && _PlayPauseToggleButton.pChecked)
        {
            mControlsHideTimer -= Clock.Delta;
            if (mControlsHideTimer <= 0)
                ShowControls(false);
        }
        if (isIdle)
            return;
        // Input refills the timer, so by default the panel hides after 5 seconds without any. If
        // the timer runs out in the very frame of an input, the panel is shown again right here.
        mControlsHideTimer = m_ControlsHideDuration;
        if (!mControlsVisible)
            ShowControls(true);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _PlayPauseToggleButton)
        {
            if (_PlayPauseToggleButton!.pChecked)
                _VideoController.Play();
            else
                _VideoController.Pause();
        }
        else if (widget == _FullScreenButton)
            DoFullScreen(_FullScreenButton!.pChecked);
        else if (widget == _PlaybackSpeedUp)
            _VideoController.IncreasePlaybackSpeed(SpeedStep);
        else if (widget == _PlaybackSpeedDown)
            _VideoController.DecreasePlaybackSpeed(SpeedStep);
        else if (widget == _NextButton)
            Change(OnNextButtonClicked, 1);
        else if (widget == _PrevButton)
            Change(OnPreviousButtonClicked, -1);
        else if (widget == _CloseButton)
            StopVideoPlayer();
    }

    public void UpdateVideoNavigationButtons()
    {
        var index = _VideoController.pVideoClipIndex;
        // With 3 films, index 0 disables the previous button and index 2 the next one; with a
        // single film both are disabled.
        if (_NextButton != null)
            _NextButton.pState = index < _VideoController.pCount - 1 ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (_PrevButton != null)
            _PrevButton.pState = index < 1 ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }

    public void UpdateVolume()
    {
        // Converts the slider's own range to a fraction: from 0 to 10, a value of 4 gives a volume
        // of 0.4.
        if (_VolumeSlider != null)
            _VideoController.SetVolume(
                Maths.InverseLerp(_VolumeSlider.Lowest, _VolumeSlider.Highest, _VolumeSlider.Value)
            );
    }

    public void StopVideoPlayer()
    {
        _VideoController.Stop();
        // Hidden before the listener is told, so that OnVisibleChanged can give up the exclusive
        // mode first.
        pVisible = false;
        OnVideoPlayerClosed?.Invoke(_VideoController.pVideoPlayer);
    }

    public void DoFullScreen(bool isFullScreen)
    {
        // Set first, because ShowControls below reads it to choose the panel's place.
        mFullScreen = isFullScreen;
        if (_FullScreenDisplay != null)
            _FullScreenDisplay.Active = isFullScreen;
        if (_DefaultScreenDisplay != null)
            _DefaultScreenDisplay.Active = !isFullScreen;
        var display = isFullScreen ? _FullScreenDisplay : _DefaultScreenDisplay;
        // Comes after the displays have been switched, since GetBelow isn't asked for inactive
        // objects here. Without a display or a picture in it, the player keeps its former image.
        if (display != null && display.GetBelow<RawImage>() is { } picture)
        {
            _VideoController.pVideoPlayer.Image = picture;
            picture.Texture = _VideoController.pVideoPlayer.Picture;
        }
        // In full screen the back key acts as the full screen button, so a first press leaves full
        // screen and a second closes the player.
        _BackButton = isFullScreen ? _FullScreenButton : _CloseButton;
        if (m_ControlsBackground != null)
            m_ControlsBackground.Active = isFullScreen;
        ShowControls(true);
        if (isFullScreen)
            mControlsHideTimer = m_ControlsHideDuration;
        // Such a panel is exclusive in either mode, so leaving full screen must not end that.
        if (_SetExclusive)
            return;
        if (isFullScreen)
            SetExclusive();
        else
            RemoveExclusive();
    }

    private void VideoControllerInitialized()
    {
        if (_VideoController.pVideoPlayer.PlayOnStart)
        {
            // No click has set the button here, and Update takes its checked state as the sign
            // that a film is playing.
            if (_PlayPauseToggleButton != null)
                _PlayPauseToggleButton.pChecked = true;
            _VideoController.Play();
        }
        UpdateVideoNavigationButtons();
    }

    private void Change(Action? listeners, int step)
    {
        // Listeners run while the old film is still current; the step is added to the index that
        // holds after them. The disabled buttons at both ends of the list keep the step within it.
        listeners?.Invoke();
        _VideoController.Play(_VideoController.pVideoClipIndex + step);
        UpdateVideoNavigationButtons();
    }

    /// <summary>Handles the back key: leaves full screen first, then the player.</summary>
    private void FollowBackKey()
    {
        // Ignores the key if a click was already handled in this frame, so that one input doesn't
        // act twice, or if another screen is exclusive.
        if (mOnClickFrameCount == Clock.Tick || _GlobalExclusiveUI != null && _GlobalExclusiveUI != this)
            return;
        // The key works only when the button itself could be clicked.
        if (
            _BackButton == null
            || !_BackButton.Owner.IsActive
            || !_BackButton.pVisible
            || _BackButton.pState != WidgetState.INTERACTIVE
            || !_BackButton.pInteractableInHierarchy
        )
            return;
        // OnClick expects the button's new state, which the key has to set itself; otherwise
        // DoFullScreen would get true again and full screen wouldn't end.
        if (_BackButton == _FullScreenButton)
            _FullScreenButton!.pChecked = !_FullScreenButton.pChecked;
        OnClick(_BackButton, null);
    }

    private void ShowTime()
    {
        _ProgressSlider.pSliderPosition = _VideoController.pNormalizedTime;
        Show(_TimeElapsedText, _VideoController.pTimeElapsed);
        Show(_TimeRemainText, Math.Max(_VideoController.pTimeRemains, 0));
    }

    private static void Show(Text? text, float seconds)
    {
        // Cuts off fractions, so 75.9 seconds are shown as 75.
        if (text != null)
            text.Content = GameUtilities.FormatTimeMMSS((int)seconds, ":");
    }

    private void ShowControls(bool isShown)
    {
        mControlsVisible = isShown;
        // Ends a slide that is still running, which would otherwise go on pulling the panel
        // towards its old goal.
        Tween.Stop(m_ControlsAnchor);
        if (!mFullScreen)
        {
            // Outside full screen the panel jumps back at once, whatever isShown says.
            m_ControlsAnchor.Transform.LocalPosition = mControlsLocalPositionNormalScreen;
            return;
        }
        var marker = isShown ? m_ControlsAnchorFullScreen : m_ControlsAnchorOffscreen;
        if (marker == null)
            return;
        // With a background 100 high, the goal is the marker's Y plus 50 when shown and minus 100
        // when hidden. Without a background the height is 0 and the goal is the marker itself.
        var goal = marker.Transform.Position + new Vector3(0, isShown ? mControlHeight / 2 : -mControlHeight, 0);
        Tween.MoveTo(m_ControlsAnchor, m_ControlsAnchor.Transform.Position, goal, m_ControlsTweenParam);
    }
}
