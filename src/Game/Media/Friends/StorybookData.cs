namespace DEZidaz;

/// <summary>Book on the friends' bookshelf.</summary>
[SceneRecord]
public class StorybookData
{
    private string m_DisplayName = "";

    /// <summary>ID of the skill that the book belongs to, by which its game is found among the child's lessons.</summary>
    private string m_ID = "";

    /// <summary>Path of the cover below the lessons' media.</summary>
    private string m_IconPath = "";

    /// <summary>Path of the voice-over below the lessons' media.</summary>
    private string m_VO = "";

    public string pDisplayName => m_DisplayName;
    public string pID => m_ID;
    public string pIconPath => m_IconPath;
    public string pVOPath => m_VO;
}
