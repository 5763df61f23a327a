/*
 * Short forms for reflection, title case and reading a file as a stream, plus a helper that cuts
 * marked text out of a string. The methods keep no state and don't depend on each other.
 */
namespace DEZidaz;

using System.Globalization;
using System.Reflection;

/// <summary>Extension methods for strings and reflection.</summary>
public static class MissingFunctionExt
{
    public static MethodInfo? GetMethodInfo(this Type type, string name, BindingFlags flags) =>
        type.GetMethod(name, flags);

    public static FieldInfo? GetFieldInfo(this Type type, string name, BindingFlags flags) =>
        type.GetField(name, flags);

    /// <summary>
    /// The call inside binds to the method of Type itself, since C# prefers instance methods to
    /// extensions; so it doesn't call itself. The same holds for GetConstructor.
    /// </summary>
    public static FieldInfo? GetField(this Type type, string name) => type.GetField(name);

    public static ConstructorInfo? GetConstructor(this Type type, Type[] arguments) => type.GetConstructor(arguments);

    public static FieldInfo[] GetFieldsInfo(this Type type, BindingFlags flags) => type.GetFields(flags);

    public static bool IsPrimitive(this Type type) => type.IsPrimitive;

    public static bool IsValueType(this Type type) => type.IsValueType;

    public static string ToTitleCased(this TextInfo textInfo, string text) =>
        CultureInfo.CurrentCulture.TextInfo.ToTitleCase(text);

    /// <summary>
    /// The string is the file's name, not its content. The bytes are read in full first, so large
    /// files take as much memory.
    /// </summary>
    public static Stream ToStream(this string fileName) => new MemoryStream(Files.ReadBytes(fileName));

    /// <summary>Returns the text between two markers, and the rest after it.</summary>
    public static string[] GetStringInBetween(
        string source,
        string begin,
        string end,
        bool includeBegin,
        bool includeEnd
    )
    {
        var first = source.IndexOf(begin, StringComparison.Ordinal);
        // Without the first marker, the text is empty and the whole source is returned as the
        // rest.
        if (first < 0)
            return ["", source];
        // For "a<b>c" with the markers "<" and ">", this leaves "b>c", and the result is "b" and
        // "c". With both markers included it is "<b>" and "c".
        var text = source[(includeBegin ? first : first + begin.Length)..];
        var last = text.IndexOf(end, StringComparison.Ordinal);
        // If the end marker is missing, both parts are empty. The rest starts behind the end
        // marker, whether or not the text includes it.
        return last < 0 ? ["", ""] : [text[..(includeEnd ? last + end.Length : last)], text[(last + end.Length)..]];
    }
}
