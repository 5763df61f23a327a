namespace DEZidaz.Pet.Hatching;

/// <summary>Who was born but left before it had a name gets it in the barn, with its certificate.</summary>
public class Christening : Component
{
    /// <summary>A pet's attribute from its birth until it has a name.</summary>
    private const string Nameless = "Nameless";

    [Living] private RaisedPet? mPet { get => field.OrNull(); set; }

    /// <summary>To be saved with the birth.</summary>
    internal static void Await(RaisedPetData born)
    {
        if (string.IsNullOrEmpty(born.Name)) born.SetAttrData(Nameless, "True", DataType.BOOL);
    }

    internal static void Christen(RaisedPetData pet, string name)
    {
        pet.Name = name;
        pet.RemoveAttrData(Nameless);
        pet.SaveDataReal();
    }

    public void OnNameSelected(string inName)
    {
        if (mPet?.pData is { } data) Christen(data, inName);
    }

    public void OnPetCertificateExit() => ShowBarn(true);

    protected override void Update()
    {
        if (mPet != null || StableManager.pInstance is not { pIsReady: true } barn || barn.pPedestalPetHolder?.pPet is not { } pet) return;
        mPet = pet;
        if (pet.pData is not { } data || !string.IsNullOrEmpty(data.Name) || data.FindAttrData(Nameless) == null || UIPetCertificate.Open(data) is not { } certificate) return;
        ShowBarn(false);
        certificate.SetData(pet, Owner, true);
    }

    private static void ShowBarn(bool on)
    {
        if (StableManager.pInstance is { } barn) barn._UIStable.pVisible = on;
    }
}
