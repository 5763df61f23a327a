namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.Pet.Activity;

/// <summary>Tutorial for a pet that is too tired to play: a hand points at the sleep button.</summary>
public class TiredPet : GuideHand
{
    public UIStableZVQ _Screen;
    public SoundClip _VO;

    private bool mIsShown =>
        _Screen.pAwakePet is { } pet
        && !pet.IsActionAllowed(PetActions.FETCHBALL)
        && _Screen.m_TutorialManagerDressUp.OrNull() is not { pIsPlayingTutorial: true };

    protected override void Start() => StartRoutine(Tell());

    protected override (Vector2 From, Vector2 To)? FindWay() => mIsShown ? Tap(_Screen.m_BtnPutPetToSleep) : null;

    private IEnumerator Tell()
    {
        while (true)
        {
            yield return Wait.Until(() => mIsShown && !Speech.pIsSpeaking);
            Speech.Say(_VO);
            // Once for each pet, unless it is woken while it is still tired.
            var told = _Screen.pAwakePet;
            var stable = _Screen._StableManager;
            yield return Wait.While(() => stable.pPedestalPetHolder?.pPet == told && !stable.IsActivePetSleeping());
        }
    }
}
