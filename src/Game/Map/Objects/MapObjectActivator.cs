namespace DEZidaz;

/// <summary>Gives its place to another object once the child has seen a tutorial.</summary>
public class MapObjectActivator : Component
{
    private SceneObject? m_ObjectToActivate;

    /// <summary>The tutorial's name among the finished ones.</summary>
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
