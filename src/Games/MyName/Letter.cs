namespace ZVQMiniGames.Sequence.NameMatch;

/// <summary>A letter of the name: a block, or the place for one.</summary>
public class Letter
{
    public required SceneObject _Object;

    /// <summary>Home position, to which a block returns after a wrong drop.</summary>
    public Vector3 _Position;

    /// <summary>Index in the name.</summary>
    public int _Index;
    public char _Value;
    public Collider? _Collider;
    public Renderer? _BlockRenderer;
    public TextMesh? _LetterRenderer;

    public string pName => _Object.Name;
}
