namespace DEZidaz.Content;

/// <summary>When a game helps by itself; carried as it comes.</summary>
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
