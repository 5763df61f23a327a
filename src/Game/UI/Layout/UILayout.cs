namespace DEZidaz;

using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

/// <summary>
/// Layout of a screen in JSON: saved component values of its objects, which are identified by their paths. A layout captured from a screen
/// only holds the differences from a default layout.
/// </summary>
public class UILayout
{
    internal static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { NameVectorParts } },
    };

    public string LayoutName = "";
    public List<UISceneObject> SceneObjects = [];

    /// <summary>Layout with which the screen was compared when this one was captured. Not used when it is applied.</summary>
    public UILayout? DefaultLayoutReference;

    public UILayout() { }

    public UILayout(string layoutName, Transform uiTransform, UILayout? defaultLayout)
    {
        LayoutName = layoutName;
        DefaultLayoutReference = defaultLayout;
        Capture(uiTransform.Owner, "");
    }

    /// <summary>Parses a layout from JSON. Returns null if the text is invalid.</summary>
    public static UILayout? Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<UILayout>(text, Json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public string ToJson() => JsonSerializer.Serialize(this, Json);

    /// <summary>Applies the layout to a screen. Objects that don't exist are skipped.</summary>
    public void ApplyTo(SceneObject root)
    {
        foreach (var entry in SceneObjects)
        {
            var target = entry.Hierarchy.Length == 0 ? root : root.FindChild(entry.Hierarchy);
            if (target == null)
                Log.Warn($"The layout of {root.Name} names {entry.Hierarchy}, which isn't there");
            else
                foreach (var text in entry.ComponentsJson)
                    UIComponent.Parse(text)?.ApplyTo(target);
        }
    }

    // Vectors are saved as their components alone, in lower case: x, y, z and w.
    private static void NameVectorParts(JsonTypeInfo info)
    {
        if (info.Type.Namespace != typeof(Vector3).Namespace)
            return;
        for (var i = info.Properties.Count - 1; i >= 0; i--)
        {
            if (info.Properties[i].Name.Length == 1)
                info.Properties[i].Name = info.Properties[i].Name.ToLowerInvariant();
            else
                info.Properties.RemoveAt(i);
        }
    }

    private void Capture(SceneObject target, string path)
    {
        var known = DefaultLayoutReference
            ?.SceneObjects.Find(entry => entry.Hierarchy == path)
            ?.ComponentsJson.Select(UIComponent.Parse)
            .ToArray()
            ?? [];
        var entry = new UISceneObject { Name = target.Name, Hierarchy = path };
        foreach (var component in target.Components)
        {
            if (UIComponent.Of(component) is not { } record || Array.Exists(known, other => record.Matches(other)))
                continue;
            entry.ComponentsJson.Add(record.ToJson());
        }
        if (entry.ComponentsJson.Count > 0)
            SceneObjects.Add(entry);
        foreach (var child in target.Children)
            Capture(child, path.Length == 0 ? child.Name : $"{path}/{child.Name}");
    }
}
