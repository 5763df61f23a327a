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
        var login = mLogin;
        PetService.GetCurrentPetData(
            (type, serviceEvent, progress, result, userData) =>
            {
                if (login == mLogin)
                    OnCurrentPet(serviceEvent, result, $"{userData}");
            },
            inNotify == null ? "" : inNotify.Name
        );
    }

    /// <summary>Nothing sends the current pet away.</summary>
    public static void SaveCurrent(PetDataPet? inPet)
    {
        mCurPetData = inPet == null ? null : new PetData { Pet = [inPet] };
        if (mCurPetData == null)
            PetService.DeleteCurrentPetData(OnCurrentPetSaved, null);
        else
            PetService.SetCurrentPetData(mCurPetData, OnCurrentPetSaved, null);
    }

    /// <summary>The object hears "OnPetDataLoaded" with all pets.</summary>
    public static void InitPets(SceneObject? inNotify)
    {
        if (mPetData != null)
        {
            Tell(inNotify, "OnPetDataLoaded", mPetData);
            return;
        }
        var login = mLogin;
        PetService.GetAdoptedPetData(
            (type, serviceEvent, progress, result, userData) =>
            {
                if (login == mLogin)
                    OnPets(serviceEvent, result, $"{userData}");
            },
            inNotify == null ? "" : inNotify.Name
        );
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
            (_, serviceEvent, _, _, _) =>
            {
                if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
                    return;
                Report(serviceEvent, "SetPet");
                Tell(inNotify, "OnPetDataSaved", serviceEvent == ServiceEvent.COMPLETE);
            },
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

    private static void OnCurrentPet(ServiceEvent serviceEvent, object? result, string listener)
    {
        if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        if (serviceEvent == ServiceEvent.ERROR)
            ZVDebug.LogError("-----WEB SERVICE CALL GeCurPetData FAILED!!!");
        else if (result is null)
            ZVDebug.Log("------WEB SERVICE CALL GetCurPetData RETURNED NO DATA!!!");
        mCurPetData = result is PetData { Pet: [_, ..] } data ? data : null;
        Tell(FindListener(listener), "OnCurPetDataLoaded", mCurPetData?.Pet![0] ?? new PetDataPet());
    }

    private static void OnPets(ServiceEvent serviceEvent, object? result, string listener)
    {
        if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
            return;
        if (serviceEvent == ServiceEvent.ERROR)
            ZVDebug.LogError("-----WEB SERVICE CALL GeCurPetData FAILED!!!");
        else if (result is null)
            ZVDebug.Log("------WEB SERVICE CALL GetPetData RETURNED NO DATA!!!");
        // After an error nothing is known; an empty record would overwrite the real one.
        mPetData = serviceEvent == ServiceEvent.ERROR ? null : result as PetData ?? new PetData();
        Tell(FindListener(listener), "OnPetDataLoaded", mPetData);
    }

    private static void OnCurrentPetSaved(
        string type,
        ServiceEvent serviceEvent,
        float progress,
        object? result,
        object? userData
    ) => Report(serviceEvent, "SetCurrentPet");

    private static void Report(ServiceEvent serviceEvent, string call)
    {
        if (serviceEvent == ServiceEvent.COMPLETE)
            ZVDebug.Log($"------WEB SERVICE CALL {call} RETURNED completed.");
        else if (serviceEvent == ServiceEvent.ERROR)
            ZVDebug.LogError($"-----WEB SERVICE CALL {call} FAILED!!!");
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
