namespace DEZidaz;

/// <summary>Tells which part of the previewed figure a finger has touched.</summary>
public class AvatarPartsClickable : Component
{
    /// <summary>A finger that has gone further has turned the figure and chooses nothing.</summary>
    private const float StillTap = 24;

    public Canvas m_Canvas;

    /// <summary>Shows the camera's picture.</summary>
    public RectTransform m_RendererRectTransform;
    public Camera m_AvatartCamera;

    /// <summary>Layers on which the colliders of the parts lie.</summary>
    public LayerMask m_LayerMask;
    public List<ParentChildrenPartMap> m_ParentChildrenPartMap;

    // Switched off, so that the next touch reaches the parts inside.
    private Collider? mSelectedParent;
    private readonly List<PointerHit> mHits = [];
    private Vector2 mPressed;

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

    public void RegisterTouch()
    {
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    public void UnRegisterTouch()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    /// <summary>The region that was chosen last can be touched again.</summary>
    public void ResetSelection()
    {
        if (mSelectedParent != null)
            mSelectedParent.Enabled = true;
    }

    /// <summary>The region that a part belongs to, or is; empty for others.</summary>
    public string ParentName(string partName) =>
        m_ParentChildrenPartMap
            .Find(entry => entry.pParentPartName == partName || entry.Contains(partName))
            ?.pParentPartName
        ?? "";

    /// <summary>The element on top under a point of the screen.</summary>
    public SceneObject? GetSelectedObjcet(Vector2 position)
    {
        mHits.Clear();
        Pointers.HitAll(position, mHits);
        return mHits.Count == 0 ? null : mHits[0].Object;
    }

    private void OnFingerDown(int fingerID, Vector2 position) => mPressed = position;

    public void OnFingerUp(int fingerID, Vector2 position)
    {
        if (Vector2.Distance(position, mPressed) > StillTap)
            return;
        var point = position with { Y = Screen.Height - position.Y };
        if (GetSelectedObjcet(point) != m_RendererRectTransform.Owner)
            return;
        var inside = UIUtility.ScreenPointToLocalNormalized(m_RendererRectTransform, m_Canvas, new Vector3(point, 0));
        var picture = m_AvatartCamera.Target;
        var size =
            picture == null ? new Vector2(Screen.Width, Screen.Height) : new Vector2(picture.Width, picture.Height);
        if (
            !PhysicsWorld.Ray(
                m_AvatartCamera.ScreenRay(inside * size),
                out var hit,
                float.PositiveInfinity,
                m_LayerMask
            )
        )
            return;
        var part = hit.Collider.Owner.Tag;
        if (part.Length > 0 && ParentName(part) == part)
        {
            ResetSelection();
            mSelectedParent = hit.Collider;
            mSelectedParent.Enabled = false;
        }
        OnAvatrPartSelected?.Invoke(part);
    }
}
