namespace DEZidaz;

/// <summary>A book of the shelf.</summary>
[SceneRecord]
public class StorybookData
{
    private string m_DisplayName = "";

    /// <summary>The skill that the book belongs to; the child's lessons know its game.</summary>
    private string m_ID = "";

    /// <summary>Addresses below the lessons' media.</summary>
    private string m_IconPath = "";
    private string m_VO = "";

    public string pDisplayName => m_DisplayName;
    public string pID => m_ID;
    public string pIconPath => m_IconPath;
    public string pVOPath => m_VO;
}
