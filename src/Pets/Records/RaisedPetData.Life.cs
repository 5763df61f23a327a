/*
 * Tracks a pet's stage, sleep, hatching time and validity, and answers questions derived from
 * them. The setters for stage and sleep ignore a value that is already set, so they save only on a
 * real change and only if asked to. ResolveLoadedData fills the same state from a record's
 * attributes.
 */
namespace DEZidaz.Pet;

/// <summary>How far a pet has come, and whether it sleeps.</summary>
public partial class RaisedPetData
{
    private const string Awake = "AWAKE";

    /// <summary>Which of a kind's ages belongs to a stage; eggs count as babies.</summary>
    public static int GetAgeIndex(RaisedPetStage rs) => Math.Max(rs - RaisedPetStage.BABY, 0);

    /// <summary>
    /// The reverse of GetAgeIndex for ages 0 to 4: age 2 gives the stage two after BABY, whose
    /// index is 2 again. Other ages give NONE.
    /// </summary>
    public static RaisedPetStage GetGrowthStage(int age) =>
        age is >= 0 and <= 4 ? RaisedPetStage.BABY + age : RaisedPetStage.NONE;

    /// <summary>
    /// Ignores case, so "baby" finds BABY. Null or an unknown name gives the enum's zero value,
    /// because Array.Find then returns the default.
    /// </summary>
    public static RaisedPetStage FindStateByName(string? sname) =>
        Array.Find(Enum.GetValues<RaisedPetStage>(), stage =>
            stage.ToString().Equals(sname, StringComparison.OrdinalIgnoreCase)
        );

    /// <summary>
    /// Changes the stage without saving; ResolveLoadedData relies on this, so that reading a record
    /// doesn't send it back.
    /// </summary>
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
        // Waking up leaves the time at which the pet last fell asleep.
        if (issleep)
            pSleepTime = ServerTime.pCurrentTime;
        if (savedata)
            SaveData();
    }

    /// <summary>
    /// The word for a waking pet is no time, so PetTexts.ReadTime gives null for it.
    /// </summary>
    public string GetSleepTimeString() => pIsSleeping ? PetTexts.Write(pSleepTime) : Awake;

    public void SetHatchEndTime(DateTime hatchTime) => pHatchEndTime = hatchTime;

    /// <summary>Such a pet never comes into the world again.</summary>
    public void Invalidate(bool save)
    {
        pPriority = Invalid;
        if (save)
            SaveData();
    }

    public bool IsValid() => pPriority != Invalid;

    /// <summary>From a special egg.</summary>
    public bool IsSpecial() => pHatchResStartIdx != 0;

    public bool IsPetCustomized() =>
        !string.IsNullOrEmpty(FindAttrData("_LastCustomizedStage")?.Value)
        || PetTexts.ReadFlag(FindAttrData("NameCustomized")?.Value);

    public bool IsReleasePetDataOK() =>
        PetTypeID is >= 12 and <= 17
        && !string.IsNullOrEmpty(Geometry)
        && pStage is RaisedPetStage.TEEN or RaisedPetStage.ADULT;
}
