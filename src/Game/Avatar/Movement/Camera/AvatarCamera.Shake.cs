/*
 * Shakes the camera by putting its layer into MODE_SHAKE and placing it at random points round its
 * last calculated position until the duration is used up; a call during a shake is ignored.
 */
namespace DEZidaz.Avatar;

/// <summary>Part of the class that shakes the camera for a moment.</summary>
public partial class AvatarCamera
{
    private float mShakeAmount;
    private float mShakeDuration;
    private float mShakeDecay;
    private CameraMode mModeBeforeShake;
    private CameraLayer mShakenLayer;

    public void Shake(float inAmount, float inDuration, float inDecay)
    {
        if (Current.mode == CameraMode.MODE_SHAKE)
            return;
        mShakenLayer = mCurLayer;
        mModeBeforeShake = Current.mode;
        Current.mode = CameraMode.MODE_SHAKE;
        mShakeAmount = inAmount;
        mShakeDuration = inDuration;
        mShakeDecay = inDecay;
        mUpdateAvatarCamParam = false;
    }

    private void ShakeOn()
    {
        if (mShakeDuration > 0)
        {
            transform.Position = Current.mCurWorldPos + Chance.InSphere() * mShakeAmount;
            // Decay scales the countdown: a duration of 1 with a decay of 2 lasts half a second.
            mShakeDuration -= Clock.Delta * mShakeDecay;
            return;
        }
        // Uses the remembered layer, as mCurLayer may have changed meanwhile.
        mCamData[(int)mShakenLayer].mode = mModeBeforeShake;
        mShakeDuration = 0;
        mUpdateAvatarCamParam = true;
    }
}
