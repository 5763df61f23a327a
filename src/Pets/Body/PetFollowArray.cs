namespace DEZidaz.Pet;

public partial class PetBase
{
    /// <summary>How fast a pet follows from up to some distance.</summary>
    [SceneRecord]
    public class PetFollowArray
    {
        /// <summary>Share of the avatar's own greatest speed.</summary>
        public float Speed;
        public float FarDistance;
    }
}
