namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.Pet.Activity;

/// <summary>
/// The first minutes with a newborn: it jumps for joy, and a hand shows where the child finds what it wants. Whoever leaves before it got
/// something is led again the next time.
/// </summary>
public class FirstCare : GuideHand
{
    /// <summary>Seconds: until the camera is near, of the jump, and until the wish is told again, each time that much later.</summary>
    private const float Approach = 1;
    private const float JoyTime = 1.4f;
    private const float Patience = 14;

    public UIStableZVQ _Screen;

    /// <summary>Round the pet while it jumps.</summary>
    public Particles _Joy;

    private bool mHasBegun;
    private bool mIsInvited;

    /// <summary>Null while it is too tired: then it has to sleep first.</summary>
    [Living]
    private RaisedPet? mNewborn =>
        _Screen.pAwakePet is { } pet && IsDue(pet.pData) && pet.IsActionAllowed(PetActions.FETCHBALL) ? pet : null;

    /// <summary>Nobody has fed it yet.</summary>
    internal static bool IsDue(RaisedPetData? pet) => HasYetTo(PetSkills.EAT, pet);

    /// <summary>It is a baby and doesn't know this yet.</summary>
    internal static bool HasYetTo(PetSkills skill, RaisedPetData? pet) =>
        pet is { pStage: RaisedPetStage.BABY } && pet.GetSkillData($"{skill}") == null;

    protected override void Update()
    {
        base.Update();
        if (mHasBegun || mNewborn == null)
            return;
        mHasBegun = true;
        StartRoutine(Welcome());
    }

    protected override (Vector2 From, Vector2 To)? FindWay() =>
        mIsInvited && mNewborn != null ? Tap(_Screen.m_BtnPlay) : null;

    private IEnumerator Welcome()
    {
        yield return Wait.Seconds(Approach);
        if (mNewborn is { } pet)
        {
            _Joy.Transform.Position = pet.transform.Position - pet.transform.Forward * .3f;
            _Joy.Owner.Active = true;
            Effects.Play(_Screen._StableManager._HappySFX);
            pet.PlayAnim("TrickForwardFlip", 0, 1, 0);
            yield return Wait.Seconds(JoyTime);
        }
        for (var told = 1; ; told++)
        {
            // A trophy may have been announced.
            yield return Wait.While(() => Speech.pIsSpeaking || mNewborn == null);
            mIsInvited = true;
            Speech.Say(_Screen.pWish._VO);
            yield return Wait.Seconds(Patience * told);
        }
    }
}
