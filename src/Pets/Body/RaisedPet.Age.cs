namespace DEZidaz.Pet;

/// <summary>Its age, what it has learned, and how it grows.</summary>
public partial class RaisedPet
{
    private const int Adult = 3;
    private const float AdultSkill = 3;

    /// <summary>What it had learned in all at the last look.</summary>
    [NotInScene]
    public float mSkillLevel;

    /// <summary>0 baby, 1 child, 2 teen, 3 adult; -1 before it has hatched.</summary>
    [NotInScene]
    public override int pAge { get; set; }

    [NotInScene]
    public PetAgeData? pCurAgeData { get; set; }

    public float pSkillLevel => mSkillLevel;

    /// <summary>False for what is no age of its kind: then nothing changes.</summary>
    public virtual bool SetAge(int inAge, bool inSave, bool inResetSkills)
    {
        if (inAge < 0 || pTypeInfo is not { } type || inAge >= type._AgeData.Length)
            return false;
        var age = type._AgeData[inAge];
        pAge = inAge;
        pCurAgeData = age;
        foreach (var bone in age._BoneInfo)
            SetBoneScale0(bone._BoneName, bone._Scale);
        _WalkSpeed = age._WalkSpeed;
        _RunSpeed = age._RunSpeed;
        if (inResetSkills)
            ForgetSkills(age);
        if (inAge == Adult)
        {
            foreach (var skill in new[] { PetSkills.BREATH, PetSkills.FLY })
                if (GetSkillInfo(skill) is { Length: > 0 } name)
                    pData?.UpdateSkillData(name, AdultSkill, false);
            _CanFly = true;
            mFlySkillLevel = Adult;
        }
        if (pClickCollider is { } sphere)
            sphere.Radius = age._ClickRadius;
        pData?.SetState(GetGrowthStage(inAge), inSave);
        if (inSave)
            RaisedPetManager.pInstance?.TakePicture(Owner);
        return true;
    }

    /// <summary>False for who is grown up.</summary>
    public bool GrowToNextAge()
    {
        if (pAge == Adult)
        {
            ZVDebug.LogError("Pet growing :: Adult already reatched");
            return false;
        }
        var next = pAge is >= 0 and < Adult ? pAge + 1 : 0;
        ZVDebug.Log($"Pet growing to {next}");
        SetAge(next, false, true);
        return true;
    }

    /// <summary>Whether it may grow now.</summary>
    public bool CheckForSkillCompleted()
    {
        if (pCurAgeData is not { } age || pTypeInfo == null || pData is not { } data)
            return false;
        ZVDebug.Log($"Check pet skills, needed = {age._MinTotalSkillLevelToNextAge}");
        var hours = Math.Max(0, (ServerTime.pCurrentTime - data.pLastGrowthTime).TotalHours);
        return pAge != Adult
            && PetGrowth.IsDue(
                age,
                required => GetSkillLevel(GetSkillInfo(required._Skill.SkillInfo)),
                hours,
                out mSkillLevel
            );
    }

    /// <summary>The name under which this age keeps a skill; empty if it doesn't learn it.</summary>
    public string GetSkillInfo(PetSkills inSkill)
    {
        if (
            Array.Find(pCurAgeData?._SkillsRequired ?? [], required => required._Skill.SkillInfo == inSkill)
            is not { } found
        )
            return "";
        return found._Skill.SkillAttribute is { Length: > 0 } name ? name : inSkill.ToString();
    }

    public float GetSkillLevel(string inSkillName) => pData?.GetSkillLevel(inSkillName) ?? 0;

    /// <summary>The name of what an action teaches now; empty for nothing.</summary>
    public string GetSkillName(PetActions inAction) =>
        PetGrowth.GetSkill(inAction) is { } skill ? GetSkillInfo(skill) : "";

    public static string GetTaskSkillName(PetActions inAction) => PetGrowth.GetTaskSkill(inAction)?.ToString() ?? "";

    public static int GetAgeIndex(RaisedPetStage inStage) =>
        inStage is >= RaisedPetStage.BABY and <= RaisedPetStage.ADULT ? inStage - RaisedPetStage.BABY : -1;

    public static RaisedPetStage GetGrowthStage(int inAge) =>
        inAge is >= 0 and <= Adult ? RaisedPetStage.BABY + inAge : RaisedPetStage.NONE;

    public LocaleString? GetGrowthMsg(out SoundClip? outVoice)
    {
        outVoice = pCurAgeData?._GrowVO.OrNull();
        return pCurAgeData?._GrowthText;
    }

    /// <summary>Has no effect: no bar shows the age.</summary>
    public void UpdateAgeMeter() { }

    private void ForgetSkills(PetAgeData age)
    {
        foreach (var required in age._SkillsRequired)
        {
            pData?.UpdateSkillData(GetSkillInfo(required._Skill.SkillInfo), 0, false);
            ZVDebug.Log($"Age Change Skill reset {required._Skill.SkillInfo}");
        }
    }
}
