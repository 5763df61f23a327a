namespace DEZidaz.Avatar;

public partial class AvatarController
{
    /// <summary>Water effects round a swimmer.</summary>
    public enum SwimAnimState
    {
        NONE,
        SPLASH,
        SWIM,
        IDLE,
        UWSWIM,
        UWIDLE,
        UWBRAKE,
    }
}
