/*
 * Notes the game clock at setup and completes on the first update at which more than
 * _StepTimeSeconds have passed since then.
 */
namespace DEZidaz;

/// <summary>Tutorial step that ends after a certain time.</summary>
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
