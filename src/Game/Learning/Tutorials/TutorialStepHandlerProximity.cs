/*
 * Looks up both objects by name and completes the step once their distance is at most
 * _ProximityDistance. As long as one of them is missing, StepUpdate does nothing but search again.
 */
namespace DEZidaz;

/// <summary>Tutorial step that waits until two objects are close to each other.</summary>
public class TutorialStepHandlerProximity : TutorialStepHandler
{
    private SceneObject? mProximityItem1;
    private SceneObject? mProximityItem2;

    public override void SetupTutorialStep()
    {
        base.SetupTutorialStep();
        FindItems();
    }

    public override void StepUpdate()
    {
        FindItems();
        if (mProximityItem1 == null || mProximityItem2 == null)
            return;
        var distance = Vector3.Distance(mProximityItem1.Transform.Position, mProximityItem2.Transform.Position);
        if (distance <= mTutStep._StepDetails._ProximityDistance)
            Complete();
    }

    /// <summary>
    /// Searches only for an item that is still null and has a name, so objects that appear after
    /// setup are picked up later.
    /// </summary>
    private void FindItems()
    {
        var details = mTutStep._StepDetails;
        if (mProximityItem1 == null && details._ProximityItem1.Length > 0)
            mProximityItem1 = Stage.Find(details._ProximityItem1);
        if (mProximityItem2 == null && details._ProximityItem2.Length > 0)
            mProximityItem2 = Stage.Find(details._ProximityItem2);
    }
}
