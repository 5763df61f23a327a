namespace ZVQMiniGames.Calendar;

/// <summary>Replies to answers in one mode, as names of the sequencer's entries. Each further mistake gets the next one.</summary>
[SceneRecord]
public class QAData
{
    public string m_CorrectAnswerVO = "";
    public List<string> m_WrongAttempVO = [];

    private int mWrongAttemptCount = -1;

    public string pCorrectAnswerVO => m_CorrectAnswerVO;

    /// <summary>Each reading returns the next reply; the last one repeats.</summary>
    public string pWrongAnswerVO
    {
        get
        {
            mWrongAttemptCount = Math.Min(mWrongAttemptCount + 1, m_WrongAttempVO.Count - 1);
            return m_WrongAttempVO.ElementAtOrDefault(mWrongAttemptCount) ?? "";
        }
    }

    public void Clear() => mWrongAttemptCount = -1;
}
