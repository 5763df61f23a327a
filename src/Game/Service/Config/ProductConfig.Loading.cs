/*
 * Downloads, decrypts and publishes the configuration, and holds the product's identity as static
 * state. Init copies the identity from ProductSettings, builds the address and starts the
 * transfer; EventHandler then sets pInstance, or shows a message whose retry calls Init again.
 * Until then, other code sees the starting values from Reset, which also runs whenever the stage
 * resets. The server type matters twice: it selects the file to load, and the loaded file then
 * determines it anew.
 */
namespace DEZidaz;

using System.Text.RegularExpressions;

/// <summary>Loading of the configuration, and the identity that is built into the program.</summary>
public partial class ProductConfig
{
    private const string ServerTypeKey = "BuildServerType";

    public static readonly LocaleString _NoNetworkText = new(
        "The game's home server isn't responding. Please try again in a moment."
    );

    /// <summary>Version that the program was built as, such as "1.0.0".</summary>
    public static readonly string ProgramVersion = typeof(ProductConfig).Assembly.GetName().Version!.ToString(3);

    private static bool mTokenFromHTML;
    private static Environment mFileEnvironment = Environment.UNKNOWN;

    /// <summary>
    /// Field initializers run before this constructor, so ProgramVersion is already set when Reset
    /// copies it.
    /// </summary>
    static ProductConfig()
    {
        Reset();
        Stage.Resetting += Reset;
    }

    public static ProductConfig? pInstance { get; private set; }
    /// <summary>
    /// Reset sets the token flag to true, so in practice this turns true as soon as EventHandler
    /// sets pInstance.
    /// </summary>
    public static bool pIsReady => pInstance != null && mTokenFromHTML;
    public static string pProductName { get; private set; }

    /// <summary>Token for calls before somebody has logged in.</summary>
    public static string pToken { get; set; }
    public static string pApiKey { get; private set; }
    public static string pSecret { get; private set; }
    public static int pProductID { get; private set; }
    public static int pProductGroupID { get; private set; }
    public static string pProductVersion { get; private set; }

    /// <summary>Server environment: "D" (development), "Q" (QA), "S" (staging), or empty for live.</summary>
    public static string pServerType { get; set; }
    public static List<string> pNonBundledLevels { get; private set; }
    public static bool pSocialApp => false;
    public static bool pDevFlag { get; set; }

    /// <summary>Starts loading the configuration. Returns it if it is already loaded.</summary>
    public static ProductConfig? Init()
    {
        if (pInstance != null)
            return pInstance;
        var settings = ProductSettings.pInstance;
        if (settings == null)
            return null;
        pNonBundledLevels = settings._NonBundledLevels;
        var details = settings.GetProductDetails();
        if (details == null)
        {
            ZVDebug.LogError($"ERROR: Product settings missing for {Platform.pPlatformID} platform");
            return null;
        }
        pProductGroupID = settings._ProductGroupID;
        pProductID = details._ProductID;
        pProductName = details._ProductName;
        pProductVersion = details._ProductVersion;
        pSecret = details._Secret;
        pApiKey = details._ApiKey;

        // Needs pProductVersion from the lines above, because the version is a folder in the
        // address.
        var address = GetAppXMLName();
        if (address.Length == 0)
            ZVDebug.LogError("Product Data XML file not found in path. Check settings in ProductSettings!");
        else
            WWWAsync.Load(address, ResourceType.XML, EventHandler, false, false, false, false, true);
        // Null means "not loaded yet" as well as "failed". The result arrives later through
        // EventHandler, so callers have to check pIsReady or pInstance.
        return null;
    }

    public static void RetryInit() => Init();

    /// <summary>
    /// Drops only the configuration, so that Init loads it again. Tokens, server type and the
    /// cached platform and graphics settings stay until Reset.
    /// </summary>
    public static void Destroy() => pInstance = null;

    /// <summary>Returns the address of this version's configuration file. A stored choice of environment has priority.</summary>
    public static string GetAppXMLName()
    {
        var settings = ProductSettings.pInstance!;
        var details = settings.GetEnvironmentDetails();
        // A stored environment counts only if its name is known and the product has details for
        // it; otherwise the details for pServerType remain. While that is still "NA", the
        // environment is UNKNOWN.
        if (
            ParseEnvironment(StoredSettings.GetText(ServerTypeKey)) is { } stored
            && settings.GetEnvironmentDetails(stored) is { } chosen
        )
            details = chosen;
        // Remembered for Decipher, which must try the key of the environment that the file came
        // from.
        mFileEnvironment = details?._Environment ?? Environment.UNKNOWN;
        // With the path "P/", the platform folder "F", version "1.0.0" and product name "N", this
        // gives "P/F/1.0.0/N.xml".
        return string.IsNullOrEmpty(details?._MainXMLPath)
            ? ""
            : $"{details._MainXMLPath}{Platform.GetCurrentPlatformFolder()}/{pProductVersion}/{settings._ProductName}.xml";
    }

    public static void SetServerType()
    {
        var address = pInstance?.ContentServerURL ?? "";
        // The first match wins. An address without any of these parts, or no configuration at all,
        // counts as live.
        pServerType =
            address.Contains("dev.") ? "D"
            : address.Contains("qa.") ? "Q"
            : address.Contains("staging.") ? "S"
            : "";
    }

    /// <summary>Accepts a token that a host page passes at startup.</summary>
    public static void OnGetToken(string? token)
    {
        // An empty token leaves the previous one in place, but the flag is still set, so that
        // pIsReady doesn't wait for a host page without a token.
        if (!string.IsNullOrEmpty(token))
            pToken = token;
        mTokenFromHTML = true;
        WebService.SetToken(pToken);
    }

    /// <summary>
    /// Ignores case. Null for other names, including "all", "unknown" and an empty text, so that
    /// GetAppXMLName keeps its default.
    /// </summary>
    internal static Environment? ParseEnvironment(string name) =>
        name.ToLowerInvariant() switch
        {
            "dev" => Environment.DEV,
            "qa" => Environment.QA,
            "staging" => Environment.STAGING,
            "live" => Environment.LIVE,
            _ => null,
        };

    private static void EventHandler(WWWAsyncEvent asyncEvent, IWWWAsync transfer)
    {
        // Other events, such as progress, don't end the transfer.
        if (asyncEvent is not (WWWAsyncEvent.COMPLETE or WWWAsyncEvent.ERROR))
            return;
        var config = asyncEvent == WWWAsyncEvent.COMPLETE ? Decipher(transfer.pData) : null;
        if (config == null)
        {
            // An unreadable file is treated like a missing one: the player gets a message and can try again.
            Utilities.ShowServerError(_NoNetworkText, RetryInit, true);
            return;
        }
        // Must come before SetServerType, which reads the content server's address from pInstance.
        // From here on, Init returns this object instead of loading again.
        pInstance = config;
        if (!string.IsNullOrEmpty(config.Token))
            pToken = config.Token;
        config.CreatePlatformSpecificURL();
        WebService.Init();
        SetServerType();
    }

    /// <summary>Decrypts the configuration with the key of its own environment or, failing that, of the current one.</summary>
    private static ProductConfig? Decipher(string? text)
    {
        var settings = ProductSettings.pInstance!;
        // Distinct avoids a second attempt with the same key if both environments are equal.
        foreach (var environment in new[] { mFileEnvironment, ProductSettings.GetEnvironment() }.Distinct())
        {
            var key = settings.GetEnvironmentDetails(environment)?._MainXMLEncryptionKey;
            // A wrong key can yield garbage instead of null, so the text must contain the root
            // element before it is parsed. Otherwise the next environment has its turn.
            if (
                string.IsNullOrWhiteSpace(key)
                || TripleDES.DecryptASCII(text, key) is not { } plain
                || !Regex.IsMatch(plain, "<ProductConfig")
            )
                continue;
            if (Utilities.DeserializeFromXml<ProductConfig>(plain) is { } config)
                return config;
        }
        return null;
    }

    /// <summary>
    /// Restores the state before Init. The identity values hold only until Init replaces them, and
    /// the caches of the other parts of this class must go too, because they derive from the old
    /// configuration.
    /// </summary>
    private static void Reset()
    {
        pInstance = null;
        mTokenFromHTML = true;
        pProductName = "";
        pToken = "";
        pApiKey = "";
        pSecret = "";
        // Matches no case in ProductSettings.GetEnvironment, which therefore returns UNKNOWN until
        // the type is set. An empty text would mean live.
        pServerType = "NA";
        pProductID = 51;
        pProductGroupID = 9;
        pProductVersion = ProgramVersion;
        pDevFlag = false;
        pNonBundledLevels = ["Startup", "Transition"];
        mPlatformSettings = null;
        mGraphicsSettings = null;
        mShadowQuality = null;
    }
}
