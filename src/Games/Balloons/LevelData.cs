namespace ZVQMiniGames.Recognition.Letters;

[SceneRecord]
public class LevelData
{
    /// <summary>Balloons that have to burst before the child may go on.</summary>
    public int _MinimumImagesToClick = 1;

    /// <summary>Carried along: the questions say how many there are.</summary>
    public int _MinimumImagesToShow;
    public int _MaximumImagesToShow;
}
