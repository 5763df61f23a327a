/*
 * Builds complete records without asking the server. Create fills a record with the default parts
 * for a gender, and CreateFirst then replaces hair, top, legs and colors by a choice computed from
 * the user ID. OrFirst is the entry for loaded records and builds a first look only if the record
 * has no parts. The choice of colors also depends on the list of siblings, so the same ID gives
 * the same look only with the same settings and family.
 */
namespace DEZidaz;

/// <summary>
/// Default looks for new children, failed loads and records with an older layout. Siblings who haven't dressed yet look different, since
/// children who can't read recognize themselves by their picture.
/// </summary>
internal static class DefaultLook
{
    public static AvatarData Create(Gender gender)
    {
        // The record never keeps an unknown gender, so the settings and the stored gender agree.
        var data = new AvatarData { GenderType = gender == Gender.Unknown ? AvatarDefault.DEFAULT_GENDER : gender };
        Fill(data);
        return data;
    }

    /// <summary>
    /// Creates the first look of a child. It is always the same for that child, so that all devices and pictures agree until it chooses.
    /// </summary>
    public static AvatarData CreateFirst(string userID, Gender gender = Gender.Unknown)
    {
        var data = Create(gender);
        var settings = AvatarSettings.pInstance;
        var types = AvatarData.pPartSettings;
        // Without an ID or any choices the plain default remains. This also keeps the divisions
        // below from dividing by zero.
        if (userID.Length == 0 || settings._FirstLooks.Count == 0 || settings._Complexions.Count == 0)
            return data;
        // The remainder picks the starting look. Adding or removing entries in the settings can
        // therefore change the look of children who haven't chosen yet.
        var start = NumberOf(userID) % settings._FirstLooks.Count;
        // Searches in a circle for the first look that suits the gender: with five looks and a
        // start of 3, the order is 3, 4, 0, 1, 2. If none suits, the look at the start is taken
        // anyway.
        var look = settings
            ._FirstLooks[start..]
            .Concat(settings._FirstLooks)
            .FirstOrDefault(
                look => gender == Gender.Unknown || look._Gender == Gender.Unknown || look._Gender == gender,
                settings._FirstLooks[start]
            );
        var colors = FindComplexion(userID);
        // Parts not named here keep their defaults. The head keeps its shape and textures too, and
        // the offsets from index 3 on, which hold the war paint.
        foreach (var part in data.Part!)
        {
            if (part.PartType == types.AVATAR_PART_HAIR)
                Put(part, look._Hair, look._HairPicture);
            else if (part.PartType == types.AVATAR_PART_TOP)
                Put(part, look._Top, look._TopPicture);
            else if (part.PartType == types.AVATAR_PART_LEGS)
                Put(part, look._Legs, look._LegsPicture);
            else if (part.PartType == types.AVATAR_PART_HEAD)
                part.Offsets =
                [
                    AvatarData.ToOffset(colors._Skin),
                    AvatarData.ToOffset(colors._Hair),
                    AvatarData.ToOffset(colors._Eyes),
                    .. part.Offsets![3..],
                ];
        }
        return data;
    }

    /// <summary>
    /// Returns the look that was found, or the first look for a child that hasn't chosen yet: it has no record, or one without parts.
    /// </summary>
    public static AvatarData OrFirst(AvatarData? found, string userID)
    {
        if (found is { Part.Length: > 0 })
            return found;
        // A record without parts still passes its gender and display name on to the new look.
        var first = CreateFirst(userID, found?.GenderType ?? Gender.Unknown);
        first.DisplayName = found?.DisplayName;
        return first;
    }

    /// <summary>Replaces all parts with the default ones. This also documents the slots of each part type.</summary>
    public static void Fill(AvatarData data)
    {
        var type = AvatarData.pPartSettings;
        var general = AvatarData.pGeneralSettings;
        var own = AvatarDefault.GetDefaultParts(data.GenderType).pSettings;
        // Marks the parts with the current layout, so that FromAvatarData accepts the record until
        // VERSION.X rises.
        var version = new AvatarDataPart(AvatarData.VERSION_PART_TYPE);
        version.SetVersion(AvatarData.VERSION.X, AvatarData.VERSION.Y, AvatarData.VERSION.Z);

        // The positions of left and right come from the settings and have to be 0 and 1, one each,
        // to fit the array.
        string[] Pair(string left, string right)
        {
            var pair = new string[2];
            pair[general.PART_LEFT_INDEX] = left;
            pair[general.PART_RIGHT_INDEX] = right;
            return pair;
        }

        var mouth = new string[2];
        mouth[general.OPEN_INDEX] = own.DEFAULT_MOUTH_OPEN_TEX_RES;
        mouth[general.CLOSED_INDEX] = own.DEFAULT_MOUTH_CLOSE_TEX_RES;
        // The order of textures has to match the slots in CustomAvatarState. Parts that are bare
        // still get one geometry entry, and shoulder pads two, because SetPartGeometry only
        // replaces entries and could otherwise never store a chosen item.
        data.Part =
        [
            version,
            new(type.AVATAR_PART_LEGS)
            {
                Geometries = [own.DEFAULT_LEGS_GEOM_RES],
                Textures = [own.DEFAULT_LEGS_TEX_RES],
            },
            new(type.AVATAR_PART_FEET)
            {
                Geometries = Pair(own.DEFAULT_FOOTL_GEOM_RES, own.DEFAULT_FOOTR_GEOM_RES),
                Textures = [own.DEFAULT_FOOTL_TEX_RES, own.DEFAULT_FOOTR_TEX_RES],
            },
            new(type.AVATAR_PART_WRISTBAND)
            {
                Geometries = Pair(own.DEFAULT_WRISTBANDL_GEOM_RES, own.DEFAULT_WRISTBANDR_GEOM_RES),
                Textures = [own.DEFAULT_WRISTBAND_TEX_RES],
            },
            new(type.AVATAR_PART_HAND)
            {
                Geometries = Pair(own.DEFAULT_HANDL_GEOM_RES, own.DEFAULT_HANDR_GEOM_RES),
                Textures = [own.DEFAULT_HANDL_TEX_RES, own.DEFAULT_HANDR_TEX_RES],
            },
            new(type.AVATAR_PART_TOP) { Geometries = [own.DEFAULT_TOP_GEOM_RES], Textures = [own.DEFAULT_TOP_TEX_RES] },
            new(type.AVATAR_PART_HEAD)
            {
                Geometries = [own.DEFAULT_HEAD_GEOM_RES],
                Textures =
                [
                    own.DEFAULT_HEAD_TEX_RES,
                    own.DEFAULT_HEAD_TEX_MASK_RES,
                    own.DEFAULT_EYE_TEX_RES,
                    own.DEFAULT_EYE_TEX_MASK_RES,
                    own.DEFAULT_HEAD_TEX_DECAL1,
                    own.DEFAULT_HEAD_TEX_DECAL2,
                ],
                Offsets =
                [
                    AvatarData.ToOffset(own.DEFAULT_SKIN_COLOR),
                    AvatarData.ToOffset(own.DEFAULT_HAIR_COLOR),
                    AvatarData.ToOffset(own.DEFAULT_EYE_COLOR),
                    AvatarData.ToOffset(own.DEFAULT_WARPAINT_COLOR),
                ],
            },
            new(type.AVATAR_PART_HAIR)
            {
                Geometries = [own.DEFAULT_HAIR_GEOM_RES],
                Textures = [own.DEFAULT_HAIR_TEX_RES, own.DEFAULT_HAIR_TEX_MASK_RES, own.DEFAULT_HAIR_TEX_HIGH_RES],
            },
            new(type.AVATAR_PART_HAT) { Geometries = [AvatarDataPart.Bare] },
            new(type.AVATAR_PART_SHOULDERPAD) { Geometries = [AvatarDataPart.Bare, AvatarDataPart.Bare] },
            new(type.AVATAR_PART_FACEMASK) { Geometries = [AvatarDataPart.Bare] },
            new(type.AVATAR_PART_WING) { Geometries = [AvatarDataPart.Bare] },
            new(type.AVATAR_PART_EYES),
            new(type.AVATAR_PART_MOUTH) { Textures = mouth },
            new(type.AVATAR_PART_SKIN) { Textures = [own.DEFAULT_SKIN_TEX_RES] },
            new(type.AVATAR_PART_HAND_PROP_RIGHT) { Geometries = [own.DEFAULT_HAND_PROP_RIGHT_RES] },
            new(type.AVATAR_PART_BACK) { Geometries = [own.DEFAULT_BACK_RES] },
        ];
    }

    /// <summary>Returns a hash of the user ID that is the same on all devices.</summary>
    private static int NumberOf(string userID) =>
        (int)(Hash128.Of(System.Text.Encoding.UTF8.GetBytes(userID)).Low % int.MaxValue);

    /// <summary>Chooses colors that no elder sibling has, as long as there are enough, and preferably another hair color, too.</summary>
    private static Complexion FindComplexion(string userID)
    {
        var all = AvatarSettings.pInstance._Complexions;
        // Without a family the list is empty. For an ID that isn't in it, IndexOf gives -1, so
        // Take returns no elder siblings.
        var family = LoginManager.pParentInfo?.ChildList?.ConvertAll(child => child.UserID ?? "") ?? [];
        List<Complexion> taken = [];
        // Repeats the choices of the elder siblings in list order, since each depends on those
        // before it. Stopping at one less than the number of complexions leaves at least one free:
        // with three, only the first two siblings count.
        foreach (var elder in family.Take(family.IndexOf(userID)).Take(all.Count - 1))
            taken.Add(Choose(elder));
        return Choose(userID);

        // Uses the quotient because the remainder has already picked the look, so that children
        // with the same look can differ in color. With four looks, three complexions and the
        // number 23, the look is 3 and the complexion 5 % 3 = 2, followed by 0 and 1 if it is
        // taken. MinBy ranks false before true, so the first one with an unused hair color wins,
        // or simply the first if there is none.
        Complexion Choose(string child) =>
            all[(NumberOf(child) / AvatarSettings.pInstance._FirstLooks.Count % all.Count)..]
                .Concat(all)
                .Except(taken)
                .MinBy(own => taken.Exists(other => other._Hair == own._Hair))!;
    }

    /// <summary>
    /// Replaces only the first entries, which Fill has created, so the mask and highlight of the
    /// hair stay the default ones.
    /// </summary>
    private static void Put(AvatarDataPart part, string shape, string picture)
    {
        part.Geometries![0] = shape;
        part.Textures![0] = picture;
    }
}
