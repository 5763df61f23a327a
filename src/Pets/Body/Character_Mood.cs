namespace DEZidaz.Pet;

/// <summary>Mood flags. Several may be set, but only one of happy, sad and angry.</summary>
[Flags]
public enum Character_Mood
{
    nothing = 0,
    happy = 1,
    sad = 2,
    angry = 4,
    hungry = 8,
    full = 16,
    tired = 32,
    sick = 64,
}
