namespace ZVQMiniGames.Puzzle;

/// <summary>Buttons around the puzzles that are played while an egg hatches. Each tap sends a message to the current puzzle.</summary>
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
