namespace DEZidaz.Pet.Activity;

/// <summary>Shower that washes the foam off; only works once there is enough of it.</summary>
public class PetBathShower : ZVBehaviour
{
    public SoundClip? _MoreSoapVO;
    public SoundClip? _ShowerSFX;

    /// <summary>Duration of the shower in seconds.</summary>
    public float _ShowerEffectDuration = 4;

    private ZVAnimator? mAniamtor;
    private BathManager? mBathManager;

    public void DoSetUp(BathManager inBath)
    {
        mBathManager = inBath;
        mAniamtor = Get<ZVAnimator>();
    }

    public void PlayAnim(string inState)
    {
        if (mAniamtor != null)
            mAniamtor.Play(inState, 0);
    }

    /// <summary>Called when the shower or its button is tapped.</summary>
    public void OnActivate()
    {
        if (mBathManager.OrNull() is not { pRunningBathAnimSequence: false } bath)
            return;
        if (!bath.pBubbleLayer.IsDone(bath._SpongeDonePercentage))
        {
            SoundChannel.Play(bath.pCanPolish ? bath._PolishVO : _MoreSoapVO, Speech.Pool, true);
            return;
        }
        SoundChannel.Play(_ShowerSFX, Effects.Pool, true);
        bath.SelectShower(true);
        PlayAnim("ShowerHeadIn");
        bath.PlayParticleEffect(bath._ShowerEmitter, _ShowerEffectDuration, bath.OnShowerAnimDone);
        bath.PlayParticleEffect(bath._WaterFallSprayEmitter, _ShowerEffectDuration, 1, null);
        if (bath._BathUI != null)
        {
            bath._BathUI.ApplyEffect(false);
            bath._BathUI.ConsumeItem(true);
        }
        bath.OnWashOutStart();
    }
}
