namespace DEZidaz;

/// <summary>Lays a screen out for the device on which it runs: by its name, else by the proportions of its screen. Later entries serve what earlier ones don't.</summary>
public class UIMultiResolution : Component
{
    public List<DeviceConfiguration> _DeviceConfigs;
    public List<AspectRatioConfiguration> _AspectRatioConfig;

    public void UpdateUi()
    {
        if (!UpdateUiForDevice(Device.Facts.Name))
            UpdateUiForResolution(Screen.Width, Screen.Height);
    }

    /// <summary>False if no layout is meant for this very device.</summary>
    public bool UpdateUiForDevice(string deviceName)
    {
        if (_DeviceConfigs.Find(config => config._DeviceName == deviceName) is not { } found)
            return false;
        UpdateUiForConfig(found._Config);
        return true;
    }

    public void UpdateUiForResolution(float screenWidth, float screenHeight) =>
        UpdateUiForAspectRatio(screenWidth / screenHeight);

    /// <summary>Width divided by height; both ends of a range belong to it.</summary>
    public void UpdateUiForAspectRatio(float aspectRatio)
    {
        if (
            _AspectRatioConfig.Find(config =>
                config._MinAspectRatio <= aspectRatio && aspectRatio <= config._MaxAspectRatio
            ) is
            { } found
        )
            UpdateUiForConfig(found._Config);
    }

    public void UpdateUiForConfig(TextAsset? configuration)
    {
        if (configuration == null)
            return;
        if (UILayout.Parse(configuration.Text) is { } layout)
            layout.ApplyTo(Owner);
        else
            Log.Error($"{configuration.Name} is no layout");
    }

    protected override void OnCreate() => UpdateUi();

    [SceneRecord]
    public class DeviceConfiguration
    {
        public string _DeviceName = "";
        public TextAsset? _Config;
    }

    [SceneRecord]
    public class AspectRatioConfiguration
    {
        public float _MinAspectRatio;
        public float _MaxAspectRatio;
        public TextAsset? _Config;
    }
}
