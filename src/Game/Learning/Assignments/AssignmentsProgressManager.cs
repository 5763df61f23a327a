namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>
/// Manager of assignments on the child's side: offers the lessons that parents gave and launches their games one after another. Progress on
/// the map isn't affected.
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

    /// <summary>True if the child has an open assignment.</summary>
    public static bool pIsAssignmentsAvailable { get; private set; }

    /// <summary>The assignment whose games are being played; null while the child does something else.</summary>
    public static UserAssignment? pAssignmentInprogress =>
        Map.pPlayedFrom == PlayedFrom.Assignment ? mAssignment : null;

    /// <summary>
    /// Called when a game has been completed: launches the next one, or returns to the village after the last.
    /// </summary>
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

    /// <summary>Called when the child quits a game or has walked away. The game only counts as completed if it was already won.</summary>
    public static void OnGameLeft(bool isWon)
    {
        if (pAssignmentInprogress is { } assignment)
        {
            assignment.UpdateGameStatus(assignment.pNextGamePlayId, isWon);
            if (!isWon)
            {
                assignment.PostponeGame();
                ReportStart(assignment);
            }
            if (assignment.pIsCompleted)
                NoteForParents(assignment);
        }
        Map.OnGameExit();
    }

    /// <summary>Resets the state, since another child may be playing now.</summary>
    public static void Forget()
    {
        pIsAssignmentsAvailable = false;
        mAssignment = null;
    }

    /// <summary>Called when the loading screen has gone.</summary>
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
            // The child may have left the scene in the meantime.
            if (this != null && (lessons == null || !GoOn(assignment)))
                m_UIActiveUserAssignments.TellMissing();
        });
    }

    protected override void Start()
    {
        // No game of an assignment runs in this scene, and the list of assignments is fetched again.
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

    /// <summary>Launches the next game, or completes the assignment after the last one. Returns false if the game can't be found.</summary>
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

    /// <summary>Tells the server that the child has begun an assignment. A report without a question set completes no game.</summary>
    private static void ReportStart(UserAssignment begun) =>
        ContentService.SetUserAnswers(
            new UserAnswer
            {
                SetID = begun.Id,
                Type = QuestionType.Assignment,
                TypeReferenceID = begun.Id,
            },
            null,
            null
        );

    private static void NoteForParents(UserAssignment done) =>
        AssignmentHandler.GetUserAssignmentsInfo(LoginManager.pChildID)?.pRecentCompletedAssignments.Add(done.Id!);

    // Fallback for levels that don't call OnLevelReady themselves.
    private IEnumerator AwaitLevel()
    {
        while (ResourceManager.pLevelLoading || ResourceManager.pLevelLoadingScreen)
            yield return null;
        OnLevelReady();
    }
}
