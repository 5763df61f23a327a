namespace DEZidaz;

using System.Text.Json;

/// <summary>The values of one component in a layout.</summary>
public abstract class UIComponent
{
    public const string CanvasCompName = "Canvas";
    public const string CanvasScalerCompName = "CanvasScaler";
    public const string GridLayoutGroupCompName = "GridLayoutGroup";
    public const string RectTransformCompName = "RectTransform";
    public const string TextCompName = "Text";

    public string Type = "";

    /// <summary>Null for a kind that layouts don't know, and for a faulty text.</summary>
    public static UIComponent? Parse(string text)
    {
        try
        {
            using var record = JsonDocument.Parse(text);
            return record.RootElement.GetProperty(nameof(Type)).GetString() switch
            {
                CanvasCompName => record.Deserialize<CanvasComp>(UILayout.Json),
                CanvasScalerCompName => record.Deserialize<CanvasScalerComp>(UILayout.Json),
                GridLayoutGroupCompName => record.Deserialize<GridLayoutGroupComp>(UILayout.Json),
                RectTransformCompName => record.Deserialize<RectTransformComp>(UILayout.Json),
                TextCompName => record.Deserialize<TextComp>(UILayout.Json),
                _ => null,
            };
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Log.Warn("A layout holds a faulty component: " + e.Message);
            return null;
        }
    }

    public static UIComponent? Of(Component component) =>
        component switch
        {
            Canvas canvas => new CanvasComp(canvas),
            CanvasScaler scaler => new CanvasScalerComp(scaler),
            GridLayout grid => new GridLayoutGroupComp(grid),
            RectTransform rect => new RectTransformComp(rect),
            Text text => new TextComp(text),
            _ => null,
        };

    /// <summary>Does nothing on an object without such a component.</summary>
    public abstract void ApplyTo(SceneObject target);

    /// <summary>Whether both say the same.</summary>
    public bool Matches(UIComponent? other) =>
        other != null && other.GetType() == GetType() && other.ToJson() == ToJson();

    public string ToJson() => JsonSerializer.Serialize(this, GetType(), UILayout.Json);
}
