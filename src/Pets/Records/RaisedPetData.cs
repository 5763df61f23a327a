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

    [XmlIgnore]
    public RaisedPetSaveEventHandler? mRaisedPetSaveEventHandler;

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
}
