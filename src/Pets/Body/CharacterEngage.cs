namespace DEZidaz.Pet;

/// <summary>A talk with a character of the scene, in which the child's figure is out of the way; the space key ends it.</summary>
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
        mCameraSwitched = true;
        mCharacter.Owner.Send("DoEngage", this);
    }
}
