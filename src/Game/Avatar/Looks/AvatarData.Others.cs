namespace DEZidaz;

/// <summary>Looks of other users: asked for once, however many figures show them.</summary>
public partial class AvatarData
{
    private static readonly Dictionary<string, ServiceEventHandler> mGetAvatarCache = [];

    /// <summary>True if this user's look was asked for earlier, and there is one.</summary>
    public static bool IsKnown(string userID) =>
        DataCache.Get<AvatarData>(userID + CacheKey, out var known) && known != null;

    /// <summary>Dresses a figure as a user looks.</summary>
    public static void Load(InstanceInfo instance, string userID)
    {
        Begin(instance);
        (instance.mInitializedFromPreviousSave, ServiceEventHandler handler) = (false, instance.ServiceEventHandler);
        if (DataCache.Get<AvatarData>(userID + CacheKey, out var known))
        {
            handler(AvatarService.GET_AVATAR_BY_USER_ID, ServiceEvent.COMPLETE, 1, known, null);
        }
        else if (userID != OwnID || userID.Length == 0)
        {
            var isAsked = mGetAvatarCache.TryGetValue(userID, out var waiting);
            mGetAvatarCache[userID] = waiting + handler;
            if (!isAsked)
                AvatarService.GetAvatarByUserID(userID, OnUserLoaded, userID);
        }
        else
        {
            var own = pInstance;
            if (own != null)
                DataCache.Set(userID + CacheKey, own);
            handler(AvatarService.GET_AVATAR_BY_USER_ID, ServiceEvent.COMPLETE, 1, own, null);
        }
    }

    /// <summary>Dresses a figure with a record.</summary>
    public static void Load(InstanceInfo instance, AvatarData record)
    {
        Begin(instance);
        instance.mInstance = record;
        instance.mInitializedFromPreviousSave = true;
        instance.OnLoadBundlesAndUpdateAvatar();
    }

    private static void Begin(InstanceInfo instance) =>
        (instance.mBundleLoader, instance.mLoading, instance.mBundlesReady) = (null, true, false);

    private static void OnUserLoaded(
        string inType,
        ServiceEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inUserData is not string userID || !mGetAvatarCache.TryGetValue(userID, out var waiting))
            return;
        if (inEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
            mGetAvatarCache.Remove(userID);
        if (inEvent == ServiceEvent.COMPLETE)
            DataCache.Set(userID + CacheKey, inObject = OrFirst(inObject as AvatarData, userID));
        waiting(inType, inEvent, inProgress, inObject, null);
    }
}
