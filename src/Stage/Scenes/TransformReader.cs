namespace Zidaz;

using System.Xml.Linq;

/// <summary>
/// Parses the shorthand attributes for positions: "at", "turn" and "scale" for all objects, "anchor", "size", "margin"
/// and "pivot" for rectangles on a canvas.
/// </summary>
internal static class TransformReader
{
    private static readonly string[] RectAttributes = ["anchor", "size", "margin", "pivot"];

    public static readonly string[] Attributes = ["at", "turn", "scale", .. RectAttributes];

    public static bool WantsRect(XElement element) =>
        Array.Exists(RectAttributes, name => element.Attribute(name) != null);

    public static void Read(SceneObject o, XElement element)
    {
        if (element.Attribute("scale") is { } scale)
            o.Transform.LocalScale = (Vector3)ValueReader.Read(scale.Value, typeof(Vector3));
        // A single number rotates a rectangle in its plane, and any other object about the vertical axis.
        if (element.Attribute("turn") is { } turn)
            o.Transform.LocalEuler =
                turn.Value.Contains(',') ? (Vector3)ValueReader.Read(turn.Value, typeof(Vector3))
                : o.Rect is null ? new Vector3(0, ValueReader.Number(turn.Value), 0)
                : new Vector3(0, 0, ValueReader.Number(turn.Value));
        if (o.Rect is { } rect)
            ReadRect(rect, element);
        else if (WantsRect(element))
            throw new FormatException($"{o.Name} isn't a rectangle: it has at, turn and scale");
        else if (element.Attribute("at") is { } at)
            o.Transform.LocalPosition = (Vector3)ValueReader.Read(at.Value, typeof(Vector3));
    }

    private static void ReadRect(RectTransform rect, XElement element)
    {
        // The position is measured between corresponding points: for "top left", between the upper left corners.
        var size = rect.SizeDelta;
        var at = rect.AnchoredPosition - Shift(rect, size);
        if (element.Attribute("anchor") is { } anchor)
        {
            (rect.AnchorMin, rect.AnchorMax) = ReadAnchor(anchor.Value);
            for (var axis = 0; axis < 2; axis++)
                if (Stretches(rect, axis))
                    size[axis] = 0;
        }
        if (element.Attribute("pivot") is { } pivot)
            rect.Pivot = ReadPoint(pivot.Value);
        if (element.Attribute("size") is { } stated)
            size = ReadSize(rect, size, stated.Value);
        if (element.Attribute("at") is { } place)
        {
            var parts =
                place.Value.Split(',').Length == 3
                    ? ValueReader.Numbers(place.Value, 3)
                    : ValueReader.Numbers(place.Value, 2);
            at = new Vector2(parts[0], parts[1]);
            if (parts.Length == 3)
                rect.Z = parts[2];
        }
        if (element.Attribute("margin") is { } margin)
        {
            var edges = ValueReader.Numbers(margin.Value, 4);
            for (var axis = 0; axis < 2; axis++)
            {
                if (!Stretches(rect, axis))
                    continue;
                size[axis] = -edges[axis] - edges[axis + 2];
                at[axis] = (edges[axis] - edges[axis + 2]) / 2;
            }
        }
        rect.SizeDelta = size;
        rect.AnchoredPosition = at + Shift(rect, size);
    }

    /// <summary>Offset from the anchored point of the rectangle to its pivot.</summary>
    private static Vector2 Shift(RectTransform rect, Vector2 size) =>
        (rect.Pivot - (rect.AnchorMin + rect.AnchorMax) / 2) * size;

    private static bool Stretches(RectTransform rect, int axis) => rect.AnchorMin[axis] != rect.AnchorMax[axis];

    /// <summary>A single number is the size across the stretched direction, or both sides of a square.</summary>
    private static Vector2 ReadSize(RectTransform rect, Vector2 size, string text)
    {
        var numbers = ValueReader.Numbers(text, 2);
        var single = !text.Contains(',') && Stretches(rect, 0) != Stretches(rect, 1);
        for (var axis = 0; axis < 2; axis++)
            if (!single || !Stretches(rect, axis))
                size[axis] = numbers[axis];
        return size;
    }

    private static (Vector2 Min, Vector2 Max) ReadAnchor(string text)
    {
        if (text.Contains(','))
        {
            var numbers = text.Split(',').Length == 2 ? ValueReader.Numbers(text, 2) : ValueReader.Numbers(text, 4);
            return (new Vector2(numbers[0], numbers[1]), new Vector2(numbers[^2], numbers[^1]));
        }
        var stretched = false;
        float? across = null;
        float? upwards = null;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "stretch")
                stretched = true;
            else if (!ReadWord(word, ref across, ref upwards))
                throw Wrong(text);
        }
        var (min, max) = stretched ? (0f, 1f) : (.5f, .5f);
        return (new Vector2(across ?? min, upwards ?? min), new Vector2(across ?? max, upwards ?? max));
    }

    private static Vector2 ReadPoint(string text)
    {
        if (text.Contains(','))
            return (Vector2)ValueReader.Read(text, typeof(Vector2));
        float? across = null;
        float? upwards = null;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (!ReadWord(word, ref across, ref upwards))
                throw Wrong(text);
        return new Vector2(across ?? .5f, upwards ?? .5f);
    }

    private static bool ReadWord(string word, ref float? across, ref float? upwards)
    {
        switch (word)
        {
            case "left":
                across = 0;
                break;
            case "center":
                across = .5f;
                break;
            case "right":
                across = 1;
                break;
            case "bottom":
                upwards = 0;
                break;
            case "middle":
                upwards = .5f;
                break;
            case "top":
                upwards = 1;
                break;
            default:
                return false;
        }
        return true;
    }

    private static FormatException Wrong(string text) =>
        new(
            $"\"{text}\" isn't an anchor: use left, center, right, top, middle, bottom and stretch, or fractions such as 0.5,1"
        );
}
