namespace ZVQMiniGames.Calendar;

/// <summary>What is said in one mode.</summary>
[SceneRecord]
public class ModeData
{
    public GameMode m_Mode;
    public List<string> m_IntroVO = [];
    public QAData m_QAData = new();

    private int mVOIndex;

    public GameMode pMode => m_Mode;
    public QAData pQAData => m_QAData;

    /// <summary>The next part of the introduction with each reading; empty after the last.</summary>
    public string pIntroVO => m_IntroVO.ElementAtOrDefault(mVOIndex++) ?? "";
}
