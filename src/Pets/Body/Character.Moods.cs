/*
 * Keeps the mood as bit flags in mMood, where happy, sad and angry replace one another and other
 * flags can be combined with them.
 */
namespace DEZidaz.Pet;

/// <summary>How it feels.</summary>
public partial class Character
{
    private const Character_Mood Tempers = Character_Mood.happy | Character_Mood.sad | Character_Mood.angry;

    private static readonly Character_Mood[] Told =
    [
        Character_Mood.happy,
        Character_Mood.sad,
        Character_Mood.angry,
        Character_Mood.hungry,
        Character_Mood.full,
        Character_Mood.tired,
    ];

    [NotInScene]
    public int mMood;

    public virtual int GetMoodValue() => mMood;

    /// <summary>
    /// One shared flag is enough: asking for several moods at once means any of them, not all.
    /// </summary>
    public virtual bool HasMood(int inMood, Character_Mood inAsked) => (inMood & (int)inAsked) != 0;

    public virtual bool HasMood(Character_Mood inAsked) => HasMood(mMood, inAsked);

    /// <summary>
    /// Names follow the order of Told, each with a space after it: sad and tired give "sad tired ",
    /// and 0 gives an empty string.
    /// </summary>
    public virtual string GetMoodString(int inMood) =>
        string.Concat(Told.Where(mood => HasMood(inMood, mood)).Select(mood => $"{mood} "));

    public virtual void SetMood(Character_Mood inMood, bool inOn)
    {
        if (!inOn)
        {
            mMood &= ~(int)inMood;
            return;
        }
        // Angry and hungry, then happy switched on, leaves happy and hungry.
        if (inMood is Character_Mood.happy or Character_Mood.sad or Character_Mood.angry)
            mMood &= ~(int)Tempers;
        mMood |= (int)inMood;
    }
}
