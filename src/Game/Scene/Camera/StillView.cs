namespace DEZidaz;

/// <summary>
/// Draws a world once and shows the picture from then on. The world itself is gone, so that a slow machine has its time for what moves
/// in front of it.
/// </summary>
[Needs(typeof(Camera))]
public class StillView : Component
{
    public RawImage _Wall;
    public SceneObject _World;

    /// <summary>Pixels; more than a screen's units, for large windows.</summary>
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
