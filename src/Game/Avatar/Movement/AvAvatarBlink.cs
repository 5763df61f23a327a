namespace DEZidaz.Avatar;

/// <summary>Blinks with the eyelids that match the gender of the child's avatar.</summary>
public class AvAvatarBlink : AvatarBlink
{
    private const string Eyes = "Eyes_J";

    /// <summary>Vertical scale below which a clip counts as having shut the eyes.</summary>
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
    /// Runs after the animation, whose clips can shut the eyes, too. Only the lids of shut eyes are shown: flattened eyes would leave
    /// stains on the face, and long lashes would stick out.
    /// </summary>
    protected override void LateUpdate()
    {
        if (mMeshRenderer == null || mEyes == null)
            return;
        // A height of 0 doesn't come from a clip: the eyes were hidden here earlier.
        var height = mEyes.LocalScale.Y;
        var isShut = mIsBlinking || height is > 0 and < Flat;
        mMeshRenderer.Enabled = isShut;
        if (isShut)
            mEyes.LocalScale = Vector3.Zero;
        else if (height == 0)
            mEyes.LocalScale = Vector3.One;
    }
}
