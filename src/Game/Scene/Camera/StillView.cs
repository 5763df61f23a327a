namespace DEZidaz;

/// <summary>
/// Replaces a 3D background by a single rendered picture of it. The objects themselves are destroyed, so that a slow machine has more time
/// for what moves in front.
/// </summary>
[Needs(typeof(Camera))]
public class StillView : Component
{
    public RawImage _Wall;
    public SceneObject _World;

    /// <summary>Size of the picture in pixels; larger than the canvas, so that it stays sharp in large windows.</summary>
    public Vector2 _Size = new(1920, 1080);

    protected override void Start()
    {
        var camera = Get<Camera>()!;
        camera.Target = new CameraTexture((int)_Size.X, (int)_Size.Y);
        camera.Draw();
        _Wall.Texture = camera.Target.Read();
        Destroy(camera.Target);
        Destroy(_World);
        Owner.Active = false;
    }
}
