namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>The boards that the game can be played on.</summary>
public class GridSaveData : Component
{
    public List<GridSave> _GridSaves = [];
}
