namespace Zidaz;

using System.Globalization;

/// <summary>Parses plain values (numbers, vectors, colors, enums, curves ...) from text.</summary>
internal static class ValueReader
{
    private static readonly Dictionary<string, Color> Colors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["clear"] = Color.Clear,
        ["grey"] = Color.Grey,
        ["red"] = Color.Red,
        ["green"] = Color.Green,
        ["blue"] = Color.Blue,
        ["yellow"] = Color.Yellow,
    };

    private static readonly Dictionary<Type, Func<string, object>> Readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(char)] = text => text.Length == 1 ? text[0] : throw Not(text, "one character"),
        [typeof(bool)] = text =>
            text switch
            {
                "true" => true,
                "false" => false,
                _ => throw Not(text, "true or false"),
            },
        [typeof(byte)] = text =>
            byte.TryParse(text, CultureInfo.InvariantCulture, out var n)
                ? n
                : throw Not(text, "a whole number from 0 to 255"),
        [typeof(short)] = text =>
            short.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : throw Not(text, "a whole number"),
        [typeof(int)] = text =>
            int.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : throw Not(text, "a whole number"),
        [typeof(uint)] = text =>
            uint.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : throw Not(text, "a whole number"),
        [typeof(long)] = text =>
            long.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : throw Not(text, "a whole number"),
        [typeof(float)] = text => Number(text),
        [typeof(double)] = text =>
            double.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : throw Not(text, "a number"),
        [typeof(Vector2)] = text => Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = text => ReadVector(text),
        [typeof(Vector4)] = text => Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = text => Maths.Turn(ReadVector(text)),
        [typeof(Color)] = text => ReadColor(text),
        [typeof(Color32)] = text => (Color32)ReadColor(text),
        [typeof(Rect)] = text => Numbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(Bounds)] = text =>
            Numbers(text, 6) is var n
                ? new Bounds(new Vector3(n[0], n[1], n[2]), new Vector3(n[3], n[4], n[5]))
                : default,
        [typeof(LayerMask)] = text => ReadLayers(text),
        [typeof(Curve)] = text => ReadCurve(text),
    };

    /// <summary>Parses a value. Throws a <see cref="FormatException"/> with a helpful message if the text is invalid.</summary>
    public static object Read(string text, Type type)
    {
        if (Readers.TryGetValue(type, out var reader))
            return reader(text);
        if (type.IsEnum)
            return ReadEnum(text, type);
        throw new FormatException($"{type.Name} can't be written as text");
    }

    /// <summary>Parses numbers separated by commas. A single number is used for all components.</summary>
    public static float[] Numbers(string text, int count)
    {
        var parts = text.Split(',');
        if (parts.Length != count && parts.Length != 1)
            throw Not(text, $"{count} numbers with commas between them");
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
            numbers[i] = Number(parts[parts.Length == 1 ? 0 : i]);
        return numbers;
    }

    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : throw Not(text, "a number");

    public static int ReadLayer(string text) =>
        Layers.Number(text) is >= 0 and var layer ? layer
        : int.TryParse(text, CultureInfo.InvariantCulture, out layer) && layer is >= 0 and < 32 ? layer
        : throw Not(text, "a layer");

    private static Vector3 ReadVector(string text) =>
        Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default;

    private static Color ReadColor(string text) =>
        Colors.TryGetValue(text, out var known) || Color.TryParse(text, out known)
            ? known
            : throw Not(text, "a colour such as #FFCC00 or white");

    /// <summary>Parses an enum value, ignoring spaces, hyphens and case.</summary>
    private static object ReadEnum(string text, Type type) =>
        Enum.TryParse(type, text.Replace(" ", "").Replace("-", ""), ignoreCase: true, out var value)
        && (Enum.IsDefined(type, value) || type.IsDefined(typeof(FlagsAttribute), false))
            ? value
            : throw Not(text, "one of " + string.Join(", ", Enum.GetNames(type)));

    private static LayerMask ReadLayers(string text)
    {
        if (text.Equals("everything", StringComparison.OrdinalIgnoreCase))
            return LayerMask.Everything;
        if (text.Equals("nothing", StringComparison.OrdinalIgnoreCase) || text.Length == 0)
            return LayerMask.Nothing;
        var bits = 0;
        foreach (var name in text.Split(','))
            bits |= 1 << ReadLayer(name.Trim());
        return new LayerMask(bits);
    }

    /// <summary>Parses an animation curve such as "0:0 0.5:1 1:0" (time:value of each key) and smooths it with automatic tangents.</summary>
    private static Curve ReadCurve(string text)
    {
        var keys = text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(key =>
                key.Split(':') is [var time, var value]
                    ? new Vector2(Number(time), Number(value))
                    : throw Not(text, "a curve such as 0:0 0.5:1 1:0")
            )
            .OrderBy(key => key.X)
            .ToArray();
        var curve = new Curve();
        for (var i = 0; i < keys.Length; i++)
        {
            var way = keys[Math.Min(i + 1, keys.Length - 1)] - keys[Math.Max(i - 1, 0)];
            // Extreme points get a flat tangent, so that the curve doesn't overshoot them.
            var turns = i > 0 && i < keys.Length - 1 && (keys[i].Y - keys[i - 1].Y) * (keys[i + 1].Y - keys[i].Y) <= 0;
            var slope = turns || way.X == 0 ? 0 : way.Y / way.X;
            curve.Keys.Add(new CurveKey(keys[i].X, keys[i].Y, slope, slope));
        }
        return curve;
    }

    private static FormatException Not(string text, string wanted) => new($"\"{text}\" is not {wanted}");
}
