namespace DEZidaz;

/// <summary>Monitors the loading of a level's scene. Survives the scene change.</summary>
[UpdateRank(Rank.Replies)]
public class RsAsyncMonitor : Component
{
    private static RsAsyncMonitor? mInstance;

    private SceneLoad? mTarget;
    private string mLevel = "";
    private ResourceEventHandler? mCallback;
    private float mPrevious;

    static RsAsyncMonitor() => Stage.Resetting += () => mInstance = null;

    public static RsAsyncMonitor pInstance
    {
        get
        {
            if (mInstance != null)
                return mInstance;
            var host = new SceneObject("PfAsyncMonitor");
            host.Keep();
            return mInstance = host.Add<RsAsyncMonitor>();
        }
    }

    public void AddTarget(SceneLoad newTarget, string level, ResourceEventHandler inCallback)
    {
        if (mTarget != null)
        {
            ZVDebug.LogError("AddNewTarget failed");
            return;
        }
        mTarget = newTarget;
        mLevel = level;
        mCallback = inCallback;
        mPrevious = 0;
    }

    protected override void Update()
    {
        if (mTarget == null)
            return;
        if (mTarget.IsDone)
        {
            var outcome = mTarget.Error == null ? ResourceLoadEvent.COMPLETE : ResourceLoadEvent.ERROR;
            mTarget = null;
            mCallback!(mLevel, outcome, 1, null, null);
        }
        else if (mTarget.Progress > mPrevious + .25f)
        {
            mPrevious = mTarget.Progress;
            mCallback!(mLevel, ResourceLoadEvent.PROGRESS, mPrevious, null, null);
        }
    }
}
