namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>
/// Sponge that the child rubs over the pet. It loops a squeeze animation, and each quarter of a cycle adds foam.
/// </summary>
public class PetBathSponge : Component
{
    private const float Reach = 100;

    // Minimum time between two spoken reminders, in seconds.
    private const float ReminderPause = 10;

    // Automatic rubbing after a tap: maximum duration in seconds, amplitude in meters and speed in radians per second.
    // It stops early once there is enough foam.
    private const float RubTime = 8;
    private const float RubWidth = .12f;
    private const float RubSpeed = 7;
    private static readonly float[] Quarters = [.75f, .5f, .25f];

    public Transform _Sponge;

    /// <summary>Seconds that the sponge takes back to its place.</summary>
    public float _Time = 1;
    public MinMax _ScaleFactor = new(.7f, .85f);
    public float _Scale = .7f;
    public float _SpongeCycleTime = 1;
    public DragDropController m_DragDropController;

    /// <summary>Shows the icon of the selected soap.</summary>
    public SceneObject? m_IconObject;
    public SoundClip? _NoSoapSelectionVO;
    public SoundClip? _PickUpSFX;
    public SoundClip? _SpongeSFX;
    public SoundClip? _EnoughSoapVO;

    [NotInScene]
    public Camera? mCamera;

    [NotInScene]
    public Collider? mObjectToWash;

    [NotInScene]
    public BathBubbleLayer3D? mBubbleLayer;

    [NotInScene]
    public BathManager? mBathManager;

    private Vector3 mInitialPos;
    private float mPrevSpongePos;
    private float mSpongeTimer;
    private double mSilentUntil;
    private bool mSelected;
    private SoundChannel? mSFXChannel;
    private Collider? mSpongeCollider;
    private ObjectClickable? mSpongeClickableComponent;
    private Texture? mDefaultIconTexture;
    private Routine? mReturn;
    private bool mIsSent;

    /// <summary>True while a soap is selected and the shower isn't running.</summary>
    public bool pCanStartBrushing { get; set; }

    /// <summary>True while a finger drags the sponge or it rubs by itself.</summary>
    public bool pIsInUse => mSelected;

    public void DoSetUp(BathManager inBath, Collider? inObjectToWash, Camera? inCamera, BathBubbleLayer3D inBubbleLayer)
    {
        mBathManager = inBath;
        mObjectToWash = inObjectToWash;
        mCamera = inCamera;
        mBubbleLayer = inBubbleLayer;
    }

    /// <summary>Sets the soap's icon; null shows the plain sponge.</summary>
    public void SetIconTexture(Texture? inTexture)
    {
        if (m_IconObject != null)
            Utilities.SetObjectTexture(m_IconObject, 0, inTexture == null ? mDefaultIconTexture : inTexture);
    }

    /// <summary>Horizontal and vertical scale at a phase of the squeeze, which runs from 1 down to 0.</summary>
    public static Vector2 Squeeze(float inPhase, MinMax inRange)
    {
        var range = inRange.Max - inRange.Min;
        if (inPhase is >= .25f and < .75f)
        {
            var way = (inPhase - .25f) * 2 * range;
            return new Vector2(inRange.Max - way, inRange.Min + way);
        }
        var rest = (inPhase < .25f ? 2 * inPhase + .5f : (inPhase - .75f) * 2) * range;
        return new Vector2(inRange.Max + rest, inRange.Max - rest);
    }

    /// <summary>True if the phase has passed a quarter of the cycle since the last tick.</summary>
    public static bool IsStamp(float inPhase, float inBefore) =>
        inBefore < inPhase || Array.Exists(Quarters, mark => inPhase < mark && inBefore >= mark);

    protected override void Start()
    {
        mInitialPos = _Sponge.Position;
        mSpongeCollider = Get<Collider>();
        mSpongeClickableComponent = Get<ObjectClickable>();
        m_DragDropController.pObjectSelectedEvent += OnPickedUp;
        m_DragDropController.pObjectDroppedEvent += OnDropped;
        m_DragDropController.pTaps.FindPlace = FindPet;
        if (m_IconObject != null)
            mDefaultIconTexture = Utilities.GetObjectTexture(m_IconObject, 0);
    }

    protected override void Update()
    {
        if (mCamera == null || mObjectToWash == null)
            return;
        if (!mSelected)
        {
            ComeToFinger();
            return;
        }
        var place = mCamera.WorldToScreen(Transform.Position);
        if (!mObjectToWash.Ray(mCamera.ScreenRay(new Vector2(place.X, place.Y)), out _, Reach))
        {
            Silence();
            return;
        }
        if (mSFXChannel == null)
        {
            mSFXChannel = SoundChannel.Play(_SpongeSFX, Effects.Pool, true);
            if (mSFXChannel != null)
                mSFXChannel.pLoop = true;
        }
        if ((mSpongeTimer -= Clock.Delta) <= 0)
            mSpongeTimer = _SpongeCycleTime;
        var phase = mSpongeTimer / _SpongeCycleTime;
        _Sponge.LocalScale = new Vector3(Squeeze(phase, _ScaleFactor), 1) * _Scale;
        if (IsStamp(phase, mPrevSpongePos))
            Foam();
        mPrevSpongePos = phase;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _Sponge.Position = mInitialPos;
        SoundChannel.StopPool(Effects.Pool);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_DragDropController.pObjectSelectedEvent -= OnPickedUp;
        m_DragDropController.pObjectDroppedEvent -= OnDropped;
    }

    // Touching the pet with a bare finger picks up the tool that is needed: the polishing brush or the sponge. Without
    // soap, a voice-over asks for it.
    private void ComeToFinger()
    {
        var isTouched = pCanStartBrushing ? ZVInput.GetMouseButton(0) : ZVInput.GetMouseButtonDown(0);
        if (
            !isTouched
            || UI._GlobalExclusiveUI != null
            || mSpongeCollider == null
            || !mSpongeCollider.Enabled
            || mBathManager.OrNull()?._BathBuffer.OrNull() is { pIsHeld: true }
        )
            return;
        if (!mObjectToWash!.Ray(mCamera!.ScreenRay(Inputs.PointerPosition), out _, Reach))
            return;
        if (mBathManager != null && mBathManager.pCanPolish)
            mBathManager._BathBuffer!.OnActivate();
        else
            m_DragDropController.AttachObjectToPointer(Owner, Inputs.PointerNumber);
    }

    private void OnPickedUp(SceneObject thing)
    {
        if (thing != Owner)
            return;
        // The touch was meant for a button of the tray, which overlaps the sponge's place.
        if (TouchManager.pInstance?.TouchStartedOnUI(m_DragDropController.pCurFingerID) == true)
        {
            m_DragDropController.DetachObjectFromPointer();
            return;
        }
        if (!pCanStartBrushing)
        {
            // If the child owns no soap, the tray says so itself.
            if (mBathManager == null || mBathManager.pHasThings)
                SoundChannel.Play(_NoSoapSelectionVO, Speech.Pool, true);
            if (mBathManager != null)
                mBathManager.OfferSoap();
            m_DragDropController.DetachObjectFromPointer();
            return;
        }
        StopRoutine(mReturn);
        SoundChannel.Play(_PickUpSFX, Effects.Pool, true);
        mPrevSpongePos = 0;
        mSpongeTimer = _SpongeCycleTime;
        mSelected = true;
        SetTouchable(false);
    }

    private void OnDropped(SceneObject thing, SceneObject? target)
    {
        if (thing != Owner)
            return;
        if (mIsSent && IsActive)
            mReturn = StartRoutine(Rub());
        else
            PutDown();
        mIsSent = false;
    }

    /// <summary>Drop target for a tapped sponge: the pet's chest.</summary>
    private SceneObject? FindPet(SceneObject thing)
    {
        if (thing != Owner || !mSelected || mBathManager.OrNull() is not { } bath || bath.pPet is not { } pet)
            return null;
        mIsSent = true;
        return pet.FindBoneTransform(bath._SoapParticleAttachBoneName) is { } chest ? chest.Owner : pet.Owner;
    }

    private void PutDown()
    {
        Silence();
        _Sponge.LocalScale = new Vector3(_Scale);
        mSelected = false;
        if (IsActive)
            mReturn = StartRoutine(GlideBack());
    }

    private bool pIsDone =>
        mBubbleLayer != null && mBathManager != null && mBubbleLayer.IsDone(mBathManager._SpongeDonePercentage);

    private IEnumerator Rub()
    {
        var middle = _Sponge.Position;
        for (var time = 0f; time < RubTime && pCanStartBrushing && !pIsDone; time += Clock.Delta)
        {
            var (up, aside) = MathF.SinCos(time * RubSpeed);
            _Sponge.Position = middle + new Vector3(aside - 1, up, 0) * RubWidth;
            yield return null;
        }
        PutDown();
    }

    private IEnumerator GlideBack()
    {
        for (var way = 0f; way < 1; )
        {
            way = Maths.MoveTowards(way, 1, Clock.Delta / _Time);
            _Sponge.Position = Vector3.Lerp(_Sponge.Position, mInitialPos, way);
            yield return null;
        }
        if (mBathManager.OrNull() is not { pRunningBathAnimSequence: true })
            SetTouchable(true);
    }

    private void Foam()
    {
        if (mBubbleLayer == null || mBathManager == null)
            return;
        mBubbleLayer.StampBubble();
        if (Clock.Game < mSilentUntil || !pIsDone || UI._GlobalExclusiveUI != null)
            return;
        mSilentUntil = Clock.Game + ReminderPause;
        SoundChannel.Play(_EnoughSoapVO, Speech.Pool, true);
        if (mBubbleLayer.pUI != null)
            mBubbleLayer.pUI.ApplyEffect(true);
    }

    private void SetTouchable(bool on)
    {
        if (mSpongeClickableComponent != null)
            mSpongeClickableComponent._Active = on;
        if (mSpongeCollider != null)
            mSpongeCollider.Enabled = on;
    }

    private void Silence()
    {
        if (mSFXChannel == null)
            return;
        mSFXChannel.pLoop = false;
        mSFXChannel.Stop();
        mSFXChannel = null;
    }
}
