namespace DEZidaz;

/// <summary>Attachment point of a part type on a figure. Paired types have a left and a right half.</summary>
/// <param name="Bone">Path of the parent object below the figure.</param>
/// <param name="Name">Name of the part's object; its type if null.</param>
/// <param name="SwapsMesh">True if a new geometry replaces only the mesh, not the whole object.</param>
/// <param name="ParentType">Part type whose geometry contains the bone.</param>
internal sealed record AvatarPartPlace(
    string Type,
    string Bone,
    string BoneRight,
    string? Name,
    string? NameRight,
    bool SwapsMesh,
    string ParentType,
    int Index,
    int IndexRight
)
{
    private static readonly AvatarPartPlace Unlisted = new("", "", "", null, null, false, "", 0, 0);
    private static AvatarPartPlace[]? mAll;

    static AvatarPartPlace() => Stage.Resetting += () => mAll = null;

    private AvatarPartPlace(string type, string bone, int index, string parentType, bool swapsMesh = false)
        : this(type, bone, bone, null, null, swapsMesh, parentType, index, index) { }

    public static AvatarPartPlace Of(string? type) =>
        Array.Find(mAll ??= ReadSettings(), place => AvatarData.IsSame(place.Type, type)) ?? Unlisted;

    /// <param name="side">0 is left, all others are right.</param>
    public string GetBone(int side) => side == 0 ? Bone : BoneRight;

    /// <param name="type">Type as requested, which names the object of a part without halves.</param>
    public string GetName(string type, int side) => (side == 0 ? Name : NameRight) ?? type;

    private static AvatarPartPlace[] ReadSettings()
    {
        var part = AvatarData.pPartSettings;
        var bone = AvatarData.pBoneSettings;
        var legs = part.AVATAR_PART_LEGS;
        var top = part.AVATAR_PART_TOP;
        return
        [
            new(legs, bone.LEGS_PARENT_BONE, 0, "", true),
            .. Pair(
                part.AVATAR_PART_FEET,
                new(part.AVATAR_PART_FOOT_LEFT, bone.FOOTL_PARENT_BONE, 1, legs),
                new(part.AVATAR_PART_FOOT_RIGHT, bone.FOOTR_PARENT_BONE, 2, legs),
                true
            ),
            .. Pair(
                part.AVATAR_PART_WRISTBAND,
                new(part.AVATAR_PART_WRISTBAND_LEFT, bone.WRISTBANDL_PARENT_BONE, 13, top),
                new(part.AVATAR_PART_WRISTBAND_RIGHT, bone.WRISTBANDR_PARENT_BONE, 14, top),
                true
            ),
            .. Pair(
                part.AVATAR_PART_HAND,
                new(part.AVATAR_PART_HAND_LEFT, bone.HANDLEFT_PARENT_BONE, 15, top),
                new(part.AVATAR_PART_HAND_RIGHT, bone.HANDRIGHT_PARENT_BONE, 16, top),
                true
            ),
            .. Pair(
                part.AVATAR_PART_SHOULDERPAD,
                new(part.AVATAR_PART_SHOULDERPAD_LEFT, bone.SHOULDERPADLEFT_PARENT_BONE, 17, top),
                new(part.AVATAR_PART_SHOULDERPAD_RIGHT, bone.SHOULDERPADRIGHT_PARENT_BONE, 18, top),
                false
            ),
            new(top, bone.TOP_PARENT_BONE, 3, legs, true),
            new(part.AVATAR_PART_HEAD, bone.HEAD_PARENT_BONE, 4, top, true),
            new(part.AVATAR_PART_HAIR, bone.HAIR_PARENT_BONE, 5, top, true),
            new(part.AVATAR_PART_HAT, bone.HAT_PARENT_BONE, 6, top),
            new(part.AVATAR_PART_FACEMASK, bone.HAT_PARENT_BONE, 19, top),
            new(part.AVATAR_PART_WING, bone.WING_PARENT_BONE, 10, top),
            new(part.AVATAR_PART_TAIL, bone.TAIL_PARENT_BONE, 11, ""),
            new(part.AVATAR_PART_HAND_PROP_RIGHT, bone.HAND_PROP_RIGHT_BONE, 12, top),
            new(part.AVATAR_PART_BACK, bone.BACK_PARENT_BONE, 0, top),
            new(part.AVATAR_PART_EYES, "", 7, ""),
            new(part.AVATAR_PART_MOUTH, "", 8, ""),
            new(part.AVATAR_PART_SKIN, "", 9, ""),
            new("", "", 20, ""),
        ];
    }

    /// <summary>Returns the attachment points of a paired type as a whole, and of its two halves.</summary>
    private static AvatarPartPlace[] Pair(string type, AvatarPartPlace left, AvatarPartPlace right, bool swapsMesh) =>
        [
            left with
            {
                Type = type,
                BoneRight = right.Bone,
                Name = left.Type,
                NameRight = right.Type,
                SwapsMesh = swapsMesh,
                IndexRight = right.Index,
            },
            left,
            right,
        ];
}
