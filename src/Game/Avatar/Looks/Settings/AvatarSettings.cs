namespace DEZidaz;

/// <summary>
/// Settings asset for avatars: the names that connect records, model and content, and the looks of new children. Part of the program as
/// "AvatarSettings".
/// </summary>
public class AvatarSettings : SettingsAsset
{
    private static AvatarSettings? mInstance;

    /// <summary>Name of the figure's child object that receives canned animations.</summary>
    public string _AvatarName = "Avatar";
    public string _SpriteName = "Sprite";
    public string _MainRootName = "Main_Root";
    public BoneSettings _BoneSettings = new();
    public TextureSettings _TextureSettings = new();
    public ShaderSettings _ShaderSettings = new();
    public AvatarPartSettings _AvatarPartSettings = new();
    public GeneralSettings _GeneralSettings = new();
    public DefaultSettings _MaleSettings = new();
    public DefaultSettings _FemaleSettings = new();
    public CustomAvatarSettings _CustomAvatarSettings = new();
    public List<AvatarColorDetailTextureMap> _AvatarColorDetailTextureMap = [];

    /// <summary>First looks, one of which is selected for each new child.</summary>
    public List<FirstLook> _FirstLooks = [];

    /// <summary>Color schemes, one of which is selected for each new child.</summary>
    public List<Complexion> _Complexions = [];

    static AvatarSettings() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static AvatarSettings pInstance
    {
        get
        {
            if (mInstance == null)
                mInstance = Library.Load<AvatarSettings>("AvatarSettings").OrNull() ?? new AvatarSettings();
            return mInstance;
        }
    }
}
