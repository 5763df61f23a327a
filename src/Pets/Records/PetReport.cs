/*
 * Builds a text of several lines, from the pet's basic fields down to its colors, by passing each
 * line through one local function that fixes culture and line ending. Missing lists count as
 * empty, so their headings still appear, while a missing growth state leaves out its lines.
 */
namespace DEZidaz.Pet;

using System.Globalization;
using System.Text;

/// <summary>Formats a pet's record for the log.</summary>
internal static class PetReport
{
    /// <summary>
    /// An accessory takes two lines within a single entry; this indents the second.
    /// </summary>
    private static readonly string Indent = new(' ', 21);

    public static string Write(RaisedPetData pet)
    {
        var page = new StringBuilder();
        // Taking a FormattableString delays the formatting until the invariant culture is applied:
        // 0.5 keeps its point and dates get English names on any device. A plain string parameter
        // would receive text already formatted for the current culture.
        void Line(FormattableString line) => page.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
        Line($"Raised Pet Data ");
        Line($"\tTypeID\t\t\t{pet.PetTypeID}");
        Line($"\tUserID\t\t\t{pet.UserID}");
        Line($"\tName\t\t\t{pet.Name}");
        Line($"\tImagePosition\t\t\t{(pet.ImagePosition is { } slot ? PetTexts.Write(slot) : "NULL")}");
        if (pet.GrowthState is { } growth)
        {
            Line($"\t\tGrowthState  ID\t\t\t{growth.GrowthStateID}");
            Line($"\t\tGrowthState  Name\t\t{growth.Name}");
        }
        Line($"\tGeometry\t\t{pet.Geometry}");
        Line($"\tTexture\t\t\t{pet.Texture}");
        Line($"\tGender\t\t\t{pet.Gender}");
        Line($" Accessories----------------------------");
        foreach (var accessory in pet.Accessories ?? [])
            Line($"\t\t{accessory.Type} Geometry: {accessory.Geometry}\n{Indent}Texture: {accessory.Texture}");
        Line($" Attributes----------------------------");
        foreach (var attribute in pet.Attributes ?? [])
            Line($"\t\t{attribute.Key} = {attribute.Value}");
        Line($" Skills----------------------------");
        foreach (var skill in pet.Skills ?? [])
            Line($"\t\t{skill.Key} = {skill.Value} Date:{skill.UpdateDate:dddd, d MMMM yyyy}");
        Line($" States----------------------------");
        foreach (var state in pet.States ?? [])
            Line($"\t\t{state.Key} = {state.Value}");
        Line($" Colors----------------------------");
        foreach (var color in pet.Colors ?? [])
            Line($"\t#   {color.Order} ({color.Red} ,{color.Green} ,{color.Blue})");
        return page.ToString();
    }
}
