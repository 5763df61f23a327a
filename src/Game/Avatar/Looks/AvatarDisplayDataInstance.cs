/*
 * Requests a profile from the web service and holds it once it arrives. Init without an ID creates
 * one shared instance and requests its data once, until a stage reset drops it; Init with another
 * user's ID makes a separate instance on each call. Either may return before the data is there, so
 * callers check pIsReady or pIsDataReady, which stay false if the load fails.
 */
namespace DEZidaz;

/// <summary>Loads the public profile of a user.</summary>
public class AvatarDisplayDataInstance
{
    static AvatarDisplayDataInstance() => Stage.Resetting += () => pInstance = null;

    /// <summary>Profile of the child that is logged in.</summary>
    public static AvatarDisplayDataInstance? pInstance { get; private set; }

    public static bool pIsReady => pInstance is { pIsDataReady: true };

    public AvatarDisplayData? pAvatarDisplayData { get; private set; }

    public bool pIsDataReady => pAvatarDisplayData != null;

    public static AvatarDisplayDataInstance Init()
    {
        if (pInstance == null)
        {
            pInstance = new AvatarDisplayDataInstance();
            pInstance.GetData();
        }
        return pInstance;
    }

    public static AvatarDisplayDataInstance Init(string userID)
    {
        if (userID == UserInfo.pInstance?.UserID)
            return Init();
        var instance = new AvatarDisplayDataInstance();
        instance.GetData(userID);
        return instance;
    }

    public string? GetDisplayName() => pAvatarDisplayData?.GetDisplayName();

    public void GetData() => AvatarService.GetAvatarDisplayData(Reply<AvatarDisplayData>.Then(OnLoaded), null);

    public void GetData(string userID) =>
        AvatarService.GetAvatarDisplayDataByUserID(userID, Reply<AvatarDisplayData>.Then(OnLoaded), null);

    private void OnLoaded(AvatarDisplayData? data, bool hasFailed)
    {
        // A failed reply leaves the profile as it was.
        if (!hasFailed)
            pAvatarDisplayData = data;
    }
}
