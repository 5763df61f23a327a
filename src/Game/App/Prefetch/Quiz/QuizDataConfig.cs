namespace DEZidaz;

/// <summary>What the game adds to the questions about a child: voices, pictures and models.</summary>
public class QuizDataConfig : SettingsAsset
{
    public QuestionData[] _QuestionData = [];
    public AnswerData[] _AnswerData = [];

    public QuestionData? GetQuestionData(int questionID) => Array.Find(_QuestionData, entry => entry._ID == questionID);

    public AnswerData? GetAnswerData(int answerID) => Array.Find(_AnswerData, entry => entry._ID == answerID);

    [SceneRecord]
    public class QuestionData
    {
        public int _ID;
        public SoundClip? _VO;
    }

    [SceneRecord]
    public class AnswerData
    {
        public int _ID;

        /// <summary>Archive and asset: "RS_DATA/words/cat".</summary>
        public string _ImageURL = "";
        public string _TemplateURL = "";
        public SoundClip? _VO;
    }
}
