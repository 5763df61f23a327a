namespace ZVQMiniGames.TraceMode;

/// <summary>Container that centers its letters.</summary>
public class UiTraceLetters : UI
{
    public override void AddWidget(UIWidget widget)
    {
        base.AddWidget(widget);
        widget.Transform.LocalPosition = Vector3.Zero;
    }
}
