namespace DEZidaz;

/// <summary>Surface with a render texture that forwards taps to the object at that point of the picture.</summary>
public class ObjectRenderTextureClickable : Component
{
    private Camera? m_ViewCamera;
    private Camera? m_RenderTextureCamera;
    private LayerMask m_CullingMask = LayerMask.Everything;
    private bool m_Active = true;

    /// <summary>True if the picture shows a 2D scene.</summary>
    private bool m_UseOrthographicRenderTextureCamera;

    protected override void OnCreate()
    {
        base.OnCreate();
        TouchManager.Init();
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void OnDestroy() => TouchManager.OnFingerUpEvent -= OnFingerUp;

    public void SetRenderTextureCamera(Camera? camera) => m_RenderTextureCamera = camera;

    public new virtual bool IsActive() =>
        !UICursorManager.IsCursorHidden() && UI._GlobalExclusiveUI == null && m_Active;

    protected virtual void OnFingerUp(int fingerID, Vector2 position)
    {
        if (!IsActive() || m_ViewCamera == null || m_RenderTextureCamera == null)
            return;
        // A tap that started on the UI belongs to a button in front of the surface, and a hand that only lay there hasn't tapped.
        if (TouchManager.pInstance?.TouchStartedOnUI(fingerID) == true || Inputs.IsResting(fingerID))
            return;
        if (
            !PhysicsWorld.Ray(m_ViewCamera.ScreenRay(position with { Y = Screen.Height - position.Y }), out var surface)
        )
            return;
        // The tap has hit an object in front of the surface.
        if (Get<Collider>() != null && surface.Collider.Owner != Owner)
            return;
        var inside = m_RenderTextureCamera.ViewportToWorld(
            new Vector3(surface.TextureCoordinate, m_RenderTextureCamera.Near)
        );
        var ahead = m_RenderTextureCamera.ViewportToWorld(
            new Vector3(surface.TextureCoordinate, m_RenderTextureCamera.Near + 1)
        );
        Find(new Ray(inside, ahead - inside))?.Get<ITextureClickable>()?.OnClick();
    }

    private SceneObject? Find(Ray ray)
    {
        if (m_UseOrthographicRenderTextureCamera)
            return FlatWorld.At(new Vector2(ray.Origin.X, ray.Origin.Y), m_CullingMask)?.Owner;
        return PhysicsWorld.Ray(ray, out var hit, float.PositiveInfinity, m_CullingMask) ? hit.Collider.Owner : null;
    }
}
