namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>The meadow with its pets, and where the present is.</summary>
public class UIMain : Component
{
    public Template _Pet;

    /// <summary>Feet of the first pet, and the way to the next column and row.</summary>
    public Vector2 _First;
    public Vector2 _Step;

    private readonly PetBehavior[] petList = new PetBehavior[PetGrid.Count];

    public event Action<PetBehavior>? OnTapped;

    /// <summary>A pet was asked: nobody else can be until the mouse has shown the way from there.</summary>
    public bool blockSquares { get; set; }

    /// <summary>The pet from which the mouse looks; null before the first tap.</summary>
    public PetBehavior? mLastProcessedPet { get; private set; }

    /// <summary>The first pet was asked, and the present lies behind another one.</summary>
    public bool questionStarted => mLastProcessedPet != null;

    public int petWithPresent { get; private set; } = -1;

    public IReadOnlyList<PetBehavior> pPets => petList;

    /// <summary>From the pet where the search is now.</summary>
    public Direction pDirection =>
        mLastProcessedPet == null ? Direction.None : PetGrid.Find(mLastProcessedPet.petId, petWithPresent);

    /// <summary>Neighbours are of different kinds.</summary>
    public void InitialSlotSetUp()
    {
        var kind = 0;
        for (var i = 0; i < petList.Length; i++)
        {
            var pet = petList[i] = _Pet.Copy(Owner).Get<PetBehavior>()!;
            pet.Transform.LocalPosition = new Vector3(
                _First + new Vector2(i % PetGrid.Columns, i / PetGrid.Columns) * _Step,
                -i / PetGrid.Columns
            );
            kind = (kind + Chance.Range(1, pet._PetTypesList.Length)) % pet._PetTypesList.Length;
            pet.Init(this, i, kind);
        }
    }

    public void Begin()
    {
        mLastProcessedPet = null;
        petWithPresent = -1;
        blockSquares = false;
        foreach (var pet in petList)
            pet.Wake();
    }

    public void Choose(PetBehavior pet)
    {
        if (!blockSquares && !pet.mClicked)
            OnTapped?.Invoke(pet);
    }

    /// <summary>The search begins at the first pet that is tapped, which never has the present.</summary>
    public void HidePresent(PetBehavior first)
    {
        petWithPresent = (first.petId + Chance.Range(1, petList.Length)) % petList.Length;
        GoOn(first);
    }

    /// <summary>The mouse looks from another pet now.</summary>
    public void GoOn(PetBehavior pet)
    {
        if (mLastProcessedPet != null)
            mLastProcessedPet.Sleep();
        mLastProcessedPet = pet;
        pet.Speak();
    }

    public bool Follows(PetBehavior pet) => PetGrid.Follows(pDirection, mLastProcessedPet!.petId, pet.petId);

    /// <summary>All pets that lie where the mouse points light up, and can be asked then.</summary>
    public void hiliteValidBoxes()
    {
        foreach (var pet in petList)
            if (!pet.mClicked && Follows(pet))
                pet.setHint();
    }
}
