namespace DEZidaz;

using System.Collections;

/// <summary>Runs the routines of code that has no object of its own; lives for the whole run.</summary>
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
