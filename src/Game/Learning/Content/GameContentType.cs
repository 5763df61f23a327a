namespace DEZidaz.Content;

/// <summary>What a game does with its content.</summary>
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
