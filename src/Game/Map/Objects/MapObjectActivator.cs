namespace DEZidaz;

/// <summary>Replaces its object with another one once the child has completed a tutorial.</summary>
public class MapObjectActivator : Component
{
    private SceneObject? m_ObjectToActivate;

    /// <summary>Name of the tutorial in the list of completed ones.</summary>
    private string m_ActivatingPairDataName;

    protected override void Start()
    {
        base.Start();
        StartRoutine(Swap());
    }

    private System.Collections.IEnumerator Swap()
    {
        while (!UserState.pIsReady)
            yield return null;
        if (m_ObjectToActivate == null || !UserState.TutorialComplete(m_ActivatingPairDataName))
            yield break;
        m_ObjectToActivate.Active = true;
        Owner.Active = false;
    }
}
