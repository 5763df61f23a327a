namespace DEZidaz.Avatar;

/// <summary>Shakes the camera for a moment.</summary>
public partial class AvatarCamera
{
    private float mShakeAmount;
    private float mShakeDuration;
    private float mShakeDecay;
    private CameraMode mModeBeforeShake;
    private CameraLayer mWhichLayer;

    public void Shake(float inAmount, float inDuration, float inDecay)
    {
        if (Current.mode == CameraMode.MODE_SHAKE) return;
        (mWhichLayer, mModeBeforeShake, Current.mode) = (mCurLayer, Current.mode, CameraMode.MODE_SHAKE);
        (mShakeAmount, mShakeDuration, mShakeDecay, mUpdateAvatarCamParam) = (inAmount, inDuration, inDecay, false);
    }

    private void ShakeOn()
    {
        if (mShakeDuration > 0)
        {
            transform.Position = Current.mCurWorldPos + Chance.InSphere() * mShakeAmount;
            mShakeDuration -= Clock.Delta * mShakeDecay;
            return;
        }
        mCamData[(int)mWhichLayer].mode = mModeBeforeShake;
        (mShakeDuration, mUpdateAvatarCamParam) = (0, true);
    }
}
