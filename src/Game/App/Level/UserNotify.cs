namespace DEZidaz;

/// <summary>
/// Base class for the steps of a level's wait list. Each starts when the previous one has ended, and reports its own end.
/// </summary>
public abstract class UserNotify : Component
{
    protected CommonLevel? mCommonLevel;

    public void OnWaitBegin(SceneObject inLevel)
    {
        mCommonLevel = inLevel.Get<CommonLevel>();
        OnWaitBeginImpl();
    }

    protected abstract void OnWaitBeginImpl();

    protected virtual void OnWaitEnd()
    {
        if (mCommonLevel == null)
        {
            ZVDebug.LogError("OnWaitEnd call without parent object or Object is corrupted!!! ");
            return;
        }
        // A step that reports its end twice mustn't skip the next one.
        var level = mCommonLevel;
        mCommonLevel = null;
        level.OnWaitEnd();
        Enabled = false;
    }
}
