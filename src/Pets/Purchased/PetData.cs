namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>
/// Client-side store of purchased pets: the current one and the list of all adopted ones, cached until logout.
/// </summary>
public class PetData
{
    private const string Nothing = "/";
    private const float Cleanest = .01f;
    private const float Dirtiest = .99f;

    [XmlElement("Pet")]
    public PetDataPet[]? Pet;

    private static PetData? mCurPetData;
    private static PetData? mPetData;

    // Incremented at logout, so that late responses for the previous child are dropped.
    private static int mLogin;

    /// <summary>Clears the cache at logout.</summary>
    public static readonly Belonging Belonging = new(nameof(PetData), () => { }, () => true, Forget);

    static PetData() => Stage.Resetting += Forget;

    public static PetData? pCurrentPet => mCurPetData;

    public static bool HasCurrentPet() => mCurPetData != null;

    /// <summary>
    /// Loads the current pet and sends "OnCurPetDataLoaded" to the object, with an empty record if there is none.
    /// </summary>
    public static void InitCurrent(SceneObject? inNotify)
    {
        if (mCurPetData?.Pet is [var known, ..])
        {
            Tell(inNotify, "OnCurPetDataLoaded", known);
            return;
        }
        var listener = inNotify == null ? "" : inNotify.Name;
        PetService.GetCurrentPetData(Listen((data, hasFailed) => OnCurrentPet(listener, data, hasFailed)), null);
    }

    /// <summary>Saves the current pet; null deletes it.</summary>
    public static void SaveCurrent(PetDataPet? inPet)
    {
        mCurPetData = inPet == null ? null : new PetData { Pet = [inPet] };
        var then = Reply<object>.Then((_, hasFailed) => Report("SetCurrentPet", hasFailed));
        if (mCurPetData == null)
            PetService.DeleteCurrentPetData(then, null);
        else
            PetService.SetCurrentPetData(mCurPetData, then, null);
    }

    /// <summary>Loads all pets and sends "OnPetDataLoaded" to the object.</summary>
    public static void InitPets(SceneObject? inNotify)
    {
        if (mPetData != null)
        {
            Tell(inNotify, "OnPetDataLoaded", mPetData);
            return;
        }
        var listener = inNotify == null ? "" : inNotify.Name;
        PetService.GetAdoptedPetData(Listen((data, hasFailed) => OnPets(listener, data, hasFailed)), null);
    }

    /// <summary>Saves all pets and sends "OnPetDataSaved" to the object, with true on success.</summary>
    public static void SavePets(SceneObject? inNotify)
    {
        if (mPetData == null)
            return;
        foreach (var pet in mPetData.Pet ?? [])
            pet.Dirtiness = Math.Clamp(pet.Dirtiness, Cleanest, Dirtiest);
        PetService.SetAdoptedPetData(
            mPetData,
            Reply<object>.Then(
                (_, hasFailed) =>
                {
                    Report("SetPet", hasFailed);
                    Tell(inNotify, "OnPetDataSaved", !hasFailed);
                }
            ),
            null
        );
    }

    /// <summary>
    /// Swaps empty accessory addresses for "/" before sending and back afterward, since empty strings would be lost in
    /// transit.
    /// </summary>
    public static void ChangeEmptyStrings(PetData inData, bool inAddSlash)
    {
        var (from, to) = inAddSlash ? ("", Nothing) : (Nothing, "");
        foreach (var pet in inData.Pet ?? [])
        {
            if (pet.AccessoryGeometry == from)
                pet.AccessoryGeometry = to;
            if (pet.AccessoryTexture == from)
                pet.AccessoryTexture = to;
        }
    }

    public PetDataPet? FindMatch(string inGeometry, string inTexture)
    {
        if (Pet == null)
            return null;
        var found = Array.Find(Pet, pet => pet.Geometry == inGeometry && pet.Texture == inTexture);
        if (found == null)
            ZVDebug.LogError($"-adopted pet {inGeometry}-{inTexture} not found");
        return found;
    }

    private static ServiceEventHandler Listen(Action<PetData?, bool> hear)
    {
        var login = mLogin;
        return Reply<PetData>.Then(
            (data, hasFailed) =>
            {
                if (login == mLogin)
                    hear(data, hasFailed);
            }
        );
    }

    private static void OnCurrentPet(string listener, PetData? data, bool hasFailed)
    {
        if (hasFailed)
            ZVDebug.LogError("-----WEB SERVICE CALL GeCurPetData FAILED!!!");
        else if (data == null)
            ZVDebug.Log("------WEB SERVICE CALL GetCurPetData RETURNED NO DATA!!!");
        mCurPetData = data is { Pet: [_, ..] } ? data : null;
        Tell(FindListener(listener), "OnCurPetDataLoaded", mCurPetData?.Pet![0] ?? new PetDataPet());
    }

    private static void OnPets(string listener, PetData? data, bool hasFailed)
    {
        if (hasFailed)
            ZVDebug.LogError("-----WEB SERVICE CALL GeCurPetData FAILED!!!");
        else if (data == null)
            ZVDebug.Log("------WEB SERVICE CALL GetPetData RETURNED NO DATA!!!");
        // After an error, keep null: saving an empty record would overwrite the real one.
        mPetData = hasFailed ? null : data ?? new PetData();
        Tell(FindListener(listener), "OnPetDataLoaded", mPetData);
    }

    private static void Report(string call, bool hasFailed)
    {
        if (hasFailed)
            ZVDebug.LogError($"-----WEB SERVICE CALL {call} FAILED!!!");
        else
            ZVDebug.Log($"------WEB SERVICE CALL {call} RETURNED completed.");
    }

    private static SceneObject? FindListener(string name)
    {
        if (name.Length == 0)
            return null;
        var found = Stage.Find(name);
        if (found == null)
            ZVDebug.LogError($"Pet loading notification object [{name}]doesn't exist");
        return found;
    }

    private static void Tell(SceneObject? listener, string message, object? argument)
    {
        if (listener != null)
            listener.Send(message, argument, required: true);
    }

    private static void Forget()
    {
        mLogin++;
        mCurPetData = null;
        mPetData = null;
    }
}
