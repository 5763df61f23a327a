namespace DEZidaz;

/// <summary>A screen on which children paint.</summary>
public interface IArtStudio
{
    /// <summary>Points of a line that the brush leaves out after each one that it stamps.</summary>
    int _SkipDraws { get; set; }
}
