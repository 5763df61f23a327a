namespace DEZidaz.Pet;

/// <summary>Public members without an outside caller at present.</summary>
public partial class PetBase
{
    public Vector3 mAvatarLookAt => pHeel.Facing;
    public Vector3 mAvatarPrevPos => pHeel.AvatarPlace;
    public double mNextUpdateAvatarTargetPostionTime => pHeel.NextLook;
    public int mPathIndex => pHeel.Band;
    public bool mTweenTimeSet => pHeel.IsChanging;
    public float mTweenTime => pHeel.ChangeTime;

    public void SetGroundNormal(Vector3 inNormal) => mCurrentGroundNormal = inNormal;

    public void HideCurrentPet(bool inHide)
    {
        if (!inHide)
        {
            Owner.Active = true;
            MoveToAvatar();
        }
        Utilities.HideObject(Owner, inHide);
        if (inHide)
            Owner.Active = false;
        else
            SetState(Character_State.idle);
    }

    public void HideCurrentPet(bool inHide, Vector3 inPosition)
    {
        SetPosition(inPosition);
        HideCurrentPet(inHide);
    }
}
