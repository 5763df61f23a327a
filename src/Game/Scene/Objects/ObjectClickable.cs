namespace DEZidaz;

/// <summary>
/// Clickable object of the world: a sign, a door, a dot of a map, a pet. Lights up under the pointer, reports hover, press, drag and click
/// to a message object, and sends "OnActivate" to its own object, which may open a level.
/// </summary>
public class ObjectClickable : ZVBehaviour, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDrag
{
    private const float CheckPeriod = .25f;
    private const float HoverFade = .2f;

    public bool _Draw;
    public bool _Active = true;
    public bool _UseGlobalActive = true;

    /// <summary>Reacts to the pointer even if the object is out of range.</summary>
    public bool _AvatarWalkTo = true;
    public string _LoadLevel;
    public string _StartMarker;

    /// <summary>Switched on by a click if there is no level to load.</summary>
    public SceneObject? _ActivateObject;
    public SceneObject? _MessageObject;
    public string _HighlightShader = "MBHighlight";

    /// <summary>Gives the rim light its color and power; without it, nothing lights up.</summary>
    public Material? _HighlightMaterial;
    public string _MouseOverAnim;
    public string _MouseExitAnim;
    public string _RollOverCursorName;

    /// <summary>If not 0, the object also lights up whenever it is in range and in sight.</summary>
    public float _Range;
    public float _RangeAngle = 20;
    public Vector3 _RangeOffset;
    public Vector3 _Offset;
    public Sound? _RolloverSound;

    /// <summary>Used if <see cref="_RolloverSound"/> has no clip.</summary>
    public RandomSound? _RolloverRandomSound;
    public bool _RolloverStopOnMouseExit = true;
    public float _RolloverReplayDelay;

    /// <summary>Seconds of hovering before the sound starts.</summary>
    public float _RolloverTime = 1;
    public Sound? _ClickSound;

    /// <summary>Highlights only the first renderer.</summary>
    public bool _FirstOnly;
    public bool _StopVOPoolOnClick = true;

    /// <summary>
    /// Explains how the object becomes available if it is tapped too early. Not played while something else is being said.
    /// </summary>
    public SoundClip? _WaitVO;

    /// <summary>
    /// Greatest distance between press and release of a click, in screen units. Prevents clicks on objects that move along while the view
    /// is dragged.
    /// </summary>
    public float _TapRadius = float.PositiveInfinity;

    /// <summary>Called on every click; listeners add their handlers to it.</summary>
    public ObjectClickedDelegate? _ObjectClickedCallback;

    private readonly RimLight mRim = new();

    // Pointers that have pressed the object, since a second finger may tap it while the first one drags.
    private readonly HashSet<int> mPressing = [];
    private bool mLineOfSightHighlight;
    private double mNextCheck;

    // Game time at which the rollover sound starts, or null.
    private double? mRolloverAt;

    // Game time before which the rollover sound isn't repeated.
    private double mRolloverReplayFrom;
    private SoundChannel? mRolloverSoundChannel;
    private SoundClip? mRolloverAudioClip;

    static ObjectClickable() =>
        Stage.Resetting += () =>
        {
            pGlobalActive = true;
            pMouseOverObject = null;
            OnActivated = null;
        };

    /// <summary>Raised when any clickable object is activated.</summary>
    public static event ActivatedEventHandler? OnActivated;

    /// <summary>Master switch for all clickable objects with <see cref="_UseGlobalActive"/>.</summary>
    public static bool pGlobalActive { get; set; } = true;

    public static SceneObject? pMouseOverObject { get; set; }

    public bool pMouseOver { get; private set; }

    /// <summary>True while a pointer presses the object, unless it merely rests there while another one plays.</summary>
    public bool pMousePressed
    {
        get
        {
            foreach (var pointer in mPressing)
                if (!Inputs.IsResting(pointer))
                    return true;
            return false;
        }
    }

    protected virtual bool pIsWaiting => !_Active;

    public static void AddActivatedEventHandler(ActivatedEventHandler inHandler) => OnActivated += inHandler;

    public static void RemoveActivatedEventHandler(ActivatedEventHandler inHandler) => OnActivated -= inHandler;

    protected override void Update()
    {
        if (Clock.Real < mNextCheck)
            return;
        // Jitter, so that the clickable objects of a scene aren't all checked in the same tick.
        mNextCheck = Clock.Real + Chance.Value * .1f * CheckPeriod + CheckPeriod;
        var inRange = WithinRange();
        CheckSight(inRange && _Range != 0 && WithinSight());
        if (pMouseOver && (!IsActive() || !_AvatarWalkTo && !inRange))
            LoseHover();
        if (mRolloverAt < Clock.Game)
            PlayRolloverSound();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (pMouseOver)
            LoseHover();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (ReferenceEquals(pMouseOverObject, Owner))
            pMouseOverObject = null;
    }

    /// <summary>True if the object reacts to the pointer: it is switched on, no modal screen is open and the cursor is visible.</summary>
    public new virtual bool IsActive()
    {
        if (UICursorManager.IsCursorHidden() || UI._GlobalExclusiveUI != null)
            return false;
        return (!_UseGlobalActive || pGlobalActive) && _Active;
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        if (!Enabled || !IsActive() || pMouseOver || !_AvatarWalkTo && !WithinRange())
            return;
        ProcessMouseEnter();
        Tell("OnHoverEnter");
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        if (!pMouseOver)
            return;
        // A sign from which the view is dragged is off for a moment, but must not stay lit.
        var isActive = Enabled && IsActive();
        ProcessMouseExit();
        if (isActive)
            Tell("OnHoverExit");
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Primary || !pMouseOver || !IsActive())
            return;
        mPressing.Add(e.Pointer);
        Tell("OnPress");
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary && pMousePressed && pMouseOver && IsActive())
            Tell("OnPointerDrag");
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (e.Button != PointerButton.Primary)
            return;
        mPressing.Remove(e.Pointer);
        if (e.HasRested || Vector2.Distance(e.PressPosition, e.Position) >= _TapRadius)
            return;
        var waits = _WaitVO != null && pIsWaiting && UI._GlobalExclusiveUI == null;
        var explains = waits && !Speech.pIsSpeaking;
        if (pMouseOver && IsActive())
            ProcessMouseUp();
        else if (waits)
            PlayClick();
        if (explains)
            SoundChannel.Play(_WaitVO, Speech.Pool, true);
    }

    /// <summary>Handles a click.</summary>
    public virtual void ProcessMouseUp()
    {
        _ObjectClickedCallback?.Invoke(Owner);
        Tell("OnClick");
        PlayClick();
        if (!WithinRange())
            return;
        if (_StopVOPoolOnClick)
            SoundChannel.StopPool(Speech.Pool);
        Owner.Send("OnActivate");
    }

    public virtual void ProcessMouseEnter()
    {
        pMouseOver = true;
        pMouseOverObject = Owner;
        PlayHoverClip(_MouseOverAnim, _MouseExitAnim, WrapMode.Loop);
        if (!string.IsNullOrEmpty(_RollOverCursorName))
        {
            UICursorManager.SetCursor(_RollOverCursorName, true);
            if (UICursorManager.MouseMoved())
                UICursorManager.SetHoverAutoHide(false);
        }
        if (_RolloverSound?._AudioClip != null || _RolloverRandomSound?._ClipList.Length > 0)
            mRolloverAt = Math.Max(Clock.Game + _RolloverTime, mRolloverReplayFrom);
        Highlight();
    }

    public virtual void ProcessMouseExit()
    {
        pMouseOver = false;
        pMouseOverObject = null;
        ResetObject();
    }

    /// <summary>Restores the look and sound that the object has without a pointer over it.</summary>
    public virtual void ResetObject()
    {
        PlayHoverClip(_MouseExitAnim, _MouseOverAnim, WrapMode.Clamp);
        UICursorManager.SetHoverAutoHide(true);
        if (!string.IsNullOrEmpty(_RollOverCursorName))
            ShowDefaultCursor();
        if (_RolloverStopOnMouseExit)
            StopRolloverSound();
        mRolloverAt = null;
        UnHighlight();
    }

    /// <summary>
    /// Called by the message that a click within range sends to the object: loads the level or switches the other object on.
    /// </summary>
    public virtual void OnActivate()
    {
        OnActivated?.Invoke(Owner);
        StopRolloverSound();
        mRolloverAt = null;
        if (!string.IsNullOrEmpty(_LoadLevel))
        {
            UICursorManager.SetCursor("Loading", true);
            ResourceManager.LoadLevelCompleted += ShowDefaultCursor;
            ResourceManager.LoadLevel(_LoadLevel);
        }
        else if (_ActivateObject != null)
        {
            _ActivateObject.Active = true;
        }
    }

    public virtual bool WithinSight() => true;

    public virtual bool WithinRange() => true;

    public virtual void Highlight()
    {
        var renderers = GetRenderers();
        mRim.Show(_FirstOnly ? renderers.Take(1) : renderers, _HighlightShader, _HighlightMaterial);
    }

    public virtual void UnHighlight() => mRim.Hide();

    public virtual Renderer[] GetRenderers() => [.. Owner.GetAllBelow<Renderer>()];

    /// <summary>
    /// Must be called after the object's renderers or materials have changed, so that the next highlight uses the new ones.
    /// </summary>
    public void GeometryUpdated()
    {
        if (!pMouseOver)
            UnHighlight();
    }

    // Not every level resets the busy cursor by itself.
    private static void ShowDefaultCursor(string inLastLevel)
    {
        ResourceManager.LoadLevelCompleted -= ShowDefaultCursor;
        ShowDefaultCursor();
    }

    private static void ShowDefaultCursor()
    {
        var cursors = UICursorManager.pCursorManager;
        UICursorManager.SetCursor(cursors == null ? UICursorManager.DefaultCursor : cursors._DefaultCursorName, true);
    }

    private void CheckSight(bool inSight)
    {
        if (inSight && !mRim.pIsOn)
        {
            mLineOfSightHighlight = true;
            Highlight();
        }
        else if (!inSight && mRim.pIsOn && !pMouseOver && mLineOfSightHighlight)
        {
            mLineOfSightHighlight = false;
            UnHighlight();
        }
    }

    private void LoseHover()
    {
        pMouseOver = false;
        mPressing.Clear();
        pMouseOverObject = null;
        ResetObject();
    }

    private void PlayRolloverSound()
    {
        if (!_RolloverStopOnMouseExit)
            StopRolloverSound();
        mRolloverSoundChannel =
            _RolloverSound?._AudioClip != null ? _RolloverSound.Play() : _RolloverRandomSound?.Play();
        mRolloverAudioClip = mRolloverSoundChannel == null ? null : mRolloverSoundChannel.pClip;
        mRolloverAt = null;
        mRolloverReplayFrom = Clock.Game + _RolloverReplayDelay;
    }

    // The channel may be playing another sound by now.
    private void StopRolloverSound()
    {
        if (
            mRolloverSoundChannel != null
            && mRolloverAudioClip != null
            && SoundChannel.ClipCompare(mRolloverSoundChannel.pClip, mRolloverAudioClip)
        )
            mRolloverSoundChannel.Stop();
        mRolloverSoundChannel = null;
        mRolloverAudioClip = null;
    }

    private void PlayHoverClip(string clip, string opposite, WrapMode wrap)
    {
        if (string.IsNullOrEmpty(clip) || animation == null || animation.Find(clip) == null)
            return;
        if (animation.IsPlaying() && (string.IsNullOrEmpty(opposite) || !animation.IsPlaying(opposite)))
            return;
        animation.Wrap = wrap;
        animation.CrossFade(clip, HoverFade);
    }

    private void PlayClick()
    {
        if (_ClickSound?._AudioClip != null)
            _ClickSound.Play();
    }

    private void Tell(string message)
    {
        if (_MessageObject != null)
            _MessageObject.Send(message, Owner);
    }
}
