/*
 * Turns a pet into a line of tokens that end in *, each a key and its values parted by $, and
 * reads such a line back. SaveToResStringEx and ParseResStringEx must agree on keys, stage letters
 * and colour steps, so a change to one needs the same change in the other. LoadFromResString picks
 * between this form and an older one without keys, and both read colours through ReadColors.
 * Values go in unescaped and must be free of * and $. GetDebugString builds the page that the two
 * dump methods log.
 */
namespace DEZidaz.Pet;

using System.Globalization;
using System.Text;

/// <summary>A pet as one line of text, for others to whom only that much can be told, and as a page for the log.</summary>
public partial class RaisedPetData
{
    /// <summary>
    /// Colour channels travel as whole numbers, cut off and not rounded: 0.5 becomes 49 and is read
    /// back as 49 / 99, about 0.495.
    /// </summary>
    private const float ColorSteps = 99;

    public static string GetFoodEffectAsString(
        Dictionary<int, DateTime> inFoodEffect,
        string seperator,
        string keySeperator
    ) =>
        string.Join(
            seperator,
            inFoodEffect.Select(effect => PetTexts.Write(effect.Key) + keySeperator + PetTexts.Write(effect.Value))
        );

    public string GetFoodEffectString() => GetFoodEffectAsString(pFoodEffect, "|", "=");

    /// <summary>
    /// Adds to pFoodEffect without clearing it. Entries that can't be read are skipped, and for a
    /// repeated number the last time wins.
    /// </summary>
    public void SplitFoodEffect(string dateTimeString, string seperator, string keySeperator)
    {
        foreach (var entry in dateTimeString.Split(seperator))
            if (
                entry.Split(keySeperator) is [var key, var time, ..]
                && int.TryParse(key, CultureInfo.InvariantCulture, out var number)
                && PetTexts.ReadTime(time) is { } until
            )
                pFoodEffect[number] = until;
    }

    public string SaveToResStringEx(string userdata)
    {
        var text = new StringBuilder();
        // Must stay first: IsMounted looks for U$1 at the very start of the line.
        if (!string.IsNullOrEmpty(userdata))
            text.Append($"U${userdata}*");
        // The reader starts from kind 1, so that kind needs no token. Kind 12 with user text 1
        // begins U$1*I$12*.
        if (PetTypeID != 1)
            text.Append(CultureInfo.InvariantCulture, $"I${PetTypeID}*");
        if (!string.IsNullOrEmpty(Geometry))
            text.Append($"G${Geometry}*");
        if (!string.IsNullOrEmpty(Texture))
            text.Append($"T${Texture}*");
        // Tests for null, so slot 0 is written as well.
        if (ImagePosition is { } slot)
            text.Append(CultureInfo.InvariantCulture, $"IP${slot}*");
        // The letter is the first of the stage's name, as in T for TEEN. Other stages give N, for
        // which the reader has no case, so such a pet is read back as ADULT.
        text.Append(
            $"A${(pStage is RaisedPetStage.EGGINHAND or >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT ? pStage.ToString()[0] : 'N')}*"
        );
        // Written for both values, because the reader doesn't reset pIsSleeping when the token is
        // missing.
        text.Append(pIsSleeping ? "P$T*" : "P$F*");
        if (Colors is { Length: > 0 })
        {
            text.Append("C$");
            foreach (var color in Colors)
                text.Append(
                    CultureInfo.InvariantCulture,
                    $"{(int)(color.Red * ColorSteps)}${(int)(color.Green * ColorSteps)}${(int)(color.Blue * ColorSteps)}$"
                );
            text.Append("E*");
        }
        if (Accessories != null)
        {
            // Each accessory takes three places even if some are empty, since the reader cuts the
            // list into threes. An empty list gives S$E*, which is read back as an empty array;
            // null writes no token.
            text.Append("S$");
            foreach (var accessory in Accessories)
                text.Append($"{accessory.Type}${accessory.Geometry}${accessory.Texture}$");
            text.Append("E*");
        }
        if (pTextureGenerated)
            text.Append("TG$True*");
        ZVDebug.Log("Save pet to string \n" + text);
        return text.ToString();
    }

    /// <summary>Answers the text that was put in with it.</summary>
    public string ParseResStringEx(string s)
    {
        (PetTypeID, pStage, Geometry, Texture) = (1, RaisedPetStage.ADULT, "", "");
        // Only the four values above are reset. Whatever else has no token in the line, such as
        // colours or accessories, keeps what the record held before.
        var userdata = "";
        foreach (var token in s.Split('*'))
        {
            // Skips tokens without a $, among them the empty one after the last *.
            if (token.Split('$') is not [var key, var value, ..] parts)
                continue;
            if (key == "U")
                userdata = value;
            else if (key == "I")
                PetTypeID = PetTexts.ReadNumber(value, 1);
            else if (key == "G")
                Geometry = value;
            else if (key == "T")
                Texture = value;
            else if (key == "IP")
                ImagePosition = PetTexts.ReadNumber(value);
            else if (key == "A")
                pStage = value switch
                {
                    "E" => RaisedPetStage.EGGINHAND,
                    "B" => RaisedPetStage.BABY,
                    "C" => RaisedPetStage.CHILD,
                    "T" => RaisedPetStage.TEEN,
                    "A" => RaisedPetStage.ADULT,
                    _ => pStage,
                };
            else if (key == "P")
                pIsSleeping = value == "T";
            else if (key == "TG")
                pTextureGenerated = value.Equals("True", StringComparison.OrdinalIgnoreCase);
            else if (key == "C")
                Colors = ReadColors(parts.AsSpan(1));
            else if (key == "S")
                Accessories =
                [
                    .. parts
                        .Skip(1)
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
        return userdata;
    }

    /// <summary>Reads an older form, too, which has no names in it.</summary>
    public static RaisedPetData LoadFromResString(string s, out string userdata)
    {
        var pet = new RaisedPetData();
        var tokens = s.Split('*');
        // Split gives at least one token, even for an empty line. A $ in the first one marks the
        // form with keys.
        if (tokens[0].Contains('$'))
        {
            userdata = pet.ParseResStringEx(s);
            return pet;
        }
        userdata = tokens[0];
        pet.PetTypeID = PetTexts.ReadNumber(tokens.ElementAtOrDefault(1), 1);
        pet.Geometry = tokens.ElementAtOrDefault(2) ?? "";
        // In the older form each channel is a token of its own: hi*12*Rex*99*0*49 has one colour.
        // Math.Min keeps AsSpan from throwing when there are fewer than three tokens.
        pet.Colors = ReadColors(tokens.AsSpan(Math.Min(3, tokens.Length)));
        pet.pStage = RaisedPetStage.ADULT;
        return pet;
    }

    /// <summary>Its child rides on it.</summary>
    public static bool IsMounted(string petData) => petData.StartsWith("U$1", StringComparison.Ordinal);

    /// <summary>
    /// Line takes a FormattableString so that numbers and dates come out the same whatever the
    /// device's culture. Lists that are null print just their heading.
    /// </summary>
    public string GetDebugString()
    {
        var text = new StringBuilder();
        void Line(FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
        Line($"Raised Pet Data ");
        Line($"\tTypeID\t\t\t{PetTypeID}");
        Line($"\tUserID\t\t\t{UserID}");
        Line($"\tName\t\t\t{Name}");
        Line($"\tImagePosition\t\t\t{(ImagePosition is { } slot ? PetTexts.Write(slot) : "NULL")}");
        if (GrowthState != null)
        {
            Line($"\t\tGrowthState  ID\t\t\t{GrowthState.GrowthStateID}");
            Line($"\t\tGrowthState  Name\t\t{GrowthState.Name}");
        }
        Line($"\tGeometry\t\t{Geometry}");
        Line($"\tTexture\t\t\t{Texture}");
        Line($"\tGender\t\t\t{Gender}");
        Line($" Accessories----------------------------");
        foreach (var accessory in Accessories ?? [])
            Line(
                $"\t\t{accessory.Type} Geometry: {accessory.Geometry}\n{new string(' ', 21)}Texture: {accessory.Texture}"
            );
        Line($" Attributes----------------------------");
        foreach (var attribute in Attributes ?? [])
            Line($"\t\t{attribute.Key} = {attribute.Value}");
        Line($" Skills----------------------------");
        foreach (var skill in Skills ?? [])
            Line($"\t\t{skill.Key} = {skill.Value} Date:{skill.UpdateDate:dddd, d MMMM yyyy}");
        Line($" States----------------------------");
        foreach (var state in States ?? [])
            Line($"\t\t{state.Key} = {state.Value}");
        Line($" Colors----------------------------");
        foreach (var color in Colors ?? [])
            Line($"\t#   {color.Order} ({color.Red} ,{color.Green} ,{color.Blue})");
        return text.ToString();
    }

    /// <summary>
    /// Send calls this while Attributes holds only the changed ones, so the page then lists just
    /// the attributes that are sent.
    /// </summary>
    public void DumpData() => ZVDebug.LogWarning(GetDebugString());

    public void DumpDataX() => Log.Warn(GetDebugString());

    private static RaisedPetColor[] ReadColors(ReadOnlySpan<string> parts)
    {
        // Whole division drops what doesn't fill a colour, such as the closing E: seven parts give
        // two colours. Fewer than three give an empty array, not null. Order is the position in
        // the line.
        var colors = new RaisedPetColor[parts.Length / 3];
        for (var i = 0; i < colors.Length; i++)
            colors[i] = new RaisedPetColor
            {
                Order = i,
                Red = Part(parts[3 * i]),
                Green = Part(parts[3 * i + 1]),
                Blue = Part(parts[3 * i + 2]),
            };
        return colors;
    }

    /// <summary>
    /// ColorSteps is a float, so the division keeps its fraction.
    /// </summary>
    private static float Part(string text) => PetTexts.ReadNumber(text) / ColorSteps;
}
