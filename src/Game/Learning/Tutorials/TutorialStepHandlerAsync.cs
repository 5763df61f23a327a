namespace DEZidaz;

/// <summary>Waits for a message of the game, such as "StoreLoaded".</summary>
public class TutorialStepHandlerAsync : TutorialStepHandler
{
    public void AsyncMessageRecieved(string message)
    {
        if (message == mTutStep._StepDetails._AsyncMessageString)
            Complete();
    }
}
