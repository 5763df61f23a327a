namespace DEZidaz.Pet;

public partial class RaisedPetData
{
    public static void ResolvePetArray(RaisedPetData[] parray, bool isactive)
    {
        foreach (var pet in parray)
            pet.ResolveLoadedData(isactive);
    }

    /// <summary>Works out what a record that has come says in its attributes. Pets are awake then: they have waited for the child.</summary>
    public void ResolveLoadedData(bool isactive)
    {
        UnsentPets.PutBack(this);
        pIsActive = isactive;
        pHatchEndTime = PetTexts.ReadTime(Read("HatchTime")) ?? ServerTime.pCurrentTime;
        // It grows from the day on which it hatched.
        pLastGrowthTime = PetTexts.ReadTime(Read("GrowTime")) is { Year: > 1 } growth ? growth : pHatchEndTime;
        pHatchResStartIdx = PetTexts.ReadNumber(Read("ResStartIdx"), pHatchResStartIdx);
        pHatchResEndIdx = PetTexts.ReadNumber(Read("ResEndIdx"), pHatchResEndIdx);
        pPriority = PetTexts.ReadNumber(Read("Priority"));
        if (Read("FoodEffect") is { } effects)
            SplitFoodEffect(effects, "|", "=");
        (pIsSleeping, pSleepTime) = (false, PetTexts.ReadTime(Read("SleepTime")) ?? default);
        LeaveTheFuture();
        pIncubatorID = PetTexts.ReadNumber(Read("IncubatorID"));
        pRank = 1;
        pIsNameCustomized = PetTexts.ReadFlag(Read("NameCustomized"));
        pTextureGenerated = PetTexts.ReadFlag(Read("TexGenerated"));
        SetState(FindStateByName(GrowthState?.Name));
        if (pStage == RaisedPetStage.NONE)
            ZVDebug.LogError("pet state is bad = " + GrowthState?.Name);
    }

    // The clock was ahead once: until that day the pet would neither learn nor grow, and wake up tired. So it was yesterday.
    private void LeaveTheFuture()
    {
        var now = ServerTime.pCurrentTime;
        (pLastGrowthTime, pSleepTime) = (Past(pLastGrowthTime), Past(pSleepTime));
        foreach (var skill in Skills ?? [])
            skill.UpdateDate = Past(skill.UpdateDate);

        DateTime Past(DateTime time) => time > now ? now.AddDays(-1) : time;
    }

    private string? Read(string attribute) => FindAttrData(attribute)?.Value;
}
