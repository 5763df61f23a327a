namespace DEZidaz;

/// <summary>Maps part types to the item categories that dress them.</summary>
internal static class PartCategories
{
    /// <summary>Returns the part type that an item category dresses; empty if there is none.</summary>
    public static string GetType(int category) => Array.Find(All(), row => row.Category == category).Type ?? "";

    /// <summary>Returns the item category of a part type; 0 if it is unknown.</summary>
    public static int GetCategory(string? type) => Array.Find(All(), row => AvatarData.IsSame(row.Type, type)).Category;

    // The first row for a type or a category counts, so the wings of a flight suit dress the hands.
    private static (string Type, int Category)[] All()
    {
        var part = AvatarData.pPartSettings;
        return
        [
            (part.AVATAR_PART_LEGS, Category.Legs),
            (part.AVATAR_PART_FEET, Category.Feet),
            (part.AVATAR_PART_WRISTBAND, Category.WristBand),
            (part.AVATAR_PART_HAND, Category.Hand),
            (part.AVATAR_PART_HAND, Category.Wing),
            (part.AVATAR_PART_TOP, Category.Top),
            (part.AVATAR_PART_HEAD, Category.Head),
            (part.AVATAR_PART_HAIR, Category.Hair),
            (part.AVATAR_PART_HAT, Category.Hat),
            (part.AVATAR_PART_FACEMASK, Category.FaceMask),
            (part.AVATAR_PART_EYES, Category.Eyes),
            (part.AVATAR_PART_MOUTH, Category.Mouths),
            (part.AVATAR_PART_SKIN, Category.Skins),
            (part.AVATAR_PART_WING, Category.Wing),
            (part.AVATAR_PART_TAIL, Category.Tail),
            (part.AVATAR_PART_HAND_PROP_RIGHT, Category.Weapon),
            (part.AVATAR_PART_SHOULDERPAD, Category.ShoulderPad),
            (part.AVATAR_PART_SCAR, Category.FacialDecal),
            (part.AVATAR_PART_FACE_DECAL, Category.FacialWarPaint),
            (part.AVATAR_PART_BACK, Category.Shield),
        ];
    }
}
