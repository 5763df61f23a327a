namespace ZVQMiniGames.Recognition.Letters;

/// <summary>Numbers of balloons for one level.</summary>
[SceneRecord]
public class LevelData
{
    /// <summary>Balloons that have to burst before the child may go on.</summary>
    public int _MinimumImagesToClick = 1;

    /// <summary>Unused, as is the next one: the number of balloons depends on the question.</summary>
    public int _MinimumImagesToShow;
    public int _MaximumImagesToShow;
}
