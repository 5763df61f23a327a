/*
 * Holds the one connection object and the player values shared with subclasses through static
 * fields. CreateInstance builds a ZVSocialFacebook on a scene object of its own and then calls
 * PostInit. The virtual members answer "not ready" and "not logged in" unless a subclass overrides
 * them.
 */
namespace DEZidaz;

/// <summary>Base class for the connection to a social network, created once per run. Start-up waits until it is ready.</summary>
public class ZVSocial : Component
{
    public const uint LOG_MASK = 256;

    protected static string mUserID = "";
    protected static string mUserKey = "";
    protected static string mUserLocale = "en-US";
    protected static ExternalAuthProvider mProvider = ExternalAuthProvider.Facebook;

    static ZVSocial() => Stage.Resetting += () => pInstance = null;

    public static ZVSocial? pInstance { get; private set; }

    public static void CreateInstance()
    {
        ZVDebug.Log("ZVSocial.Init", LOG_MASK);
        if (pInstance == null)
        {
            var home = new SceneObject(nameof(ZVSocial));
            pInstance = home.Add<ZVSocialFacebook>();
            home.Keep();
        }
        // Runs on each call, even if the instance exists already, so an override of PostInit must
        // bear being repeated.
        pInstance.PostInit();
    }

    public virtual void PostInit() { }

    public virtual bool IsReady() => false;

    public virtual bool LoggedIn() => false;

    public virtual void Login(List<string> permissions) { }

    public virtual void Logout() { }

    public virtual void EarnGems(SceneObject inMessageObject) { }

    public virtual string GetUserID() => mUserID;

    public virtual string GetUserKey() => mUserKey;
}
