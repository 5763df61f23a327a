namespace DEZidaz.Avatar;

/// <summary>Developers' buttons for what an avatar can do.</summary>
public class AvatarPlayground : Component
{
    public Template? _Shape;
    public SceneObject? _Thing;
    public SceneObject? _Flag;

    private Texture? mPhoto;

    protected override void Update()
    {
        if (AvAvatar.pObject == null || AvAvatar.pObject.Get<AvatarController>() is not { } avatar) return;
        if (DeveloperView.Button("Glide")) Glide(avatar);
        if (DeveloperView.Button("Carry")) avatar.CarryObject(avatar.pPlayerCarrying ? null : _Thing, false);
        if (DeveloperView.Button("Prop")) AvAvatar.UseProp("Ball");
        if (DeveloperView.Button("Hit")) TakeHit(avatar);
        if (DeveloperView.Button("Other shape") && Spells(avatar) is { } spells) spells.MorphForAWhile(_Shape);
        if (DeveloperView.Button("High jumps")) AvatarStateOverride.SetOrCreate(avatar.Owner, AvatarSubState.NORMAL, true, 10, -8, 3, 4)?.OnStartTimer();
        if (DeveloperView.Button("Taxi")) StartTaxi();
        if (DeveloperView.Button("Photo")) AvatarPhotoManager.Init("PfAvatarPhotoManager")?.TakePhotoUI(avatar.GetUserID(), (picture, _) => mPhoto = picture, null);
        if (mPhoto != null) DeveloperView.Label($"{mPhoto.Name}: {mPhoto.Width} x {mPhoto.Height}");
        DeveloperView.Label($"{AvAvatar.pState} {AvAvatar.pSubState}");
    }

    private static void Glide(AvatarController avatar)
    {
        AvAvatar.SetPosition(avatar.transform.Position + new Vector3(0, 8, 0));
        avatar.InitiateGliding();
    }

    private static void TakeHit(AvatarController avatar)
    {
        avatar.TakeHit(.1f, null);
        avatar.StartFlashing(.25f);
        avatar.CallLater(nameof(AvatarController.StopFlashing), 2);
    }

    private static AvatarSpellCast Spells(AvatarController avatar) => avatar.Get<AvatarSpellCast>().OrNull() ?? avatar.Owner.Add<AvatarSpellCast>();

    private void StartTaxi()
    {
        var taxi = Get<AvatarTaxiController>().OrNull() ?? Owner.Add<AvatarTaxiController>();
        taxi._TargetObject = _Flag;
        taxi.StartTaxi();
    }
}
