namespace DEZidaz.Avatar;

/// <summary>Blinks with the eyelids that fit the child's own figure.</summary>
public class AvAvatarBlink : AvatarBlink
{
    private const string Eyes = "Eyes_J";

    /// <summary>Long lashes would stick out beside the lids.</summary>
    private bool mAreEyesHidden;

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
    }

    /// <summary>Clips move the eyes, too; this comes after them.</summary>
    protected override void LateUpdate()
    {
        var isBlinking = mMeshRenderer != null && mMeshRenderer.Enabled;
        if (!isBlinking && !mAreEyesHidden || Owner.FindBelow(Eyes) is not { } eyes)
            return;
        eyes.Transform.LocalScale = isBlinking ? Vector3.Zero : Vector3.One;
        mAreEyesHidden = isBlinking;
    }
}
