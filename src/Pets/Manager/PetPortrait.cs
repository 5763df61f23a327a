namespace DEZidaz.Pet;

/// <summary>Picture of the pet with an icon, which explains a dialog to children who can't read.</summary>
public class PetPortrait : Component
{
    private const string Face = "PfPetPortrait";

    public RawImage _Photo;
    public Image _Sign;

    /// <summary>Adds a portrait to a dialog.</summary>
    public static void Add(UIGenericDB dialog, RaisedPet pet, string sign)
    {
        var template = ResourceManager.LoadAssetFromResources<Template>(Face);
        if (template == null || template.Copy(dialog._ProxyTransform!.Owner).Get<PetPortrait>() is not { } portrait)
            return;
        portrait._Sign.Sprite = Library.Load<Sprite>(sign);
        RaisedPetManager.pInstance?.TakePicture(pet.Owner, portrait.Owner);
    }

    public void OnPostTakePicture(Texture picture)
    {
        _Photo.Texture = picture;
        _Photo.Enabled = true;
    }
}
