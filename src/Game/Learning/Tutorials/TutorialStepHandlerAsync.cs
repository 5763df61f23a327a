namespace DEZidaz;

/// <summary>Tutorial step that waits for a message from the game, such as "StoreLoaded".</summary>
public class TutorialStepHandlerAsync : TutorialStepHandler
{
    public void AsyncMessageRecieved(string message)
    {
        if (message == mTutStep._StepDetails._AsyncMessageString)
            Complete();
    }
}
