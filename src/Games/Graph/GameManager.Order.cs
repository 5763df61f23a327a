namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>The last mode: the child taps the bars in order, from the lowest to the highest.</summary>
public partial class GameManager
{
    public SoundClip _OrderVO;

    /// <summary>The game's own question about the order. Null if the curriculum has one for this mode.</summary>
    private Question? mOrder;

    /// <summary>Number of bars that have been tapped in the right order.</summary>
    private int mOrdered;

    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase)
    {
        base.LoadPromptVO(inParts, inIncludeBase);
        if (mQuestion == mOrder)
            mPromptVos = [_OrderVO];
    }

    /// <summary>The question about the order is the game's own, so it isn't reported.</summary>
    public override void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone)
    {
        if (inQuestion != mOrder)
            base.SetAnswer(inQuestion, inAnswerID, inAnswerInput, inAttemptDone);
        else if (inAnswerID is { Length: > 0 })
            ForgetMistakes();
    }

    protected override bool IsRight(Answer answer) =>
        m_TallyChart.pCurrentMode == GameMode.Sequencing
            ? answer == mQuestion!.Answers![mOrdered]
            : base.IsRight(answer);

    protected override bool IsLast(Answer answer) =>
        m_TallyChart.pCurrentMode != GameMode.Sequencing || mOrdered == mQuestion!.Answers!.Count - 1;

    private void AddOrder(List<DEZidaz.Content.Round> rounds)
    {
        if (rounds is not [var bars, _])
            return;
        var sorted = bars.Questions!.Select(
                (question, bar) => (Count: QuestionUnit.From(question)._Answer[0]._Value, Bar: $"{bar + 1}")
            )
            .OrderBy(row => row.Count);
        mOrder = new Question
        {
            Id = "order",
            Answers =
            [
                .. sorted.Select(row => new Answer
                {
                    Id = "order-" + row.Bar,
                    IsCorrectAnswer = true,
                    Attributes = [new() { Key = "Value", Value = row.Bar }],
                }),
            ],
        };
        rounds.Add(new DEZidaz.Content.Round { Questions = [mOrder] });
    }

    private void OnBarChosen(int number)
    {
        var isNext = m_TallyChart.GetCurrentQuestion()!._Answer[mOrdered]._Value == number;
        var isLast = mOrdered == mQuestion!.Answers!.Count - 1;
        if (!Take(mQuestion.Answers.Find(answer => answer.Attributes![0].Value == $"{number}")!))
            return;
        if (!isNext)
        {
            m_UITallyChart.ShowChosen(false);
            return;
        }
        var height = m_UITallyChart.Mark(number);
        if (isLast)
        {
            m_UITallyChart.SetUINonInteractive(true);
            return;
        }
        mOrdered++;
        Speech.Say(Library.Load<SoundClip>($"number-{height}"));
    }
}
