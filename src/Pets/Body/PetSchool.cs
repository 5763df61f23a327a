namespace DEZidaz.Pet;

/// <summary>Age and skills of a pet. Each age has its own skills; with enough of them, the pet may grow.</summary>
internal sealed class PetSchool(RaisedPet pet)
{
    private const int Adult = 3;
    private const float AdultSkill = 3;

    /// <summary>Flying skill above which the pet can fly.</summary>
    private const int Fledged = 2;

    /// <summary>Total of the skill levels at the last check.</summary>
    public float Total { get; private set; }

    /// <summary>Level of the flying skill.</summary>
    public int FlyLevel { get; private set; }

    /// <summary>True while the pet uses the beginner's flying animations.</summary>
    public bool IsLearningToFly => FlyLevel < Fledged;

    /// <summary>0 baby, 1 child, 2 teen, 3 adult; -1 before hatching.</summary>
    public static int AgeOf(RaisedPetStage stage) =>
        stage is >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT ? stage - RaisedPetStage.BABY : -1;

    public static RaisedPetStage StageOf(int age) =>
        age is >= 0 and <= Adult ? RaisedPetStage.BABY + age : RaisedPetStage.NONE;

    /// <summary>Reads the flying skill from the record.</summary>
    public void Begin()
    {
        FlyLevel = (int)pet.GetSkillLevel(nameof(PetSkills.FLY));
        pet._CanFly = FlyLevel > Fledged;
    }

    /// <summary>Changes the age; returns false and does nothing if the pet's kind has no such age.</summary>
    public bool SetAge(int index, bool save, bool forgets)
    {
        if (index < 0 || pet.pTypeInfo is not { } type || index >= type._AgeData.Length)
            return false;
        var age = type._AgeData[index];
        pet.pAge = index;
        pet.pCurAgeData = age;
        foreach (var bone in age._BoneInfo)
            pet.SetBoneScale0(bone._BoneName, bone._Scale);
        pet._WalkSpeed = age._WalkSpeed;
        pet._RunSpeed = age._RunSpeed;
        if (forgets)
            Forget(age);
        if (index == Adult)
            LearnToFly();
        if (pet.pClickCollider is { } sphere)
            sphere.Radius = age._ClickRadius;
        pet.pData?.SetState(StageOf(index), save);
        if (save)
            RaisedPetManager.pInstance?.TakePicture(pet.Owner);
        return true;
    }

    /// <summary>Advances to the next age; returns false for adults.</summary>
    public bool Grow()
    {
        if (pet.pAge == Adult)
        {
            ZVDebug.LogError("Pet growing :: Adult already reatched");
            return false;
        }
        var next = pet.pAge is >= 0 and < Adult ? pet.pAge + 1 : 0;
        ZVDebug.Log($"Pet growing to {next}");
        pet.SetAge(next, false, true);
        return true;
    }

    public bool MayGrow()
    {
        if (pet.pCurAgeData is not { } age || pet.pTypeInfo == null || pet.pData is not { } data)
            return false;
        ZVDebug.Log($"Check pet skills, needed = {age._MinTotalSkillLevelToNextAge}");
        var hours = Math.Max(0, (ServerTime.pCurrentTime - data.pLastGrowthTime).TotalHours);
        if (pet.pAge == Adult)
            return false;
        var isDue = PetGrowth.IsDue(
            age,
            required => pet.GetSkillLevel(age.GetSkillName(required._Skill.SkillInfo)),
            hours,
            out var total
        );
        Total = total;
        return isDue;
    }

    /// <summary>Trains the skill that belongs to the action; each skill grows at most once a day.</summary>
    public void Practise(PetActions action)
    {
        if (pet.pData is not { } data || pet.GetSkillName(action) is not { Length: > 0 } skill)
            return;
        var known = data.GetSkillData(skill);
        if (PetGrowth.Practise(known, ServerTime.pCurrentTime) is { } level)
            data.UpdateSkillData(skill, level, false);
        else
            ZVDebug.Log($"{skill} already updated today :{known!.UpdateDate}");
    }

    private void Forget(PetAgeData age)
    {
        foreach (var required in age._SkillsRequired)
        {
            pet.pData?.UpdateSkillData(age.GetSkillName(required._Skill.SkillInfo), 0, false);
            ZVDebug.Log($"Age Change Skill reset {required._Skill.SkillInfo}");
        }
    }

    private void LearnToFly()
    {
        foreach (var skill in new[] { PetSkills.BREATH, PetSkills.FLY })
            if (pet.GetSkillInfo(skill) is { Length: > 0 } name)
                pet.pData?.UpdateSkillData(name, AdultSkill, false);
        pet._CanFly = true;
        FlyLevel = (int)AdultSkill;
    }
}
