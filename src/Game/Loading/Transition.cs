namespace DEZidaz;

/// <summary>
/// Runs in the empty scene between two levels: collects garbage, so that the memory of the old level is free before the new one loads.
/// </summary>
public class Transition : ZVBehaviour
{
    public float _delayTime = .1f;

    protected override void Start()
    {
        ZVDebug.Log("Transition level started!!!", 25);
        ResourceManager.ProcessTransitionLevel();
        Collect();
    }

    protected override void Update()
    {
        if (Clock.Scene <= _delayTime)
            return;
        Collect();
        ResourceManager.TransitionToLevel();
        Enabled = false;
    }

    private static void Collect()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }
}
