namespace DEZidaz;

using System.Text.Json;

/// <summary>Base class for the saved values of a component in a UI layout.</summary>
public abstract class UIComponent
{
    public const string CanvasCompName = "Canvas";
    public const string CanvasScalerCompName = "CanvasScaler";
    public const string GridLayoutGroupCompName = "GridLayoutGroup";
    public const string RectTransformCompName = "RectTransform";
    public const string TextCompName = "Text";

    public string Type = "";

    /// <summary>Parses a component from JSON. Returns null if the type is unknown or the text is invalid.</summary>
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

    /// <summary>Applies the values to the matching component of an object. Does nothing if there is none.</summary>
    public abstract void ApplyTo(SceneObject target);

    /// <summary>True if both hold the same values.</summary>
    public bool Matches(UIComponent? other) =>
        other != null && other.GetType() == GetType() && other.ToJson() == ToJson();

    public string ToJson() => JsonSerializer.Serialize(this, GetType(), UILayout.Json);
}
