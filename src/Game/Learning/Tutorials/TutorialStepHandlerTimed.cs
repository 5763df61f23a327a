namespace DEZidaz;

/// <summary>Ends after some seconds.</summary>
public class TutorialStepHandlerTimed : TutorialStepHandler
{
    private double mStartTime;

    public override void SetupTutorialStep()
    {
        base.SetupTutorialStep();
        mStartTime = Clock.Game;
    }

    public override void StepUpdate()
    {
        if (mTutStep._StepDetails._StepTimeSeconds < Clock.Game - mStartTime)
            Complete();
    }
}
