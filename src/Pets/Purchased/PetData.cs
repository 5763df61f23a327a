namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Bought pets: the one that is with the child, and all that it has taken in. Both are kept as long as the child plays.</summary>
public class PetData
{
    private const string Nothing = "/";
    private const float Cleanest = .01f;
    private const float Dirtiest = .99f;

    [XmlElement("Pet")]
    public PetDataPet[]? Pet;

    private static PetData? mCurPetData;
    private static PetData? mPetData;

    // Answers for a child that has left don't count.
    private static int mLogin;

    /// <summary>The logout forgets them.</summary>
    public static readonly Belonging Belonging = new(nameof(PetData), () => { }, () => true, Forget);

    static PetData() => Stage.Resetting += Forget;

    public static PetData? pCurrentPet => mCurPetData;

    public static bool HasCurrentPet() => mCurPetData != null;

    /// <summary>The object hears "OnCurPetDataLoaded" with the pet, or with an empty one.</summary>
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

    /// <summary>Nothing sends the current pet away.</summary>
    public static void SaveCurrent(PetDataPet? inPet)
    {
        mCurPetData = inPet == null ? null : new PetData { Pet = [inPet] };
        var then = Reply<object>.Then((_, hasFailed) => Report("SetCurrentPet", hasFailed));
        if (mCurPetData == null)
            PetService.DeleteCurrentPetData(then, null);
        else
            PetService.SetCurrentPetData(mCurPetData, then, null);
    }

    /// <summary>The object hears "OnPetDataLoaded" with all pets.</summary>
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

    /// <summary>The object hears "OnPetDataSaved" with whether it has worked.</summary>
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

    /// <summary>An empty address counts as none and would get lost on its way.</summary>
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
        // After an error nothing is known; an empty record would overwrite the real one.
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
