/*
 * Finds the entry that names the current level, or else one without scenes, and puts its objects
 * ahead of the steps already in the level's wait list.
 */
namespace DEZidaz;

/// <summary>Inserts steps at the start of the level's wait list.</summary>
public class UserNotifyWaitList : ZVBehaviour
{
    public List<UserNotifyData> _UserNotifyData;

    protected override void OnCreate()
    {
        base.OnCreate();
        var level = Stage.FindFirst<CommonLevel>();
        var entry = _UserNotifyData.Find(data => data._Scenes.Contains(ResourceManager.pCurrentLevel))
            ?? _UserNotifyData.Find(data => data._Scenes.Count == 0);
        if (level != null && entry != null)
            level._WaitList = [.. entry._NotifyObjects, .. level._WaitList];
    }
}
