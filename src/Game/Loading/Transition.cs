namespace DEZidaz;

/// <summary>The small scene between two levels: the old one's memory is free before the new one needs any.</summary>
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
