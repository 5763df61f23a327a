namespace ZVQMiniGames.Sequence.NameMatch;

/// <summary>A block with a letter of the name.</summary>
public class Letter
{
    public required SceneObject _Object;

    /// <summary>Where it lies and comes back to.</summary>
    public Vector3 _Position;

    /// <summary>In the name.</summary>
    public int _Index;
    public char _Value;
    public Collider? _Collider;
    public Renderer? _BlockRenderer;
    public TextMesh? _LetterRenderer;

    public string pName => _Object.Name;
}
