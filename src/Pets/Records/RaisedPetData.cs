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
    public const string EQUPPED_SKILL = "ES";

    public static readonly KeyValuePair<int, string?> INVALID_ACTIVE_SKILL = new(-1, null);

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

    private float mHatchDuration = 720;

    public RaisedPetData() { }

    /// <summary>For a look at a pet that shall not change it. The lists are the other's.</summary>
    public RaisedPetData(RaisedPetData inData)
    {
        (RaisedPetID, EntityID, UserID, Name, PetTypeID) = (
            inData.RaisedPetID,
            inData.EntityID,
            inData.UserID,
            inData.Name,
            inData.PetTypeID
        );
        (ImagePosition, Geometry, Texture, Gender) = (
            inData.ImagePosition,
            inData.Geometry,
            inData.Texture,
            inData.Gender
        );
        (IsSelected, IsReleased, pStage, GrowthState) = (
            inData.IsSelected,
            inData.IsReleased,
            inData.pStage,
            inData.GrowthState
        );
        (Accessories, Attributes, Colors, Skills, States) = (
            inData.Accessories,
            inData.Attributes,
            inData.Colors,
            inData.Skills,
            inData.States
        );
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
    public float pHatchDuration
    {
        get => mHatchDuration;
        set => mHatchDuration = value;
    }

    public int pSaddleID => GetAccessoryItemID(RaisedPetAccType.Saddle);

    public bool pIsHatching => pStage == RaisedPetStage.HATCHING;

    public int pRankID => PetRankData.GetUserRank(this).RankID;
}
