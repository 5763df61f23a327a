namespace DEZidaz;

/// <summary>Base class for custom conditions that end a tutorial step. This one is met at once.</summary>
[SceneRecord]
public class CustomStepHandlerInterface
{
    public virtual TutorialStepProgress GetTutorialStepProgress() => new(0, 0);
}
