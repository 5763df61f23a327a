namespace DEZidaz.Avatar;

/// <summary>Blinks with the eyelids that fit the child's own figure.</summary>
public class AvAvatarBlink : AvatarBlink
{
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
}
