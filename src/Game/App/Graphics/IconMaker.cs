namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>Makes icons: photographs models one after the other before the camera of a work scene, into PNG files of the data folder.</summary>
public class IconMaker : Component
{
    private static readonly Vector3 Aside = new(-1000);

    public int _IconWidth = 128;
    public int _IconHeight = 128;

    /// <summary>Where each model stands.</summary>
    public Transform? _Marker;
    public KeyCode _Key = KeyCode.Space;
    public string _ExportIconPath = "Icons";
    public List<Template> _Targets;

    /// <summary>Stands before the time when files are named by that.</summary>
    public string _IconName = "Icon";
    public bool _UseDate;

    /// <summary>The model fills the picture.</summary>
    public bool _AutoPosition = true;
    public bool _AutoRotate;
    public bool _UseRenderer = true;
    public bool _UseCollider;

    private bool mProcessing;

    protected override void Update()
    {
        if (!mProcessing && (Inputs.IsPressed(_Key) || DeveloperView.Button("TakeShot"))) StartRoutine(TakeShots());
    }

    private IEnumerator TakeShots()
    {
        mProcessing = true;
        foreach (var target in _Targets)
        {
            var model = target.Copy();
            if (_Marker != null) (model.Transform.Position, model.Transform.Rotation) = (_Marker.Position, _Marker.Rotation);
            yield return Wait.Seconds(1);
            if (Camera.Main is { } view)
            {
                if (_AutoPosition) Frame(model, view);
                Take(view, _UseDate ? _IconName + ServerTime.pCurrentTime.ToString("dd-MM-yyyy_HH-mm-ss", CultureInfo.InvariantCulture) : model.Name);
            }
            else
            {
                Log.Warn("No camera found for screenshot.");
            }
            model.Transform.Position = Aside;
            Destroy(model);
            yield return null;
        }
        mProcessing = false;
    }

    private void Frame(SceneObject model, Camera view)
    {
        var box = new Bounds(model.Transform.Position, Vector3.Zero);
        if (_UseRenderer) foreach (var part in model.GetAllBelow<Renderer>()) box = box.Including(part.WorldBox);
        if (_UseCollider) foreach (var part in model.GetAllBelow<Collider>()) box = box.Including(part.WorldBox);
        var diagonal = box.Size.Length();
        view.Transform.Position = box.Center - view.Transform.Forward * diagonal;
        if (view.IsOrthographic) view.HalfHeight = diagonal / 2;
        if (_AutoRotate) view.Transform.LookAt(box.Center);
    }

    private void Take(Camera view, string name)
    {
        var (target, clear, background) = (view.Target, view.Clear, view.Background);
        var picture = new CameraTexture(_IconWidth, _IconHeight);
        (view.Target, view.Clear, view.Background) = (picture, CameraClear.Color, Color.White);
        view.Draw();
        Files.Write($"{_ExportIconPath}/{name}.png", picture.Read().EncodePng());
        (view.Target, view.Clear, view.Background) = (target, clear, background);
        DestroyNow(picture);
    }
}
