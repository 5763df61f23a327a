namespace DEZidaz;

/// <summary>Like <see cref="Singleton{T}"/>, but makes its copy on a new object when none exists.</summary>
public abstract class AutoInstantiateSingleton<T> : SingletonBase<T>
    where T : AutoInstantiateSingleton<T>
{
    [Living]
    public static T pInstance => pFound ?? new SceneObject(typeof(T).FullName!).Add<T>();
}
