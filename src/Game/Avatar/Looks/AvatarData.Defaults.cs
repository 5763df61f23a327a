/*
 * Builds a complete look from settings for figures whose own record can't supply one.
 * CreateDefault settles the gender first, because MakeDefault uses it to pick the resource names
 * that go into the parts. pDefault keeps one such record for all its readers, while CreateDefault
 * builds a new one on each call that the caller may change. The order within each array matters,
 * since other methods of the class read and write slots by index.
 */
namespace DEZidaz;

/// <summary>Looks for those who have none: new children, failed loads, records of another layout.</summary>
public partial class AvatarData
{
    /// <summary>
    /// Filled on the first read of pDefault and then kept, so a change made to this object shows up
    /// for later readers too.
    /// </summary>
    private static AvatarData? mDefault;

    /// <summary>Shared; what a record lacks is taken from here.</summary>
    public static AvatarData pDefault => mDefault ??= CreateDefault(Gender.Unknown);

    public static AvatarData CreateDefault(Gender gender)
    {
        // An unknown gender is replaced before the parts are made, so the record never keeps
        // Unknown and MakeDefault looks up a definite set.
        var data = new AvatarData { GenderType = gender == Gender.Unknown ? AvatarDefault.DEFAULT_GENDER : gender };
        MakeDefault(data);
        return data;
    }

    /// <summary>Replaces all parts; the slots that are filled here are what each type means.</summary>
    public static void MakeDefault(AvatarData data)
    {
        var type = pPartSettings;
        var general = pGeneralSettings;
        var own = AvatarDefault.GetDefaultParts(data.GenderType).pSettings;
        // CheckVersion compares the first offset of this part with VERSION. A record without it
        // fails that check, and loading then fills the record up from the defaults.
        var version = new AvatarDataPart(VERSION_PART_TYPE);
        version.SetVersion(VERSION.X, VERSION.Y, VERSION.Z);

        // Places two names by the configured indices, which have to be 0 and 1 in either order.
        // With left at 1 and right at 0, Pair("a", "b") gives ["b", "a"].
        string[] Pair(string left, string right)
        {
            var pair = new string[2];
            (pair[general.PART_LEFT_INDEX], pair[general.PART_RIGHT_INDEX]) = (left, right);
            return pair;
        }

        // The mouth has one texture for open and one for closed, placed by configured indices in
        // the same way as Pair does.
        var mouth = new string[2];
        (mouth[general.OPEN_INDEX], mouth[general.CLOSED_INDEX]) = (
            own.DEFAULT_MOUTH_OPEN_TEX_RES,
            own.DEFAULT_MOUTH_CLOSE_TEX_RES
        );
        // CreateFirst relies on this layout: it overwrites slot 0 of the geometries and textures
        // of hair, top and legs, and offsets 0 to 2 of the head (skin, hair, eyes). Those arrays
        // must therefore exist here, and the warpaint color has to stay in slot 3.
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
                    ToOffset(own.DEFAULT_SKIN_COLOR),
                    ToOffset(own.DEFAULT_HAIR_COLOR),
                    ToOffset(own.DEFAULT_EYE_COLOR),
                    ToOffset(own.DEFAULT_WARPAINT_COLOR),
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

    /// <summary>
    /// Colors travel in the record as offsets: red in X, green in Y, blue in Z. Alpha is dropped.
    /// </summary>
    internal static AvatarDataPartOffset ToOffset(Color color) =>
        new()
        {
            X = color.R,
            Y = color.G,
            Z = color.B,
        };
}
