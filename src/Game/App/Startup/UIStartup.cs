namespace DEZidaz;

/// <summary>
/// First screen of the program: checks the memory and storage of the device, and loads the first scene when everything is ready.
/// </summary>
public class UIStartup : UI
{
    private const string FirstUseScene = "LoginGuest";
    private const double TinyMemoryMB = 255;

    public string _StartLevel = "";
    public LocaleString _ErrorText = new("An error occurred!!");
    public LocaleString _InSufficientMemoryText = new(
        "For the BEST experience, we recommend a minimum of {X} of RAM and 4GB of available storage.  Your device has {Y} of RAM --your game play experience may not be optimal and may be unstable."
    );
    public LocaleString _InSufficientStorageText = new("Please make sure your device has 1 GB of storage space.");
    public string _LocaleMemoryES =
        "Para una experiencia ÓPTIMA, recomendamos un mínimo de {X} de RAM y 4GB de almacenamiento disponible.  Su dispositivo tiene {Y} de RAM -- puede que su experiencia de juego no sea óptima y sea inestable.";
    public string _LocaleMemoryPT =
        "Para a MELHOR experiência, recomendamos um mínimo de {X} de RAM e 4 GB de espaço disponível em disco.  Seu dispositivo tem {Y} de RAM; sua experiência de jogo pode não ser a melhor possível e pode apresentar instabilidade.";

    /// <summary>Required free storage, in MB.</summary>
    public int _RequiredStorageSpace = 1024;

    /// <summary>Required memory, in MB.</summary>
    public float _DeviceMemoryRequired = 1230;

    private bool mIsProductConfigInitialized;
    private bool mLoadingFirstScene;
    private bool mLoadFirstScene = true;
    private string mLocaleLang = "en-US";
    private UIGenericDB? mGenericDB;
    private ErrorType mErrorType;

    /// <summary>Reasons for a warning during the startup.</summary>
    public enum ErrorType
    {
        NONE,
        PROCESS_INCOMPLETE,
        NO_CONNECTION,
        MEMORY_NOT_SUFFICIENT,
    }

    public static string GetLocalLanguage(string locale) =>
        locale.Contains("es") ? "es"
        : locale.Contains("pt") ? "pt"
        : "en-US";

    public bool IsDeviceSupported() => MobileUtilities.GetEngineTotalDeviceMemory() >= _DeviceMemoryRequired;

    /// <summary>Shows a warning, unless another one is open. The startup waits until it is closed.</summary>
    public void ShowErrorDB(string message, ErrorType errorType, string okMessage)
    {
        if (mGenericDB != null || mErrorType != ErrorType.NONE)
            return;
        mGenericDB = GameUtilities.DisplayGenericDB("PfUIGenericDB", message, "", Owner, okMessage, "", "", "", true);
        // Without a dialog, the startup would wait for ever.
        if (mGenericDB != null)
            mErrorType = errorType;
    }

    public void OnDBClose()
    {
        if (mGenericDB != null)
        {
            UICursorManager.SetCursor("Loading", true);
            mGenericDB.Destroy();
            mGenericDB = null;
        }
        mErrorType = ErrorType.NONE;
    }

    public void LoadFirstScene()
    {
        mLoadingFirstScene = true;
        mLoadFirstScene = false;
        pVisible = false;
        if (ProductConfig.pInstance is { UseNewFUE: true })
            _StartLevel = FirstUseScene;
        ResourceManager.LoadLevel(_StartLevel);
    }

    protected override void Start()
    {
        base.Start();
        MobileUtilities.InitAndroid();
        UICursorManager.SetCursor("Loading", true);
        ZVInput.Init();
        AnalyticAgent.StartSession();
        AnalyticAgent.LogEvent(AnalyticEvent.APP_LAUNCHED);
        CheckStorage();
        mLocaleLang = MobileUtilities.GetLocale();
        if (IsDeviceSupported())
            return;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        ShowErrorDB(MemoryText(), ErrorType.MEMORY_NOT_SUFFICIENT, nameof(OnDBClose));
    }

    protected override void Update()
    {
        base.Update();
        if (mErrorType == ErrorType.MEMORY_NOT_SUFFICIENT)
            return;
        if (!mIsProductConfigInitialized && ProductStartup.pState != ProductStartup.State.ENVIRONMENT_CHECK)
        {
            mIsProductConfigInitialized = true;
            ProductConfig.Init();
        }
        if (
            !mLoadingFirstScene
            && mLoadFirstScene
            && ProductStartup.pCanLogin
            && ProductStartup.pIsReady
            && ZVInput.pInstance.pIsReady
        )
            LoadFirstScene();
    }

    private void CheckStorage()
    {
        var isShort =
            MobileUtilities.GetAvailableInternalMemory() / (long)MobileUtilities.mOneMegaByte < _RequiredStorageSpace
            && MobileUtilities.GetAvailableExternalMemory() / (long)MobileUtilities.mOneMegaByte
                < _RequiredStorageSpace;
        if (isShort)
            ShowErrorDB(
                _InSufficientStorageText.GetLocalizedString(),
                ErrorType.MEMORY_NOT_SUFFICIENT,
                nameof(OnDBClose)
            );
    }

    private string MemoryText()
    {
        var memory = MobileUtilities.GetEngineTotalDeviceMemory();
        var has =
            memory <= TinyMemoryMB
                ? "less than 1Gb"
                : MobileUtilities.FormatBytes(memory * (long)MobileUtilities.mOneMegaByte);
        var needs = MobileUtilities.FormatBytes((long)(_DeviceMemoryRequired * MobileUtilities.mOneMegaByte));
        // The localized texts may not be loaded yet.
        var text = LocaleData.pIsReady
            ? _InSufficientMemoryText.GetLocalizedString()
            : GetLocalLanguage(mLocaleLang) switch
            {
                "es" => _LocaleMemoryES,
                "pt" => _LocaleMemoryPT,
                _ => _InSufficientMemoryText.GetLocalizedString(),
            };
        return text.Replace("{X}", needs).Replace("{Y}", has);
    }
}
