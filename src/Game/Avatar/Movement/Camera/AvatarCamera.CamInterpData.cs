namespace DEZidaz.Avatar;

public partial class AvatarCamera
{
    /// <summary>
    /// Layer of the camera: one way of looking at a target. Angles are in degrees; a negative distance is behind the target.
    /// </summary>
    public struct CamInterpData
    {
        private const float FlapPull = cFixedRate * .5f;
        private const float TurnRate = cFixedRate * 2;
        private const float PitchRate = .05f;

        /// <summary>Yaw, pitch and distance, or a world position in <see cref="CameraMode.MODE_ABSOLUTE"/>.</summary>
        public Vector3 offset;
        public float focusHeight;

        /// <summary>Height of the point that the camera looks at; 0 uses the focus height.</summary>
        public float lookAtHeight;
        public float speed;
        public CameraMode mode;
        public Transform? lookAt;

        /// <summary>Rotation of the target, which is followed with a lag.</summary>
        public Quaternion lookQuat;
        public Transform? pitchBone;
        public float relativePitch;
        public AvatarController? lookAtController;
        public float curAccelRadius;

        /// <summary>Moves the camera to its position smoothly.</summary>
        public bool postLerp;
        public Vector3 mDesWorldPos;
        public Vector3 mCurWorldPos;

        public readonly float GetLookAtHeight() => lookAtHeight != 0 ? lookAtHeight : focusHeight;

        public readonly Vector3 GetLookAt() =>
            lookAt == null ? default : lookAt.Position + Vector3.UnitY * GetLookAtHeight();

        public readonly Vector3 GetWorldPos() => mCurWorldPos;

        public void SetYaw(float inYaw)
        {
            if (mode == CameraMode.MODE_RELATIVE)
                offset.X = inYaw;
        }

        public void SetPitch(float inPitch)
        {
            if (mode == CameraMode.MODE_RELATIVE)
                offset.Y = inPitch;
        }

        public void SetDistance(float inDistance)
        {
            if (mode == CameraMode.MODE_RELATIVE)
                offset.Z = inDistance;
        }

        public void ResetLookAt()
        {
            if (lookAt != null)
                lookQuat = lookAt.Rotation;
        }

        /// <summary>
        /// Calculates where the camera should be. Each call also brings the lagging rotation a step closer to the target's.
        /// </summary>
        public Vector3 CalcWorldPos()
        {
            if (mode != CameraMode.MODE_RELATIVE || lookAt == null)
                return offset;
            var pull = lookAtController != null && lookAtController.pFlyingFlapCooldownTimer > 0 ? _AccelRadius : 0;
            curAccelRadius = Maths.Lerp(curAccelRadius, pull, speed * FlapPull);
            if (pitchBone != null)
                offset.Y = Maths.LerpAngle(offset.Y, Maths.Repeat(pitchBone.Euler.X + relativePitch, 360), PitchRate);
            var back = Vector3.Transform(
                new Vector3(0, 0, offset.Z - curAccelRadius),
                Maths.Turn(offset.Y, offset.X, 0)
            );
            var place = Vector3.Transform(back, lookQuat) + lookAt.Position;
            lookQuat = Quaternion.Slerp(lookQuat, lookAt.Rotation, Math.Clamp(speed * TurnRate, 0, 1));
            return place + Vector3.UnitY * GetLookAtHeight();
        }

        public void Update()
        {
            mDesWorldPos = CalcWorldPos();
            if (mode != CameraMode.MODE_RELATIVE || !postLerp)
            {
                mCurWorldPos = mDesWorldPos;
                return;
            }
            var center = GetLookAt();
            mCurWorldPos =
                center
                + Swing(mCurWorldPos - center, mDesWorldPos - center, Math.Clamp(speed * cFixedRate * mLerpMod, 0, 1));
        }

        public void Reset() => mDesWorldPos = mCurWorldPos = CalcWorldPos();

        /// <summary>Interpolates along an arc round the origin.</summary>
        private static Vector3 Swing(Vector3 from, Vector3 to, float share)
        {
            var near = from.Length();
            var far = to.Length();
            var axis = Vector3.Cross(from, to);
            // There is no arc if both points are on a line with the origin.
            if (axis.Length() <= .001f * near * far)
                return Vector3.Lerp(from, to, share);
            var angle = Maths.Angle(from, to) * share * Maths.DegreesToRadians;
            var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle);
            return Vector3.Transform(from / near, turn) * Maths.Lerp(near, far, share);
        }
    }
}
