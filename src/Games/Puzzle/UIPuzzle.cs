namespace ZVQMiniGames.Puzzle;

/// <summary>The board: a picture with a place for each piece.</summary>
public class UIPuzzle : UI
{
    public UIWidget _ContainerBkg { get; private set; } = null!;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _ContainerBkg = FindWidget("ContainerBkg")!;
    }

    public void Show(PuzzleData puzzle) => _ContainerBkg.Show(puzzle);
}
