/*
 * Turns a pet's looks into one line of key$value fields that each end in '*', and back. Write
 * leaves out absent values and the type 1, while Read first sets defaults and then overwrites them
 * field by field, so the two must change together. The overload with an out parameter makes a new
 * record and picks the format: a '$' in the first field means named fields, otherwise the position
 * of a field gives its meaning. Plain texts go in unescaped, so they must contain neither
 * separator.
 */
namespace DEZidaz.Pet;

using System.Globalization;
using System.Text;

/// <summary>
/// Text format for sending a pet's appearance to other players, as one line of fields. For example, "A$T*" stands for
/// the age "teen". The first field may hold a text of the sender.
/// </summary>
internal static class PetLine
{
    /// <summary>
    /// A color channel of 1 is sent as 99. Being a float, the constant also keeps the division in
    /// ReadColor from dropping the fraction.
    /// </summary>
    private const float ColorSteps = 99;

    public static string Write(RaisedPetData pet, string userdata)
    {
        var line = new StringBuilder();
        void Add(string key, string? value) => line.Append($"{key}${value}*");
        if (!string.IsNullOrEmpty(userdata))
            Add("U", userdata);
        // Read assumes type 1 if the field is missing.
        if (pet.PetTypeID != 1)
            Add("I", PetTexts.Write(pet.PetTypeID));
        if (!string.IsNullOrEmpty(pet.Geometry))
            Add("G", pet.Geometry);
        if (!string.IsNullOrEmpty(pet.Texture))
            Add("T", pet.Texture);
        if (pet.ImagePosition is { } slot)
            Add("IP", PetTexts.Write(slot));
        // The stage and the sleep flag are added whatever the record holds, so even a bare pet
        // yields a first field with a '$', by which the reader recognizes this format.
        Add("A", LetterOf(pet.pStage));
        Add("P", pet.pIsSleeping ? "T" : "F");
        if (pet.Colors is { Length: > 0 } colors)
            Add("C", string.Concat(colors.Select(Write)) + "E");
        // An empty array is still sent, as "S$E*", and clears the receiver's accessories; null
        // sends nothing and leaves them as they are.
        if (pet.Accessories is { } worn)
            Add("S", string.Concat(worn.Select(thing => $"{thing.Type}${thing.Geometry}${thing.Texture}$")) + "E");
        if (pet.pTextureGenerated)
            Add("TG", "True");
        return line.ToString();
    }

    /// <summary>Updates the record from a line, and returns the sender's text.</summary>
    public static string Read(RaisedPetData pet, string line)
    {
        // A field missing from the line must not keep its old value here. Colors, accessories,
        // image position and the two flags do keep theirs.
        pet.PetTypeID = 1;
        pet.pStage = RaisedPetStage.ADULT;
        pet.Geometry = "";
        pet.Texture = "";
        var userdata = "";
        foreach (var field in line.Split('*'))
        {
            // Skips the empty text after the last '*'. Past this check there are at least two
            // parts, so slicing from 1 is valid.
            if (field.Split('$') is not [var key, var value, ..] parts)
                continue;
            switch (key)
            {
                case "U":
                    userdata = value;
                    break;
                case "I":
                    pet.PetTypeID = PetTexts.ReadNumber(value, 1);
                    break;
                case "G":
                    pet.Geometry = value;
                    break;
                case "T":
                    pet.Texture = value;
                    break;
                case "IP":
                    pet.ImagePosition = PetTexts.ReadNumber(value);
                    break;
                case "A":
                    // The letter "N" gives null, so such a pet stays at the ADULT set above.
                    pet.pStage = StageOf(value) ?? pet.pStage;
                    break;
                case "P":
                    pet.pIsSleeping = value == "T";
                    break;
                case "C":
                    pet.Colors = ReadColors(parts.AsSpan(1));
                    break;
                case "S":
                    pet.Accessories = ReadAccessories(parts.Skip(1));
                    break;
                case "TG":
                    pet.pTextureGenerated = value.Equals("True", StringComparison.OrdinalIgnoreCase);
                    break;
            }
        }
        return userdata;
    }

    /// <summary>Also parses an older format without field names.</summary>
    public static RaisedPetData Read(string line, out string userdata)
    {
        var pet = new RaisedPetData();
        var parts = line.Split('*');
        if (parts[0].Contains('$'))
        {
            userdata = Read(pet, line);
            return pet;
        }
        userdata = parts[0];
        pet.PetTypeID = PetTexts.ReadNumber(parts.ElementAtOrDefault(1), 1);
        pet.Geometry = parts.ElementAtOrDefault(2) ?? "";
        // Min keeps the span from starting past the end of a line with fewer than three fields,
        // which then has no colors.
        pet.Colors = ReadColors(parts.AsSpan(Math.Min(3, parts.Length)));
        pet.pStage = RaisedPetStage.ADULT;
        return pet;
    }

    // Only eggs in hand and hatched pets have a letter of their own.
    private static string LetterOf(RaisedPetStage stage) =>
        stage is RaisedPetStage.EGGINHAND or >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT ? $"{stage}"[..1] : "N";

    private static RaisedPetStage? StageOf(string letter) =>
        letter switch
        {
            "E" => RaisedPetStage.EGGINHAND,
            "B" => RaisedPetStage.BABY,
            "C" => RaisedPetStage.CHILD,
            "T" => RaisedPetStage.TEEN,
            "A" => RaisedPetStage.ADULT,
            _ => null,
        };

    /// <summary>
    /// The cast truncates: 0.5 becomes 49 and is read back as about 0.495, while 0 and 1 survive
    /// exactly.
    /// </summary>
    private static string Write(RaisedPetColor color) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{(int)(color.Red * ColorSteps)}${(int)(color.Green * ColorSteps)}${(int)(color.Blue * ColorSteps)}$"
        );

    private static RaisedPetColor[] ReadColors(ReadOnlySpan<string> parts)
    {
        // Integer division drops an incomplete group: "99", "49", "0", "E" make one color, and the
        // closing E is ignored.
        var colors = new RaisedPetColor[parts.Length / 3];
        for (var i = 0; i < colors.Length; i++)
            colors[i] = new RaisedPetColor
            {
                Order = i,
                Red = ReadColor(parts[3 * i]),
                Green = ReadColor(parts[3 * i + 1]),
                Blue = ReadColor(parts[3 * i + 2]),
            };
        return colors;
    }

    private static float ReadColor(string text) => PetTexts.ReadNumber(text) / ColorSteps;

    /// <summary>
    /// The closing E forms a chunk of one part, which the length check removes.
    /// </summary>
    private static RaisedPetAccessory[] ReadAccessories(IEnumerable<string> parts) =>
        [
            .. parts
                .Chunk(3)
                .Where(part => part.Length == 3)
                .Select(part => new RaisedPetAccessory
                {
                    Type = part[0],
                    Geometry = part[1],
                    Texture = part[2],
                }),
        ];
}
