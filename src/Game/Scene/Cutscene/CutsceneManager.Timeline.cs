namespace DEZidaz.Cutscene;

/// <summary>Playback of timelines: cutscenes with the game's own figures, which bring their own camera.</summary>
public partial class CutsceneManager
{
    private SceneObject? mCutscene;

    private void OnCutsceneLoaded(object? loaded)
    {
        // Another cutscene has started in the meantime; the callback is called when that one ends.
        if (pIsCutSceneActive)
            return;
        var original = loaded as SceneObject ?? (loaded as Template)?.Root;
        if (original != null)
        {
            StartTimeline(original.Copy());
            return;
        }
        if (loaded is not null)
            ZVDebug.LogError("CUTSCENE OBJECT NOT FOUND!");
        Complete();
    }

    private void StartTimeline(SceneObject cutscene)
    {
        HideObjects();
        cutscene.Active = true;
        var player = cutscene.GetBelow<TimelinePlayer>();
        if (player == null)
        {
            Log.Error($"{cutscene.Name} isn't a cutscene: it has no timeline.");
            ShowObjects();
            Complete();
            return;
        }
        mTimeline = player;
        mCutscene = cutscene;
        if (mMainCamera == null)
            mMainCamera = Camera.Main;
        player.Stopped += OnTimelineStopped;
        player.Play();
        if (mMainCamera != null && !mMainCamera.Owner.IsBelow(cutscene))
            mMainCamera.Owner.Active = false;
        // The scene's sound listener is mostly on the main camera, and without one the cutscene would be silent.
        if (cutscene.GetBelow<SoundListener>() == null)
            cutscene.Add<SoundListener>();
        pIsCutSceneActive = true;
        Device.SleepTimeout = Device.NeverSleep;
    }

    private void OnTimelineStopped(TimelinePlayer player)
    {
        player.Stopped -= OnTimelineStopped;
        ShowObjects();
        if (mMainCamera != null)
            mMainCamera.Owner.Active = true;
        mTimeline = null;
        if (mCutscene != null)
            mCutscene.Active = false;
        mCutscene = null;
        pIsCutSceneActive = false;
        Device.SleepTimeout = Device.SleepAsSystem;
        Complete();
    }

    private void HideObjects()
    {
        mCachedObjects.Clear();
        foreach (var info in m_ObjectsToHide)
        {
            var hidden =
                info._Object == null && info._ObjectName.Length > 0 ? Stage.Find(info._ObjectName) : info._Object;
            if (hidden == null)
            {
                ZVDebug.LogError("Couldn't find the object : " + info._ObjectName);
                continue;
            }
            hidden.Active = false;
            mCachedObjects.Add(hidden);
        }
    }

    private void ShowObjects()
    {
        foreach (var hidden in mCachedObjects)
            if (hidden != null)
                hidden.Active = true;
        mCachedObjects.Clear();
    }
}
