namespace DEZidaz;

/// <summary>Forwards an animation event to the message object and a callback.</summary>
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
