namespace DEZidaz;

using System.Collections;

/// <summary>Runs coroutines for code that has no scene object of its own. Survives scene changes.</summary>
public class RoutineRunner : Component
{
    private static RoutineRunner? mInstance;

    static RoutineRunner() => Stage.Resetting += () => mInstance = null;

    public static RoutineRunner pInstance => Init();

    public static RoutineRunner Init()
    {
        if (mInstance == null)
        {
            var host = new SceneObject("RoutineRunner");
            host.Keep();
            mInstance = host.Add<RoutineRunner>();
        }
        return mInstance;
    }

    public static Routine RunRoutine(IEnumerator routine) => Init().StartRoutine(routine);
}
