/*
 * Looks up the configured names at setup, makes each object it finds clickable and subscribes to
 * it, keeping the object together with its former cursor. A click only raises a counter and
 * unhooks that object; the next StepUpdate sees the counter and completes the step.
 * FinishTutorialStep unsubscribes from the objects that are still awaited.
 */
namespace DEZidaz;

/// <summary>Tutorial step that waits for a click on one of several objects in the scene.</summary>
public class TutorialStepHandlerObjectClick : TutorialStepHandler
{
    private readonly List<ObjectData> mWaitForSceneObjects = [];
    private int mObjectsClicked;

    public override void SetupTutorialStep()
    {
        base.SetupTutorialStep();
        var details = mTutStep._StepDetails;
        foreach (var name in details._WaitForClickableObject)
        {
            // Empty names and names that aren't on the stage are skipped, so they add nothing to
            // wait for.
            var found = name.Length == 0 ? null : Stage.Find(name);
            if (found == null)
                continue;
            var clickable = found.Get<ObjectClickable>();
            if (clickable == null)
                clickable = found.Add<ObjectClickable>();
            // The old cursor is stored before it is overwritten below, so that ObjectClicked can
            // put it back.
            mWaitForSceneObjects.Add(new ObjectData(found, clickable._RollOverCursorName));
            clickable._Range = details._ProximityDistance;
            clickable._ObjectClickedCallback += ObjectClicked;
            clickable._UseGlobalActive = false;
            clickable._RollOverCursorName = details._RollOverCursorName;
        }
    }

    public override void StepUpdate()
    {
        if (mObjectsClicked > 0)
            Complete();
    }

    public override void FinishTutorialStep()
    {
        base.FinishTutorialStep();
        foreach (var awaited in mWaitForSceneObjects)
            if (awaited.Object != null && awaited.Object.Get<ObjectClickable>() is { } clickable)
                clickable._ObjectClickedCallback -= ObjectClicked;
    }

    public virtual void ObjectClicked(SceneObject clicked)
    {
        // FindAll returns a new list, which allows the removal from mWaitForSceneObjects inside
        // the loop.
        foreach (var awaited in mWaitForSceneObjects.FindAll(one => one.Object == clicked))
        {
            mObjectsClicked++;
            if (clicked.Get<ObjectClickable>() is { } clickable)
            {
                clickable._RollOverCursorName = awaited.CursorName;
                clickable._ObjectClickedCallback -= ObjectClicked;
            }
            mWaitForSceneObjects.Remove(awaited);
        }
    }

    /// <summary>Awaited object with the cursor that it had before.</summary>
    private sealed record ObjectData(SceneObject Object, string CursorName);
}
