namespace ZVQMiniGames;

/// <summary>A card that shows a question or an answer: its picture, or else its text.</summary>
public class AnswerCard : UIButton
{
    public Answer? pAnswer => pData as Answer;

    public void Show(Base? content)
    {
        pData = content;
        content.ShowOn(this);
    }
}
