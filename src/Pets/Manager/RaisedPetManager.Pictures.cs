namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.ImageData;

/// <summary>Pictures of pets: for the album, the certificate and whoever else asks.</summary>
public partial class RaisedPetManager
{
    private const int Slots = 512;
    private const string Pose = "PicturePose";
    private const string Studio = "PfPetStudio";

    private static readonly Vector3 PicturePlace = new(0, -10000, 0);

    private static bool mIsWumblePictureInitialized;

    internal static void InitPictures()
    {
        ImageData.Init(ImageData.IMAGE_TYPE_RAISEDPET, Slots);
        ImageData.Init(ImageData.IMAGE_TYPE_WUMBLE, Slots);
    }

    /// <summary>Makes sure that there is a picture of the current pet.</summary>
    public void UpdatePetPicture()
    {
        if (pCurPetData is not { } pet)
            return;
        if (pet.ImagePosition == null)
        {
            pet.ImagePosition = TakeImagePosition();
            pet.SaveDataReal();
        }
        ImageService.GetImageData(
            ImageData.IMAGE_TYPE_WUMBLE,
            pet.ImagePosition.Value,
            (type, serviceEvent, _, record, _) =>
            {
                if (
                    serviceEvent == ServiceEvent.COMPLETE
                    && record is null
                    && pet == pCurPetData
                    && pCurPetInstance is { } here
                )
                    TakePicture(here.Owner);
            },
            null
        );
    }

    public void TakePicture(SceneObject inPet) => TakePicture(inPet, null);

    /// <summary>
    /// Photographs a copy of the pet that holds still. The listener hears "OnPreTakePicture" with the camera's object, whose lamp it may
    /// change, then "OnPostTakePicture" with the picture.
    /// </summary>
    public void TakePicture(SceneObject inPet, SceneObject? inMessageObject)
    {
        var live = inPet.Get<RaisedPet>();
        var pet = live != null && live.pData is { } own ? own : pCurPetData;
        var copy = inPet.Copy(PicturePlace, Quaternion.Identity);
        copy.Name = "Posing " + inPet.Name;
        foreach (var part in copy.GetAllBelow<Component>())
            if (part is Character or AIActor_Pet or ZVAnimator or Animator or NavigationAgent)
                part.Enabled = false;
        if (pet is { Colors.Length: >= 3 } && copy.Get<RaisedPet>() is { } posing)
            posing.SetColors(false, pet.GetColor(0), pet.GetColor(1), pet.GetColor(2));
        copy.GetBelow<ClipPlayer>()?.Play(Pose);
        Resize(copy, GetPictureScale(live, pet));
        if (copy.GetBelow<Renderer>() is { } body)
            body.CastsShadow = true;
        StartRoutine(WaitForFrames(copy, pet, inMessageObject));
    }

    private static PetAgeBoneData? GetPictureScale(RaisedPet? live, RaisedPetData? pet)
    {
        if (pet == null)
            return null;
        return pet.pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING
                ? FindType(pet.PetTypeID)?._EggPictureScaleData
            : live != null && live.pCurAgeData is { } age ? age._WumblePictureScaleData
            : null;
    }

    private static void Resize(SceneObject copy, PetAgeBoneData? scale)
    {
        var part = string.IsNullOrEmpty(scale?._BoneName)
            ? copy.Transform
            : Utilities.FindChildTransform(copy, scale._BoneName);
        if (part != null)
            part.LocalScale = scale?._Scale ?? Vector3.One;
    }

    // Its pose and its colours are there only then.
    private IEnumerator WaitForFrames(SceneObject copy, RaisedPetData? pet, SceneObject? listener)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        TakeAShot(copy, pet, listener);
    }

    private void TakeAShot(SceneObject copy, RaisedPetData? pet, SceneObject? listener)
    {
        var studio = ResourceManager.LoadAssetFromResources<Template>(Studio);
        var room = studio == null ? null : studio.Root.Copy(PicturePlace, Quaternion.Identity);
        var picture = room == null ? null : room.Get<PetStudio>()?.Photograph(copy, listener);
        Destroy(copy);
        if (room != null)
            Destroy(room);
        if (picture == null)
            return;
        if (pet is { pNoSave: false, RaisedPetID: > 0 })
        {
            if (pet.ImagePosition is not { } slot)
            {
                pet.ImagePosition = slot = TakeImagePosition();
                pet.SaveData();
            }
            ImageData.Save(ImageData.IMAGE_TYPE_WUMBLE, slot, picture);
            ImageData.UpdateImages(ImageData.IMAGE_TYPE_WUMBLE);
        }
        if (listener != null)
            listener.Send("OnPostTakePicture", picture);
    }
}
