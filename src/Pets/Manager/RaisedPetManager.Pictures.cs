namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.ImageData;

/// <summary>Pictures of pets: for the album, the certificate and whoever else asks.</summary>
public partial class RaisedPetManager
{
    /// <summary>Pictures of each sort that the device keeps.</summary>
    private const int Slots = 512;
    private const string Studio = "PfPetStudio";

    /// <summary>The picture of the current pet was looked for.</summary>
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
        StartRoutine(WaitForFrames(PetPose.Copy(inPet, pet, GetPictureScale(live, pet)), pet, inMessageObject));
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

    // Its pose and its colours are there only then.
    private IEnumerator WaitForFrames(SceneObject copy, RaisedPetData? pet, SceneObject? listener)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        TakeAShot(copy, pet, listener);
    }

    private void TakeAShot(SceneObject copy, RaisedPetData? pet, SceneObject? listener)
    {
        var picture = Photograph(copy, listener);
        Destroy(copy);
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

    private static Texture? Photograph(SceneObject posing, SceneObject? listener)
    {
        var template = ResourceManager.LoadAssetFromResources<Template>(Studio);
        if (template == null)
            return null;
        var studio = template.Root.Copy(PetPose.Place, Quaternion.Identity);
        var picture = studio.Get<PetStudio>()?.Photograph(posing, listener);
        Destroy(studio);
        return picture;
    }
}
