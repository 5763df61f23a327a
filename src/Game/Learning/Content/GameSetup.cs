namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>How a game is set up.</summary>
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

    /// <summary>How many right answers each question offers.</summary>
    public int? CorrectAnswer;

    /// <summary>How many wrong answers each question offers.</summary>
    public int? InCorrectAnswer;
    public int? CorrectPerRound;
    public InterventionAttributes? InterventionAttributes;
    public string? HelpVideoIcon;
    public string? HelpVideo;

    [JsonPropertyName("attributes")]
    public List<Attribute>? Attributes;
    public string? Locale;
}
