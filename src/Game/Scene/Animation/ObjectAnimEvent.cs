namespace DEZidaz;

/// <summary>Passes the event of a clip on.</summary>
public class ObjectAnimEvent : Component
{
    public Action? OnAnimationCallback;

    private SceneObject? m_MessageObject;

    public void AnimationCallback()
    {
        if (m_MessageObject != null)
            m_MessageObject.Send("OnAnimationDone", Owner, required: true);
        OnAnimationCallback?.Invoke();
    }
}
