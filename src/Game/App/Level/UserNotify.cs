namespace DEZidaz;

/// <summary>One step of a level's wait list: begins when the one before has ended, and says itself when it is done.</summary>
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
        // A step that ends twice must not skip the next one.
        var level = mCommonLevel;
        mCommonLevel = null;
        level.OnWaitEnd();
        Enabled = false;
    }
}
