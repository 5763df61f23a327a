namespace ZVQMiniGames.Sequence.Book;

/// <summary>The book stall: each book gets the sticker that belongs on it, in order.</summary>
public class GameManager : RowGame
{
    /// <summary>Said after the second wrong row.</summary>
    public SoundClip? m_CluePrompt;

    private int mMistakes;

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        mMistakes = 0;
        base.OnQuestionLoaded(inQuestion);
    }

    protected override void React(bool isCorrect)
    {
        if (!isCorrect && ++mMistakes == 2) SoundChannel.Play(m_CluePrompt, Speech.Pool, 0, false, null);
    }
}
