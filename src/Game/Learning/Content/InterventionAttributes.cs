namespace DEZidaz.Content;

/// <summary>Settings for when a game offers help by itself. They are only passed through, not evaluated.</summary>
public class InterventionAttributes
{
    public int? InterventionAttempts;
    public int PlayInstructions;
    public bool InstructionIntervention;
    public int PlayQuestion;
    public bool QuestionIntervention;
    public int PlayHelp;
    public bool HelpIntervention;
}
