namespace DEZidaz;

using DEZidaz.Content;

/// <summary>A place that waits for a child after its first lessons: until it has been there, the village leads it to the door.</summary>
[SceneRecord]
public class NewPlace
{
    /// <summary>Lessons after which it waits.</summary>
    public int _Lessons;

    /// <summary>The first visit's tutorial: once that is over, the place is known.</summary>
    public string _Tutorial = "";

    /// <summary>Told a single time, whether the child goes there or not.</summary>
    public bool _IsToldOnce;
    public ObjectFlash? _Door;
    public AudioSequencer _Invitation;

    public bool pIsWaiting =>
        UserState.pIsReady && !UserState.TutorialComplete(_Tutorial) && UserProductMap.pLessonsDone >= _Lessons;
}
