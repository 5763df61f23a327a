namespace DEZidaz;

/// <summary>Identity and server environments of the product. Part of the program as "ProductSettings_" plus the product's name.</summary>
public class ProductSettings : SettingsAsset
{
    private static ProductSettings? mInstance;

    public int _ProductGroupID = 14;
    public string _ProductName;
    public string _BuildName;

    /// <summary>Project folder from which builds take the configuration.</summary>
    public string _ProductConfigInResources;
    public string _ServerSpecificProductConfigPrefix;

    /// <summary>Identifiers of the program in the app stores.</summary>
    public List<string> _BundleIdentifiers;
    public List<string> _BundledScenes = ["App/Startup/Startup.xml"];

    /// <summary>Token of the build. Calls use the one of the product configuration instead.</summary>
    public string _Token;

    /// <summary>Archive that is loaded before all others at startup.</summary>
    public string _Resource = "";
    public string _AssetVersionFileName;
    public List<ProductDetails> _ProductDetails;
    public List<EnvironmentDetails> _EnvironmentDetails;

    /// <summary>Levels that come with the program instead of an archive.</summary>
    public List<string> _NonBundledLevels;
    public List<string> _PreloadBundles;
    public List<KeyDataPair> _CustomKeys;
    public int _WSAFrameDelay = 80;
    public List<string> _BundlesToDelay;

    static ProductSettings() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static ProductSettings? pInstance
    {
        get
        {
            if (mInstance == null)
                Reload();
            return mInstance;
        }
    }

    public string pMainXMLPath => GetEnvironmentDetails()?._MainXMLPath ?? "";

    public string pMainXMLEncryptionKey => GetEnvironmentDetails()?._MainXMLEncryptionKey ?? "";

    public static void Reload()
    {
        var project = ProjectConfig.pInstance;
        if (project != null)
            mInstance = Library.Load<ProductSettings>("ProductSettings_" + project.pSelectedProductName);
    }

    public static ProductPlatform GetPlatform() => ProductPlatform.ANDROID_GOOGLE;

    public static Environment GetBuildEnvironment() => Environment.DEV;

    public static Environment GetEnvironment() =>
        ProductConfig.pServerType switch
        {
            "D" => Environment.DEV,
            "Q" => Environment.QA,
            "S" => Environment.STAGING,
            "" => Environment.LIVE,
            _ => Environment.UNKNOWN,
        };

    public ProductDetails? GetProductDetails() => GetProductDetails(GetPlatform());

    public ProductDetails? GetProductDetails(ProductPlatform platform) =>
        _ProductDetails.Find(details => details._Platform == platform);

    public ProductDetails? GetProductDetails(int productID) =>
        _ProductDetails.Find(details => details._ProductID == productID);

    public EnvironmentDetails? GetEnvironmentDetails() => GetEnvironmentDetails(GetEnvironment());

    public EnvironmentDetails? GetEnvironmentDetails(Environment environment) =>
        _EnvironmentDetails.Find(details => details._Environment == environment);

    public string? GetCustomKeyValue(string key) => _CustomKeys.Find(pair => pair._Key == key)?._Value;
}
