namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.Pet.Activity;

/// <summary>
/// The first minutes with a newborn: the camera comes near, it jumps for joy, says what it wants, and a hand shows where that is. Whoever
/// leaves before it got something is led again the next time.
/// </summary>
public class FirstCare : GuideHand
{
    private const float JoyTime = 1.4f;

    /// <summary>Seconds until it is said again.</summary>
    private const float Patience = 14;

    public UIStableZVQ _Screen;
    public StableView _View;

    /// <summary>Round the pet while it jumps.</summary>
    public Particles _Joy;

    private bool mHasBegun;
    private bool mIsInvited;

    /// <summary>Null while there is none, or something lies over the barn, such as the shop.</summary>
    [Living]
    private RaisedPet? mNewborn =>
        _Screen.IsActive
        && _Screen.pVisible
        && UI._GlobalExclusiveUI == null
        && _Screen._StableManager.pIsReady
        && !_Screen._StableManager.IsActivePetSleeping()
        && _Screen._StableManager.pPedestalPetHolder?.pPet is { } pet
        && IsDue(pet.pData)
            ? pet
            : null;

    /// <summary>Nobody has done anything with it yet.</summary>
    internal static bool IsDue(RaisedPetData? pet) => pet is { pStage: RaisedPetStage.BABY, Skills: null or [] };

    protected override void Update()
    {
        base.Update();
        if (mHasBegun || mNewborn is not { } pet)
            return;
        mHasBegun = true;
        StartRoutine(Welcome(pet));
    }

    protected override (Vector2 From, Vector2 To)? FindWay() =>
        mIsInvited && mNewborn != null ? Tap(_Screen.m_BtnPlay) : null;

    private IEnumerator Welcome(RaisedPet pet)
    {
        _View.Approach();
        yield return Wait.Seconds(1);
        _Joy.Transform.Position = pet.transform.Position - pet.transform.Forward * .3f;
        _Joy.Owner.Active = true;
        Effects.Play(_Screen._StableManager._HappySFX);
        pet.PlayAnim("TrickForwardFlip", 0, 1, 0);
        yield return Wait.Seconds(JoyTime);
        while (true)
        {
            // A trophy may have been announced.
            yield return Wait.While(() => Speech.pIsSpeaking || mNewborn == null);
            mIsInvited = true;
            Speech.Say(_Screen.pWish._VO);
            yield return Wait.Seconds(Patience);
        }
    }
}
