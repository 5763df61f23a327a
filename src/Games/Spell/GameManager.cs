namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Spell: the hopper munches the letters of a word in their order. A letter that stands twice may come from either tile.</summary>
public class GameManager : Chompel.Book.GameManager
{
    private readonly List<Answer> mLetters = [];

    internal string pNextLetter => mNumAnsweredCorrect < mLetters.Count ? mLetters[mNumAnsweredCorrect].GetText() : "";

    protected override void CountAnswers(Question question)
    {
        mLetters.Clear();
        mLetters.AddRange((question.Answers ?? []).Where(answer => answer.IsCorrectAnswer));
        mMinNoOfCorrectAnswers = mLetters.Count;
        mTotalNumberOfAnswers = question.Answers?.Count ?? 0;
    }

    protected override bool IsRight(AnswerTile tile) => tile.pIsCorrect && tile.pAnswer.GetText() == pNextLetter;

    protected override void ShowCollected(AnswerTile tile)
    {
        base.ShowCollected(tile);
        if (_UiHUD._UIMenu.pChildWidgets.ElementAtOrDefault(mNumAnsweredCorrect - 1) is { } card) card.pText = tile.pAnswer.GetText();
    }

    /// <summary>The word once more, now that it stands there.</summary>
    protected override Wait Praise() => Speech.Say([.. GetPromptVOs(mQuestion?.Parts), _CorrectVO._Clips[Chance.Range(0, _CorrectVO._Clips.Length)]]);
}
