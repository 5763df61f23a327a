namespace DEZidaz;

/// <summary>
/// Tutorial step that polls a custom condition, and can hold an object at a place in the meantime. It has no other actions and no rewards.
/// </summary>
public class TutorialStepHandlerCustom : TutorialStepHandler
{
    public override void SetupTutorialStep() { }

    public override void StepUpdate()
    {
        var details = mTutStep._StepDetails;
        if (details._CustomHandler is not { } rule)
            return;
        var progress = rule.GetTutorialStepProgress();
        _StepProgressCallback?.Invoke(progress._Completed, progress._Total);
        if (details._SpawnObject.Length == 0 || details._SpawnAt.Length == 0)
            return;
        var spawned = Stage.Find(details._SpawnObject);
        var place = Stage.Find(details._SpawnAt);
        if (spawned == null || place == null)
        {
            ZVDebug.LogError("Either spawnObject or spawnTo is null");
            return;
        }
        spawned.Transform.Position = place.Transform.Position;
        spawned.Transform.Rotation = place.Transform.Rotation;
    }

    public override void FinishTutorialStep() { }
}
