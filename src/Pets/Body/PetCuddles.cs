namespace DEZidaz.Pet;

/// <summary>
/// Lets the child pet its current pet in this scene. While the pet is tired or asleep, a tap opens the bedtime dialog
/// instead.
/// </summary>
public class PetCuddles : Component
{
    private const string Joy = "Trick360";
    private const string EggsJoy = "Wiggle";

    public ParticleEffect? _Hearts;
    public Sound _Happy;

    /// <summary>Held during petting, so that the finger doesn't scroll the view.</summary>
    public ObjectScroller? _View;

    /// <summary>Basket that is only shown while the pet sleeps in it.</summary>
    public SceneObject? _Basket;

    /// <summary>Scale of a baby, which would hardly be seen beside the avatar.</summary>
    public float _BabyScale = 1;

    private Particles? mHearts;
    private RaisedPet? mSeen;

    protected override void Update()
    {
        if (RaisedPetManager.pCurPetInstance is not { mPetLoadDone: true } pet)
            return;
        if (!ReferenceEquals(mSeen, pet))
        {
            mSeen = pet;
            if (pet.pIsBaby)
                pet.Transform.LocalScale *= _BabyScale;
        }
        if (_View != null)
            _View.Hold(this, pet.pIsPetting);
        var isAsleep = pet.pData is { pIsSleeping: true };
        var canPlay = !isAsleep && !pet.HasMood(Character_Mood.tired) && !pet.pIsMounted;
        var canRest = !canPlay && !pet.pIsMounted;
        if (pet.Get<ObjectClickable>() is { } clickable)
        {
            clickable.Enabled = canRest;
            clickable._Active = true;
        }
        if (_Basket != null && _Basket.Active != isAsleep)
        {
            _Basket.Active = isAsleep;
            _Basket.Transform.LocalScale = pet.Transform.LocalScale * pet._WearScale;
        }
        if (canPlay == pet.mCanBePetted)
            return;
        pet.SetCanBePetted(canPlay);
        pet._ActionDoneMessageObject = canPlay ? Owner : null;
    }

    public void OnPettingStart() => _Happy.Play();

    public void OnPettingEnd()
    {
        if (RaisedPetManager.pCurPetInstance is not { } pet)
            return;
        pet.PlayAnim(pet.pData is { pStage: RaisedPetStage.EGGINHAND } ? EggsJoy : Joy);
        if (mHearts == null)
        {
            mHearts = new SceneObject("Hearts").Add<Particles>();
            mHearts.PlayOnStart = false;
            mHearts.Effect = _Hearts;
        }
        mHearts.Transform.Position = pet.GetHeadPosition();
        mHearts.Play();
    }
}
