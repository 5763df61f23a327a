namespace ZVQMiniGames.MultipleChoice.CorkBoard;

using System.Collections;

/// <summary>Questions with four answers each, on a board of cork. After the last try the right card shows itself.</summary>
public class GameManager : QuestionGame
{
    public UIMain _UIMain;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => _UIMain.FindCard(isRight) is { } card ? (card.Owner, null) : null;

    protected override void Start()
    {
        base.Start();
        _UIMain.pOnAnswerSelected = Take;
    }

    protected override IEnumerator Ask(Question question)
    {
        _UIMain.DisplayQuestion(question);
        yield return Answered();
        yield return _UIMain.Keep();
    }
}
