namespace DEZidaz;

/// <summary>Like <see cref="Singleton{T}"/>, but creates its instance on a new object if there is none.</summary>
public abstract class AutoInstantiateSingleton<T> : SingletonBase<T>
    where T : AutoInstantiateSingleton<T>
{
    [Living]
    public static T pInstance => pFound ?? new SceneObject(typeof(T).FullName!).Add<T>();
}
