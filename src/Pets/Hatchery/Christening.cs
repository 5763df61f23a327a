namespace DEZidaz.Pet.Hatching;

using DEZidaz.Tween;

/// <summary>Who was born but left before it had a name gets it in the barn, with its certificate.</summary>
public class Christening : Component
{
    /// <summary>A pet's attribute from its birth until it has a name.</summary>
    private const string Nameless = "Nameless";

    /// <summary>Metres: how near the camera comes, and how far it steps aside, since the words need most of the screen.</summary>
    private const float Near = 2.4f, Aside = .75f, Height = .3f;

    private Vector3 mView;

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

    public void OnPetCertificateExit()
    {
        ShowBarn(true);
        MoveCamera(mView);
    }

    protected override void Update()
    {
        if (mPet != null || StableManager.pInstance is not { pIsReady: true } barn || barn.pPedestalPetHolder?.pPet is not { } pet) return;
        mPet = pet;
        if (pet.pData is not { } data || !string.IsNullOrEmpty(data.Name) || data.FindAttrData(Nameless) == null || UIPetCertificate.Open(data) is not { } certificate) return;
        ShowBarn(false);
        var view = barn._StableCamera.Transform;
        mView = view.Position;
        MoveCamera(pet.transform.Position + Vector3.UnitY * Height - view.Forward * Near + view.Right * Aside);
        certificate.SetData(pet, Owner, true);
    }

    private static void MoveCamera(Vector3 place)
    {
        if (StableManager.pInstance is { _StableCamera: var view }) Tween.MoveTo(view.Owner, view.Transform.Position, place, new TweenParam(.8f, EaseType.EaseInOutSine));
    }

    private static void ShowBarn(bool on)
    {
        if (StableManager.pInstance is { } barn) barn._UIStable.pVisible = on;
    }
}
