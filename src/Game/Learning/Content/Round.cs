namespace DEZidaz.Content;

/// <summary>Group of questions that are played together.</summary>
public class Round
{
    public List<Question>? Questions;
}
