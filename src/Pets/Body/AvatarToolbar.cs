namespace DEZidaz.Pet;

/// <summary>A corner of the screen for what belongs to the child's figure, such as its pet's needs. It goes while a question is open.</summary>
public class AvatarToolbar : Component
{
    protected override void OnCreate()
    {
        base.OnCreate();
        AvAvatar.pToolbar = Owner;
    }
}
