namespace ZVQMiniGames.TallyChart;

/// <summary>Questions of the curriculum, converted for the chart.</summary>
public partial class TallyChartGame
{
    /// <summary>A question about the chart, or one of its rows.</summary>
    [SceneRecord]
    public class QuestionUnit
    {
        public string ID = "";

        /// <summary>Icon of the row.</summary>
        public Texture? QuestionImg;
        public SoundClip? QuestionPrompt;
        public string QuestionText = "";
    }

    /// <summary>The answer to such a question.</summary>
    [SceneRecord]
    public class AnswerUnit
    {
        public string ID = "";

        /// <summary>Number of things; for a question about the chart, the number of the right row, from 1.</summary>
        public int CorrectAnswer;
        public SoundClip? AnswerPrompt;

        /// <summary>What is counted, such as "frog".</summary>
        public string Thing = "";
    }

    /// <summary>A question with its answer.</summary>
    [SceneRecord]
    public class QNAUnit
    {
        public QuestionUnit Question = new();
        public AnswerUnit Answer = new();

        public static QNAUnit From(Question question)
        {
            var answer = question.Answers?.FirstOrDefault();
            return new QNAUnit
            {
                Question = new QuestionUnit
                {
                    ID = question.Id ?? "",
                    // Prefer the picture of a single thing: the question's own may show all that are to be counted.
                    QuestionImg =
                        answer.GetPicture() is var picture && picture != null ? picture : question.GetPicture(),
                    QuestionPrompt = question.FindPart(AssetType.Sound)?.pVO,
                    QuestionText = question.GetText(),
                },
                Answer = new AnswerUnit
                {
                    ID = answer?.Id ?? "",
                    CorrectAnswer = int.TryParse(answer?.Attributes?.FirstOrDefault()?.Value, out var value)
                        ? value
                        : 0,
                    Thing = answer?.Name ?? "",
                },
            };
        }
    }

    /// <summary>All questions of one mode.</summary>
    [SceneRecord]
    public class RoundUnit
    {
        public List<QNAUnit> QNAUnits = [];
    }
}
