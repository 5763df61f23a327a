namespace DEZidaz.Avatar;

/// <summary>
/// Names that nothing in the game calls at present; scenes, items and messages can. Most lead to the small class that does the work.
/// </summary>
public partial class AvatarController
{
    private const float RampSpeed = 4;
    private const float RampAngle = 40;
    private const float Abyss = 10000;

    /// <summary>Pictures a second.</summary>
    private const float SlowMachine = 10;

    public string _ObjectDragTag = "Draggable";
    public string _CarryAnim;
    public Vector3 _CarryOffset;
    public Transform? _HandBone;
    public int _AttackDamage = 1;
    public string _CSMRollOverCurserName = "Activate";
    public string _SoarTutorialName = "Soar";
    public string _RemoveTutorialName = "RemoveFlightSuit";
    public Vector3 _EmoticonOffset = new(0, 2, 0);
    public Transform? _ChatBubbleParent;
    public AvatarChatSizes[] _ChatSizes;
    public LocaleString? _NoOpenChatText;
    public Template? _CoinsReceivedPrtTemplate;
    public Vector3 _CoinsReceivedPrtOffset = new(0, 1.5f, 0);

    /// <summary>Only hits and <see cref="SetImmune"/> change it.</summary>
    public bool pImmune
    {
        get => mHealth.IsProtected;
        set { }
    }

    /// <summary>Keeps the speed that it has, whatever steers.</summary>
    public bool pLockVelocity
    {
        set => mLockedVelocity = value ? mVelocity : null;
    }

    /// <summary>A copy of the record for a way to move, with all that worn items change; null if it doesn't know that way.</summary>
    public AvatarStateData? GetStateDataFromSubState(AvatarSubState inSubState) => mRecords.Find(inSubState)?.Clone();

    /// <summary>Starts again from the values of the template.</summary>
    public void InitializeModifiedStateData() => mRecords.Restart();

    public void RefreshAvatarModifiers() => mRecords.Refresh();

    public void ApplyAvatarModifiers(AvatarStateData ioData) => MovementRecords.ApplyClothes(ioData);

    public void ApplyAvatarModifiers(AvatarFlyingData? ioData)
    {
        if (ioData != null)
            MovementRecords.ApplyClothes(ioData);
    }

    /// <summary>What the ridden pet's saddle changes.</summary>
    public void ApplyPetModifiers(AvatarFlyingData? ioData)
    {
        if (ioData != null)
            MovementRecords.ApplySaddle(ioData);
    }

    public void SetupModifiers() => mRecords.Learn();

    public static void AddModifier(string inAttribute, string inField) =>
        MovementRecords.Modifiers.Add(inAttribute, inField);

    public static bool ContainsModifier(string inAttribute) => MovementRecords.Modifiers.Has(inAttribute);

    public static void GetModifierNames(List<string> ioNames) => ioNames.AddRange(MovementRecords.Modifiers.Attributes);

    /// <summary>Adds what an attribute means to the sums for each field.</summary>
    public void GetModifiers(Dictionary<string, float> ioFound, string? inAttribute, string? inValue) =>
        MovementRecords.Modifiers.Collect(ioFound, inAttribute, inValue);

    /// <summary>.1 adds a tenth.</summary>
    public static void ApplyStateDataModifier(string inField, float inValue, AvatarStateData ioData) =>
        ItemModifiers.Apply(ioData, inField, inValue);

    public static void ApplyAvAvatarFlyingDataModifier(string inField, float inValue, AvatarFlyingData ioData) =>
        ItemModifiers.Apply(ioData, inField, inValue);

    /// <summary>How the child's figure does now in what an attribute changes.</summary>
    public static bool GetStatValue(string inAttribute, out float outValue)
    {
        var found =
            AvAvatar.pObject != null && AvAvatar.pObject.Get<AvatarController>() is { pCurrentStateData: { } data }
                ? MovementRecords.Modifiers.Read(data, inAttribute)
                : null;
        outValue = found ?? 0;
        return found != null;
    }

    public void CreateProjectileCollider() => mZones.MakeTarget();

    public void CreateCSMCollider() => mZones.MakeHandle();

    public void DisableInput(bool inCancelEnable)
    {
        if (inCancelEnable)
            CancelCalls("EnableInput");
        DisableInput();
    }

    public void DisableInput() => AvAvatar.pInputEnabled = false;

    public void EnableInput() => AvAvatar.pInputEnabled = true;

    /// <summary>A straight way, unless something stands there.</summary>
    public bool FindPath(Vector3 inStart, Vector3 inEnd)
    {
        mErrand.FindWay(inStart, inEnd);
        return true;
    }

    /// <summary>Gains speed softly and always goes where it looks.</summary>
    public void VelocityUpdate(float inSpeed) => mControls.Accelerate(inSpeed);

    public void ResetLastPositionOnGround() => pLastPositionOnGround = DEFAULT_GROUND_POS;

    /// <summary>A rider leans with the ground.</summary>
    public void OrientToNormal(Vector3 inNormal) => mFlyer.LeanWith(inNormal);

    /// <summary>Running up something steep.</summary>
    public bool IsGoingUpOnRamp()
    {
        var ahead = (mVelocity with { Y = 0 }).Length();
        return mVelocity.Y >= 0
            && OnGround()
            && ahead >= RampSpeed
            && MathF.Atan2(mVelocity.Y, ahead) * Maths.RadiansToDegrees >= RampAngle;
    }

    /// <summary>Puts it back on the ground where it stood if there is none below it.</summary>
    public void GroundFallThroughCheck(Vector3 inPrevious)
    {
        if (float.IsFinite(Utilities.GetGroundHeight(transform.Position, Abyss)))
            return;
        ZVDebug.LogError("Ground returned NegativeInfinity moved Avatar to previous");
        // In the long ticks of a slow machine it would fall through the ground again.
        var lift = GrFPS.pFrameRate < SlowMachine ? 5 : 1;
        foreach (
            var (above, search, result) in new[]
            {
                (0, "", "previous position"),
                (10, " + 10m", "10 feet above previous position"),
            }
        )
        {
            var ground = Utilities.GetGroundHeight(inPrevious + Vector3.UnitY * above, Abyss);
            ZVDebug.LogError($"UtUtilities.GetGroundHeight Previous Position{search} returned {ground}");
            if (!float.IsFinite(ground))
                continue;
            SetPosition(inPrevious with { Y = ground + lift });
            ZVDebug.LogError("Avatar fall through reset to " + result);
            return;
        }
        ZVDebug.LogError("UtUtilities.GetGroundHeight retuned NegativeInfinity ");
    }

    /// <summary>The speed that carries it to a height.</summary>
    public float GetJumpVelocity(float inHeight) => mJumps.GetSpeed(inHeight);

    public void JumpBack() => mJumps.Recoil();

    public JumpAnimData? GetRandomJumpAnimData() => AvatarJump.Draw(pCurrentStateData?._JumpValues._JumpAnimData);

    public JumpAnimData? GetRandomNoJumpAnimData() => AvatarJump.Draw(pCurrentStateData?._JumpValues._NoJumpAnimData);

    public JumpAnimData? GetRandomSuperJumpAnimData() =>
        AvatarJump.Draw(pCurrentStateData?._JumpValues._SuperJumpAnimData);

    public bool IsAllowedToBounce() => mSoftGround.IsAllowed;

    public void StartBouncing() => mSoftGround.Begin();

    public void StopBouncingObject() => mSoftGround.StopBall();

    public void ApplySwimAnim(SwimAnimState inState) => mSwimmer.Show(inState);

    public void UpdateWaterSplash() => mSwimmer.ShowSplash();

    /// <summary>Takes a share of the flight speed that comes back in some seconds.</summary>
    public void OnEffectSlow(float inStrength, float inTime) => mFlight.Slow(inStrength, inTime);

    public void UpdateEffectModifiers() => mFlight.Recover(Clock.Delta);

    /// <summary>Pushes it away; whoever stands jumps.</summary>
    public void OnEffectPush(Vector3 inDirection, float inStrength, float inTime)
    {
        if (IsFlyingOrGliding())
        {
            mPushVelocity = inDirection * inStrength;
        }
        else
        {
            Jump(null);
            mPushVelocity = inDirection with { Y = 0 } * (inStrength * .5f);
        }
        mPushTimer = inTime;
    }

    public void SetPushSpeed(float inSpeed)
    {
        if (pPlayerMounted)
            mFlight.Speed = inSpeed;
    }

    public bool UsingProp(string inName) => pHands.Prop == inName;

    /// <summary>-1 stands for the usual time.</summary>
    public void SetImmune(bool inImmune, float inTime)
    {
        if (inImmune)
            mHealth.Protect(inTime == -1 ? _FireballImmuneTime : inTime);
        else
            mHealth.Unprotect();
    }

    public void UpdateImmunity() => mHealth.FadeProtection();

    public void SetFlashInterval(float inInterval) => mFlashing.Interval = inInterval;

    public void UpdateFlashing() => mFlashing.Step(Clock.Delta);

    /// <summary>Back to a figure that just stands there.</summary>
    public void SoftReset()
    {
        ResetTransform(_MainRoot);
        ResetTransform(_FlyingBone);
        ResetTransform(Utilities.FindChildTransform(Owner, AvatarSettings.pInstance._MainRootName, true));
        ResetTransform(Utilities.FindChildTransform(Owner, AvatarSettings.pInstance._SpriteName, true));
        SetMounted(false);
        UpdateDisplayName(false);
        if (pHands.IsCarrying)
            RemoveCarriedObject(false);
        SetFlyingState(FlyingState.Grounded);
        ClearSpline();
        pState = AvatarState.NONE;
        pSubState = AvatarSubState.NORMAL;
    }

    public void ResetTransform(Transform? inTransform)
    {
        if (inTransform == null)
            return;
        inTransform.LocalPosition = default;
        inTransform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Name label, emoticon and chat bubble go over to another object.</summary>
    public void MoveChildrenTo(SceneObject inParent)
    {
        if (AvatarData.GetDisplayNameObj(Owner) is { } label)
        {
            label.Owner.SetParent(inParent);
            label.LocalRotation = Quaternion.Identity;
            label.LocalScale = Vector3.One;
        }
        foreach (var attachment in FindLabels())
        {
            attachment.SetParent(inParent);
            attachment.Transform.LocalScale = Vector3.One;
        }
    }

    public void UpdateDisplayName(bool inHalve) =>
        AvatarData.SetDisplayNameLocalPosition(
            Owner,
            inHalve ? _DisplayNameOffset with { Y = _DisplayNameOffset.Y / 2 } : _DisplayNameOffset
        );

    public virtual SceneObject? PlayParticles(Template? inEffect, Vector3 inPosition) =>
        inEffect == null ? null : inEffect.Root.Copy(inPosition, Quaternion.Identity);

    public virtual void StopParticles(SceneObject inEffect)
    {
        foreach (var particles in inEffect.GetAllBelow<Particles>())
            particles.Stop();
        Destroy(inEffect);
    }

    public void OnCoinsReceived()
    {
        if (PlayParticles(_CoinsReceivedPrtTemplate, transform.Position + _CoinsReceivedPrtOffset) is not { } coins)
            return;
        coins.SetParent(Owner);
        coins.Active = true;
    }

    // These have no effect here: things are carried and not collected, and figures show no stars.
    public void Collect(SceneObject inObject) { }

    public void TakeHit(float inDamage, Vector3 inForce, Transform inTransform) { }

    public void SetDEZStarsVisible(bool inVisible, int inPoints) { }
}
