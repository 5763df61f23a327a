namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>Names of the voice lines that follow an answer. Each mistake gets the next line, all later ones the last.</summary>
[SceneRecord]
public class QAData
{
    public string m_CorrectAnswerVO = "";
    public string[] m_WrongAttempVO = [];

    private int mWrongAttemptCount = -1;

    public string pCorrectAnswerVO => m_CorrectAnswerVO;

    /// <summary>Each reading counts one more mistake.</summary>
    public string pWrongAnswerVO =>
        m_WrongAttempVO.Length == 0 ? "" : m_WrongAttempVO[Math.Min(++mWrongAttemptCount, m_WrongAttempVO.Length - 1)];

    public void Clear() => mWrongAttemptCount = -1;
}
