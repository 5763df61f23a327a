namespace DEZidaz;

/// <summary>Selects the server environment for developers. Release builds use the live servers and never show this screen.</summary>
public class UiEnvironment : UI
{
    private const string ServerTypeKey = "BuildServerType";
    private static readonly string[] mTypes = ["dev", "qa", "staging", "live"];

    public UIDropDown? _DropDown;

    private string mBuildServerType = "";
    private string mPrevBuildType = "";

    public void DropdownValueChanged(int index)
    {
        if (index < 0 || index >= mTypes.Length)
            return;
        mBuildServerType = mTypes[index];
        Apply(mBuildServerType);
        StoredSettings.Set(ServerTypeKey, mBuildServerType);
        StoredSettings.Save();
    }

    public void OnClickOk()
    {
        ProductStartup.pState = ProductStartup.State.UNINITIALIZED;
        if (mBuildServerType != mPrevBuildType)
            ArchiveCache.Clear();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ProductConfig.pServerType = "";
        Owner.Active = false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        mBuildServerType = mPrevBuildType = StoredSettings.GetText(ServerTypeKey, "qa");
        StoredSettings.Set(ServerTypeKey, mBuildServerType);
        Apply(mBuildServerType);
    }

    private static void Apply(string type) =>
        ProductConfig.pServerType = type switch
        {
            "dev" => "D",
            "qa" => "Q",
            "staging" => "S",
            "live" => "",
            _ => ProductConfig.pServerType,
        };
}
