namespace DEZidaz.Pet;

using System.Collections;
using DEZidaz.ImageData;

/// <summary>Takes photos of pets, for the album, the certificate and others.</summary>
internal sealed class PetPhotos(RaisedPetManager manager)
{
    /// <summary>Number of picture slots per type on this device.</summary>
    private const int Slots = 512;
    private const string Studio = "PfPetStudio";

    public static void Begin()
    {
        ImageData.Init(ImageData.IMAGE_TYPE_RAISEDPET, Slots);
        ImageData.Init(ImageData.IMAGE_TYPE_WUMBLE, Slots);
    }

    /// <summary>Takes a photo of the current pet if there is none yet.</summary>
    public void Complete(RaisedPetData pet)
    {
        if (pet.ImagePosition == null)
        {
            pet.ImagePosition = RaisedPetManager.TakeImagePosition();
            pet.SaveDataReal();
        }
        ImageService.GetImageData(
            ImageData.IMAGE_TYPE_WUMBLE,
            pet.ImagePosition.Value,
            Reply<ImageData>.Then(
                (record, hasFailed) =>
                {
                    if (
                        !hasFailed
                        && record == null
                        && pet == RaisedPetManager.pCurPetData
                        && RaisedPetManager.pCurPetInstance is { } here
                    )
                        manager.TakePicture(here.Owner);
                }
            ),
            null
        );
    }

    /// <summary>
    /// Photographs a posed copy of the pet. The listener receives "OnPreTakePicture" with the camera's object, whose
    /// light it may adjust, then "OnPostTakePicture" with the picture.
    /// </summary>
    public void Take(SceneObject pet, SceneObject? listener)
    {
        var live = pet.Get<RaisedPet>();
        var data = live != null && live.pData is { } own ? own : RaisedPetManager.pCurPetData;
        manager.StartRoutine(WaitForPose(PetPose.Copy(pet, data, FindScale(live, data)), data, listener));
    }

    private static PetAgeBoneData? FindScale(RaisedPet? live, RaisedPetData? pet)
    {
        if (pet == null)
            return null;
        return pet.pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING
                ? RaisedPetManager.FindType(pet.PetTypeID)?._EggPictureScaleData
            : live != null && live.pCurAgeData is { } age ? age._WumblePictureScaleData
            : null;
    }

    // Waits until the copy's pose and colors have been applied.
    private static IEnumerator WaitForPose(SceneObject copy, RaisedPetData? pet, SceneObject? listener)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        var picture = Photograph(copy, listener);
        StageObject.Destroy(copy);
        if (picture == null)
            yield break;
        if (pet is { pNoSave: false, RaisedPetID: > 0 })
            Keep(pet, picture);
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
        StageObject.Destroy(studio);
        return picture;
    }

    private static void Keep(RaisedPetData pet, Texture picture)
    {
        if (pet.ImagePosition is not { } slot)
        {
            pet.ImagePosition = slot = RaisedPetManager.TakeImagePosition();
            pet.SaveData();
        }
        ImageData.Save(ImageData.IMAGE_TYPE_WUMBLE, slot, picture);
        ImageData.UpdateImages(ImageData.IMAGE_TYPE_WUMBLE);
    }
}
