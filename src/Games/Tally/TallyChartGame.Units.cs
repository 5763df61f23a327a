namespace ZVQMiniGames.TallyChart;

/// <summary>A question of the curriculum as the chart needs it.</summary>
public partial class TallyChartGame
{
    [SceneRecord]
    public class QuestionUnit
    {
        public string ID = "";

        /// <summary>The row's.</summary>
        public Texture? QuestionImg;
        public SoundClip? QuestionPrompt;
        public string QuestionText = "";
    }

    [SceneRecord]
    public class AnswerUnit
    {
        public string ID = "";

        /// <summary>How many there are; of a question about the chart, which row, counted from 1.</summary>
        public int CorrectAnswer;
        public SoundClip? AnswerPrompt;

        /// <summary>What is counted, such as "frog".</summary>
        public string Thing = "";
    }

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
                    // The thing alone; the question's own picture may show all that are to be counted.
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

    [SceneRecord]
    public class RoundUnit
    {
        public List<QNAUnit> QNAUnits = [];
    }
}
