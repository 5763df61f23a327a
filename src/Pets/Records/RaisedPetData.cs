namespace DEZidaz.Pet;

using System.Xml.Serialization;
using DEZidaz.Graphics;

/// <summary>
/// All that is known of a pet, from its egg on. The first part travels: the server keeps it. The rest is worked out when the record
/// comes, and written back into its attributes before it leaves. What the child's pets have in common is static.
/// </summary>
[XmlRoot("RPD")]
public partial class RaisedPetData : ICompanionRecord
{
    private const string Awake = "AWAKE";

    /// <summary>The priority of a pet that never comes into the world again.</summary>
    private const int Invalid = -999;

    /// <summary>0 until the server has made it.</summary>
    [XmlElement("id")]
    public int RaisedPetID;

    /// <summary>Its points are kept under this.</summary>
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

    /// <summary>The slot of its pictures.</summary>
    [XmlElement("ip")]
    public int? ImagePosition;

    /// <summary>The model's address.</summary>
    [XmlElement("g")]
    public string? Geometry;

    /// <summary>Empty for a painted coat.</summary>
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

    /// <summary>The child's own one of its kind.</summary>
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

    /// <summary>Keys of attributes that the server doesn't know yet.</summary>
    [XmlIgnore]
    public readonly List<string> mChangedAttributeNames = [];

    public RaisedPetData() { }

    /// <summary>For a look at a pet that shall not change it. The lists are the other's.</summary>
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

    /// <summary>Its coat, painted or worked out.</summary>
    [XmlIgnore, Living]
    public Texture? pTexture
    {
        get => field.OrNull();
        set;
    }

    /// <summary>The coat while it is being painted.</summary>
    [XmlIgnore]
    public Bitmap? pTextureBMP { get; set; }

    /// <summary>When the egg will open, or has.</summary>
    [XmlIgnore]
    public DateTime pHatchEndTime { get; set; }

    [XmlIgnore]
    public DateTime pLastGrowthTime { get; set; }

    /// <summary>When it was put to bed, as long as that hasn't done it good.</summary>
    [XmlIgnore]
    public DateTime pSleepTime { get; set; }

    [XmlIgnore]
    public bool pIsSleeping { get; set; }

    /// <summary>The next save brings the coat along.</summary>
    [XmlIgnore]
    public bool pTextureUpdated { get; set; }

    /// <summary>For copies that are only looked at.</summary>
    [XmlIgnore]
    public bool pNoSave { get; set; }

    [XmlIgnore]
    public bool pIsActive { get; set; }

    /// <summary>The pet in the world that lives by this record.</summary>
    [XmlIgnore, Living]
    public SceneObject? pObject
    {
        get => field.OrNull();
        set;
    }

    /// <summary>The child has given the name.</summary>
    [XmlIgnore]
    public bool pIsNameCustomized { get; set; }

    /// <summary>Where the models of special eggs begin and end; 0 for ordinary ones.</summary>
    [XmlIgnore]
    public int pHatchResStartIdx { get; set; }

    [XmlIgnore]
    public int pHatchResEndIdx { get; set; } = 6;

    /// <summary>If several pets of a type are selected, the one with the highest priority counts.</summary>
    [XmlIgnore]
    public int pPriority { get; set; }

    /// <summary>When each snack stops working, by item.</summary>
    [XmlIgnore]
    public Dictionary<int, DateTime> pFoodEffect { get; private set; } = [];

    [XmlIgnore]
    public int pRank { get; set; } = 1;

    [XmlIgnore]
    public int pIncubatorID { get; set; } = -1;

    [XmlIgnore]
    public bool pTextureGenerated { get; set; }

    /// <summary>Minutes.</summary>
    [XmlIgnore]
    public float pHatchDuration { get; set; } = 720;

    internal PetSaves Saves => field ??= new(this);

    public int pSaddleID => GetAccessoryItemID(RaisedPetAccType.Saddle);

    public bool pIsHatching => pStage == RaisedPetStage.HATCHING;

    public int pRankID => PetRankData.GetUserRank(this).RankID;

    /// <summary>Which of a kind's ages belongs to a stage; eggs count as babies.</summary>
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

    /// <param name="hatchDuration">Minutes.</param>
    public void StartHatching(float hatchDuration, int incubatorID)
    {
        pIncubatorID = incubatorID;
        pHatchEndTime = ServerTime.pCurrentTime.AddMinutes(hatchDuration);
        SetState(RaisedPetStage.HATCHING);
        ZVDebug.Log("Egg hatching started :" + PetTexts.Write(PetTypeID));
        SaveDataReal();
    }

    /// <summary>Turns the egg into a baby. The caller shows and saves it.</summary>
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

    /// <summary>Works out what a record that has come says.</summary>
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

    /// <summary>Marks it: it is sent a moment later.</summary>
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

    /// <summary>From now on the coat needn't be worked out again.</summary>
    public void OnImageSaved(bool success)
    {
        if (!success || pTextureGenerated || pStage is RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING)
            return;
        pTextureGenerated = true;
        SaveData();
    }

    /// <summary>The server keeps the stage by its name.</summary>
    public void SyncState()
    {
        if (
            pGrowStates.GetValueOrDefault(PetTypeID) is { } states
            && Array.FindLast(states, state => FindStateByName(state.Name) == pStage) is { } state
        )
            GrowthState = state;
        // The kinds may not be known yet.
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

    /// <summary>From a special egg.</summary>
    public bool IsSpecial() => pHatchResStartIdx != 0;

    public RaisedPetAttribute? FindAttrData(string sName) =>
        Attributes == null ? null : Array.Find(Attributes, attribute => attribute.Key == sName);

    /// <summary>Only what is new reaches the server.</summary>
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

    // What it wears, one thing of each kind, and the colours of its coat.

    public static RaisedPetAccType GetAccessoryType(ItemData inItemData) => PetGoods.KindOf(inItemData);

    public static RaisedPetAccType GetAccessoryType(string aname) => PetGoods.KindOf(aname);

    public RaisedPetAccessory? GetAccessory(string atype) =>
        Accessories == null ? null : Array.Find(Accessories, accessory => accessory.Type == atype);

    /// <summary>0 for nothing.</summary>
    public int GetAccessoryItemID(RaisedPetAccType atype) => GetAccessory($"{atype}")?.ItemID ?? 0;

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

    /// <summary>For 0 it says whether there is room for more.</summary>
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
