/*
 * Performs tricks and treats on the pet through routines that run across frames. A treat locks the
 * screen, then its flight and the eating animation run side by side; the end of the animation
 * gives the reward and unlocks the screen. Camera turns share one routine handle, so a new turn
 * replaces the running one.
 */
namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>Sounds, animations and camera movement of the tricks.</summary>
public partial class WumbleTrickManager
{
    /// <summary>Seconds that the treat flies, until the pet's mouth is open.</summary>
    private const float Flight = .48f;

    public ISoundChannel? PlayVO(SoundClip? inClip, bool inForce) =>
        inClip == null ? null : SoundChannel.Play(inClip, "VO_Pool", inForce, Owner);

    public ISoundChannel? PlaySFX(SoundClip? inClip, bool inForce) =>
        inClip == null ? null : SoundChannel.Play(inClip, "SFX_Pool", inForce, Owner);

    /// <summary>
    /// Without a pet or a clip name, the callback runs at once, so a caller that unlocks the screen
    /// in it isn't left waiting.
    /// </summary>
    public void PlayWumbleAnim(string inName, Action inDone)
    {
        if (mPet is not { } pet)
            ZVDebug.LogError("No Instance of Wumble Found!");
        else if (inName.Length == 0)
            ZVDebug.LogError("No Anim Assigned on Trick  Info!");
        else
        {
            pet.PlayAnim(inName, 0, 1, 0);
            StartRoutine(WaitForAnim(pet, inName, inDone));
            return;
        }
        inDone();
    }

    public void GiveTreat()
    {
        if (mPet is not { } pet)
            return;
        SetUIState(WidgetState.DISABLED);
        PlaySFX(m_SFX_GiveTreat, true);
        // The treat hangs below the named child of the pet, or below the pet itself if that child
        // isn't found; its parent is the target of the flight.
        mTreatObject = m_TreatRef.Copy(Utilities.FindChildTransform(pet.Owner, m_TreatParentName)?.Owner ?? pet.Owner);
        mTreatObject.Name = "DummyZVQWumbleTreat";
        StartRoutine(FlyToMouth(mTreatObject));
        CloseTray();
        PlayWumbleAnim(m_WumbleTreatAnimName, OnTreatFinished);
        EnableTreatButton(false);
    }

    public void OnTreatFinished()
    {
        Change(RaisedPetMeterType.HAPPINESS, m_HappienessDeltaValue);
        Destroy(mTreatObject);
        mTreatObject = null;
        mPet?.PlayIdleAnimation();
        SetUIState(WidgetState.INTERACTIVE);
        OpenTray();
    }

    public void StartLookAt() => TurnCamera(LookAtPet());

    public void StopLookAt() => TurnCamera(LookAhead());

    private static IEnumerator WaitForAnim(RaisedPet pet, string name, Action done)
    {
        // Waits a frame before the first check, so that the animation can start; otherwise the
        // wait could end at once.
        yield return null;
        while (pet != null && pet.IsAnimationPlaying(name))
            yield return null;
        done();
    }

    private void TurnCamera(IEnumerator way)
    {
        if (m_MainCamera == null)
            return;
        // Two turns at once would pull the camera in different directions every frame.
        if (mLookAtIEnumarator != null)
            StopRoutine(mLookAtIEnumarator);
        mLookAtIEnumarator = StartRoutine(way);
    }

    private IEnumerator LookAtPet()
    {
        // Doesn't stop once the pet is in view, because the head keeps moving; it runs until
        // another turn replaces it or the pet or camera is gone.
        while (m_MainCamera != null && mPet is { } pet)
        {
            var view = m_MainCamera.Transform;
            view.Rotation = Maths.TurnTowards(
                view.Rotation,
                Maths.Look(pet.GetHeadPosition() - view.Position),
                m_LookAtSpeed * Clock.Delta
            );
            yield return null;
        }
    }

    private IEnumerator LookAhead()
    {
        while (m_MainCamera != null && m_MainCamera.Transform.Rotation != mCameraInitialRotation)
        {
            var view = m_MainCamera.Transform;
            view.Rotation = Maths.TurnTowards(
                view.Rotation,
                mCameraInitialRotation,
                m_RevertFromLookAtSpeed * Clock.Delta
            );
            yield return null;
        }
        mLookAtIEnumarator = null;
    }

    private IEnumerator FlyToMouth(SceneObject treat)
    {
        var from =
            m_MainCamera == null
                ? treat.Transform.Position + Vector3.UnitY
                : m_MainCamera.ScreenToWorld(new Vector3(640, 0, 1));
        for (var t = 0f; t < Flight && treat != null; t += Clock.Delta)
        {
            var part = t / Flight;
            // Read anew every frame, since the animation can move the parent during the flight.
            var mouth = treat.Parent == null ? from : treat.Parent.Transform.Position;
            // The added height makes an arc: it is 0 at both ends and highest halfway, where part
            // is 0.5 and the lift 0.25.
            treat.Transform.Position = Vector3.Lerp(from, mouth, part) + Vector3.UnitY * (part * (1 - part));
            yield return null;
        }
        if (treat == null)
            yield break;
        // Only hidden here, because OnTreatFinished destroys it when the animation ends. If that
        // comes first, the flight breaks off without the eating sound.
        treat.Active = false;
        Effects.Play(_EatSFX);
    }
}
