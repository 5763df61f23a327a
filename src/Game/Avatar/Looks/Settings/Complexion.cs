namespace DEZidaz;

/// <summary>Colours that go together.</summary>
[SceneRecord]
public class Complexion
{
    public Color _Skin;
    public Color _Hair;
    public Color _Eyes;
}
