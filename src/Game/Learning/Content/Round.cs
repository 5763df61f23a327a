namespace DEZidaz.Content;

/// <summary>Questions that are played together.</summary>
public class Round
{
    public List<Question>? Questions;
}
