/*
 * Answers questions about pets and edits single records, mostly by handing the work to helpers
 * such as PetLine, PetTexts, OwnPets and Saves. Pets asked for by kind come from pActivePets or
 * pReleasedPets if the kind is known there; otherwise PetService is asked, and the callback waits
 * in the object made by Ask. A callback may therefore run before the method returns or long after
 * it. Edits change the record in memory, and a save flag only marks it through SaveData.
 */
namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Public members without a caller at present, and their helpers.</summary>
public partial class RaisedPetData
{
    public const string EQUPPED_SKILL = "ES";

    /// <summary>
    /// KeyValuePair has no == operator, so test Key against -1 or use Equals.
    /// </summary>
    public static readonly KeyValuePair<int, string?> INVALID_ACTIVE_SKILL = new(-1, null);

    /// <summary>Number of unconfirmed saves.</summary>
    public static int pSetRaisedPetCallback => PetSaves.Unanswered;

    [XmlIgnore]
    public RaisedPetSaveEventHandler? mRaisedPetSaveEventHandler => Saves.Listener;

    public static RaisedPetData? GetByEntityID(Guid? entityID) =>
        entityID == null ? null : GetActiveWyrmlings().Find(pet => pet.EntityID == entityID);

    /// <summary>
    /// Goes by the incubator number alone, not by the stage. The first match wins, and null means
    /// none.
    /// </summary>
    public static RaisedPetData? GetHatchingPet(int incubatorID) =>
        GetActiveWyrmlings().Find(pet => pet.pIncubatorID == incubatorID);

    public static void GetActivePets(int ptype, RaisedPetGetEventHandler? callback, object? inUserData)
    {
        // An empty list counts as known and answers at once; a missing kind or a null list goes to
        // the server.
        if (pActivePets.GetValueOrDefault(ptype) is { } pets)
            callback?.Invoke(ptype, pets, inUserData);
        else
            PetService.GetActivePet(ChildID, ptype, Listen(), Ask(callback, inUserData, ptype));
    }

    /// <summary>
    /// Goes to the server on each call, whatever is cached. The request names no kind, so 0 is
    /// noted in its place.
    /// </summary>
    public static void GetAllActivePets(bool active, RaisedPetGetEventHandler? callback, object? inUserData) =>
        PetService.GetAllActivePetsByuserId(ChildID, active, Listen(), Ask(callback, inUserData, 0));

    /// <summary>
    /// Add gives false for a kind that is already awaited. Such a call is only logged, and its
    /// callback isn't called.
    /// </summary>
    public static void GetReleasedPets(int ptype, RaisedPetGetEventHandler? callback, object? inUserData)
    {
        if (pReleasedPets.GetValueOrDefault(ptype) is { } pets)
            callback?.Invoke(ptype, pets, inUserData);
        else if (PetAnswers.AwaitedKinds.Add(ptype))
            PetService.GetReleasedPet(ChildID, ptype, Listen(), Ask(callback, inUserData, ptype));
        else
            Log.Error("Calling GetReleasedPets again before the first call returns");
    }

    /// <summary>Gets another user's pets, which aren't cached.</summary>
    public static void GetUserPetData(
        int ptype,
        string userID,
        bool isActive,
        RaisedPetGetEventHandler? callback,
        object? inUserData
    )
    {
        var asked = Ask(callback, inUserData, ptype);
        // Has to be set before the request leaves: the object travels with it, and this mark alone
        // sets it apart from a question about the child's own pets.
        asked.mIsMMOUser = true;
        if (isActive)
            PetService.GetActivePet(userID, ptype, Listen(), asked);
        else
            PetService.GetReleasedPet(userID, ptype, Listen(), asked);
    }

    public static RaisedPetData InitDefault(
        int ptype,
        RaisedPetStage stage,
        string? resName,
        Gender gender,
        bool addToActivePets
    )
    {
        var pet = CreateCustomizedPetData(ptype, stage, resName, gender, null, true);
        if (addToActivePets)
            UpdateActivePet(ptype, pet);
        return pet;
    }

    public static void DumpActivePets(int ptype)
    {
        if (!pActivePets.TryGetValue(ptype, out var pets))
            return;
        // A kind without an entry is passed over silently above; only an entry with a null list is
        // reported.
        if (pets == null)
        {
            Log.Error("Active pet not ready yet");
            return;
        }
        ZVDebug.Log("dump active pets starts , ptype = " + PetTexts.Write(ptype));
        foreach (var pet in pets)
            pet.DumpData();
        ZVDebug.Log("dump end");
    }

    public static string GetFoodEffectAsString(
        Dictionary<int, DateTime> inFoodEffect,
        string seperator,
        string keySeperator
    ) => PetTexts.Write(inFoodEffect, seperator, keySeperator);

    public static RaisedPetData LoadFromResString(string s, out string userdata) => PetLine.Read(s, out userdata);

    /// <summary>True if the line says that the pet is being ridden.</summary>
    public static bool IsMounted(string petData) => petData.StartsWith("U$1", StringComparison.Ordinal);

    public string GetFoodEffectString() => PetTexts.Write(pFoodEffect);

    public void SplitFoodEffect(string dateTimeString, string seperator, string keySeperator) =>
        PetTexts.Read(dateTimeString, pFoodEffect, seperator, keySeperator);

    public string SaveToResStringEx(string userdata)
    {
        var line = PetLine.Write(this, userdata);
        ZVDebug.Log("Save pet to string \n" + line);
        return line;
    }

    /// <summary>Updates the record from a line, and returns the sender's text.</summary>
    public string ParseResStringEx(string s) => PetLine.Read(this, s);

    public void DumpDataX() => Log.Warn(GetDebugString());

    /// <summary>Prepares the record for callers that send it themselves.</summary>
    public void SetupSaveData()
    {
        PetNotes.Write(this);
        // From here on Attributes holds only the changed ones. A caller that still needs the full
        // list must take a reference to it beforehand and put it back after sending.
        Attributes = Saves.FindChangedAttributes();
        SyncState();
        DumpData();
    }

    public bool RemoveFromPetArray(Dictionary<int, List<RaisedPetData>?> petArray) => OwnPets.Remove(petArray, this);

    /// <summary>
    /// Looks in pReleasedPets only; pInactivePets isn't touched.
    /// </summary>
    public bool RemoveFromInactivePet() => OwnPets.Remove(pReleasedPets, this);

    public static RaisedPetAccType GetAccessoryType(int inCategory) => PetGoods.KindOf(inCategory);

    /// <summary>
    /// The enum member's name is the key, so renaming a member changes which accessory is found.
    /// </summary>
    public RaisedPetAccessory? GetAccessory(RaisedPetAccType atype) => GetAccessory($"{atype}");

    public string GetAccessoryGeometry(RaisedPetAccType atype) => GetAccessoryGeometry(GetAccessory(atype));

    public string GetAccessoryGeometry(string atype) => GetAccessoryGeometry(GetAccessory(atype));

    public static string GetAccessoryTexture(RaisedPetAccessory? ac) => ac?.Texture ?? "";

    public string GetAccessoryTexture(RaisedPetAccType atype) => GetAccessoryTexture(GetAccessory(atype));

    public string GetAccessoryTexture(string atype) => GetAccessoryTexture(GetAccessory(atype));

    /// <summary>Returns 0 for none.</summary>
    public static int GetAccessoryItemID(RaisedPetAccessory? ac) => ac?.ItemID ?? 0;

    public void RemoveAccessory(string atype) => GetAccessory(atype)?.Clear();

    /// <summary>
    /// False means that nothing was removed. The remaining attributes go into a new array, so a
    /// loop over the old one isn't disturbed. The record isn't marked for saving here.
    /// </summary>
    public bool RemoveAttrData(string sName)
    {
        if (FindAttrData(sName) is not { } attribute)
            return false;
        Attributes = Array.FindAll(Attributes!, other => other != attribute);
        return true;
    }

    public void RemoveSkillData(string skillName, bool save)
    {
        ZVDebug.Log($"Skill [{skillName}] is removing");
        if (GetSkillData(skillName) == null)
            return;
        // GetSkillData has found one, so Skills isn't null here. Each entry with this key goes,
        // duplicates included.
        Skills = Array.FindAll(Skills!, skill => skill.Key != skillName);
        if (save)
            SaveData();
    }

    public void SetHatchEndTime(DateTime hatchTime) => pHatchEndTime = hatchTime;

    public void Invalidate(bool save)
    {
        pPriority = Invalid;
        if (save)
            SaveData();
    }

    public bool IsPetCustomized() =>
        !string.IsNullOrEmpty(FindAttrData("_LastCustomizedStage")?.Value)
        || PetTexts.ReadFlag(FindAttrData(PetNotes.NameCustomized)?.Value);

    /// <summary>
    /// The "or" belongs to the stage pattern, so all three conditions must hold: kind 14 with a
    /// geometry passes as TEEN or ADULT but not as BABY, and kind 18 doesn't pass at any stage.
    /// </summary>
    public bool IsReleasePetDataOK() =>
        PetTypeID is >= 12 and <= 17
        && !string.IsNullOrEmpty(Geometry)
        && pStage is RaisedPetStage.TEEN or RaisedPetStage.ADULT;

    /// <summary>
    /// Goes out as the request's user data and comes back with the answer, so it must carry all
    /// that is needed to reach the caller.
    /// </summary>
    private static RaisedPetGetData Ask(RaisedPetGetEventHandler? callback, object? userData, int type) =>
        new()
        {
            mCallback = callback,
            mUserData = userData,
            mType = type,
        };
}
