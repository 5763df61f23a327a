namespace DEZidaz.AI;

/// <summary>The senses that can perceive a stimulus.</summary>
public enum AIStimulus
{
    VISUAL,
    AUDITORY,
    REACTIONARY,

    /// <summary>Number of values, for array sizes.</summary>
    NUMBERSTIMULUS,
}
