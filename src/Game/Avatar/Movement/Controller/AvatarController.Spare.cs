namespace DEZidaz.Avatar;

/// <summary>
/// Part of the class with public operations that the game doesn't call at present, but that scenes, items and messages can use. Most
/// forward to the small class that does the work; some do nothing.
/// </summary>
public partial class AvatarController
{
    private const float RampSpeed = 4;
    private const float RampAngle = 40;
    private const float Abyss = 10000;

    /// <summary>Frame rate below which a machine counts as slow.</summary>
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

    /// <summary>True while the avatar is immune to hits. Setting it has no effect: use <see cref="SetImmune"/>.</summary>
    public bool pImmune
    {
        get => mHealth.IsProtected;
        set { }
    }

    /// <summary>Keeps the current velocity, whatever the controls do.</summary>
    public bool pLockVelocity
    {
        set => mLockedVelocity = value ? mVelocity : null;
    }

    /// <summary>
    /// Returns a copy of the movement record for a medium, with the modifiers of worn items; null if the avatar can't move in it.
    /// </summary>
    public AvatarStateData? GetStateDataFromSubState(AvatarSubState inSubState) => mRecords.Find(inSubState)?.Clone();

    /// <summary>Resets the movement records to the values of the template.</summary>
    public void InitializeModifiedStateData() => mRecords.Restart();

    public void RefreshAvatarModifiers() => mRecords.Refresh();

    public void ApplyAvatarModifiers(AvatarStateData ioData) => MovementRecords.ApplyClothes(ioData);

    public void ApplyAvatarModifiers(AvatarFlyingData? ioData)
    {
        if (ioData != null)
            MovementRecords.ApplyClothes(ioData);
    }

    /// <summary>Applies the modifiers of the ridden pet's saddle.</summary>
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

    /// <summary>Adds the modifier of an attribute to the sums per field.</summary>
    public void GetModifiers(Dictionary<string, float> ioFound, string? inAttribute, string? inValue) =>
        MovementRecords.Modifiers.Collect(ioFound, inAttribute, inValue);

    /// <summary>Changes a field by a fraction: .1 adds a tenth.</summary>
    public static void ApplyStateDataModifier(string inField, float inValue, AvatarStateData ioData) =>
        ItemModifiers.Apply(ioData, inField, inValue);

    public static void ApplyAvAvatarFlyingDataModifier(string inField, float inValue, AvatarFlyingData ioData) =>
        ItemModifiers.Apply(ioData, inField, inValue);

    /// <summary>Reads the current value of what an attribute modifies on the child's avatar.</summary>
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

    /// <summary>Sets a path between two points, which is straight unless there are obstacles.</summary>
    public bool FindPath(Vector3 inStart, Vector3 inEnd)
    {
        mErrand.FindWay(inStart, inEnd);
        return true;
    }

    /// <summary>Approaches a speed smoothly, in the direction in which the avatar faces.</summary>
    public void VelocityUpdate(float inSpeed) => mControls.Accelerate(inSpeed);

    public void ResetLastPositionOnGround() => pLastPositionOnGround = DEFAULT_GROUND_POS;

    /// <summary>Tilts a rider with the ground.</summary>
    public void OrientToNormal(Vector3 inNormal) => mFlyer.LeanWith(inNormal);

    /// <summary>True while the avatar runs up a steep slope.</summary>
    public bool IsGoingUpOnRamp()
    {
        var ahead = (mVelocity with { Y = 0 }).Length();
        return mVelocity.Y >= 0
            && OnGround()
            && ahead >= RampSpeed
            && MathF.Atan2(mVelocity.Y, ahead) * Maths.RadiansToDegrees >= RampAngle;
    }

    /// <summary>If there is no ground below the avatar, puts it back onto the ground at its previous position.</summary>
    public void GroundFallThroughCheck(Vector3 inPrevious)
    {
        if (float.IsFinite(Utilities.GetGroundHeight(transform.Position, Abyss)))
            return;
        ZVDebug.LogError("Ground returned NegativeInfinity moved Avatar to previous");
        // In the long ticks of a slow machine, it would fall through the ground again from a lower height.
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

    /// <summary>Returns the take-off speed for a jump of a certain height.</summary>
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

    /// <summary>Reduces the flight speed by a fraction, which recovers within some seconds.</summary>
    public void OnEffectSlow(float inStrength, float inTime) => mFlight.Slow(inStrength, inTime);

    public void UpdateEffectModifiers() => mFlight.Recover(Clock.Delta);

    /// <summary>Pushes the avatar away; on the ground, it also jumps.</summary>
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

    /// <summary>Makes the avatar immune to hits, or ends that. A time of -1 stands for the usual one.</summary>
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

    /// <summary>Resets the avatar to a figure that just stands there.</summary>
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

    /// <summary>Moves name label, emoticon and chat bubble to another object.</summary>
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

    // These have no effect here: objects are carried instead of collected, and figures show no stars.
    public void Collect(SceneObject inObject) { }

    public void TakeHit(float inDamage, Vector3 inForce, Transform inTransform) { }

    public void SetDEZStarsVisible(bool inVisible, int inPoints) { }
}
