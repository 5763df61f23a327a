namespace DEZidaz;

/// <summary>A component of which one copy is meant to exist; a surplus one removes its object when it starts.</summary>
public abstract class Singleton<T> : SingletonBase<T>
    where T : Singleton<T>
{
    /// <summary>The first active copy in the loaded scenes; null if there is none.</summary>
    [Living]
    public static T? pInstance => pFound;
}
