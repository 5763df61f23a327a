namespace Zidaz;

/// <summary>
/// Film that is rendered in real time instead of being played from a video file: a template with a timeline and a
/// camera. The sound is that of the timeline.
/// </summary>
internal sealed class RealTimeFilm : IDisposable
{
    /// <summary>File extension of addresses that refer to a template.</summary>
    public const string Extension = ".play";

    public const float Rate = 25;

    private readonly SceneObject mScene;

    private RealTimeFilm(SceneObject scene, TimelinePlayer timeline, Camera camera)
    {
        mScene = scene;
        Timeline = timeline;
        Picture = new CameraTexture(Screen.Width, Screen.Height) { Name = scene.Name };
        camera.Target = Picture;
        camera.IsMain = false;
    }

    public TimelinePlayer Timeline { get; }

    public CameraTexture Picture { get; }

    /// <summary>Returns null if the template doesn't exist, or has no timeline or camera.</summary>
    public static RealTimeFilm? Open(string address)
    {
        var name = Path.GetFileNameWithoutExtension(address);
        if (Library.Load<Template>(name) is not { } template || template == null)
            return null;
        var scene = template.Copy();
        if (scene.GetBelow<TimelinePlayer>() is { } timeline && scene.GetBelow<Camera>() is { } camera)
            return new RealTimeFilm(scene, timeline, camera);
        StageObject.Destroy(scene);
        return null;
    }

    public void Dispose()
    {
        StageObject.Destroy(mScene);
        StageObject.Destroy(Picture);
    }
}
