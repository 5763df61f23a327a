namespace DEZidaz.Pet;

using System.Xml.Serialization;
using DEZidaz.Graphics;

/// <summary>
/// A pet's record, from the egg on. The XML elements are stored on the server; the other fields are derived after
/// loading, and written back into attributes before saving. The static members manage the child's own pets.
/// </summary>
[XmlRoot("RPD")]
public partial class RaisedPetData : ICompanionRecord
{
    private const string Awake = "AWAKE";

    /// <summary>Priority of a pet that must not be loaded any more.</summary>
    private const int Invalid = -999;

    /// <summary>0 until the server has created the pet.</summary>
    [XmlElement("id")]
    public int RaisedPetID;

    /// <summary>ID under which the pet's achievement points are stored.</summary>
    [XmlElement("eid")]
    public Guid? EntityID;

    [XmlElement("uid")]
    public Guid UserID;

    [XmlElement("n")]
    public string? Name;

    [XmlElement("ptid")]
    public int PetTypeID;

    [XmlElement("gs")]
    public RaisedPetGrowthState? GrowthState;

    /// <summary>Slot number of the pet's pictures.</summary>
    [XmlElement("ip")]
    public int? ImagePosition;

    /// <summary>Address of the model.</summary>
    [XmlElement("g")]
    public string? Geometry;

    /// <summary>Address of the texture; empty for a painted coat.</summary>
    [XmlElement("t")]
    public string? Texture;

    [XmlElement("gd")]
    public Gender Gender;

    [XmlElement("ac")]
    public RaisedPetAccessory[]? Accessories;

    [XmlElement("at")]
    public RaisedPetAttribute[]? Attributes;

    [XmlElement("c")]
    public RaisedPetColor[]? Colors;

    [XmlElement("sk")]
    public RaisedPetSkill[]? Skills;

    [XmlElement("st")]
    public RaisedPetState[]? States;

    /// <summary>True for the child's current pet of this type.</summary>
    [XmlElement("is")]
    public bool IsSelected;

    [XmlElement("ir")]
    public bool IsReleased;

    [XmlElement("cdt")]
    public DateTime CreateDate;

    [XmlElement("updt")]
    public DateTime UpdateDate;

    [XmlIgnore]
    public bool mIsDirty;

    /// <summary>Keys of attributes that haven't been sent to the server yet.</summary>
    [XmlIgnore]
    public readonly List<string> mChangedAttributeNames = [];

    public RaisedPetData() { }

    /// <summary>Shallow copy for displaying a pet without changing it; the arrays are shared.</summary>
    public RaisedPetData(RaisedPetData inData)
    {
        RaisedPetID = inData.RaisedPetID;
        EntityID = inData.EntityID;
        UserID = inData.UserID;
        Name = inData.Name;
        PetTypeID = inData.PetTypeID;
        ImagePosition = inData.ImagePosition;
        Geometry = inData.Geometry;
        Texture = inData.Texture;
        Gender = inData.Gender;
        IsSelected = inData.IsSelected;
        IsReleased = inData.IsReleased;
        pStage = inData.pStage;
        GrowthState = inData.GrowthState;
        Accessories = inData.Accessories;
        Attributes = inData.Attributes;
        Colors = inData.Colors;
        Skills = inData.Skills;
        States = inData.States;
    }

    [XmlIgnore]
    public RaisedPetStage pStage { get; set; }

    /// <summary>Coat texture, painted or generated.</summary>
    [XmlIgnore, Living]
    public Texture? pTexture
    {
        get => field.OrNull();
        set;
    }

    /// <summary>Editable bitmap of the coat texture.</summary>
    [XmlIgnore]
    public Bitmap? pTextureBMP { get; set; }

    /// <summary>When the egg hatches, or has hatched.</summary>
    [XmlIgnore]
    public DateTime pHatchEndTime { get; set; }

    [XmlIgnore]
    public DateTime pLastGrowthTime { get; set; }

    /// <summary>When the pet was put to bed; cleared once its energy has been restored.</summary>
    [XmlIgnore]
    public DateTime pSleepTime { get; set; }

    [XmlIgnore]
    public bool pIsSleeping { get; set; }

    /// <summary>True if the next save must include the coat texture.</summary>
    [XmlIgnore]
    public bool pTextureUpdated { get; set; }

    /// <summary>True for temporary copies, which are never saved.</summary>
    [XmlIgnore]
    public bool pNoSave { get; set; }

    [XmlIgnore]
    public bool pIsActive { get; set; }

    /// <summary>The pet's object in the scene.</summary>
    [XmlIgnore, Living]
    public SceneObject? pObject
    {
        get => field.OrNull();
        set;
    }

    /// <summary>True if the child has named the pet.</summary>
    [XmlIgnore]
    public bool pIsNameCustomized { get; set; }

    /// <summary>Model range for special eggs; a start of 0 means an ordinary egg.</summary>
    [XmlIgnore]
    public int pHatchResStartIdx { get; set; }

    [XmlIgnore]
    public int pHatchResEndIdx { get; set; } = 6;

    /// <summary>If several pets of a type are selected, the one with the highest priority counts.</summary>
    [XmlIgnore]
    public int pPriority { get; set; }

    /// <summary>Expiry times of the effects of snacks, by item ID.</summary>
    [XmlIgnore]
    public Dictionary<int, DateTime> pFoodEffect { get; private set; } = [];

    [XmlIgnore]
    public int pRank { get; set; } = 1;

    [XmlIgnore]
    public int pIncubatorID { get; set; } = -1;

    [XmlIgnore]
    public bool pTextureGenerated { get; set; }

    /// <summary>In minutes.</summary>
    [XmlIgnore]
    public float pHatchDuration { get; set; } = 720;

    internal PetSaves Saves => field ??= new(this);

    public int pSaddleID => GetAccessoryItemID(RaisedPetAccType.Saddle);

    public bool pIsHatching => pStage == RaisedPetStage.HATCHING;

    public int pRankID => PetRankData.GetUserRank(this).RankID;

    /// <summary>Index into the ages of the pet's kind; eggs count as babies.</summary>
    public static int GetAgeIndex(RaisedPetStage rs) => Math.Max(rs - RaisedPetStage.BABY, 0);

    public static RaisedPetStage GetGrowthStage(int age) =>
        age is >= 0 and <= 4 ? RaisedPetStage.BABY + age : RaisedPetStage.NONE;

    public static RaisedPetStage FindStateByName(string? sname) =>
        Array.Find(Enum.GetValues<RaisedPetStage>(), stage =>
            stage.ToString().Equals(sname, StringComparison.OrdinalIgnoreCase)
        );

    public void SetState(RaisedPetStage st) => SetState(st, false);

    public void SetState(RaisedPetStage st, bool savedata)
    {
        if (st == pStage)
            return;
        ZVDebug.Log($"Raised Pet state changed from [{pStage}] to [{st}]", 100);
        pStage = st;
        if (savedata)
            SaveData();
    }

    public void SetSleepMode(bool issleep, bool savedata)
    {
        if (issleep == pIsSleeping)
            return;
        pIsSleeping = issleep;
        if (issleep)
            pSleepTime = ServerTime.pCurrentTime;
        if (savedata)
            SaveData();
    }

    /// <param name="hatchDuration">In minutes.</param>
    public void StartHatching(float hatchDuration, int incubatorID)
    {
        pIncubatorID = incubatorID;
        pHatchEndTime = ServerTime.pCurrentTime.AddMinutes(hatchDuration);
        SetState(RaisedPetStage.HATCHING);
        ZVDebug.Log("Egg hatching started :" + PetTexts.Write(PetTypeID));
        SaveDataReal();
    }

    /// <summary>Turns the egg into a baby. Loading its model and saving are up to the caller.</summary>
    public void HatchPet(string resName, Color[]? colorMap, Gender gender)
    {
        ZVDebug.Log("Pet Hatched");
        Geometry = resName;
        Texture = "";
        Gender = gender;
        pHatchEndTime = ServerTime.pCurrentTime;
        pLastGrowthTime = pHatchEndTime;
        SetState(RaisedPetStage.BABY);
        SetColors(colorMap);
        Skills = null;
        States = null;
        pTexture = null;
        pTextureBMP = null;
    }

    /// <summary>Derives the other fields after the record has been loaded.</summary>
    public void ResolveLoadedData(bool isactive)
    {
        UnsentPets.PutBack(this);
        pIsActive = isactive;
        pRank = 1;
        PetNotes.Read(this, ServerTime.pCurrentTime);
        SetState(FindStateByName(GrowthState?.Name));
        if (pStage == RaisedPetStage.NONE)
            ZVDebug.LogError("pet state is bad = " + GrowthState?.Name);
    }

    /// <summary>Marks the record as dirty; it is sent shortly afterward.</summary>
    public void SaveData()
    {
        if (pNoSave)
            ZVDebug.Log("Pet save disabled");
        else
            Saves.Mark();
    }

    public void SaveDataReal(
        RaisedPetSaveEventHandler? callback = null,
        CommonInventoryRequest[]? inInventoryRequest = null,
        bool savePetMeterAlone = false
    ) => Saves.Send(callback, inInventoryRequest, savePetMeterAlone);

    /// <summary>Called when the coat texture has been saved, so that it needn't be generated again.</summary>
    public void OnImageSaved(bool success)
    {
        if (!success || pTextureGenerated || pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING)
            return;
        pTextureGenerated = true;
        SaveData();
    }

    /// <summary>Sets the growth state, by which the server stores the stage.</summary>
    public void SyncState()
    {
        if (
            pGrowStates.GetValueOrDefault(PetTypeID) is { } states
            && Array.FindLast(states, state => FindStateByName(state.Name) == pStage) is { } state
        )
            GrowthState = state;
        // The pet configuration may not have loaded yet.
        else if (FindStateByName(GrowthState?.Name) != pStage && pStage != RaisedPetStage.NONE)
            GrowthState = new RaisedPetGrowthState
            {
                Name = $"{pStage}",
                PetTypeID = PetTypeID,
                Order = (int)pStage,
            };
    }

    public string GetSleepTimeString() => pIsSleeping ? PetTexts.Write(pSleepTime) : Awake;

    public string GetDebugString() => PetReport.Write(this);

    public void DumpData() => ZVDebug.LogWarning(GetDebugString());

    public bool IsValid() => pPriority != Invalid;

    /// <summary>True if the pet comes from a special egg.</summary>
    public bool IsSpecial() => pHatchResStartIdx != 0;

    public RaisedPetAttribute? FindAttrData(string sName) =>
        Attributes == null ? null : Array.Find(Attributes, attribute => attribute.Key == sName);

    /// <summary>Sets an attribute; only changed attributes are sent to the server.</summary>
    public RaisedPetAttribute SetAttrData(string sName, string? cval, DataType dt)
    {
        var attribute = FindAttrData(sName);
        if (attribute == null || attribute.Value != cval)
            mChangedAttributeNames.Add(sName);
        if (attribute == null)
            Attributes = [.. Attributes ?? [], attribute = new RaisedPetAttribute { Key = sName }];
        attribute.Value = cval;
        attribute.Type = dt;
        return attribute;
    }

    public RaisedPetState? FindStateData(string sName) =>
        States == null ? null : Array.Find(States, state => state.Key == sName);

    public RaisedPetState SetStateData(string sName, float cval)
    {
        var state = FindStateData(sName);
        if (state == null)
            States = [.. States ?? [], state = new RaisedPetState { Key = sName }];
        state.Value = cval;
        return state;
    }

    public RaisedPetSkill? GetSkillData(string skillName) =>
        Skills == null ? null : Array.Find(Skills, skill => skill.Key == skillName);

    public float GetSkillLevel(string skill) => GetSkillData(skill)?.Value ?? 0;

    public void UpdateSkillData(string skillName, float newval, bool save)
    {
        ZVDebug.Log($"Skill [{skillName}] updated to {newval}");
        var skill = GetSkillData(skillName);
        if (skill == null)
            Skills = [.. Skills ?? [], skill = new RaisedPetSkill { Key = skillName }];
        SetSkill(skill, newval);
        if (save)
            SaveData();
    }

    public void SetSkill(RaisedPetSkill sd, float newval)
    {
        sd.Value = newval;
        sd.UpdateDate = ServerTime.pCurrentTime;
    }

    // Accessories, one of each type, and the colors of the coat.

    public static RaisedPetAccType GetAccessoryType(ItemData inItemData) => PetGoods.KindOf(inItemData);

    public static RaisedPetAccType GetAccessoryType(string aname) => PetGoods.KindOf(aname);

    public RaisedPetAccessory? GetAccessory(string atype) =>
        Accessories == null ? null : Array.Find(Accessories, accessory => accessory.Type == atype);

    /// <summary>Returns 0 for none.</summary>
    public int GetAccessoryItemID(RaisedPetAccType atype) => GetAccessory($"{atype}")?.ItemID ?? 0;

    public static string GetAccessoryGeometry(RaisedPetAccessory? ac) => ac?.Address ?? "";

    public void SetAccessory(RaisedPetAccType atype, string geo, string? tex, int itemID) =>
        SetAccessory($"{atype}", geo, tex, itemID);

    public void SetAccessory(string atype, string geo, string? tex, int itemID)
    {
        var accessory = GetAccessory(atype);
        if (accessory == null)
            Accessories = [.. Accessories ?? [], accessory = new RaisedPetAccessory { Type = atype }];
        accessory.Set(geo, tex, itemID);
    }

    public void RemoveAccessory(RaisedPetAccType atype) => GetAccessory($"{atype}")?.Clear();

    /// <summary>True if the pet wears this item. For 0, true if any slot is empty.</summary>
    public bool HasAccessory(int inItemID) =>
        Array.Exists(Enum.GetValues<RaisedPetAccType>(), type => GetAccessoryItemID(type) == inItemID);

    public void SetColors(Color[]? colorMap)
    {
        if (colorMap != null)
            Colors =
            [
                .. colorMap.Select(
                    (color, order) =>
                        new RaisedPetColor
                        {
                            Order = order,
                            Red = color.R,
                            Green = color.G,
                            Blue = color.B,
                        }
                ),
            ];
    }

    public Color GetColor(int id) =>
        Colors != null && id >= 0 && id < Colors.Length
            ? new Color(Colors[id].Red, Colors[id].Green, Colors[id].Blue)
            : Color.White;
}
