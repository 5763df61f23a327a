namespace DEZidaz;

/// <summary>Brothers and sisters who haven't dressed yet needn't look the same.</summary>
public partial class AvatarData
{
    /// <summary>Always the same for a child, so that all devices and pictures show it alike until it chooses.</summary>
    internal static AvatarData CreateFirst(string userID, Gender gender = Gender.Unknown)
    {
        var data = CreateDefault(gender);
        var settings = AvatarSettings.pInstance;
        var types = pPartSettings;
        if (userID.Length == 0 || settings._FirstLooks.Count == 0 || settings._Complexions.Count == 0)
            return data;
        var number = (int)(Hash128.Of(System.Text.Encoding.UTF8.GetBytes(userID)).Low % int.MaxValue);
        var start = number % settings._FirstLooks.Count;
        var look = settings
            ._FirstLooks[start..]
            .Concat(settings._FirstLooks)
            .FirstOrDefault(
                look => gender == Gender.Unknown || look._Gender == Gender.Unknown || look._Gender == gender,
                settings._FirstLooks[start]
            );
        var colors = settings._Complexions[number / settings._FirstLooks.Count % settings._Complexions.Count];
        foreach (var part in data.Part!)
        {
            if (part.PartType == types.AVATAR_PART_HAIR)
                Put(part, look._Hair, look._HairPicture);
            else if (part.PartType == types.AVATAR_PART_TOP)
                Put(part, look._Top, look._TopPicture);
            else if (part.PartType == types.AVATAR_PART_LEGS)
                Put(part, look._Legs, look._LegsPicture);
            else if (part.PartType == types.AVATAR_PART_HEAD)
                (part.Offsets![0], part.Offsets[1], part.Offsets[2]) = (
                    ToOffset(colors._Skin),
                    ToOffset(colors._Hair),
                    ToOffset(colors._Eyes)
                );
        }
        return data;
    }

    /// <summary>A child that has chosen nothing yet has no record, or one without parts: it gets the first look.</summary>
    private static AvatarData OrFirst(AvatarData? found, string userID)
    {
        if (found is { Part.Length: > 0 })
            return found;
        var first = CreateFirst(userID, found?.GenderType ?? Gender.Unknown);
        first.DisplayName = found?.DisplayName;
        return first;
    }

    private static void Put(AvatarDataPart part, string shape, string picture) =>
        (part.Geometries![0], part.Textures![0]) = (shape, picture);
}
