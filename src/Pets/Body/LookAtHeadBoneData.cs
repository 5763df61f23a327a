namespace DEZidaz.Pet;

public partial class Character
{
    /// <summary>A bone that turns to what the character looks at.</summary>
    public class LookAtHeadBoneData(Transform inBone)
    {
        public Transform mHeadBone = inBone;

        /// <summary>The direction that was applied last, in the world.</summary>
        public Vector3 mPrevAt;

        /// <summary>Its own turn at rest, put back when a look ends.</summary>
        public Quaternion mOldHeadBoneRotation = inBone.LocalRotation;
        public Quaternion mOriginalRotation = inBone.LocalRotation;
    }
}
