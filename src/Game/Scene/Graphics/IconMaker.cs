namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>
/// Developer tool that makes icons: on the camera of a work scene, it photographs one object after another and saves each picture as a PNG
/// file in the data folder. The scene "GalleryIcons" has one.
/// </summary>
public class IconMaker : Component
{
    private static readonly Vector3 Aside = new(-1000);
    private static readonly Vector3 FarAside = new(-10000);
    private static readonly Rect ButtonPlace = new(0, 0, 500, 50);

    public int _IconWidth = 128;
    public int _IconHeight = 128;

    /// <summary>Where each object stands for its picture.</summary>
    public Transform? _Marker;
    public KeyCode _Key = KeyCode.Space;

    /// <summary>Folder for the pictures, below the data folder.</summary>
    public string _ExportIconPath = "/zzCommon/IconMaker/Exported Icons";

    /// <summary>Objects to photograph, from the scene or from templates.</summary>
    public List<SceneObject> _Targets;

    /// <summary>Prefix of the file names with <see cref="_UseDate"/>, followed by the time.</summary>
    public string _IconName = "Icon";
    public bool _UseDate;

    /// <summary>Moves the camera so that the object fills the picture.</summary>
    public bool _AutoPosition = true;
    public bool _AutoRotate;
    public bool _UseRenderer = true;
    public bool _UseCollider;

    /// <summary>Opacity of the pictures with <see cref="_UseAlphaTweak"/>.</summary>
    public float _Alpha = .8f;
    public bool _UseAlphaTweak;

    private CameraTexture mTargetTexture = null!;
    private Material mMaterial = null!;
    private bool mProcessing;
    private float? mTimeScale;

    /// <summary>Copies the objects that are missing from the scene into it before a run.</summary>
    public void PreProcess()
    {
        for (var i = 0; i < _Targets.Count; i++)
            if (Stage.Find(_Targets[i].Name) == null)
                _Targets[i] = CopyOf(_Targets[i], FarAside, _Marker!.Rotation);
    }

    protected override void Start()
    {
        base.Start();
        mTargetTexture = new CameraTexture(_IconWidth, _IconHeight);
        mMaterial = new Material(Shader.Find("IconMaker/Alpha")!);
    }

    protected override void Update()
    {
        if (mProcessing)
        {
            DeveloperView.Label("TakeShot", ButtonPlace);
            return;
        }
        var isAsked = DeveloperView.Button("TakeShot", ButtonPlace);
        if (isAsked)
            Log.Info("@@ TakeScreenShot @@");
        if (isAsked || Inputs.IsPressed(_Key))
            StartRoutine(TakeShots());
    }

    protected override void OnCameraDrawn(Camera camera)
    {
        if (!_UseAlphaTweak)
            return;
        mMaterial.Set("_Alpha", _Alpha);
        camera.Cover(mMaterial);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Thaw();
        mProcessing = false;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (mTargetTexture != null)
            DestroyNow(mTargetTexture);
    }

    private IEnumerator TakeShots()
    {
        mProcessing = true;
        for (var i = 0; i < _Targets.Count; i++)
        {
            if (Stage.Find(_Targets[i].Name) == null)
            {
                Log.Warn("============= Object not in scene : " + _Targets[i].Name);
                _Targets[i] =
                    _Marker == null
                        ? CopyOf(_Targets[i], Aside, Quaternion.Identity)
                        : CopyOf(_Targets[i], _Marker.Position, _Marker.Rotation);
                yield return Wait.Seconds(.1f);
            }
            yield return Wait.Seconds(.1f);
            var thing = _Targets[i];
            if (_Marker != null)
            {
                thing.Transform.LocalPosition = _Marker.Position;
                thing.Transform.LocalRotation = _Marker.Rotation;
            }
            yield return Wait.Seconds(1);
            if (_AutoPosition && Camera.Main is { } view)
                Frame(thing, view);
            yield return Wait.Seconds(.5f);

            // Stops the game time, so that nothing moves in the picture.
            mTimeScale = Clock.Scale;
            Clock.Scale = 0;
            yield return null;
            if ((Camera.Main ?? Stage.FindFirst<Camera>()) is not { } camera)
            {
                Log.Info("No camera found for screenshot.");
                Thaw();
                continue;
            }
            Log.Info("TakeScreenShot " + thing.Name);
            Take(
                camera,
                _UseDate
                    ? _IconName + DateTimeOffset.Now.ToString("dd-MM-yyyy_HH-mm-ss", CultureInfo.InvariantCulture)
                    : thing.Name
            );
            yield return null;
            Thaw();
            thing.Transform.LocalPosition = Aside;
            yield return null;
        }
        mProcessing = false;
        Log.Warn("@@@@@@@ TakeScreenShot :: Done @@@@@@@@@@@");
    }

    private static SceneObject CopyOf(SceneObject original, Vector3 place, Quaternion turn)
    {
        var copy = original.Copy();
        copy.Name = original.Name;
        copy.Transform.Position = place;
        copy.Transform.Rotation = turn;
        return copy;
    }

    private void Frame(SceneObject thing, Camera view)
    {
        var box = new Bounds(thing.Transform.LocalPosition, Vector3.Zero);
        if (_UseRenderer)
            foreach (var part in thing.GetAllBelow<Renderer>())
                box = box.Including(part.WorldBox);
        if (_UseCollider)
            foreach (var part in thing.GetAllBelow<Collider>())
                box = box.Including(part.WorldBox);
        var diagonal = box.Size.Length();
        view.Transform.Position = box.Center - view.Transform.Forward * diagonal;
        if (view.IsOrthographic)
            view.HalfHeight = diagonal / 2;
        if (!_AutoRotate)
            return;
        Log.Warn(" @@ Loook AT ");
        view.Transform.LookAt(box.Center);
    }

    private void Take(Camera view, string name)
    {
        var target = view.Target;
        var clear = view.Clear;
        var background = view.Background;
        view.Target = mTargetTexture;
        view.Clear = CameraClear.Color;
        view.Background = Color.White;
        view.Draw();
        view.Target = target;
        view.Clear = clear;
        view.Background = background;
        var picture = mTargetTexture.Read();
        Files.Write($"/data{_ExportIconPath}/{name}.png", picture.EncodePng());
        DestroyNow(picture);
    }

    private void Thaw()
    {
        if (mTimeScale is { } scale)
            Clock.Scale = scale;
        mTimeScale = null;
    }
}
