/*
 * Supplies the product name that completes the asset names of GameConfig and ProductSettings, so
 * it is loaded before either of them, on first use, and again after a stage reset.
 */
namespace DEZidaz;

/// <summary>Determines which product this build is. Part of the program as "ProjectConfig".</summary>
public class ProjectConfig : SettingsAsset
{
    private static ProjectConfig? mInstance;

    public string _ProjectName;
    public List<string> _ProductNames;
    public int _SelectedProductIndex;

    static ProjectConfig() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static ProjectConfig? pInstance
    {
        get
        {
            if (mInstance == null)
                mInstance = Library.Load<ProjectConfig>("ProjectConfig");
            return mInstance;
        }
    }

    /// <summary>
    /// The index must lie within _ProductNames; otherwise this throws.
    /// </summary>
    public string pSelectedProductName => _ProductNames[_SelectedProductIndex];
}
