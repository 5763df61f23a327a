namespace DEZidaz;

/// <summary>Settings with the voice-overs, pictures and models for the questions in a child's profile.</summary>
public class QuizDataConfig : SettingsAsset
{
    public QuestionData[] _QuestionData = [];
    public AnswerData[] _AnswerData = [];

    public QuestionData? GetQuestionData(int questionID) => Array.Find(_QuestionData, entry => entry._ID == questionID);

    public AnswerData? GetAnswerData(int answerID) => Array.Find(_AnswerData, entry => entry._ID == answerID);

    /// <summary>Voice-over for a question.</summary>
    [SceneRecord]
    public class QuestionData
    {
        public int _ID;
        public SoundClip? _VO;
    }

    /// <summary>Picture, model and voice-over for an answer.</summary>
    [SceneRecord]
    public class AnswerData
    {
        public int _ID;

        /// <summary>Path of the picture with its asset bundle, e.g. "RS_DATA/words/cat".</summary>
        public string _ImageURL = "";
        public string _TemplateURL = "";
        public SoundClip? _VO;
    }
}
