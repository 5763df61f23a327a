namespace DEZidaz.Avatar;

/// <summary>Glides with wings of its own, and shows the buttons for that.</summary>
public partial class AvatarController
{
    private static readonly Vector3 GlideHeight = new(0, .7f, 0);

    public float _GlideModeAutoHeight = 2;

    /// <summary>Degrees that a glider lies forward.</summary>
    public int _GlidingAngle = 60;

    /// <summary>Seconds after a glide in which the suit can be taken off.</summary>
    public float _RemoveButtonTimer = 10;
    public string _SoarTutorialName = "Soar";
    public string _RemoveTutorialName = "RemoveFlightSuit";
    public FxData[] _GlidingFxData;
    public bool _ApplyGlideFxOnDive;

    private readonly List<SceneObject> mGlidingFxList = [];
    private SceneObject? mGlidingParentObject;
    private float mGlideEndTime;
    private bool mWasPlayerGliding;
    private bool mWasPlayerMounted;

    public bool pIsPlayerGliding { get; set; }

    public float pGlideModeSpeedMultiplier { get; set; } = 1;

    /// <summary>An effect at a glider's bone.</summary>
    [SceneRecord]
    public class FxData
    {
        public Template? _Fx;
        public Transform? _Bone;
        public Vector3 _Offset;
    }

    public void OnAllItemsDownloaded() => InitiateGliding();

    public void InitiateGliding()
    {
        var pet = Companion.pCurrent;
        mWasPlayerMounted = pet != null && pPlayerMounted;
        if (mWasPlayerMounted)
            pet!.OnFlyDismount(Owner);
        mWasPlayerGliding = false;
        pIsPlayerGliding = true;
        mRefreshFlightData = true;
        AvAvatar.pState = AvatarState.MOVING;
        AvAvatar.pSubState = AvatarSubState.GLIDING;
        ShowSoarButton(false);
        if (_MainRoot != null)
            LieDown(_MainRoot);
        UpdateGliding();
        // From a grown pet's back it flies on under power.
        foreach (var button in new[] { "WingFlap", "WyrmlingBrake" })
            ZVInput.pInstance.EnableInputType(button, InputType.BUTTONS, !pFlyingGlidingMode);
        if (mWasPlayerMounted)
            SetMounted(false);
        mWasPlayerMounted = false;
        if (pet != null)
        {
            pet.pIsFlying = true;
            pet.SetClickableActive(false);
        }
        foreach (var effect in _GlidingFxData)
        {
            if (effect._Fx == null || effect._Bone == null)
                continue;
            var copy = effect._Fx.Copy(effect._Bone.Owner);
            copy.Transform.LocalPosition = effect._Offset;
            copy.Active = !_ApplyGlideFxOnDive;
            mGlidingFxList.Add(copy);
        }
    }

    public void UpdateGliding()
    {
        if (!pIsPlayer || AvAvatar.pLevelState == AvatarLevelState.FLIGHTSCHOOL)
            return;
        pFlyingGlidingMode = !(pPlayerMounted && Companion.pCurrent is { pAge: >= GrownUp });
        pFlyingFlapCooldownTimer = 0;
        pFlyingBoostTimer = 0;
        SetFlyingState(FlyingState.TakeOffGliding);
    }

    public void OnGlideEnd()
    {
        if (mGlidingParentObject != null)
        {
            if (_MainRoot != null)
            {
                _MainRoot.Owner.SetParent(Owner);
                ResetTransform(_MainRoot);
            }
            Destroy(mGlidingParentObject);
            mGlidingParentObject = null;
        }
        if (Companion.pCurrent is { } pet)
        {
            pet.pIsFlying = false;
            pet.SetClickableActive(true);
        }
        foreach (var effect in mGlidingFxList)
            Destroy(effect);
        mGlidingFxList.Clear();
    }

    public void OnGlideLanding()
    {
        pIsPlayerGliding = false;
        mWasPlayerGliding = true;
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        ShowSoarButton(false);
        OnGlideEnd();
        SetFlyingState(FlyingState.Grounded);
    }

    public void EnterGlideSubState()
    {
        mVelocity = default;
        if (pIsPlayer)
            AvAvatar.SetUIActive(false);
        SetWingsShown(true);
    }

    public void LeaveGlideSubState() { }

    public bool AboveGlideModeHeight() =>
        transform.Position.Y - Utilities.GetGroundHeight(transform.Position, float.PositiveInfinity)
        > _GlideModeAutoHeight;

    public void ShowSoarButton(bool inShow)
    {
        if (!pIsPlayer)
            return;
        ZVInput.pInstance.EnableInputType("Soar", InputType.BUTTONS, inShow);
        if (inShow && IsButtonShown("Remove"))
            mGlideEndTime = 0;
    }

    public void EnableRemoveButton(bool inEnable) =>
        ZVInput.pInstance.EnableInputType("Remove", InputType.BUTTONS, inEnable);

    /// <summary>After a glide the suit can be taken off for a while.</summary>
    public void ProcessRemoveButton()
    {
        if (mWasPlayerGliding)
        {
            mWasPlayerGliding = false;
            mGlideEndTime = _RemoveButtonTimer;
        }
        if (IsFlyingOrGliding())
            mGlideEndTime = 0;
        var isOffered = mGlideEndTime > 0 && pCanGlide;
        if (isOffered)
            mGlideEndTime -= Clock.Delta;
        if (ZVInput.GetButtonUp("Remove"))
        {
            mGlideEndTime = 0;
            isOffered = false;
        }
        if (isOffered != IsButtonShown("Remove"))
            EnableRemoveButton(isOffered);
    }

    private const int GrownUp = 3;

    private static bool IsButtonShown(string input) => ZVInput.pInstance.GetInputTypeState(input, InputType.BUTTONS);

    private void UpdateFlightButtons()
    {
        if (AvAvatar.pLevelState != AvatarLevelState.RACING)
        {
            var canSoar =
                (mState == AvatarState.FALLING || mSubState == AvatarSubState.FLYING)
                && pCanGlide
                && IsAllowedToGlide()
                && AboveGlideModeHeight();
            if (canSoar != IsButtonShown("Soar"))
                ShowSoarButton(canSoar);
            if (canSoar && ZVInput.GetButtonDown("Soar"))
                InitiateGliding();
        }
        ProcessRemoveButton();
    }

    private void LieDown(Transform body)
    {
        mGlidingParentObject = new SceneObject("GlideRoot", Owner);
        mGlidingParentObject.Transform.LocalPosition = body.LocalPosition + GlideHeight;
        body.Owner.SetParent(mGlidingParentObject);
    }

    private void ShowGlide()
    {
        if (mGlidingParentObject != null)
            mGlidingParentObject.Transform.LocalEuler = new Vector3(mPitch * FullTurn + _GlidingAngle, 0, 0);
        if (!_ApplyGlideFxOnDive)
            return;
        foreach (var effect in mGlidingFxList)
            effect.Active = mPitch > .01f;
    }
}
