namespace DEZidaz.Avatar;

/// <summary>Test buttons for developers, for everything that an avatar can do.</summary>
public partial class AvatarPlayground : Component
{
    public Template? _Shape;
    public SceneObject? _Thing;
    public SceneObject? _Heavy;
    public SceneObject? _Flag;

    /// <summary>Parent of the places to which the avatar can be moved.</summary>
    public SceneObject? _Places;
    public Texture? _Mud;
    public Template? _Sparks;

    /// <summary>Shows the latest photo.</summary>
    public RawImage? _Photo;

    protected override void Update()
    {
        if (AvAvatar.pObject == null || AvAvatar.pObject.Get<AvatarController>() is not { } avatar)
            return;
        if (_Places != null)
            ShowPlaces(_Places);
        ShowRow(
            ("Carry", () => avatar.CarryObject(avatar.pPlayerCarrying ? null : _Thing, false)),
            ("Drag", () => Drag(avatar)),
            ("Prop", () => AvAvatar.UseProp("Ball")),
            ("Hit", () => TakeHit(avatar)),
            ("High jumps", () =>
                AvatarStateOverride.SetOrCreate(avatar.Owner, AvatarSubState.NORMAL, true, 10, -8, 3, 4)?.OnStartTimer()
            ),
            ("Spell", () => Spells(avatar).PlaySpellCastAnim()),
            ("Other shape", () => Spells(avatar).MorphForAWhile(_Shape)),
            ("Skates", Skate)
        );
        ShowRow(
            ("Flight suit", () => WearFlightSuit(avatar)),
            ("Glide", () => Glide(avatar)),
            ("Slide", () => Slide(avatar)),
            ("Zip line", () => RideZipLine(avatar)),
            ("Cannon", () => FlyFromCannon(avatar)),
            ("Fly on a pet", () => FlyOnPet(avatar)),
            ("Follow the pet", () => FollowPet(avatar)),
            ("Find a way", () => WalkByAgent(avatar))
        );
        ShowRow(
            ("See its face", SeeFace),
            ("Mud", () => Splash(true)),
            ("Wash", () => Splash(false)),
            ("Wave", () => AvAvatar.PlayCannedAnim("Wave")),
            ("Dance", () => AvAvatar.PlayCannedAnim("Dance")),
            ("Photo", () =>
                AvatarPhotoManager.Init("PfAvatarPhotoManager")?.TakePhotoUI(avatar.GetUserID(), ShowPhoto, null)
            )
        );
        DeveloperView.Label($"{AvAvatar.pState} {AvAvatar.pSubState}");
        LeadOn(avatar);
        if (mMount != null && avatar.pFlyTakeOffTimer <= 0 && avatar.OnGround())
            GetOff(avatar, mMount);
    }

    private void ShowPhoto(Texture? picture, object? userData)
    {
        if (_Photo == null)
            return;
        _Photo.Texture = picture;
        _Photo.Owner.Active = true;
    }

    private static void ShowPlaces(SceneObject places)
    {
        DeveloperView.BeginRow();
        foreach (var place in places.Children)
            if (DeveloperView.Button(place.Name))
                AvAvatar.SetPosition(place.Transform);
        DeveloperView.EndRow();
    }

    private static void ShowRow(params ReadOnlySpan<(string Name, Action Act)> buttons)
    {
        DeveloperView.BeginRow();
        foreach (var (name, act) in buttons)
            if (DeveloperView.Button(name))
                act();
        DeveloperView.EndRow();
    }

    private static void TakeHit(AvatarController avatar)
    {
        avatar.TakeHit(.1f, null);
        avatar.StartFlashing(.25f);
        avatar.CallLater(nameof(AvatarController.StopFlashing), 2);
    }

    private static void Skate() =>
        AvAvatar.pSubState =
            AvAvatar.pSubState == AvatarSubState.SKATING ? AvatarSubState.NORMAL : AvatarSubState.SKATING;

    private static void SeeFace()
    {
        if (AvAvatar.pAvatarCam != null && AvAvatar.pAvatarCam.Get<AvatarCamera>() is { } camera)
            camera.SetYaw(camera.GetOffset().X == 0 ? 180 : 0);
    }

    private void Drag(AvatarController avatar)
    {
        if (avatar.pPlayerDragging)
            avatar.StopDrag();
        else if (_Heavy != null)
            avatar.StartDrag(_Heavy);
    }

    private AvatarSpellCast Spells(AvatarController avatar)
    {
        if (avatar.Get<AvatarSpellCast>() is { } known)
            return known;
        var spells = avatar.Owner.Add<AvatarSpellCast>();
        spells._Anim_Shoot = "Throw";
        spells._Anim_Shoot_Run = "Throw";
        spells._ParticleEffect = _Sparks;
        return spells;
    }

    /// <summary>Covers everything that the avatar wears with mud, or washes it off.</summary>
    private void Splash(bool isDirty)
    {
        if (AvatarSplashEffect.pInstance is not { } splash)
        {
            splash = new SceneObject("Splash").Add<AvatarSplashEffect>();
            splash._SplashEffect = _Mud;
            splash._ShadersSwapList =
            [
                new ShaderSwapForEffect { _Normal = ["Diffuse", "Avatar"], _SplashEffect = "Avatar/Splash" },
            ];
        }
        splash.UpdateAvatarWithEffect(isDirty, AvAvatar.pObject!.Transform);
    }
}
