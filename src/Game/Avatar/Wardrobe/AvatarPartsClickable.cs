namespace DEZidaz;

/// <summary>Detects taps on the parts of the previewed figure, by a raycast from its camera.</summary>
public class AvatarPartsClickable : Component
{
    /// <summary>Longest way of a finger in a tap, in screen units; beyond it, the finger has turned the figure instead.</summary>
    private const float StillTap = 24;

    public Canvas m_Canvas;

    /// <summary>Element that shows the camera's picture.</summary>
    public RectTransform m_RendererRectTransform;
    public Camera m_AvatartCamera;

    /// <summary>Layers on which the colliders of the parts lie.</summary>
    public LayerMask m_LayerMask;
    public List<ParentChildrenPartMap> m_ParentChildrenPartMap;

    // Collider of the selected region, which is disabled so that the next tap reaches the parts inside.
    private Collider? mSelectedParent;
    private readonly List<PointerHit> mHits = [];
    private readonly Dictionary<int, Vector2> mPressed = [];

    /// <summary>Raised with the tag of the tapped part.</summary>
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

    /// <summary>Makes the last selected region react to taps again.</summary>
    public void ResetSelection()
    {
        if (mSelectedParent != null)
            mSelectedParent.Enabled = true;
    }

    /// <summary>Returns the region that a part belongs to, or is itself; empty if there is none.</summary>
    public string ParentName(string partName) =>
        m_ParentChildrenPartMap
            .Find(entry => entry.pParentPartName == partName || entry.Contains(partName))
            ?.pParentPartName
        ?? "";

    /// <summary>Hit test: returns the topmost element of the UI at a point of the screen.</summary>
    public SceneObject? GetSelectedObjcet(Vector2 position)
    {
        mHits.Clear();
        Pointers.HitAll(position, mHits);
        return mHits.Count == 0 ? null : mHits[0].Object;
    }

    private void OnFingerDown(int fingerID, Vector2 position) => mPressed[fingerID] = position;

    public void OnFingerUp(int fingerID, Vector2 position)
    {
        // A finger that is still down from the last place hasn't pressed anything here.
        if (!mPressed.Remove(fingerID, out var pressed) || Inputs.IsResting(fingerID))
            return;
        var point = position with { Y = Screen.Height - position.Y };
        if (GetSelectedObjcet(point) != m_RendererRectTransform.Owner)
            return;
        if (Vector2.Distance(position, pressed) > StillTap)
        {
            // Clothes can also be dragged to the figure.
            _ = m_Canvas.Owner.GetAllBelow<UIMenu>().Any(menu => menu.TakeAlong(fingerID));
            return;
        }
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
