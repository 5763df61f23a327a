/*
 * Looks up and changes the keyed entries of a pet's record: attributes, states and skills. Each
 * kind is an array that may be null, so lookups give null for a missing array or key, and setters
 * build a longer array when a key is new. Changed attributes are also noted by name, while skill
 * changes are stamped with the server's time and can be saved at once.
 */
namespace DEZidaz.Pet;

public partial class RaisedPetData
{
    public RaisedPetAttribute? FindAttrData(string sName) =>
        Attributes == null ? null : Array.Find(Attributes, attribute => attribute.Key == sName);

    /// <summary>Only what is new reaches the server.</summary>
    public RaisedPetAttribute SetAttrData(string sName, string? cval, DataType dt)
    {
        var attribute = FindAttrData(sName);
        // The new element is assigned inside the expression, so the variable refers to the same
        // object that the array now holds.
        if (attribute == null)
            Attributes = [.. Attributes ?? [], attribute = new RaisedPetAttribute { Key = sName }];
        else if (attribute.Value == cval)
            return Set(attribute, cval, dt);
        // Reached for a new key, even with a null value, and for a changed value. An equal value
        // has returned above, so repeated calls with it mark nothing.
        mChangedAttributeNames.Add(sName);
        return Set(attribute, cval, dt);
    }

    public bool RemoveAttrData(string sName)
    {
        if (FindAttrData(sName) is not { } attribute)
            return false;
        // Compares the objects, not the keys, so just the attribute that was found goes.
        Attributes = Array.FindAll(Attributes!, other => other != attribute);
        return true;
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

    /// <summary>
    /// Stamps the time even if the level stays the same; ResolveLoadedData later moves stamps that
    /// lie in the future to yesterday.
    /// </summary>
    public void SetSkill(RaisedPetSkill sd, float newval) =>
        (sd.Value, sd.UpdateDate) = (newval, ServerTime.pCurrentTime);

    public void RemoveSkillData(string skillName, bool save)
    {
        ZVDebug.Log($"Skill [{skillName}] is removing");
        // Without such a skill there is nothing to save, even if the caller asked for it.
        if (GetSkillData(skillName) == null)
            return;
        Skills = Array.FindAll(Skills!, skill => skill.Key != skillName);
        if (save)
            SaveData();
    }

    private static RaisedPetAttribute Set(RaisedPetAttribute attribute, string? value, DataType type)
    {
        attribute.Value = value;
        attribute.Type = type;
        return attribute;
    }
}
