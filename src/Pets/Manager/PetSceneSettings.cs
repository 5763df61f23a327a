namespace DEZidaz.Pet;

using System.Reflection;

/// <summary>What a scene says of the pets in it. The manager that stays takes over all of it from the one of the next scene.</summary>
public abstract class PetSceneSettings : Component
{
    private static readonly FieldInfo[] Settings = typeof(PetSceneSettings).GetFields(
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly
    );

    /// <summary>Needs stand still, and no bars show them.</summary>
    public bool _MeterPaused;
    public bool _CreateInstance = true;
    public Transform? _PetStartMarker;
    public SceneObject? _PetClickActivateObject;
    public SceneObject? _EgglingClickActivateObject;
    public bool _FollowAvatar = true;

    /// <summary>Here a pet may ask whether it may grow.</summary>
    public bool _CanCheckPetAge;
    public SoundClip? _NursesryLongIntroLine1;

    /// <summary>Who may come in; empty for all.</summary>
    public RaisedPetStage[] _NurseryAges = [];
    public bool _NoHat;
    public bool _UseMeterAutoSaving;

    /// <summary>Seconds.</summary>
    public float _MeterAutoSaveFrequency = 60;

    /// <summary>A level doesn't wait for pets of these stages.</summary>
    public RaisedPetStage[] m_SetReadyStage = [];

    /// <summary>The first that fits counts.</summary>
    public List<SleepData> _SleepDataList = [];

    protected void TakeOver(PetSceneSettings other)
    {
        foreach (var setting in Settings)
            setting.SetValue(this, setting.GetValue(other));
    }
}
