namespace DEZidaz;

/// <summary>A surface that shows what another camera sees: a tap goes through it to the object in that camera's picture.</summary>
public class ObjectRenderTextureClickable : Component
{
    private Camera? m_ViewCamera;
    private Camera? m_RenderTextureCamera;
    private LayerMask m_CullingMask = LayerMask.Everything;
    private bool m_Active = true;

    /// <summary>The picture shows a flat scene.</summary>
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
        // A button above the surface keeps its taps, too.
        if (TouchManager.pInstance?.TouchStartedOnUI(fingerID) == true)
            return;
        if (
            !PhysicsWorld.Ray(m_ViewCamera.ScreenRay(position with { Y = Screen.Height - position.Y }), out var surface)
        )
            return;
        // What stands before the surface keeps its taps.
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
