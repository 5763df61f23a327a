namespace DEZidaz.AI;

public enum AIStimulus
{
    VISUAL,
    AUDITORY,
    REACTIONARY,

    /// <summary>How many there are.</summary>
    NUMBERSTIMULUS,
}
