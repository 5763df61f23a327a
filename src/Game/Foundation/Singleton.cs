namespace DEZidaz;

/// <summary>A component of which one copy is meant to exist; a surplus one removes its object when it starts.</summary>
public abstract class Singleton<T> : ZVBehaviour
    where T : Singleton<T>
{
    private static T? mInstance;

    /// <summary>Keeps the object when the scene changes.</summary>
    public bool _PersistentOnSceneChange;

    static Singleton() => Stage.Resetting += () => mInstance = null;

    /// <summary>The first active copy in the loaded scenes; null if there is none.</summary>
    [Living]
    public static T? pInstance
    {
        get
        {
            if (mInstance == null)
                mInstance = Stage.FindFirst<T>();
            return mInstance;
        }
    }

    protected override void OnCreate()
    {
        if (_PersistentOnSceneChange)
            Owner.Keep();
    }

    protected override void Start() => SurplusCopy.Remove<T>(this);

    protected override void OnDestroy()
    {
        if (ReferenceEquals(mInstance, this))
            mInstance = null;
    }
}
