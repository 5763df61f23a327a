namespace DEZidaz;

/// <summary>Like <see cref="Singleton{T}"/>, but makes its copy on a new object when none exists.</summary>
public abstract class AutoInstantiateSingleton<T> : ZVBehaviour
    where T : AutoInstantiateSingleton<T>
{
    private static T? mInstance;

    /// <summary>Keeps the object when the scene changes.</summary>
    public bool _PersistentOnSceneChange;

    static AutoInstantiateSingleton() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static T pInstance
    {
        get
        {
            if (mInstance == null)
                mInstance = Stage.FindFirst<T>();
            if (mInstance == null)
                mInstance = new SceneObject(typeof(T).FullName!).Add<T>();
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
