namespace DEZidaz.Pet.Hatching;

using DEZidaz.Tween;

/// <summary>A pet that hatched just before the program ended gets its name and its certificate in the barn.</summary>
public class Christening : Component
{
    /// <summary>A pet's attribute from its birth until the child has put its certificate away.</summary>
    private const string Nameless = "Nameless";

    /// <summary>Metres: how near the camera comes, and how far it steps aside, since the words need most of the screen.</summary>
    private const float Near = 2.4f;
    private const float Aside = .75f;
    private const float Height = .3f;

    /// <summary>Asks for the name.</summary>
    public SoundClip? _NamePetVO;

    private Vector3 mView;

    [Living]
    private RaisedPet? mPet
    {
        get => field.OrNull();
        set;
    }

    /// <summary>To be saved with the birth.</summary>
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
        MoveCamera(mView);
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
        var view = barn._StableCamera.Transform;
        mView = view.Position;
        MoveCamera(pet.transform.Position + Vector3.UnitY * Height - view.Forward * Near + view.Right * Aside);
        var needsName = string.IsNullOrEmpty(data.Name);
        certificate.SetData(pet, Owner, needsName);
        if (needsName)
            Speech.Say(_NamePetVO);
    }

    private static bool IsAwaited(RaisedPetData pet) => pet.FindAttrData(Nameless) is { Value: "True" };

    private static void MoveCamera(Vector3 place)
    {
        if (StableManager.pInstance is { _StableCamera: var view })
            Tween.MoveTo(view.Owner, view.Transform.Position, place, new TweenParam(.8f, EaseType.EaseInOutSine));
    }

    private static void ShowBarn(bool on)
    {
        if (StableManager.pInstance is { } barn)
            barn._UIStable.pVisible = on;
    }
}
