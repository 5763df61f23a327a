namespace MyFriends;

using DEZidaz;

/// <summary>Screen of the friends' place, with buttons for their books and the journey's films. Reopens the shelf after a book.</summary>
public class UIMyFriends : UI
{
    /// <summary>Key of the friends' introduction. The tour of the place begins only after it.</summary>
    private const string FriendsMet = "FIRST_INRODUCTION_COMPLETE";

    private UIWidget m_BtnCutScenes;
    private UIWidget m_BtnStoryBooks;
    private UI m_UICutscene;
    private UI m_UIStorybook;
    private TutorialManager? m_MyFriendsTutorial;

    /// <summary>Invites the child to tap the friends, except while the books or the films are open.</summary>
    private IdleManager? m_IdleManager;
    private string m_StorybookScene = "RtlStorybookZVQ";
    private List<SceneObject> m_ObjectsToDisable = [];

    /// <summary>Guide hands for the steps of the tour.</summary>
    private List<SceneObject> m_Hands = [];

    /// <summary>True if the tour has ended or isn't due yet.</summary>
    public bool IsTutorialComplete() =>
        m_MyFriendsTutorial == null || m_MyFriendsTutorial.pIsTutorialPaused || m_MyFriendsTutorial.TutorialComplete();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_UICutscene.pVisible = m_UIStorybook.pVisible = false;
        PointAt(-1);
        if (FUEManager.pInstance != null && !FUEManager.pIsComplete)
        {
            pVisible = false;
        }
        else
        {
            foreach (var thing in m_ObjectsToDisable)
                if (thing != null)
                    thing.Active = false;
            if (ResourceManager.pLastLevel != m_StorybookScene)
                PlayTutorial();
        }
        if (ResourceManager.pLastLevel == m_StorybookScene)
            OnButtonClick(false);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        // Screens on top of this one have a back button of their own, and the back key may trigger only one.
        if (_BackButton != null)
            _BackButton.pVisible = newVisible;
        if (newVisible && m_IdleManager != null)
            m_IdleManager.Enabled = true;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            GameUtilities.LoadMainMenu();
        else if (widget == m_BtnCutScenes)
            OnButtonClick(true);
        else if (widget == m_BtnStoryBooks)
            OnButtonClick(false);
    }

    private void OnButtonClick(bool isCutscenes)
    {
        // A child that opens the films or the books needs no more explanations.
        if (!IsTutorialComplete())
            m_MyFriendsTutorial!.Exit();
        if (m_IdleManager != null)
            m_IdleManager.Enabled = false;
        m_UICutscene.pVisible = isCutscenes;
        m_UIStorybook.pVisible = !isCutscenes;
    }

    private void PlayTutorial()
    {
        if (
            m_MyFriendsTutorial == null
            || m_MyFriendsTutorial.TutorialComplete()
            || !UserState.pIsReady
            || !UserState.TutorialComplete(FriendsMet)
        )
            return;
        m_MyFriendsTutorial._StepStartedEvent += (step, _) => PointAt(step);
        m_MyFriendsTutorial._WaitEnd += () => PointAt(-1);
        m_MyFriendsTutorial.PlayTutorial();
    }

    private void PointAt(int step)
    {
        for (var i = 0; i < m_Hands.Count; i++)
            if (m_Hands[i] != null)
                m_Hands[i].Active = i == step;
    }
}
