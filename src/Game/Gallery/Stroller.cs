namespace DEZidaz.Gallery;

/// <summary>
/// Character in the gallery: debug scenes for checking the renderer with different lights, and with all shaders and effects. It walks along
/// a closed path of markers, or stands and plays one animation clip after another.
/// </summary>
public sealed class Stroller : Component
{
    /// <summary>Parent of the markers along its path; without one, it stays where it is.</summary>
    public SceneObject? _Path;

    /// <summary>Speed in meters per second.</summary>
    public float _Speed = .9f;

    /// <summary>Index of the marker at which it starts.</summary>
    public int _First;

    /// <summary>Animation clips that are played in turn; by default all that the character has.</summary>
    public string[] _Clips = [];

    public float _SecondsForEach = 2.5f;

    /// <summary>Colors of a pet's coat, belly and marks.</summary>
    public Color[] _Colors = [];

    private static readonly string[] ColorNames = ["_PrimaryColor", "_SecondaryColor", "_TertiaryColor"];

    private ClipPlayer? mPlayer;
    private int mClip = -1;
    private int mNext;
    private double mUntil;

    protected override void Start()
    {
        base.Start();
        mPlayer = Owner.GetBelow<ClipPlayer>();
        if (_Clips.Length == 0 && mPlayer != null)
            _Clips = [.. mPlayer.Clips.Select(clip => clip.Name)];
        foreach (var renderer in Owner.GetAllBelow<SkinnedRenderer>())
            for (var i = 0; i < _Colors.Length; i++)
                renderer.Material!.Set(ColorNames[i], _Colors[i]);
        if (_Path == null)
            return;
        Transform.Position = _Path.GetChild(_First % _Path.ChildCount).Transform.Position;
        mNext = _First + 1;
    }

    protected override void Update()
    {
        base.Update();
        if (mPlayer != null && _Clips.Length > 0 && Clock.Game >= mUntil)
        {
            mUntil = Clock.Game + _SecondsForEach;
            mClip = (mClip + 1) % _Clips.Length;
            mPlayer.CrossFade(_Clips[mClip]);
        }
        if (_Path == null)
            return;
        var goal = _Path.GetChild(mNext % _Path.ChildCount).Transform.Position;
        Transform.Rotation = Maths.TurnTowards(
            Transform.Rotation,
            Maths.Look((goal - Transform.Position) with { Y = 0 }),
            4
        );
        Transform.Position = Maths.MoveTowards(Transform.Position, goal, _Speed * Clock.Delta);
        if (Transform.Position == goal)
            mNext++;
    }
}
