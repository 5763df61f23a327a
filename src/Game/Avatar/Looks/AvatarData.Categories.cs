namespace DEZidaz;

/// <summary>Which kinds of items dress which part.</summary>
public partial class AvatarData
{
    /// <summary>The part type that an item category dresses; empty for others.</summary>
    public static string GetPartType(int cID)
    {
        var part = pPartSettings;
        return cID switch
        {
            Category.Top => part.AVATAR_PART_TOP,
            Category.Legs => part.AVATAR_PART_LEGS,
            Category.Feet => part.AVATAR_PART_FEET,
            Category.Head => part.AVATAR_PART_HEAD,
            Category.Eyes => part.AVATAR_PART_EYES,
            Category.Mouths => part.AVATAR_PART_MOUTH,
            Category.Hair => part.AVATAR_PART_HAIR,
            Category.Hat => part.AVATAR_PART_HAT,
            Category.Skins => part.AVATAR_PART_SKIN,
            Category.Wing or Category.Hand => part.AVATAR_PART_HAND,
            Category.Tail => part.AVATAR_PART_TAIL,
            Category.Weapon => part.AVATAR_PART_HAND_PROP_RIGHT,
            Category.WristBand => part.AVATAR_PART_WRISTBAND,
            Category.ShoulderPad => part.AVATAR_PART_SHOULDERPAD,
            Category.FacialDecal => part.AVATAR_PART_SCAR,
            Category.FacialWarPaint => part.AVATAR_PART_FACE_DECAL,
            Category.FaceMask => part.AVATAR_PART_FACEMASK,
            Category.Shield => part.AVATAR_PART_BACK,
            _ => "",
        };
    }

    /// <summary>0 for a text that is no part type.</summary>
    public static int GetCategoryID(string? partType)
    {
        var part = pPartSettings;
        ReadOnlySpan<(string Type, int Category)> categories =
        [
            (part.AVATAR_PART_LEGS, Category.Legs),
            (part.AVATAR_PART_FEET, Category.Feet),
            (part.AVATAR_PART_WRISTBAND, Category.WristBand),
            (part.AVATAR_PART_HAND, Category.Hand),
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
        foreach (var (type, category) in categories)
            if (IsSame(type, partType))
                return category;
        return 0;
    }
}
