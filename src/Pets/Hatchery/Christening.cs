namespace DEZidaz.Pet.Hatching;

/// <summary>
/// Finishes an interrupted hatching: if the game was quit before a newborn had its name and certificate, the barn asks
/// for them.
/// </summary>
public class Christening : Component
{
    /// <summary>Pet attribute that is true from birth until the child has closed the certificate.</summary>
    private const string Nameless = "Nameless";

    /// <summary>Voice-over that asks for a name.</summary>
    public SoundClip? _NamePetVO;
    public StableView _View;

    [Living]
    private RaisedPet? mPet
    {
        get => field.OrNull();
        set;
    }

    /// <summary>Marks a newborn as unnamed; saved together with its birth.</summary>
    internal static void Await(RaisedPetData born)
    {
        if (string.IsNullOrEmpty(born.Name))
            born.SetAttrData(Nameless, "True", DataType.BOOL);
    }

    internal static void Christen(RaisedPetData pet, string name)
    {
        pet.Name = name;
        pet.SaveDataReal();
    }

    internal static void Finish(RaisedPetData pet)
    {
        if (!IsAwaited(pet))
            return;
        pet.SetAttrData(Nameless, "False", DataType.BOOL);
        pet.SaveDataReal();
    }

    public void OnNameSelected(string inName)
    {
        if (mPet?.pData is { } data)
            Christen(data, inName);
    }

    public void OnPetCertificateExit()
    {
        if (mPet?.pData is { } data)
            Finish(data);
        ShowBarn(true);
    }

    protected override void Update()
    {
        if (
            mPet != null
            || StableManager.pInstance is not { pIsReady: true } barn
            || barn.pPedestalPetHolder?.pPet is not { } pet
        )
            return;
        mPet = pet;
        if (pet.pData is not { } data || !IsAwaited(data) || UIPetCertificate.Open(data) is not { } certificate)
            return;
        ShowBarn(false);
        var needsName = string.IsNullOrEmpty(data.Name);
        certificate.SetData(pet, Owner, needsName);
        if (needsName)
            Speech.Say(_NamePetVO);
    }

    private static bool IsAwaited(RaisedPetData pet) => pet.FindAttrData(Nameless) is { Value: "True" };

    private void ShowBarn(bool on)
    {
        _View.pMakesRoom = !on;
        if (StableManager.pInstance is { } barn)
            barn._UIStable.pVisible = on;
    }
}
