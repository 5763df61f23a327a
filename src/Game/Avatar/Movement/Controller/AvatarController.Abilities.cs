namespace DEZidaz.Avatar;

/// <summary>What it can do besides moving: carry and drag things, use props, take hits, bounce, and be faster by what it wears.</summary>
public partial class AvatarController
{
    /// <summary>Attributes of items; the same for all avatars.</summary>
    private static readonly ItemModifiers Modifiers = new();

    public float _ObjectDragAngleLimit = 50;
    public float _ObjectDragSnapPosLimit = .3f;

    /// <summary>Seconds after a hit in which no other counts.</summary>
    public float _FireballImmuneTime = 1;
    public int _AttackDamage = 1;
    public AvatarBounceParams? _AvatarBounceParams;
    public List<ModifierAttributes> _ModifierAttributes = [];
    private readonly Flashing mFlashing = new();
    private float mImmuneTimer;
    private bool mIsBouncing;
    private SceneObject? mBouncingObject;

    public delegate void OnTakeDamageDelegate(SceneObject? inSource, ref float ioDamage);

    public delegate void OnAvatarHealthDelegate(float inHealth);

    /// <summary>Listeners may change the damage.</summary>
    public event OnTakeDamageDelegate? OnTakeDamage;

    public event OnAvatarHealthDelegate? OnAvatarHealth;

    public SceneObject? pCarriedObject => pHands.Carried;

    public bool pImmune => mImmuneTimer > 0;

    private Hands pHands => field ??= new Hands(Owner);

    private DraggedObject? pDragged => pPlayerDragging ? pHands.Dragged : null;

    /// <summary>Takes something up, or a copy of it; what it carried before is dropped.</summary>
    public void CarryObject(SceneObject? inObject, bool inDuplicate)
    {
        if (pHands.IsCarrying)
            RemoveCarriedObject(false);
        if (inObject == null || mSubState != AvatarSubState.NORMAL || pPlayerMounted)
            return;
        pPlayerCarrying = true;
        pHands.Carry(inObject, inDuplicate);
    }

    public void RemoveCarriedObject(bool inForceDestroy)
    {
        pPlayerCarrying = false;
        pHands.Drop(inForceDestroy);
    }

    /// <summary>Takes hold of something heavy: by its child "Handle", or from where it stands.</summary>
    public void StartDrag(SceneObject inObject)
    {
        pHands.Drag(inObject);
        pPlayerDragging = true;
    }

    public void StopDrag(bool inForce = false)
    {
        pHands.Drag(null);
        pPlayerDragging = false;
    }

    public void UseProp(string inName)
    {
        if (mProperties == null || string.IsNullOrEmpty(inName))
            return;
        StopUseProp();
        if (Array.Find(mProperties._PropStates, prop => prop._Name == inName) is { } found)
            UseProp(found);
    }

    public void UseProp(PropStates inProp) => pHands.Use(inProp);

    public void StopUseProp() => pHands.PutAway();

    public void OnCannedAnimEnd(string inName) => pHands.EndAnimation(inName);

    public void TakeHit(float inDamage, SceneObject? inSource)
    {
        if (inDamage == 0 || !pIsPlayer || pImmune || mState is AvatarState.NONE or AvatarState.PAUSED)
            return;
        OnTakeDamage?.Invoke(inSource, ref inDamage);
        if (Companion.pCurrent == null)
            _Stats._CurrentHealth = Math.Max(0, _Stats._CurrentHealth - inDamage);
        OnAvatarHealth?.Invoke(_Stats._CurrentHealth);
        mImmuneTimer = _FireballImmuneTime;
    }

    public void UpdateImmunity()
    {
        if (mImmuneTimer > 0)
            mImmuneTimer -= Clock.Delta;
    }

    /// <summary>Skinned parts hang beside the bones that move them, so all that it has flashes.</summary>
    public void StartFlashing(float inInterval) => mFlashing.Start(Owner.GetAllBelow<Renderer>(), inInterval);

    public void UpdateFlashing() => mFlashing.Step(Clock.Delta);

    public void StopFlashing() => mFlashing.Stop();

    public bool IsAllowedToBounce() =>
        pIsPlayer
        && _AvatarBounceParams != null
        && _AvatarBounceParams._BouncingAreas.Contains(ResourceManager.pCurrentLevel);

    /// <summary>On soft ground a ball of its own bounces in its place.</summary>
    public void StartBouncing()
    {
        if (_AvatarBounceParams is not { } settings || settings._BouncingObject == null)
            return;
        if (mBouncingObject == null)
        {
            mBouncingObject = settings._BouncingObject.Copy();
            mBouncingObject.Send("SetBounceStopThreshold", settings._BounceStopThreshold);
        }
        mIsBouncing = true;
        mBouncingObject.Transform.Position = transform.Position;
        var speed = GetJumpVelocity(pCurrentStateData?._JumpValues._MinJumpHeight ?? 0) * settings._BouncingFactor;
        if (mBouncingObject.Get<Body>() is { } body)
            body.Velocity = mVelocity with { Y = speed };
        mBouncingObject.Send("StartBouncing", this);
    }

    public void PlayBounceSound(bool inWithAnimation)
    {
        _AvatarBounceParams?._BounceSound?.Play(true);
        if (
            !inWithAnimation
            || GetRandomJumpAnimData() is not { } look
            || pCurrentStateData is not { _JumpValues: { } jump }
        )
            return;
        jump.LookLike(look);
        pCurrentAnim = jump._JumpAnim;
        AvAvatar.PlayAnim(Owner, jump._JumpAnim, WrapMode.Once);
    }

    public void StopBouncing()
    {
        mIsBouncing = false;
        pState = AvatarState.FALLING;
        pSubState = AvatarSubState.NORMAL;
    }

    public static void AddModifier(string inAttribute, string inField) => Modifiers.Add(inAttribute, inField);

    public void SetupModifiers()
    {
        foreach (var modifier in _ModifierAttributes)
            if (modifier._ItemAttribute.Length > 0 && modifier._FieldToModify.Length > 0)
                AddModifier(modifier._ItemAttribute, modifier._FieldToModify);
    }

    public void ApplyAvatarModifiers(AvatarStateData ioData) => Modifiers.Apply(ioData, GetWornAttributes());

    public void ApplyAvatarModifiers(AvatarFlyingData? ioData)
    {
        if (ioData != null)
            Modifiers.Apply(ioData, GetWornAttributes());
    }

    /// <summary>What the ridden pet's saddle changes.</summary>
    public void ApplyPetModifiers(AvatarFlyingData? ioData)
    {
        if (ioData == null || Companion.pOwned?.pSaddleID is not { } saddle)
            return;
        var attributes = CommonInventoryData.pInstance?.FindItem(saddle)?.Item?.Attribute ?? [];
        Modifiers.Apply(ioData, attributes.Select(attribute => (attribute.Key, attribute.Value)));
    }

    /// <summary>Hears that the figure wears something else.</summary>
    public void OnUpdateAvatar()
    {
        if (pIsPlayer)
            RefreshAvatarModifiers();
    }

    public void RefreshAvatarModifiers()
    {
        InitializeModifiedStateData();
        foreach (var data in mModifiedStateData!)
            ApplyAvatarModifiers(data);
        mRefreshFlightData = true;
    }

    public bool IsAirRefillingAllowed() =>
        mSubState != AvatarSubState.UWSWIMMING
        && mState is not (AvatarState.NONE or AvatarState.PAUSED)
        && !ResourceManager.pLevelLoadingScreen;

    private static IEnumerable<(string?, string?)> GetWornAttributes() =>
        (AvatarData.pInstanceInfo.mInstance?.Parts ?? [])
            .Where(part => !part.IsDefault())
            .SelectMany(part => part.Attributes ?? [])
            .Select(attribute => (attribute.Key, attribute.Value));

    /// <summary>Always from the values without any item; a pet that is being mounted comes first.</summary>
    private void RefreshFlyingModifiers()
    {
        if (!mRefreshFlightData || mFlight.Data is not { } data)
            return;
        if (pPlayerMounted && Companion.pCurrent is not { pIsMounted: true })
            return;
        mRefreshFlightData = false;
        mBaseFlyingData ??= data.Clone();
        mFlight.Data = mBaseFlyingData.Clone();
        ApplyAvatarModifiers(mFlight.Data);
        if (pPlayerMounted)
            ApplyPetModifiers(mFlight.Data);
    }

    /// <summary>Its hands stay at the handle, it can't turn its back to the thing, and the thing comes along.</summary>
    private void MoveWithDragged(DraggedObject dragged, Vector3 way)
    {
        var start = transform.Position;
        mFeet.Move(dragged.Hold(start + way, _ObjectDragSnapPosLimit) - start);
        dragged.Follow(start, way);
        var angle = dragged.GetAngle(transform);
        var excess = MathF.Abs(angle) - _ObjectDragAngleLimit;
        if (excess > 0)
            transform.Rotate(new Vector3(0, -MathF.CopySign(excess, angle), 0));
    }

    private void SteerBounce(float speed)
    {
        var push = (pHeading * speed) with { Y = pGravity * pGravityMultiplier };
        if (mBouncingObject != null)
            mBouncingObject.Send("UpdateAvatarVelocity", push * Clock.Delta);
    }
}
