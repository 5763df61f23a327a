/*
 * Runs a single conversation: Start looks up the character, the first Update begins, and the
 * public EndVO undoes it and deactivates the owner. mCameraSwitched is true only while the
 * conversation is open.
 */
namespace DEZidaz.Pet;

/// <summary>
/// Conversation with a scene character: hides the avatar and calls "DoEngage". The space key ends it.
/// </summary>
public class CharacterEngage : Component
{
    public string _CharacterName = "PfOrlie";

    [NotInScene]
    public Character? mCharacter;

    [NotInScene]
    public bool mCameraSwitched;

    private bool mHasBegun;

    protected override void Start()
    {
        base.Start();
        if (Stage.Find(_CharacterName) is { } found)
            mCharacter = found.Get<Character>();
    }

    protected override void Update()
    {
        if (!mHasBegun)
        {
            // Set even if Begin finds no character, so there is no second attempt.
            mHasBegun = true;
            Begin();
        }
        if (!ZVInput.GetKeyUp(KeyCode.Space))
            return;
        SoundChannel.StopPool(Speech.Pool);
        EndVO();
    }

    public void EndVO()
    {
        // Without an open conversation, a key press or repeated call changes nothing here.
        if (!mCameraSwitched)
            return;
        mCameraSwitched = false;
        AvAvatar.SetActive(true);
        Owner.Active = false;
        if (mCharacter != null)
            mCharacter.SetState(Character_State.idle);
    }

    private void Begin()
    {
        if (mCharacter == null)
            return;
        AvAvatar.SetActive(false);
        // Set before sending, so that EndVO already works for a receiver that calls it while
        // handling the message.
        mCameraSwitched = true;
        mCharacter.Owner.Send("DoEngage", this);
    }
}
