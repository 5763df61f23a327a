namespace ZVQMiniGames.TraceMode;

/// <summary>Holds letters, each in its middle.</summary>
public class UiTraceLetters : UI
{
    public override void AddWidget(UIWidget widget)
    {
        base.AddWidget(widget);
        widget.Transform.LocalPosition = Vector3.Zero;
    }
}
