namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.Pet.Activity;

/// <summary>
/// Tutorial for the first minutes with a newborn pet: it jumps for joy, then a hand points the way to its first meal.
/// Repeated on each visit until the pet has been fed.
/// </summary>
public class FirstCare : GuideHand
{
    /// <summary>
    /// In seconds: until the camera has arrived, the length of the jump, and between spoken reminders, growing by this
    /// much each time.
    /// </summary>
    private const float Approach = 1;
    private const float JoyTime = 1.4f;
    private const float ReminderInterval = 14;

    public UIStableZVQ _Screen;

    /// <summary>Particle effect around the pet while it jumps.</summary>
    public Particles _Joy;

    private bool mHasBegun;
    private bool mIsInvited;

    /// <summary>Null while the pet is too tired, since it has to sleep first.</summary>
    [Living]
    private RaisedPet? mNewborn =>
        _Screen.pAwakePet is { } pet && IsDue(pet.pData) && pet.IsActionAllowed(PetActions.FETCHBALL) ? pet : null;

    /// <summary>True if nobody has fed the newborn yet.</summary>
    internal static bool IsDue(RaisedPetData? pet) => HasYetTo(PetSkills.EAT, pet);

    /// <summary>True if the pet is a baby that hasn't practiced this skill yet.</summary>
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
            // An achievement may be being announced.
            yield return Wait.While(() => Speech.pIsSpeaking || mNewborn == null);
            mIsInvited = true;
            Speech.Say(_Screen.pWish._VO);
            yield return Wait.Seconds(ReminderInterval * told);
        }
    }
}
