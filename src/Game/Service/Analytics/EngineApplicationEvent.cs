namespace DEZidaz;

/// <summary>IDs of analytics events for screens and milestones. The numbers must not change.</summary>
public enum EngineApplicationEvent
{
    SCREEN_VISIT = 0,
    CUTSCENE_START = 1,
    CUTSCENE_SKIP = 2,
    REGISTRATION_SCREEN_FIRST_INITIATED = 3,
    CHILD_SELECTION_SCREEN_FIRST_INITIATED = 4,
    USER_LOGOUT = 12,
    MAP_ENTER = 13,
    MYPET_ENTER = 14,
    MYHOUSE_ENTER = 15,
    AVATARCREATOR_ENTER = 16,
    STORE_ENTER = 17,
    PARENTCENTER_ENTER = 18,
    PROGRESSION_TRACKER_ENTER = 19,
    FREEPLAY_ENTER = 20,
    VIDEOS_ENTER = 21,
    MYFRIENDS_ENTER = 22,
    ACHIEVEMENTS_ENTER = 23,
    ASSIGN_LESSON = 24,
}
