namespace ZVQMiniGames.Sequence.BoardGame;

/// <summary>What follows an answer, by the names of the game's voices. Each mistake is answered by the next, all later ones by the last.</summary>
[SceneRecord]
public class QAData
{
    public string m_CorrectAnswerVO = "";
    public string[] m_WrongAttempVO = [];

    private int mWrongAttemptCount = -1;

    public string pCorrectAnswerVO => m_CorrectAnswerVO;

    /// <summary>Counts one more mistake whenever it is read.</summary>
    public string pWrongAnswerVO =>
        m_WrongAttempVO.Length == 0 ? "" : m_WrongAttempVO[Math.Min(++mWrongAttemptCount, m_WrongAttempVO.Length - 1)];

    public void Clear() => mWrongAttemptCount = -1;
}
