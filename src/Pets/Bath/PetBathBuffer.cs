namespace DEZidaz.Pet.Activity;

/// <summary>Rotating brush that polishes a clean pet until it gleams.</summary>
public class PetBathBuffer : ZVBehaviour
{
    private const string Sounds = "BathSFX";
    private const float Depth = 1.5f;
    private const float Reach = 100;
    private const float HeldScale = .7f;
    private const float SpinSpeed = 200;

    /// <summary>Share of the remaining distance that a released brush covers per tick on its way back.</summary>
    private const float WayBack = .2f;
    private const float Near = .002f;

    /// <summary>
    /// Seconds without a touch on the pet after which polishing pauses, and after which the brush returns to its place.
    /// </summary>
    private const float AfterTap = 1.2f;
    private const float IdleTimeout = 8;

    public Transform _Object;
    public Camera? _Camera;

    /// <summary>Spins the brush while it polishes.</summary>
    public ObjectRotate? _Rotate;
    public SoundClip? _BufferSFX;
    public SoundClip? _PickUpSFX;
    public string _BufferAnim = "GlassDownPetBody";

    /// <summary>Seconds of polishing that are needed.</summary>
    public float _BufferTime = 5;

    private Vector3 mOldPos;
    private bool mSelected;
    private WayToFinger? mWay;
    private float mBufferTimer;
    private float mUnused;
    private bool mPaused;
    private SoundChannel? mSFXChannel;
    private BathManager? mBathManager;

    public bool pIsHeld => mSelected;

    public void DoSetUp(BathManager inBath) => mBathManager = inBath;

    /// <summary>Picks the brush up on press, so that it can be dragged to the pet in one go.</summary>
    public void OnPress(SceneObject inThing) => OnActivate();

    /// <summary>Called when the brush is tapped: it follows the pointer from then on.</summary>
    public void OnActivate()
    {
        if (mBathManager == null)
            return;
        mSelected = true;
        mWay = null;
        mUnused = AfterTap;
        mBathManager.SelectBuffer(true);
        transform.LocalScale = new Vector3(HeldScale);
        SoundChannel.Play(_PickUpSFX, Sounds, true);
    }

    public void UnSelect()
    {
        if (mSFXChannel != null)
            mSFXChannel.pLoop = false;
        mSFXChannel = null;
        mSelected = false;
        mPaused = false;
        transform.LocalScale = Vector3.One;
        SetSpin(0);
    }

    public void DoReset()
    {
        mBufferTimer = 0;
        if (mBathManager != null)
            mBathManager.pBufferDone = false;
    }

    protected override void Start()
    {
        base.Start();
        SetSpin(0);
        mOldPos = transform.Position;
    }

    protected override void Update()
    {
        if (!mSelected && transform.Position != mOldPos)
            transform.Position =
                Vector3.Distance(transform.Position, mOldPos) < Near
                    ? mOldPos
                    : Vector3.Lerp(transform.Position, mOldPos, WayBack);
        if (!mSelected || _Camera == null || mBathManager.OrNull() is not { } bath || bath.pPet is not { } pet)
            return;
        var pointer = ZVInput.mousePosition;
        var finger = _Camera.ScreenToWorld(pointer with { Z = Depth });
        if (mWay == null || ZVInput.GetMouseButtonDown(0))
            mWay = new WayToFinger(_Object.Position - finger);
        _Object.Position = finger + mWay.Value.pLeft;
        mUnused += Clock.Delta;
        if (
            ZVInput.GetMouseButton(0)
            && pet.pClickCollider is { } body
            && body.Ray(_Camera.ScreenRay(new Vector2(pointer.X, pointer.Y)), out _, Reach)
        )
            mUnused = 0;
        if (mUnused > IdleTimeout)
        {
            bath.SelectBuffer(false);
            UnSelect();
            return;
        }
        if (mUnused > AfterTap)
        {
            if (mSFXChannel != null && !mPaused)
                mSFXChannel.Pause();
            mPaused = true;
            SetSpin(0);
            return;
        }
        Hum();
        if (pet.mLastAnimName != _BufferAnim)
            pet.PlayAnim(_BufferAnim, -1, 1, 0);
        SetSpin(SpinSpeed);
        if ((mBufferTimer += Clock.Delta) < _BufferTime)
            return;
        bath.pBufferDone = true;
        bath.SelectBuffer(false);
        UnSelect();
    }

    private void Hum()
    {
        if (mSFXChannel == null)
        {
            mSFXChannel = SoundChannel.Play(_BufferSFX, Sounds, true);
            if (mSFXChannel != null)
                mSFXChannel.pLoop = true;
        }
        else if (mPaused)
        {
            mSFXChannel.Play();
        }
        mPaused = false;
    }

    private void SetSpin(float speed)
    {
        if (_Rotate != null)
            _Rotate._Speed = _Rotate._Speed with { Z = speed };
    }
}
