namespace DEZidaz.Pet;

public partial class Character
{
    /// <summary>A bone that turns toward the look-at target.</summary>
    public class LookAtHeadBoneData(Transform inBone)
    {
        public Transform mHeadBone = inBone;

        /// <summary>The last direction applied, in world space.</summary>
        public Vector3 mPrevAt;

        /// <summary>Local rotation at rest, restored when the character stops looking.</summary>
        public Quaternion mOldHeadBoneRotation = inBone.LocalRotation;
        public Quaternion mOriginalRotation = inBone.LocalRotation;
    }
}
