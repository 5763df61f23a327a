namespace DEZidaz.Pet;

/// <summary>
/// Screen corner for widgets that belong to the avatar, such as its pet's needs. Hidden while a dialog is open.
/// </summary>
public class AvatarToolbar : Component
{
    protected override void OnCreate()
    {
        base.OnCreate();
        AvAvatar.pToolbar = Owner;
    }
}
