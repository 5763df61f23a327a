/*
 * Supplies the strings by which part types are matched. Refitting compares them with the PartType
 * of the parts in a record and passes them on to put parts on or take them off, so a changed value
 * no longer matches records that were stored with the old one. The three lists at the end are
 * built from the fields on each access, so they follow the fields' current values and a caller
 * gets an array of its own.
 */
namespace DEZidaz;

/// <summary>Names of the part types, as used in stored records. The left and right halves only name objects of the model.</summary>
[SceneRecord]
public class AvatarPartSettings
{
    public string AVATAR_PART_LEGS = "Legs";
    public string AVATAR_PART_FEET = "Feet";
    public string AVATAR_PART_TOP = "Torso";
    public string AVATAR_PART_HEAD = "Head";
    public string AVATAR_PART_HAIR = "Hair";
    public string AVATAR_PART_HAT = "Hat";
    /// <summary>
    /// Eyes, mouth, skin, scar and face decal appear in none of the three lists below.
    /// </summary>
    public string AVATAR_PART_EYES = "Eyes";
    public string AVATAR_PART_MOUTH = "Mouth";
    public string AVATAR_PART_SKIN = "Skin";
    public string AVATAR_PART_SCAR = "Scar";
    public string AVATAR_PART_FACE_DECAL = "Face_Decal";
    public string AVATAR_PART_FACEMASK = "FaceMask";
    public string AVATAR_PART_FOOT_LEFT = "FootL";
    public string AVATAR_PART_FOOT_RIGHT = "FootR";
    /// <summary>
    /// The halves are spelled with a small b, and comparing strings with == respects case, so their
    /// names can't be built by adding L or R to this one.
    /// </summary>
    public string AVATAR_PART_WRISTBAND = "WristBand";
    public string AVATAR_PART_WRISTBAND_LEFT = "WristbandL";
    public string AVATAR_PART_WRISTBAND_RIGHT = "WristbandR";
    public string AVATAR_PART_HAND = "Hand";
    public string AVATAR_PART_HAND_LEFT = "HandL";
    public string AVATAR_PART_HAND_RIGHT = "HandR";
    /// <summary>
    /// One type in a record but two objects on the figure: Refitting.TakeOffMissing therefore takes
    /// off side 0 and then side 1.
    /// </summary>
    public string AVATAR_PART_SHOULDERPAD = "ShoulderPad";
    public string AVATAR_PART_SHOULDERPAD_LEFT = "ShoulderPadL";
    public string AVATAR_PART_SHOULDERPAD_RIGHT = "ShoulderPadR";
    public string AVATAR_PART_TAIL = "Tail";
    public string AVATAR_PART_WING = "Wing";
    public string AVATAR_PART_GLOVES = "Gloves";
    public string AVATAR_PART_GLOVE_LEFT = "GloveL";
    public string AVATAR_PART_GLOVE_RIGHT = "GloveR";
    /// <summary>
    /// Ends in R but is a type in its own right, listed in pChangeable and pOptional, whereas FootR
    /// or HandR occur only in pClothes.
    /// </summary>
    public string AVATAR_PART_HAND_PROP_RIGHT = "HandPropR";
    public string AVATAR_PART_BACK = "Back";

    /// <summary>Part types for which items can be tried on.</summary>
    internal string[] pChangeable =>
        [
            AVATAR_PART_LEGS,
            AVATAR_PART_FEET,
            AVATAR_PART_TOP,
            AVATAR_PART_HEAD,
            AVATAR_PART_HAIR,
            AVATAR_PART_HAT,
            AVATAR_PART_HAND_PROP_RIGHT,
            AVATAR_PART_WRISTBAND,
            AVATAR_PART_HAND,
            AVATAR_PART_SHOULDERPAD,
            AVATAR_PART_FACEMASK,
            AVATAR_PART_BACK,
        ];

    /// <summary>Part types that a figure can do without.</summary>
    internal string[] pOptional =>
        [AVATAR_PART_HAT, AVATAR_PART_SHOULDERPAD, AVATAR_PART_FACEMASK, AVATAR_PART_HAND_PROP_RIGHT, AVATAR_PART_BACK];

    /// <summary>Clothing of a figure; the halves of paired parts are separate objects of the model.</summary>
    internal string[] pClothes =>
        [
            AVATAR_PART_TOP,
            AVATAR_PART_LEGS,
            AVATAR_PART_FOOT_LEFT,
            AVATAR_PART_FOOT_RIGHT,
            AVATAR_PART_HAND_LEFT,
            AVATAR_PART_HAND_RIGHT,
            AVATAR_PART_SHOULDERPAD_LEFT,
            AVATAR_PART_SHOULDERPAD_RIGHT,
            AVATAR_PART_WRISTBAND_LEFT,
            AVATAR_PART_WRISTBAND_RIGHT,
            AVATAR_PART_HAT,
            AVATAR_PART_FACEMASK,
            AVATAR_PART_BACK,
        ];
}
