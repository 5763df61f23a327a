namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>
/// Offers a child the lessons that its parents gave it, and leads it from one of their games to the next, as the map does with its own.
/// What stands on the map stays as it is.
/// </summary>
[Needs(typeof(ObjectStatus))]
public class AssignmentsProgressManager : Component
{
    private const int Severe = 10;

    private static UserAssignment? mAssignment;

    public bool m_EnableAssignment = true;
    public bool m_EnableAssignmentForGuest;
    public UIActiveUserAssignments m_UIActiveUserAssignments;

    private UserAssignment? mSelectedUserAssignment;
    private bool mIsShown;

    static AssignmentsProgressManager() => Stage.Resetting += Forget;

    /// <summary>The child that plays has such a lesson to do.</summary>
    public static bool pIsAssignmentsAvailable { get; private set; }

    /// <summary>The one whose games are played now; null while the child does something else.</summary>
    public static UserAssignment? pAssignmentInprogress =>
        Map.pPlayedFrom == PlayedFrom.Assignment ? mAssignment : null;

    /// <summary>A game was played to its end, or counts as if: the next one follows, after the last the village.</summary>
    public static void OnGameComplete(bool isCompleted)
    {
        OrvaloContentManager.pSelectedGame = null;
        if (pAssignmentInprogress is not { } assignment)
            return;
        assignment.UpdateGameStatus(assignment.pNextGamePlayId, isCompleted);
        assignment.GetDetailedStatus(LoginManager.pChildID, _ =>
        {
            if (!GoOn(assignment))
                GameUtilities.LoadMainMenu();
        });
    }

    /// <summary>The child doesn't like the game: it counts as done, also for the parents, and the next one comes.</summary>
    public static void OnGameLeft()
    {
        if (pAssignmentInprogress is { } assignment)
        {
            var report = new UserAnswer
            {
                SetID = $"{assignment.Id} {assignment.pNextGamePlayId}",
                GameId = assignment.pNextGamePlayId,
                Type = QuestionType.Assignment,
                TypeReferenceID = assignment.Id,
            };
            ContentService.SetUserAnswers(report, null, null);
        }
        OnGameComplete(true);
    }

    /// <summary>Nobody is there any more. A game that was won counts, and the next one waits until the child is back.</summary>
    internal static void OnLeftAlone(bool isWon)
    {
        if (isWon && pAssignmentInprogress is { } assignment)
        {
            assignment.UpdateGameStatus(assignment.pNextGamePlayId, true);
            if (assignment.pIsCompleted)
                NoteForParents(assignment);
        }
        Map.OnGameExit();
    }

    /// <summary>Another child may play by now.</summary>
    public static void Forget()
    {
        pIsAssignmentsAvailable = false;
        mAssignment = null;
    }

    /// <summary>The load screen is gone.</summary>
    public void OnLevelReady()
    {
        if (mIsShown || !pIsAssignmentsAvailable)
            return;
        mIsShown = true;
        m_UIActiveUserAssignments.CreateUserAssignmentsMenu(
            AssignmentHandler.GetActiveAssignments(LoginManager.pChildID) ?? []
        );
    }

    public void OnAssignmentSelected(UserAssignment assignment) => mSelectedUserAssignment = assignment;

    public void StartAssignment()
    {
        if (mSelectedUserAssignment is not { } assignment)
            return;
        UICursorManager.ShowExclusiveLoadingGear(true);
        assignment.GetDetailedStatus(LoginManager.pChildID, lessons =>
        {
            UICursorManager.ShowExclusiveLoadingGear(false);
            // The child may have gone elsewhere meanwhile.
            if (this != null && (lessons == null || !GoOn(assignment)))
                m_UIActiveUserAssignments.TellMissing();
        });
    }

    protected override void Start()
    {
        // No game runs here. Which lessons there are is asked anew.
        Forget();
        if (!m_EnableAssignment || LoginManager.pLoginAsGuest && !m_EnableAssignmentForGuest)
        {
            Get<ObjectStatus>()!.pIsReady = true;
            return;
        }
        m_UIActiveUserAssignments.OnAssignmentSelected += OnAssignmentSelected;
        m_UIActiveUserAssignments.OnPlay += StartAssignment;
        AssignmentSkillTree.pInstance.Init(_ => AssignmentHandler.GetAssignments(LoginManager.pChildID, info =>
            {
                if (this == null || info.pUserID != LoginManager.pChildID)
                    return;
                pIsAssignmentsAvailable = info.GetIncompleteAssignments().Count > 0;
                Get<ObjectStatus>()!.pIsReady = true;
                StartRoutine(AwaitLevel());
            }));
    }

    /// <summary>Plays the next game; after the last one the lesson is done. False if the game can't be found.</summary>
    private static bool GoOn(UserAssignment assignment)
    {
        if (assignment.pIsCompleted)
        {
            NoteForParents(assignment);
            GameUtilities.LoadMainMenu();
            return true;
        }
        if (UserProductMap.pProductMapData?.Find(assignment.pNextGamePlayId) is not { } game)
        {
            ZVDebug.LogError("ProductMap not found for GameID: " + assignment.pNextGamePlayId, Severe);
            return false;
        }
        if (MiniGamesConfig.GetGameData(game.GameName) is not { _Scene: { Length: > 0 } scene })
            return false;
        mAssignment = assignment;
        Map.Launch(PlayedFrom.Assignment, game, scene);
        return true;
    }

    private static void NoteForParents(UserAssignment done) =>
        AssignmentHandler.GetUserAssignmentsInfo(LoginManager.pChildID)?.pRecentCompletedAssignments.Add(done.Id!);

    // A level that knows of this tells it earlier.
    private IEnumerator AwaitLevel()
    {
        while (ResourceManager.pLevelLoading || ResourceManager.pLevelLoadingScreen)
            yield return null;
        OnLevelReady();
    }
}
