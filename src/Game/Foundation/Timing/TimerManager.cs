namespace DEZidaz.Util;

using System.Collections;

/// <summary>Runs the timers of the current scene, which end with it.</summary>
public class TimerManager : Component
{
    private static TimerManager? mInstance;

    private readonly List<Timer.TimerData> mRunning = [];

    static TimerManager() => Stage.Resetting += () => mInstance = null;

    public static void StartTimer(Timer timer)
    {
        if (mInstance == null)
            new SceneObject("TimerManager").Add<TimerManager>();
        if (!timer.pData.mIsRunning)
            mInstance!.StartRoutine(mInstance.Run(timer.pData));
    }

    protected override void OnCreate() => mInstance = this;

    // A timer whose scene is gone can be started again.
    protected override void OnDestroy()
    {
        foreach (var data in mRunning)
            data.mIsRunning = false;
    }

    private IEnumerator Run(Timer.TimerData data)
    {
        data.mIsRunning = true;
        mRunning.Add(data);
        var wait = Wait.Seconds(data.mInterval * .001f);
        while (data.mIsRunning)
        {
            yield return wait;
            if (data.mIsRunning)
                data.mElapsed?.Invoke(data);
        }
        mRunning.Remove(data);
    }
}
