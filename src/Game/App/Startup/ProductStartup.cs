namespace DEZidaz;

using System.Globalization;

/// <summary>
/// State machine for the startup, from the launch to the first scene, with one step per tick. The state is static, since the startup only
/// happens once.
/// </summary>
public partial class ProductStartup : ZVBehaviour
{
    private AssetLoader? mPreloader;

    static ProductStartup() =>
        Stage.Resetting += () =>
        {
            pState = State.UNINITIALIZED;
            mGenericDB = null;
        };

    /// <summary>Steps of the startup, in their order.</summary>
    public enum State
    {
        ENVIRONMENT_CHECK,
        UNINITIALIZED,
        WAITING_FOR_SERVER_DOWN,
        WAITING_FOR_SOCIAL_INIT,
        WAITING_FOR_SOCIAL_LOGIN,
        WAITING_FOR_APP_VERSION_CHECK,
        WAITING_FOR_TOKEN_CHECK,
        WAITING_FOR_PREFETCH_CHECK,
        WAITING_FOR_LOCALIZATION,
        WAITING_FOR_FONTBUNDLE,
        WAITING_FOR_INITIALIZATION,
        READY,
    }

    public static State pState { get; set; } = State.UNINITIALIZED;

    public static bool pIsReady => pState == State.READY;

    public static bool pCanLogin => pState > State.WAITING_FOR_TOKEN_CHECK;

    private static bool IsServerDown => ServerDown.pInstance is { Down: true };

    /// <summary>Called by a web page that contains the game, to pass on a login.</summary>
    public void OnGetToken(string token)
    {
        ProductConfig.OnGetToken(token);
        TokenMonitor.pCheckToken = true;
    }

    protected override void Update()
    {
        switch (pState)
        {
            case State.ENVIRONMENT_CHECK:
                UICursorManager.SetCursor("", false);
                break;
            case State.UNINITIALIZED:
                UICursorManager.SetCursor(UICursorManager.DefaultCursor, false);
                if (!ProductConfig.pIsReady)
                    break;
                ServerDown.Init();
                pState = State.WAITING_FOR_SERVER_DOWN;
                break;
            case State.WAITING_FOR_SERVER_DOWN when ServerDown.pIsReady:
                if (!IsServerDown)
                    EnterApp();
                LogSystemOnce();
                pState = State.WAITING_FOR_SOCIAL_INIT;
                ZVSocial.CreateInstance();
                break;
            case State.WAITING_FOR_SOCIAL_INIT when ZVSocial.pInstance.OrNull()?.IsReady() == true:
                CheckProductVersion();
                pState = State.WAITING_FOR_APP_VERSION_CHECK;
                break;
            case State.WAITING_FOR_APP_VERSION_CHECK
                when mIsProductVersionCheckComplete
                    && mVersionStatus is VersionStatus.NoUpgradeRequired or VersionStatus.UnknownVersion:
                pState = State.WAITING_FOR_TOKEN_CHECK;
                break;
            case State.WAITING_FOR_TOKEN_CHECK:
                CloseVersionDialog();
                if (IsServerDown)
                    ShowServerDown();
                else if (TokenMonitor.pHaveCheckedToken)
                    pState = State.WAITING_FOR_PREFETCH_CHECK;
                break;
            case State.WAITING_FOR_PREFETCH_CHECK:
                Preload();
                LocaleData.Init();
                GameDataConfig.Init();
                pState = State.WAITING_FOR_LOCALIZATION;
                break;
            case State.WAITING_FOR_LOCALIZATION when LocaleData.pIsReady:
                UILoading.LoadLocalizedLoadingScreen();
                pState = State.WAITING_FOR_FONTBUNDLE;
                break;
            case State.WAITING_FOR_FONTBUNDLE:
                pState = State.WAITING_FOR_INITIALIZATION;
                break;
            case State.WAITING_FOR_INITIALIZATION
                when GameDataConfig.pIsReady && mPreloader is null or { pIsReady: true }:
                pState = State.READY;
                break;
        }
    }

    private static void EnterApp()
    {
        TokenMonitor.CheckToken();
        AnalyticAgent.LogEvent(AnalyticEvent.ENTER_APP, ProductConfig.pProductName, "");
        AnalyticAgent.LogEvent(AnalyticEvent.ENTER, "Startup", "");
    }

    private static void LogSystemOnce()
    {
        var key = ProductConfig.pProductName + "SystemInfo";
        if (StoredSettings.GetInt(key) == 1)
            return;
        var facts = Device.Facts;
        var values = new object[]
        {
            facts.System,
            facts.Processor,
            facts.ProcessorCount,
            facts.SystemMemoryMB,
            facts.Graphics,
            facts.Graphics,
            facts.GraphicsMemoryMB,
            facts.ShaderLevel,
            facts.SupportsShadows,
        };
        AnalyticAgent.LogEvent(
            AnalyticEvent.SYSTEM_INFO,
            string.Join(',', values.Select(value => Convert.ToString(value, CultureInfo.InvariantCulture))),
            ""
        );
        StoredSettings.Set(key, 1);
    }

    private void Preload()
    {
        if (ProductSettings.pInstance is not { } settings)
            return;
        string[] archives =
            settings._Resource.Length > 0
                ? [settings._Resource, .. settings._PreloadBundles]
                : [.. settings._PreloadBundles];
        if (archives.Length == 0)
            return;
        mPreloader = new AssetLoader();
        mPreloader.Load(archives, null, null, false, false, null);
    }

    private void ShowServerDown()
    {
        Enabled = false;
        UICursorManager.pVisibility = true;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        var dialog = GameUtilities.CreateUIGenericDB("PfUIGenericDB", nameof(ServerDown));
        if (dialog == null)
            return;
        dialog.SetButtonVisibility(false, false, false, false);
        if (ServerDown.GetMessage() is not { } message)
            return;
        dialog.SetTitle(message.Title);
        dialog.SetText(message.Text, false);
    }
}
