namespace DEZidaz;

/// <summary>Base class of singleton components. A surplus instance destroys its object when it starts.</summary>
public abstract class Singleton<T> : SingletonBase<T>
    where T : Singleton<T>
{
    /// <summary>Returns the first active instance in the loaded scenes, or null.</summary>
    [Living]
    public static T? pInstance => pFound;
}
