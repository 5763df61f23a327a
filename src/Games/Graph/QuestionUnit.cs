namespace ZVQMiniGames.TallyChart.Graphing;

public class QuestionUnit : Base
{
    public Texture? _Image;
    public string _Text = "";
    public SoundClip? _Prompt;

    /// <summary>Only the first counts.</summary>
    public List<AnswerUnit> _Answer = [];

    public static QuestionUnit From(Question question) =>
        new()
        {
            pData = question,
            // The thing alone; the question's own picture shows all that are to be counted.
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
