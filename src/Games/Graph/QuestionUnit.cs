namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Question of the bar chart: a thing to count, or something about the bars.</summary>
public class QuestionUnit : Base
{
    public Texture? _Image;
    public string _Text = "";
    public SoundClip? _Prompt;

    /// <summary>Only the first counts, except when the bars are put in order.</summary>
    public List<AnswerUnit> _Answer = [];

    public static QuestionUnit From(Question question) =>
        new()
        {
            pData = question,
            // Prefer the picture of the answer, which shows a single thing. The question's own shows all that are to be counted.
            _Image =
                question.Answers?.FirstOrDefault().GetPicture() is var picture && picture != null
                    ? picture
                    : question.GetPicture(),
            _Text = question.GetText(),
            _Prompt = question.FindPart(AssetType.Sound)?.pVO,
            _Answer = (question.Answers ?? []).ConvertAll(answer => new AnswerUnit
            {
                pData = answer,
                _Value = int.TryParse(answer.Attributes?.FirstOrDefault()?.Value, out var value) ? value : 0,
            }),
        };
}
