namespace DEZidaz;

/// <summary>Cache for the looks of all users: each is requested from the server once, however many figures show it.</summary>
internal static class LookCache
{
    private static readonly Dictionary<string, Action<AvatarData?>> Waiting = [];

    static LookCache() => Stage.Resetting += Waiting.Clear;

    /// <summary>True if this user's look is in the cache.</summary>
    public static bool Has(string userID) => DataCache.Get<AvatarData>(Key(userID), out var known) && known != null;

    public static void Keep(string userID, AvatarData look) => DataCache.Set(Key(userID), look);

    /// <param name="answer">Called with the look, or with null if there is none.</param>
    public static void Ask(string userID, Action<AvatarData?> answer)
    {
        if (DataCache.Get<AvatarData>(Key(userID), out var known))
        {
            answer(known);
        }
        else if (userID.Length > 0 && userID == UserInfo.pInstance?.UserID)
        {
            var own = AvatarData.pInstance;
            if (own != null)
                Keep(userID, own);
            answer(own);
        }
        else
        {
            var isAsked = Waiting.TryGetValue(userID, out var waiting);
            Waiting[userID] = waiting + answer;
            if (isAsked)
                return;
            var end = Reply<AvatarData>.Then((found, hasFailed) => OnLoaded(userID, found, hasFailed));
            AvatarService.GetAvatarByUserID(userID, end, null);
        }
    }

    private static void OnLoaded(string userID, AvatarData? found, bool hasFailed)
    {
        if (!Waiting.Remove(userID, out var waiting))
            return;
        if (hasFailed)
        {
            ZVDebug.LogError("WEB SERVICE CALL GetAvatarData FAILED!!!");
            waiting(null);
            return;
        }
        var look = DefaultLook.OrFirst(found, userID);
        Keep(userID, look);
        waiting(look);
    }

    private static string Key(string userID) => userID + "_AvatarData";
}
