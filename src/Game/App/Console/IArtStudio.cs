namespace DEZidaz;

/// <summary>Screen on which children paint.</summary>
public interface IArtStudio
{
    /// <summary>Number of points that the brush skips after each stamp along a line.</summary>
    int _SkipDraws { get; set; }
}
