namespace DEZidaz;

/// <summary>Colours that go together.</summary>
[SceneRecord]
public class Complexion
{
    public Color _Skin, _Hair, _Eyes;
}
