/*
 * Drives the timed parts of the bath as routines. SetUp waits for the pet, takes it over, prepares
 * the tools and sets pIsReady. OnWashOutStart locks the tools and dissolves the foam;
 * OnShowerAnimDone then runs Finish, which plays the shake and goes on to Spin. Spin ends in
 * RotateDone, which gives control back to the child and is also reached after polishing, with
 * mCanPolish telling the two cases apart.
 */
namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>Automatic sequences of the bath: the set-up, and everything that follows the shower.</summary>
public partial class BathManager
{
    private const string Shake = "ShakeBathFur";

    /// <summary>
    /// Set in SetUp before the avatar is hidden; GiveBack uses it to restore the earlier
    /// visibility.
    /// </summary>
    private bool mWasAvatarShown = true;

    /// <summary>Called when the shower starts: the foam begins to dissolve.</summary>
    public void OnWashOutStart()
    {
        // Stays true through shower, shake and spin until RotateDone, and keeps BathGuide and
        // FindNextStep quiet.
        pRunningBathAnimSequence = true;
        ShowBuffer(false);
        if (_BathSponge != null)
        {
            // Takes the soap away, so the next bath needs a new choice; pCanPolish also depends on
            // this being false.
            _BathSponge.pCanStartBrushing = false;
            _BathSponge.SetIconTexture(null);
        }
        Owner.Send("SetAchievement", Bathed);
        SetUIState(WidgetState.DISABLED);
        StartRoutine(pBubbleLayer.WashOut(_WashOffTime));
    }

    /// <summary>Called when the shower has stopped.</summary>
    public void OnShowerAnimDone()
    {
        if (pPet is not { } pet)
            return;
        pet.SetFidgetOnOff(true);
        pIsBathCompleted = true;
        // Set before Finish starts, because RotateDone reads it at the end of the spin to offer
        // the brush.
        mCanPolish = true;
        if (_BathShower != null)
            _BathShower.PlayAnim("ShowerHeadOut");
        StartRoutine(Finish(pet));
    }

    /// <summary>Called after the pet's final spin: the next bath may begin.</summary>
    public void RotateDone()
    {
        SoundChannel.StopPool(_SFXPool);
        ShowParticle(_SparkEmitter, false);
        SetUIState(WidgetState.INTERACTIVE);
        if (pPet is { } pet)
            pet.SetFidgetOnOff(true);
        pRunningBathAnimSequence = false;
        // After the shower mCanPolish is true, so the brush appears and is announced. After
        // polishing SelectBuffer has cleared it, so the brush goes away and the soap tray opens
        // for another bath.
        SetObjectClickable(true, mCanPolish, true, false, false);
        ShowBuffer(mCanPolish);
        if (mCanPolish)
            Speech.Say(_PolishVO);
        else
            OpenTray();
    }

    // The polishing brush is only available for a clean pet.
    private void ShowBuffer(bool on)
    {
        if (_Buffer != null)
            _Buffer.Owner.Active = on;
        if (_BufferArm != null)
            _BufferArm.Owner.Active = on;
    }

    public void PlayParticleEffect(Particles? inEffect, float inDuration, ParticleEffectDoneEventHandler? inDone) =>
        PlayParticleEffect(inEffect, inDuration, 0, inDone);

    public void PlayParticleEffect(
        Particles? inEffect,
        float inDuration,
        float inDelay,
        ParticleEffectDoneEventHandler? inDone
    ) => StartRoutine(RunEffect(inEffect, inDuration, inDelay, inDone));

    public void ShowParticle(Particles? inEffect, bool inOn)
    {
        if (inEffect == null)
        {
            ZVDebug.Log("Particle Emitter is Null: " + Name);
            return;
        }
        // The object is activated before the effect plays and deactivated only after it has been
        // paused.
        if (inOn)
            inEffect.Owner.Active = true;
        if (inOn)
            inEffect.Play();
        else
            inEffect.Pause();
        inEffect.Owner.Active = inOn;
    }

    private IEnumerator SetUp()
    {
        // Wait a tick, until the activity menu has positioned this activity.
        yield return null;
        // The sign that leads to the bath must not react during it; Exit enables it again.
        if (_Highlighter != null)
        {
            _Highlighter.Enabled = false;
            if (_Highlighter.Get<ObjectClickable>() is { } sign)
                sign.ResetObject();
        }
        if (AvAvatar.pObject != null)
        {
            mWasAvatarShown = AvAvatar.pObject.Active;
            AvAvatar.SetOnlyAvatarActive(false);
        }
        if (_BkgMusic != null)
            SoundChannel.Play(_BkgMusic, _AmbientPool, true);
        if (_BathUI != null)
            _BathUI.pVisible = true;
        // Ends only when a fully loaded pet exists, which TakePet and the lines after it rely on.
        while (RaisedPetManager.pCurPetInstance is not { mPetLoadDone: true })
            yield return null;
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.PlayTutorial();
        else
            Introduce(() => _BathSponge.OrNull() is not { pCanStartBrushing: true });
        // Must precede the sponge's set-up and AddBubbleOnBone, as both need pPet.
        TakePet(RaisedPetManager.pCurPetInstance!);
        // Must precede AddBubbleOnBone, since it would destroy the foam container created there.
        pBubbleLayer.ClearBubble();
        if (_BathSponge != null)
        {
            _BathSponge.Owner.Active = true;
            _BathSponge.DoSetUp(this, pPet!.pClickCollider, _BathCamera, pBubbleLayer);
        }
        if (_BathShower != null)
        {
            _BathShower.Owner.Active = true;
            _BathShower.DoSetUp(this);
        }
        if (_BathBuffer != null)
            _BathBuffer.DoSetUp(this);
        ShowBuffer(false);
        ObjectClickable.pGlobalActive = true;
        AddBubbleOnBone(_SoapParticleAttachBoneName);
        // Comes last: UIActivitiesMenu keeps the controls locked until this is true, and BathGuide
        // shows no hand before.
        pIsReady = true;
    }

    private IEnumerator Finish(RaisedPet pet)
    {
        // Fidgeting is switched off so that it doesn't interrupt the shake, whose end the loop
        // below waits for; RotateDone switches it on again.
        pet.SetFidgetOnOff(false);
        pet.PlayAnim(Shake, 0, 1, 0);
        ShowParticle(_ShakeEmitter, true);
        while (pet.IsAnimationPlaying(Shake))
            yield return null;
        ShowParticle(_ShakeEmitter, false);
        yield return StartRoutine(Spin());
    }

    private IEnumerator Spin()
    {
        ShowParticle(_SparkEmitter, true);
        // With the defaults, 8 seconds at 60 degrees per second make 480 degrees, one and a third
        // turns. The rotation is therefore set back to the marker's afterwards. If the pet
        // disappears, the loop ends early and RotateDone still runs.
        for (var left = _RotateTime; left > 0 && pPet is { } pet; left -= Clock.Delta)
        {
            pet.Transform.Rotate(new Vector3(0, _RotateSpeed * Clock.Delta, 0));
            yield return null;
        }
        if (_PetBathMarker != null && pPet is { } clean)
            clean.Transform.Rotation = _PetBathMarker.Rotation;
        RotateDone();
    }

    private IEnumerator RunEffect(Particles? effect, float duration, float delay, ParticleEffectDoneEventHandler? done)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        ShowParticle(effect, true);
        yield return Wait.Seconds(duration);
        ShowParticle(effect, false);
        // Called after the effect has been hidden. If Exit stops the routines first, the callback
        // doesn't come.
        done?.Invoke();
    }
}
