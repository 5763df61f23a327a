namespace DEZidaz;

/// <summary>Colour scheme of a figure: colours of skin, hair and eyes that go together.</summary>
[SceneRecord]
public class Complexion
{
    public Color _Skin;
    public Color _Hair;
    public Color _Eyes;
}
