namespace DEZidaz;

/// <summary>Tells which part of the previewed figure a finger has touched.</summary>
public class AvatarPartsClickable : Component
{
    public Canvas m_Canvas;

    /// <summary>Shows the camera's picture.</summary>
    public RectTransform m_RendererRectTransform;
    public Camera m_AvatartCamera;

    /// <summary>Of the parts' colliders.</summary>
    public LayerMask m_LayerMask;
    public List<ParentChildrenPartMap> m_ParentChildrenPartMap;

    // Switched off, so that the next touch reaches the parts inside.
    private ColliderBase? mSelectedParent;

    /// <summary>With the tag of the part.</summary>
    public event Action<string>? OnAvatrPartSelected;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterTouch();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        UnRegisterTouch();
    }

    public void RegisterTouch() => TouchManager.OnFingerUpEvent += OnFingerUp;

    public void UnRegisterTouch() => TouchManager.OnFingerUpEvent -= OnFingerUp;
}
