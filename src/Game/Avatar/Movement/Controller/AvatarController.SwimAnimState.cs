namespace DEZidaz.Avatar;

public partial class AvatarController
{
    /// <summary>What the water shows round a swimmer.</summary>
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
