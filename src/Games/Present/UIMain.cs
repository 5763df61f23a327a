namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>The meadow: creates the pets and knows which one has the present.</summary>
public class UIMain : Component
{
    public Template _Pet;

    /// <summary>Position of the first pet's feet, and the distances between columns and rows.</summary>
    public Vector2 _First;
    public Vector2 _Step;

    private readonly PetBehavior[] petList = new PetBehavior[PetGrid.Count];

    public event Action<PetBehavior>? OnTapped;

    /// <summary>True from a tap on a pet until the mouse has given the next direction. Other taps are ignored for that time.</summary>
    public bool blockSquares { get; set; }

    /// <summary>The pet from which the mouse gives its direction; null before the first tap.</summary>
    public PetBehavior? mLastProcessedPet { get; private set; }

    /// <summary>True once a first pet has been tapped and the present is hidden.</summary>
    public bool questionStarted => mLastProcessedPet != null;

    public int petWithPresent { get; private set; } = -1;

    public IReadOnlyList<PetBehavior> pPets => petList;

    /// <summary>Direction from the current pet to the present.</summary>
    public Direction pDirection =>
        mLastProcessedPet == null ? Direction.None : PetGrid.Find(mLastProcessedPet.petId, petWithPresent);

    /// <summary>Creates the pets. Neighbors in a row are of different kinds.</summary>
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

    /// <summary>Hides the present with any pet but the first one that is tapped; the search starts there.</summary>
    public void HidePresent(PetBehavior first)
    {
        petWithPresent = (first.petId + Chance.Range(1, petList.Length)) % petList.Length;
        GoOn(first);
    }

    /// <summary>Continues the search from another pet.</summary>
    public void GoOn(PetBehavior pet)
    {
        if (mLastProcessedPet != null)
            mLastProcessedPet.Sleep();
        mLastProcessedPet = pet;
        pet.Speak();
    }

    public bool Follows(PetBehavior pet) => PetGrid.Follows(pDirection, mLastProcessedPet!.petId, pet.petId);

    /// <summary>Lights up all pets in the direction of the mouse. When the light goes out, they can be tapped.</summary>
    public void hiliteValidBoxes()
    {
        foreach (var pet in petList)
            if (!pet.mClicked && Follows(pet))
                pet.setHint();
    }
}
