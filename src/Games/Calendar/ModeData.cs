namespace ZVQMiniGames.Calendar;

/// <summary>Voices of one mode: its introduction, and the replies to answers.</summary>
[SceneRecord]
public class ModeData
{
    public GameMode m_Mode;
    public List<string> m_IntroVO = [];
    public QAData m_QAData = new();

    private int mVOIndex;

    public GameMode pMode => m_Mode;
    public QAData pQAData => m_QAData;

    /// <summary>Each reading returns the next part of the introduction; empty after the last.</summary>
    public string pIntroVO => m_IntroVO.ElementAtOrDefault(mVOIndex++) ?? "";
}
