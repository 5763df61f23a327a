namespace DEZidaz;

using DEZidaz.Content;

/// <summary>Place in the village to which a new child is invited after its first lessons, until it has been there.</summary>
[SceneRecord]
public class NewPlace
{
    /// <summary>Number of completed lessons from which on the child is invited.</summary>
    public int _Lessons;

    /// <summary>Tutorial that the first visit completes; after that, the child is no longer invited.</summary>
    public string _Tutorial = "";

    /// <summary>True if the child is invited only once, whether it goes there or not.</summary>
    public bool _IsToldOnce;

    /// <summary>True if whoever has a pet has been there.</summary>
    public bool _IsHomeOfPets;
    public ObjectFlash? _Door;
    public AudioSequencer _Invitation;

    public bool pIsWaiting =>
        UserState.pIsReady
        && !UserState.TutorialComplete(_Tutorial)
        && UserProductMap.pLessonsDone >= _Lessons
        && !(_IsHomeOfPets && Companion.pOwned is { pIsHatching: false });
}
