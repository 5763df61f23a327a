namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>The child's answers to one question.</summary>
public class UserQuestionAnswer
{
    public string? NotepadContent;
    public string? ScratchpadUrl;

    [JsonPropertyName("QuestionId")]
    public string? QuestionID;
    public List<Attempt> AnswerAttempts = [];
}
