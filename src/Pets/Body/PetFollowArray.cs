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

        /// <summary>For pets that say nothing of their own.</summary>
        internal static PetFollowArray[] Usual =>
            [
                new() { Speed = .4f, FarDistance = 5 },
                new() { Speed = 1, FarDistance = 12 },
                new() { Speed = 1.5f, FarDistance = 20 },
            ];
    }
}
