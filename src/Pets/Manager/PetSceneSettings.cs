namespace DEZidaz.Pet;

using System.Reflection;

/// <summary>
/// A scene's settings for its pets. The persistent manager copies them from the manager of each new scene.
/// </summary>
public abstract class PetSceneSettings : Component
{
    private static readonly FieldInfo[] Settings = typeof(PetSceneSettings).GetFields(
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly
    );

    /// <summary>If true, the needs neither decrease nor show.</summary>
    public bool _MeterPaused;
    public bool _CreateInstance = true;
    public Transform? _PetStartMarker;
    public SceneObject? _PetClickActivateObject;
    public SceneObject? _EgglingClickActivateObject;
    public bool _FollowAvatar = true;

    /// <summary>If true, a pet may ask here whether it may grow.</summary>
    public bool _CanCheckPetAge;
    public SoundClip? _NursesryLongIntroLine1;

    /// <summary>Stages that may appear in this scene; empty for all.</summary>
    public RaisedPetStage[] _NurseryAges = [];
    public bool _NoHat;
    public bool _UseMeterAutoSaving;

    /// <summary>In seconds.</summary>
    public float _MeterAutoSaveFrequency = 60;

    /// <summary>Stages for which the level doesn't wait until the pet has loaded.</summary>
    public RaisedPetStage[] m_SetReadyStage = [];

    /// <summary>Sleeping places; the first match is used.</summary>
    public List<SleepData> _SleepDataList = [];

    protected void TakeOver(PetSceneSettings other)
    {
        foreach (var setting in Settings)
            setting.SetValue(this, setting.GetValue(other));
    }
}
