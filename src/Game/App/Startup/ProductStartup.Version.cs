namespace DEZidaz;

/// <summary>Version check: one file names the current version, another the address of the update.</summary>
public partial class ProductStartup
{
    private static UIGenericDB? mGenericDB;

    public string _ProductVersionAssetPath = "RS_DATA/ProductVersion.xml";
    public string _ProductUpdateAssetPath = "RS_DATA/ProductUpgradeURL.xml";
    public LocaleString _ProductUpdateMustUpgradeText = new("You need to update the game in order to play.");
    public LocaleString _ProductUpdateUpgradeRecommendedText = new(" You need to update the game in order to play.");
    public LocaleString _StandaloneProductUpdateMustUpgradeText = new("You need to update the game in order to play.");
    public LocaleString _StandaloneProductUpdateUpgradeRecommendedText = new(
        "We recommend to update the game for better experience."
    );

    private VersionStatus mVersionStatus = VersionStatus.NoUpgradeRequired;
    private bool mIsProductVersionCheckComplete;
    private ProductUpgradeURLData? mUpdateURLData;

    public static void ShowDB(
        string message,
        SceneObject messageObject,
        string okMessage,
        string yesMessage,
        string noMessage
    )
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        mGenericDB = GameUtilities.DisplayGenericDB(
            "PfUIGenericDB",
            message,
            null,
            messageObject,
            okMessage,
            yesMessage,
            noMessage,
            "",
            false
        );
    }

    /// <summary>Compares a build with the current version. A missing part of a version number is lower than any other.</summary>
    public static VersionStatus Compare(string localText, string serverText)
    {
        if (!Version.TryParse(localText, out var local) || !Version.TryParse(serverText, out var server))
            return VersionStatus.NoUpgradeRequired;
        if (local == server)
            return VersionStatus.NoUpgradeRequired;
        if (local > server)
            return VersionStatus.UnknownVersion;
        return (local.Major, local.Minor) == (server.Major, server.Minor)
            ? VersionStatus.UpgradeRecommended
            : VersionStatus.MustUpgrade;
    }

    public void CheckProductVersion() =>
        ResourceManager.Load(
            _ProductVersionAssetPath,
            Loaded<string>.Then(ProductVersionEventHandler),
            ResourceType.XML
        );

    public void DoUpgrade()
    {
        if (string.IsNullOrEmpty(mUpdateURLData?.GoogleUpdateURL))
            ZVDebug.Log("Product Update URL is Null!!");
        else
            Device.OpenAddress(mUpdateURLData.GoogleUpdateURL);
    }

    public void OnVersionCheckDBClose()
    {
        CloseVersionDialog();
        UICursorManager.SetCursor("Loading", true);
        pState++;
    }

    private static void CloseVersionDialog()
    {
        if (mGenericDB != null)
            mGenericDB.Destroy();
        mGenericDB = null;
    }

    private void ProductVersionEventHandler(string? text)
    {
        if (Utilities.DeserializeFromXml<ProductVersion>(text) is not { } current)
        {
            ZVDebug.LogError(" Product version check failed !!");
            mVersionStatus = VersionStatus.UnknownVersion;
        }
        else
        {
            mVersionStatus = Compare(ProductConfig.pProductVersion, current.GetProductVersion());
            if (mVersionStatus == VersionStatus.UnknownVersion)
                ZVDebug.Log("CHECK_PRODUCT_VERSION Return Unknown Version");
        }
        mIsProductVersionCheckComplete = true;
        if (mVersionStatus is VersionStatus.MustUpgrade or VersionStatus.UpgradeRecommended)
            ResourceManager.Load(
                _ProductUpdateAssetPath,
                Loaded<string>.Then(ProductUpdateEventHandler),
                ResourceType.XML
            );
    }

    private void ProductUpdateEventHandler(string? text)
    {
        var links = Utilities.DeserializeFromXml<ProductUpdateData>(text)?.ProductUpgradeURLs ?? [];
        if (text == null)
            ZVDebug.LogError(" Product Update URL file download failed !!");
        else if (links.Length == 0)
            ZVDebug.LogError(" Product URL Fetch failed !!");
        mUpdateURLData = links.FirstOrDefault(link => link.ProductName == ProductSettings.pInstance?._ProductName)
            ?? links.FirstOrDefault();
        // Without an address nobody can update, so the startup continues.
        if (mUpdateURLData == null)
            mVersionStatus = VersionStatus.UnknownVersion;
        else if (mVersionStatus == VersionStatus.MustUpgrade)
            ShowDB(_ProductUpdateMustUpgradeText.GetLocalizedString(), Owner, nameof(DoUpgrade), "", "");
        else
            ShowDB(
                _ProductUpdateUpgradeRecommendedText.GetLocalizedString(),
                Owner,
                "",
                nameof(DoUpgrade),
                nameof(OnVersionCheckDBClose)
            );
    }
}
