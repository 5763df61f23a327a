namespace DEZidaz.Avatar;

using static AvatarController;

/// <summary>Water effects round a swimmer: first a splash, then one that suits its speed.</summary>
public sealed class SwimEffects
{
    private const float SplashSeconds = 1;
    private const float TreadSpeed = .2f;
    private const float Height = .4f;

    private SwimAnimState mState;
    private SceneObject? mShown;
    private float mSeconds;

    /// <summary>Returns the next state.</summary>
    public SwimAnimState Choose(float speed, float delta)
    {
        if (mState == SwimAnimState.NONE)
            mSeconds = 0;
        var state =
            mState == SwimAnimState.NONE ? SwimAnimState.SPLASH
            : mSeconds < SplashSeconds ? mState
            : speed < TreadSpeed ? SwimAnimState.IDLE
            : SwimAnimState.SWIM;
        mSeconds += delta;
        return state;
    }

    /// <param name="effect">Effect of the state; null for none.</param>
    /// <param name="bone">Bone to which the effect is attached.</param>
    public void Show(SwimAnimState state, Template? effect, Transform? bone)
    {
        if (state == mState)
            return;
        mState = state;
        if (mShown != null)
            StageObject.Destroy(mShown);
        mShown = null;
        if (bone == null)
            Log.Error("_SwimParticleBone not set to attach water particle.");
        else if (effect != null)
            mShown = Place(effect, bone);
    }

    private static SceneObject Place(Template effect, Transform bone)
    {
        var copy = effect.Root.Copy(bone.Position + Vector3.UnitY * Height, Quaternion.Identity);
        copy.SetParent(bone.Owner);
        return copy;
    }
}
