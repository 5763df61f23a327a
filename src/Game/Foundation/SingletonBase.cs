namespace DEZidaz;

/// <summary>Common base class of all types of singleton components.</summary>
public abstract class SingletonBase<T> : ZVBehaviour
    where T : SingletonBase<T>
{
    private static T? mInstance;

    /// <summary>True if the object survives scene changes.</summary>
    public bool _PersistentOnSceneChange;

    static SingletonBase() => Stage.Resetting += () => mInstance = null;

    /// <summary>Returns the first active instance in the loaded scenes, or null.</summary>
    [Living]
    private protected static T? pFound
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

    /// <summary>Destroys the object if there is another instance. Instances that are already being destroyed don't count.</summary>
    protected override void Start()
    {
        if (Stage.Count<T>() < 2)
            return;
        Log.Warn($"{Name} has been destroyed because another object already has the same component.");
        Destroy(Owner);
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(mInstance, this))
            mInstance = null;
    }
}
