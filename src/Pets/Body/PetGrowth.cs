namespace DEZidaz.Pet;

/// <summary>
/// Rules for growing up: a pet needs enough skills and a minimum time. After a maximum time fewer skills are enough.
/// </summary>
public static class PetGrowth
{
    /// <summary>The skill that an action trains; null for none.</summary>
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

    /// <summary>
    /// The skill that an action trains in tasks: a cup counts as a meal, and chasing the light doesn't count.
    /// </summary>
    public static PetSkills? GetTaskSkill(PetActions inAction) =>
        inAction switch
        {
            PetActions.EATCUP => PetSkills.EAT,
            PetActions.FOLLOWLASER => null,
            _ => GetSkill(inAction),
        };

    /// <summary>Next level of a skill, which can grow once a day; null if it has already grown today.</summary>
    /// <param name="inKnown">Null for a skill that the pet hasn't learned yet.</param>
    public static float? Practise(RaisedPetSkill? inKnown, DateTime inNow) =>
        inKnown == null ? 1
        : inKnown.Value == 0 || IsLaterDay(inNow, inKnown.UpdateDate) ? inKnown.Value + 1
        : null;

    /// <summary>Compares the dates in the child's time zone; both times are server time (UTC).</summary>
    public static bool IsLaterDay(DateTime inTime, DateTime inOther) => DayOf(inTime) > DayOf(inOther);

    /// <summary>True if the pet may grow; also returns the total of its skill levels.</summary>
    /// <param name="inLevelOf">Gets the level of a required skill.</param>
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
