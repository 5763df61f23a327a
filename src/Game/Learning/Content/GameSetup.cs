namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Configuration of a game in the curriculum.</summary>
public class GameSetup
{
    public string? ProductMapId;
    public List<GameSetupSkill>? Skills;
    public int GameContentId;
    public string? FamilyReferenceId;
    public string? GameContentName;
    public string? GameContentDescription;
    public GameContentType ContentType;
    public string? Icon;
    public string? Subject;
    public string? GameName;
    public string? ActivityType;
    public int QuestionsPerRound;
    public int? Rounds;
    public Actor? Actor;
    public int? PassingPercentage;
    public string? AnswerDisplayFormat;

    /// <summary>Number of correct answers that each question offers.</summary>
    public int? CorrectAnswer;

    /// <summary>Number of wrong answers that each question offers.</summary>
    public int? InCorrectAnswer;
    public int? CorrectPerRound;
    public InterventionAttributes? InterventionAttributes;
    public string? HelpVideoIcon;
    public string? HelpVideo;

    [JsonPropertyName("attributes")]
    public List<Attribute>? Attributes;
    public string? Locale;
}
