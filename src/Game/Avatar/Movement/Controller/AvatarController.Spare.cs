namespace DEZidaz.Avatar;

/// <summary>What nothing in the game asks an avatar for at present; scenes, items and messages can.</summary>
public partial class AvatarController
{
    private const float RampSpeed = 4;
    private const float RampAngle = 40;
    private const float Abyss = 10000;

    public string _SoarTutorialName = "Soar";
    public string _RemoveTutorialName = "RemoveFlightSuit";
    public AvatarChatSizes[] _ChatSizes;
    public Template? _CoinsReceivedPrtTemplate;
    public Vector3 _CoinsReceivedPrtOffset = new(0, 1.5f, 0);

    public float pGlideModeSpeedMultiplier { get; set; } = 1;

    public static bool ContainsModifier(string inAttribute) => Modifiers.Has(inAttribute);

    public static void GetModifierNames(List<string> ioNames) => ioNames.AddRange(Modifiers.Attributes);

    /// <summary>.1 adds a tenth.</summary>
    public static void ApplyStateDataModifier(string inField, float inValue, AvatarStateData ioData) =>
        ItemModifiers.Apply(ioData, inField, inValue);

    public static void ApplyAvAvatarFlyingDataModifier(string inField, float inValue, AvatarFlyingData ioData) =>
        ItemModifiers.Apply(ioData, inField, inValue);

    /// <summary>Adds what an attribute means to the sums for each field.</summary>
    public void GetModifiers(Dictionary<string, float> ioFound, string? inAttribute, string? inValue) =>
        Modifiers.Collect(ioFound, inAttribute, inValue);

    /// <summary>How the child's figure does now in what an attribute changes.</summary>
    public static bool GetStatValue(string inAttribute, out float outValue)
    {
        var found =
            AvAvatar.pObject != null && AvAvatar.pObject.Get<AvatarController>() is { pCurrentStateData: { } data }
                ? Modifiers.Read(data, inAttribute)
                : null;
        outValue = found ?? 0;
        return found != null;
    }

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

    public void ResetLastPositionOnGround() => pLastPositionOnGround = DEFAULT_GROUND_POS;

    public JumpAnimData? GetRandomSuperJumpAnimData() =>
        AvatarJump.Draw(pCurrentStateData?._JumpValues._SuperJumpAnimData);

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
        foreach (var lift in new[] { 0f, 10 })
        {
            var ground = Utilities.GetGroundHeight(inPrevious + Vector3.UnitY * lift, Abyss);
            if (!float.IsFinite(ground))
                continue;
            ZVDebug.LogError("Avatar fall through reset to previous position");
            SetPosition(inPrevious with { Y = ground + 1 });
            return;
        }
        ZVDebug.LogError("Neither the avatar nor its previous position has ground below");
    }

    public void SetFlyingHover(bool inHover) => SetFlyingState(inHover ? FlyingState.Hover : FlyingState.Normal);

    /// <summary>Brakes until the next take-off.</summary>
    public void StopFlying()
    {
        mFlight.Phase = FlyingState.Normal;
        mForceBraking = true;
    }

    public void OnAllItemsDownloaded() => InitiateGliding();

    public void EnterGlideSubState()
    {
        mVelocity = default;
        if (pIsPlayer)
            AvAvatar.SetUIActive(false);
        SetWingsShown(true);
    }

    public ItemData? GetInventoryItem(int[] inCategories) =>
        CommonInventoryData.pInstance?.GetItems(inCategories) is [var first, ..] ? first.Item : null;

    public void StopBouncingObject()
    {
        if (mBouncingObject != null)
            mBouncingObject.Send("StopBouncing");
    }

    public bool UsingProp(string inName) => pHands.Prop == inName;

    /// <summary>-1 stands for the usual time.</summary>
    public void SetImmune(bool inImmune, float inTime) =>
        mImmuneTimer =
            !inImmune ? -1
            : inTime == -1 ? _FireballImmuneTime
            : inTime;

    public void SetFlashInterval(float inInterval) => mFlashing.Interval = inInterval;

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

    // These have no effect here: things are carried and not collected, all kinds of pets are flown alike, and figures show no stars.
    public void Collect(SceneObject inObject) { }

    public void TakeHit(float inDamage, Vector3 inForce, Transform inTransform) { }

    public void LeaveGlideSubState() { }

    public void SetFlightSuitData() { }

    public void SetFlyAnimPrefix(string inPrefix) { }

    public void SetDEZStarsVisible(bool inVisible, int inPoints) { }
}
