namespace Zidaz;

using System.Globalization;

/// <summary>
/// Nine-slice borders of sprites, read from the table "borders.tsv" beside the images: file name, left, bottom, right
/// and top in pixels, then pixels per unit.
/// </summary>
internal static class SpriteBorders
{
    public const string FileName = "borders.tsv";

    private const float DefaultPixelsPerUnit = 100;

    private static readonly Dictionary<AssetFile, Dictionary<string, (Vector4 Border, float PixelsPerUnit)>> Known = [];

    static SpriteBorders() => Stage.Resetting += Known.Clear;

    public static (Vector4 Border, float PixelsPerUnit) Of(AssetFile picture)
    {
        if (picture.Set.At(picture.Folder + FileName) is not { } file)
            return (default, DefaultPixelsPerUnit);
        if (!Known.TryGetValue(file, out var table))
            Known[file] = table = Read(file);
        return table.GetValueOrDefault(picture.Name + picture.Extension, (default, DefaultPixelsPerUnit));
    }

    private static Dictionary<string, (Vector4, float)> Read(AssetFile file)
    {
        var table = new Dictionary<string, (Vector4, float)>();
        var rows = Texts.Read(file.Read()).Split('\n');
        for (var i = 1; i < rows.Length; i++)
        {
            var cells = rows[i].TrimEnd('\r').Split('\t');
            if (cells.Length < 2)
                continue;
            var numbers = new float[5];
            numbers[4] = DefaultPixelsPerUnit;
            for (var cell = 1; cell < Math.Min(cells.Length, 6); cell++)
                if (
                    cells[cell].Length > 0
                    && !float.TryParse(cells[cell], CultureInfo.InvariantCulture, out numbers[cell - 1])
                )
                    throw new SceneFileException(file.Path, i + 1, $"\"{cells[cell]}\" is not a number");
            table[cells[0]] = (new Vector4(numbers[0], numbers[1], numbers[2], numbers[3]), numbers[4]);
        }
        return table;
    }
}
