namespace ZVQMiniGames.Puzzle;

/// <summary>The buttons round the puzzles of the nest. They tell whoever plays.</summary>
public class UIHatchPuzzleHUD : UI
{
    private static readonly Dictionary<string, string> Messages = new()
    {
        ["BtnHint"] = "OnHint",
        ["BtnRestart"] = "OnStartOver",
        ["BtnHelp"] = "OnHelp",
        ["BtnBack"] = "OnExit",
    };

    public SceneObject? _MessageObject;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (_MessageObject != null && Messages.TryGetValue(widget.Name, out var message))
            _MessageObject.Send(message);
    }
}
