namespace DEZidaz;

/// <summary>Trigger zone that reports when an object with a certain tag or name enters or leaves.</summary>
public class ObjectTrigger : Component
{
    private string m_ObjectTag;
    private string m_ObjectName;
    private CallList m_OnTriggerEnterEvent;
    private CallList m_OnTriggerExitEvent;
    private SceneObject? m_MessageObject;
    private string m_EnterMessage = "TriggerEntered";
    private string m_ExitMessage = "TriggerExited";

    public CallList pOnTriggerEnter => m_OnTriggerEnterEvent;
    public CallList pOnTriggerExit => m_OnTriggerExitEvent;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Get<Collider>() is { } zone)
            zone.IsTrigger = true;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (IsValidObject(other))
            ProcessTriggerEnter(other);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (IsValidObject(other))
            ProcessTriggerExit(other);
    }

    /// <summary>True if the object has the required tag and name. If neither is required, no object is valid.</summary>
    public bool IsValidObject(Collider collider) =>
        m_ObjectTag.Length + m_ObjectName.Length > 0
        && (m_ObjectTag.Length == 0 || collider.Owner.Tag == m_ObjectTag)
        && (m_ObjectName.Length == 0 || collider.Owner.Name == m_ObjectName);

    protected virtual void ProcessTriggerEnter(Collider collider) =>
        Tell(m_OnTriggerEnterEvent, m_EnterMessage, collider);

    protected virtual void ProcessTriggerExit(Collider collider) => Tell(m_OnTriggerExitEvent, m_ExitMessage, collider);

    private void Tell(CallList calls, string message, Collider collider)
    {
        calls.Run();
        if (m_MessageObject != null)
            m_MessageObject.Send(message, collider);
    }
}
