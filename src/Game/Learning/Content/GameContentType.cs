namespace DEZidaz.Content;

/// <summary>Kinds of activity that a game offers.</summary>
public enum GameContentType
{
    Storybook,
    List,
    Color,
    ColorBy,
    Jigsaw,
    Traditional,
    Tracing,
    Sequencing,
    Specific,
    ShapePuzzle,
    Dots,
    Expression,
    Compare,
    Frachine,
    Quantification,
    Video,
}
