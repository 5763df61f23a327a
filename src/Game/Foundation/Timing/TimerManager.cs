namespace DEZidaz.Util;

using System.Collections;

/// <summary>Runs the timers of the current scene, and stops them when it ends.</summary>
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

    // Lets timers be started again after their scene has ended.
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
