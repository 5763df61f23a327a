namespace ZVQMiniGames;

/// <summary>Card that shows a question or an answer: its picture, or its text if there is none.</summary>
public class AnswerCard : UIButton
{
    public Answer? pAnswer => pData as Answer;

    public void Show(Base? content)
    {
        pData = content;
        content.ShowOn(this);
    }
}
