namespace DEZidaz.Avatar;

using System.Reflection;

/// <summary>Worn items make it faster, slower or higher; things of the scene slow or push it for a while.</summary>
public partial class AvatarController
{
    private const BindingFlags AnyField = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Field names by the attributes of items; the same for all avatars.</summary>
    private static readonly Dictionary<string, string> mModifierFieldMap = [];

    public List<ModifierAttributes> _ModifierAttributes = [];

    private bool mRefreshFlightData;
    private float mSlowPenaltyStrength;
    private float mSlowPenaltyStep;

    public static void AddModifier(string inAttribute, string inField) => mModifierFieldMap[inAttribute] = inField;

    public static bool ContainsModifier(string inAttribute) => mModifierFieldMap.ContainsKey(inAttribute);

    public static void GetModifierNames(List<string> ioNames) => ioNames.AddRange(mModifierFieldMap.Keys);

    /// <summary>How the child's figure does now in what an attribute changes.</summary>
    public static bool GetStatValue(string inAttribute, out float outValue)
    {
        outValue = 0;
        if (
            AvAvatar.pObject == null
            || !mModifierFieldMap.TryGetValue(inAttribute, out var field)
            || AvAvatar.pObject.Get<AvatarController>() is not { } controller
        )
            return false;
        if (controller.mCurrentStateData is not { } data || FindField(data, field)?.GetValue(data) is not float value)
            return false;
        outValue = value;
        return true;
    }

    /// <summary>.1 adds a tenth.</summary>
    public static void ApplyStateDataModifier(string inField, float inValue, AvatarStateData ioData) =>
        Scale(ioData, inField, 1 + inValue);

    public static void ApplyAvAvatarFlyingDataModifier(string inField, float inValue, AvatarFlyingData ioData) =>
        Scale(ioData, inField, 1 + inValue);

    public void SetupModifiers()
    {
        foreach (var modifier in _ModifierAttributes)
            if (modifier._ItemAttribute.Length > 0 && modifier._FieldToModify.Length > 0)
                AddModifier(modifier._ItemAttribute, modifier._FieldToModify);
    }

    /// <summary>Adds what an attribute means to the sums for each field.</summary>
    public void GetModifiers(Dictionary<string, float> ioFound, string? inAttribute, string? inValue)
    {
        if (inAttribute == null || !mModifierFieldMap.TryGetValue(inAttribute, out var field))
            return;
        if (float.TryParse(inValue, System.Globalization.CultureInfo.InvariantCulture, out var value))
            ioFound[field] = ioFound.GetValueOrDefault(field) + value;
        else
            Log.Error("Couldn't parse modifier value: " + inAttribute);
    }

    public void ApplyAvatarModifiers(AvatarStateData ioData)
    {
        foreach (var (field, value) in CollectOwnModifiers())
            ApplyStateDataModifier(field, value, ioData);
    }

    public void ApplyAvatarModifiers(AvatarFlyingData? ioData)
    {
        if (ioData == null)
            return;
        foreach (var (field, value) in CollectOwnModifiers())
            ApplyAvAvatarFlyingDataModifier(field, value, ioData);
    }

    /// <summary>What the ridden pet's saddle changes.</summary>
    public void ApplyPetModifiers(AvatarFlyingData? ioData)
    {
        if (ioData == null || Companion.pOwned?.pSaddleID is not { } saddle)
            return;
        var found = new Dictionary<string, float>();
        foreach (var attribute in CommonInventoryData.pInstance?.FindItem(saddle)?.Item?.Attribute ?? [])
            GetModifiers(found, attribute.Key, attribute.Value);
        foreach (var (field, value) in found)
            ApplyAvAvatarFlyingDataModifier(field, value, ioData);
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

    /// <summary>Takes a share of the flight speed that comes back in some seconds.</summary>
    public void OnEffectSlow(float inStrength, float inTime) =>
        (mSlowPenaltyStrength, mSlowPenaltyStep) = inTime > 0 ? (inStrength, inStrength / inTime) : (0, 0);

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
            mFlightSpeed = inSpeed;
    }

    public void UpdateEffectModifiers() => FadeSlowPenalty();

    public bool IsAirRefillingAllowed() =>
        mSubState != AvatarSubState.UWSWIMMING
        && mState is not (AvatarState.NONE or AvatarState.PAUSED)
        && !ResourceManager.pLevelLoadingScreen;

    private static FieldInfo? FindField(object data, string name) => data.GetType().GetField(name, AnyField);

    private static void Scale(object data, string name, float factor)
    {
        var field = FindField(data, name);
        if (field?.GetValue(data) is float value)
            field.SetValue(data, value * factor);
        else if (field?.GetValue(data) is MinMax range)
            (range.Min, range.Max) = (range.Min * factor, range.Max * factor);
    }

    private Dictionary<string, float> CollectOwnModifiers()
    {
        var found = new Dictionary<string, float>();
        foreach (var part in AvatarData.pInstanceInfo.mInstance?.Part ?? [])
        {
            if (part == null || part.IsDefault())
                continue;
            foreach (var attribute in part.Attributes ?? [])
                GetModifiers(found, attribute.Key, attribute.Value);
        }
        return found;
    }

    private void FadeSlowPenalty() =>
        mSlowPenaltyStrength = Math.Max(0, mSlowPenaltyStrength - mSlowPenaltyStep * Clock.Delta);

    /// <summary>Always from the values without any item; a pet that is being mounted comes first.</summary>
    private void RefreshFlyingModifiers()
    {
        if (!mRefreshFlightData || mFlyingData == null)
            return;
        if (pPlayerMounted && Companion.pCurrent is not { pIsMounted: true })
            return;
        mRefreshFlightData = false;
        mBaseFlyingData ??= mFlyingData.Clone();
        mFlyingData = mBaseFlyingData.Clone();
        ApplyAvatarModifiers(mFlyingData);
        if (pPlayerMounted)
            ApplyPetModifiers(mFlyingData);
    }
}
