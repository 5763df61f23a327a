namespace DEZidaz;

/// <summary>A step's own rule; this one is met at once.</summary>
[SceneRecord]
public class CustomStepHandlerInterface
{
    public virtual TutorialStepProgress GetTutorialStepProgress() => new(0, 0);
}
