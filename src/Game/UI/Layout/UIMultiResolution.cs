namespace DEZidaz;

/// <summary>Applies the first layout that matches the device's name or, failing that, the aspect ratio of its screen.</summary>
public class UIMultiResolution : Component
{
    public List<DeviceConfiguration> _DeviceConfigs;
    public List<AspectRatioConfiguration> _AspectRatioConfig;

    public void UpdateUi()
    {
        if (!UpdateUiForDevice(Device.Facts.Name))
            UpdateUiForResolution(Screen.Width, Screen.Height);
    }

    /// <summary>Applies the layout for a device. Returns false if there is none.</summary>
    public bool UpdateUiForDevice(string deviceName)
    {
        if (_DeviceConfigs.Find(config => config._DeviceName == deviceName) is not { } found)
            return false;
        UpdateUiForConfig(found._Config);
        return true;
    }

    public void UpdateUiForResolution(float screenWidth, float screenHeight) =>
        UpdateUiForAspectRatio(screenWidth / screenHeight);

    /// <summary>Applies the layout for an aspect ratio (width / height). The limits of a range are inclusive.</summary>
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
            Log.Error($"{configuration.Name} isn't a layout");
    }

    protected override void OnCreate() => UpdateUi();

    /// <summary>Layout for a certain device.</summary>
    [SceneRecord]
    public class DeviceConfiguration
    {
        public string _DeviceName = "";
        public TextAsset? _Config;
    }

    /// <summary>Layout for a range of aspect ratios (width / height).</summary>
    [SceneRecord]
    public class AspectRatioConfiguration
    {
        public float _MinAspectRatio;
        public float _MaxAspectRatio;
        public TextAsset? _Config;
    }
}
