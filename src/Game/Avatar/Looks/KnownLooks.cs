/*
 * Answers requests for a user's look from the cache, from the current user's own data or from the
 * service, in this order. Requests for a user who is already being loaded only join the handlers
 * in Waiting, and OnLoaded caches the result and answers them together. The first two sources
 * answer before Ask returns, so a caller must be ready by then.
 */
namespace DEZidaz;

/// <summary>Looks of all users: each is asked for once, however many figures show it.</summary>
internal static class KnownLooks
{
    private static readonly Dictionary<string, ServiceEventHandler> Waiting = [];

    static KnownLooks() => Stage.Resetting += Waiting.Clear;

    /// <summary>True if this user's look was asked for earlier, and there is one.</summary>
    public static bool Has(string userID) => DataCache.Get<AvatarData>(Key(userID), out var known) && known != null;

    public static void Keep(string userID, AvatarData look) => DataCache.Set(Key(userID), look);

    public static void Ask(string userID, ServiceEventHandler answer)
    {
        // An entry that holds null is an answer too and isn't requested again.
        if (DataCache.Get<AvatarData>(Key(userID), out var known))
        {
            answer(AvatarService.GET_AVATAR_BY_USER_ID, ServiceEvent.COMPLETE, 1, known, null);
        }
        else if (userID.Length > 0 && userID == UserInfo.pInstance?.UserID)
        {
            var own = AvatarData.pInstance;
            // A missing own look isn't cached, so a later call can still find it.
            if (own != null)
                Keep(userID, own);
            answer(AvatarService.GET_AVATAR_BY_USER_ID, ServiceEvent.COMPLETE, 1, own, null);
        }
        else
        {
            var isAsked = Waiting.TryGetValue(userID, out var waiting);
            // Registered before the request, so that even an immediate answer finds its handler.
            Waiting[userID] = waiting + answer;
            if (!isAsked)
                AvatarService.GetAvatarByUserID(userID, OnLoaded, userID);
        }
    }

    private static void OnLoaded(
        string inType,
        ServiceEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inUserData is not string userID || !Waiting.TryGetValue(userID, out var waiting))
            return;
        // Progress events keep the entry. It is removed before the handlers run, so one that asks
        // again after an error starts a new request.
        if (inEvent is ServiceEvent.COMPLETE or ServiceEvent.ERROR)
            Waiting.Remove(userID);
        if (inEvent == ServiceEvent.COMPLETE)
        {
            var look = DefaultLook.OrFirst(inObject as AvatarData, userID);
            Keep(userID, look);
            inObject = look;
        }
        waiting(inType, inEvent, inProgress, inObject, null);
    }

    private static string Key(string userID) => userID + "_AvatarData";
}
