namespace DEZidaz;

/// <summary>What all components share of which one copy is meant to exist.</summary>
public abstract class SingletonBase<T> : ZVBehaviour
    where T : SingletonBase<T>
{
    private static T? mInstance;

    /// <summary>Keeps the object when the scene changes.</summary>
    public bool _PersistentOnSceneChange;

    static SingletonBase() => Stage.Resetting += () => mInstance = null;

    /// <summary>The first active copy in the loaded scenes; null if there is none.</summary>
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

    /// <summary>A newcomer goes if another copy lives; those that are already condemned don't count.</summary>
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
