namespace DEZidaz.Pet;

/// <summary>
/// Stores fields that the server's schema lacks as text attributes of the record: parsed after loading, written before
/// saving.
/// </summary>
internal static class PetNotes
{
    public const string NameCustomized = "NameCustomized";

    private const string HatchTime = "HatchTime";
    private const string GrowTime = "GrowTime";
    private const string ModelsFrom = "ResStartIdx";
    private const string ModelsTo = "ResEndIdx";
    private const string Priority = "Priority";
    private const string SleepTime = "SleepTime";
    private const string FoodEffect = "FoodEffect";
    private const string Incubator = "IncubatorID";
    private const string TextureGenerated = "TexGenerated";

    /// <summary>Parses the attributes. Every pet is awake after loading.</summary>
    public static void Read(RaisedPetData pet, DateTime now)
    {
        string? Find(string key) => pet.FindAttrData(key)?.Value;
        pet.pHatchEndTime = PetTexts.ReadTime(Find(HatchTime)) ?? now;
        // A pet that hasn't grown yet counts from the day it hatched.
        pet.pLastGrowthTime = PetTexts.ReadTime(Find(GrowTime)) is { Year: > 1 } growth ? growth : pet.pHatchEndTime;
        pet.pHatchResStartIdx = PetTexts.ReadNumber(Find(ModelsFrom), pet.pHatchResStartIdx);
        pet.pHatchResEndIdx = PetTexts.ReadNumber(Find(ModelsTo), pet.pHatchResEndIdx);
        pet.pPriority = PetTexts.ReadNumber(Find(Priority));
        if (Find(FoodEffect) is { } effects)
            PetTexts.Read(effects, pet.pFoodEffect);
        pet.pIsSleeping = false;
        pet.pSleepTime = PetTexts.ReadTime(Find(SleepTime)) ?? default;
        pet.pIncubatorID = PetTexts.ReadNumber(Find(Incubator));
        pet.pIsNameCustomized = PetTexts.ReadFlag(Find(NameCustomized));
        pet.pTextureGenerated = PetTexts.ReadFlag(Find(TextureGenerated));
        LeaveTheFuture(pet, now);
    }

    public static void Write(RaisedPetData pet)
    {
        pet.SetAttrData(HatchTime, PetTexts.Write(pet.pHatchEndTime), DataType.STRING);
        pet.SetAttrData(GrowTime, PetTexts.Write(pet.pLastGrowthTime), DataType.STRING);
        pet.SetAttrData(ModelsFrom, PetTexts.Write(pet.pHatchResStartIdx), DataType.INT);
        pet.SetAttrData(ModelsTo, PetTexts.Write(pet.pHatchResEndIdx), DataType.INT);
        pet.SetAttrData(Priority, PetTexts.Write(pet.pPriority), DataType.INT);
        pet.SetAttrData(SleepTime, pet.GetSleepTimeString(), DataType.STRING);
        if (pet.pFoodEffect.Count > 0 || pet.FindAttrData(FoodEffect) != null)
            pet.SetAttrData(FoodEffect, PetTexts.Write(pet.pFoodEffect), DataType.STRING);
        pet.SetAttrData(Incubator, PetTexts.Write(pet.pIncubatorID), DataType.INT);
        pet.SetAttrData(NameCustomized, $"{pet.pIsNameCustomized}", DataType.BOOL);
        if (pet.pStage != RaisedPetStage.EGGINHAND && pet.pTextureGenerated)
            pet.SetAttrData(TextureGenerated, "True", DataType.BOOL);
    }

    // Moves dates in the future to yesterday. They were left by a clock that was ahead, and would keep the pet from
    // learning, growing and resting.
    private static void LeaveTheFuture(RaisedPetData pet, DateTime now)
    {
        pet.pLastGrowthTime = Past(pet.pLastGrowthTime);
        pet.pSleepTime = Past(pet.pSleepTime);
        foreach (var skill in pet.Skills ?? [])
            skill.UpdateDate = Past(skill.UpdateDate);

        DateTime Past(DateTime time) => time > now ? now.AddDays(-1) : time;
    }
}
