namespace DEZidaz.Pet;

/// <summary>When a pet may grow: it has learned enough, and some time has passed. Later less is enough.</summary>
public static class PetGrowth
{
    /// <summary>What an action teaches; null if nothing.</summary>
    public static PetSkills? GetSkill(PetActions inAction) =>
        inAction switch
        {
            PetActions.EATBOTTLE or PetActions.EATBOWL => PetSkills.EAT,
            PetActions.CHEWTOY or PetActions.FETCHBALL or PetActions.TOW or PetActions.FOLLOWLASER => PetSkills.PLAY,
            PetActions.BRUSH => PetSkills.CARE,
            PetActions.TRAINTOFLY => PetSkills.FLY,
            PetActions.BATH => PetSkills.BATHE,
            PetActions.SLEEP => PetSkills.SLEEP,
            PetActions.BREATHACTION => PetSkills.BREATH,
            _ => null,
        };

    /// <summary>The same for tasks, but a cup counts as a meal and the light that it chases doesn't count.</summary>
    public static PetSkills? GetTaskSkill(PetActions inAction) =>
        inAction switch
        {
            PetActions.EATCUP => PetSkills.EAT,
            PetActions.FOLLOWLASER => null,
            _ => GetSkill(inAction),
        };

    /// <summary>The next level of a skill: each grows once a day. Null if it has grown today.</summary>
    /// <param name="inKnown">Null for what it hasn't learned yet.</param>
    public static float? Practise(RaisedPetSkill? inKnown, DateTime inNow) =>
        inKnown == null ? 1
        : inKnown.Value == 0 || IsLaterDay(inNow, inKnown.UpdateDate) ? inKnown.Value + 1
        : null;

    /// <summary>Where the child lives; both times are the server's.</summary>
    public static bool IsLaterDay(DateTime inTime, DateTime inOther) => DayOf(inTime) > DayOf(inOther);

    /// <summary>Gives the sum of what it has learned, too.</summary>
    /// <param name="inLevelOf">The level of a requirement's skill.</param>
    public static bool IsDue(
        PetAgeData inAge,
        Func<PetSkillRequirements, float> inLevelOf,
        double inHours,
        out float outTotal
    )
    {
        var missing = 0f;
        var have = 0f;
        var report = "";
        outTotal = 0;
        foreach (var required in inAge._SkillsRequired)
        {
            var level = inLevelOf(required);
            report += $"---- Checking {required._Skill.SkillInfo} = {level}\n";
            if (level >= required._Level)
            {
                outTotal += level;
                continue;
            }
            ZVDebug.Log($"Min pet skills not met = {required._Skill.SkillInfo}");
            missing += required._Level;
            have += level;
        }
        ZVDebug.Log(report);
        if (inHours < inAge._MinHours)
            return false;
        var needed =
            inHours >= inAge._MaxHours ? inAge._MaxTotalSkillLevelToNextAge : inAge._MinTotalSkillLevelToNextAge;
        if (missing > 0)
        {
            if (outTotal >= needed - missing)
                outTotal = have + (needed - missing);
            return false;
        }
        var isMet = outTotal >= needed;
        ZVDebug.Log($"Check pet skills {(isMet ? "Met" : "NOT MET")} total = {outTotal}");
        return isMet;
    }

    private static DateTime DayOf(DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Utc).ToLocalTime().Date;
}
