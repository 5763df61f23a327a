namespace DEZidaz.Avatar;

/// <summary>Blinks with the eyelids that fit the child's own figure.</summary>
public class AvAvatarBlink : AvatarBlink
{
    private const string Eyes = "Eyes_J";

    /// <summary>Eyes that a clip presses flatter than this are shut.</summary>
    private const float Flat = .6f;

    private Transform? mEyes;

    protected override void OnCreate()
    {
        var names = AvatarData.pGeneralSettings;
        var (own, other) =
            AvatarData.GetGender() == Gender.Male
                ? (names.BLINK_PLANE_MALE, names.BLINK_PLANE_FEMALE)
                : (names.BLINK_PLANE_FEMALE, names.BLINK_PLANE_MALE);
        if (Owner.FindChild(other) is { } unused)
            unused.Active = false;
        if (Owner.FindChild(own) is not { } plane || plane.Get<Renderer>() is not { } eyelids)
            return;
        plane.Active = true;
        eyelids.Enabled = false;
        mMeshRenderer = eyelids;
        if (Owner.FindBelow(Eyes) is { } eyes)
            mEyes = eyes.Transform;
    }

    /// <summary>
    /// Clips shut the eyes, too; this comes after them. Shut eyes are lids and nothing else: flat eyes leave stains on the face, and long
    /// lashes stick out.
    /// </summary>
    protected override void LateUpdate()
    {
        if (mMeshRenderer == null || mEyes == null)
            return;
        // Nothing is left of them only where they were shut here before.
        var height = mEyes.LocalScale.Y;
        var isShut = mIsBlinking || height is > 0 and < Flat;
        mMeshRenderer.Enabled = isShut;
        if (isShut)
            mEyes.LocalScale = Vector3.Zero;
        else if (height == 0)
            mEyes.LocalScale = Vector3.One;
    }
}
