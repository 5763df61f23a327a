namespace DEZidaz;

/// <summary>Color scheme of a figure: colors of skin, hair and eyes that go together.</summary>
[SceneRecord]
public class Complexion
{
    public Color _Skin;
    public Color _Hair;
    public Color _Eyes;
}
