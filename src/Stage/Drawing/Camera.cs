namespace Zidaz;

/// <summary>
/// Draws the world on the screen or into a texture. Its conversions work while it is off. Screen points are pixels of its
/// target with the depth along the view axis as z.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The active one marked as main, else the first active one that draws on the screen.</summary>
    public static Camera? Main => throw new NotImplementedException();

    /// <summary>The camera that everybody means by "the" camera.</summary>
    public bool IsMain { get; set; }

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float HalfHeight { get; set; } = 5;

    public float Near { get; set; } = .3f;

    public float Far { get; set; } = 1000;

    /// <summary>Width by height; that of the target unless set.</summary>
    [NotInScene]
    public float Aspect { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public LayerMask Layers { get; set; } = LayerMask.Everything;

    /// <summary>Higher ones draw later.</summary>
    public int Order { get; set; }

    public CameraClear Clear { get; set; }

    public Color Background { get; set; } = new(.19f, .3f, .47f);

    /// <summary>The screen without one.</summary>
    public CameraTexture? Target { get; set; }

    /// <summary>Kept, without effect.</summary>
    public bool OcclusionCulling { get; set; }

    /// <summary>Kept, without effect.</summary>
    public bool ForwardLighting { get; set; }

    public Matrix4x4 View => throw new NotImplementedException();

    public Matrix4x4 Projection => throw new NotImplementedException();

    public Vector3 WorldToScreen(Vector3 world) => throw new NotImplementedException();

    public Vector3 ScreenToWorld(Vector3 screen) => throw new NotImplementedException();

    public Vector3 WorldToViewport(Vector3 world) => throw new NotImplementedException();

    public Vector3 ViewportToWorld(Vector3 viewport) => throw new NotImplementedException();

    /// <summary>Begins at the near plane.</summary>
    public Ray ScreenRay(Vector2 screen) => throw new NotImplementedException();

    /// <summary>Draws at once, also while the camera is off, all that the running call has changed.</summary>
    public void Draw() => throw new NotImplementedException();
}
