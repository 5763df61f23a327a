namespace DEZidaz.Pet;

public partial class PetBase
{
    /// <summary>Speed of a following pet up to a given distance.</summary>
    [SceneRecord]
    public class PetFollowArray
    {
        /// <summary>Share of the avatar's maximum speed.</summary>
        public float Speed;
        public float FarDistance;

        /// <summary>Default for pets without a table of their own.</summary>
        internal static PetFollowArray[] Usual =>
            [
                new() { Speed = .4f, FarDistance = 5 },
                new() { Speed = 1, FarDistance = 12 },
                new() { Speed = 1.5f, FarDistance = 20 },
            ];
    }
}
