namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>The lessons from home as pictures, one of them chosen, with a button to play it. It lies beside all else that the child may do.</summary>
public class UIActiveUserAssignments : UI
{
    /// <summary>Said when there is something to play, and then the name of the lesson.</summary>
    public AudioSequencer _IntroVO;

    /// <summary>Said when a lesson can't be played now.</summary>
    public AudioSequencer _MissingVO;

    /// <summary>Invites elsewhere, and rests when this speaks.</summary>
    public SceneObject? _OtherHand;
    public UIMenu m_AssignmentsMenu;
    public UIWidget m_PlayButton;

    public event Action<UserAssignment>? OnAssignmentSelected;
    public event Action? OnPlay;

    public void Show(List<UserAssignment> assignments) => CreateUserAssignmentsMenu(assignments);

    public void CreateUserAssignmentsMenu(List<UserAssignment> assignments)
    {
        m_AssignmentsMenu.ClearChildren();
        foreach (var assignment in assignments)
        {
            var item = m_AssignmentsMenu.AddWidget(assignment.pName);
            new AssignmentPicture(item, assignment, FindLesson(assignment.Standard)).LoadResource();
        }
        pVisible = assignments.Count > 0;
        m_PlayButton.pState = WidgetState.DISABLED;
        m_AssignmentsMenu.pSelectedWidget = m_AssignmentsMenu.pChildWidgets.FirstOrDefault();
        if (pVisible)
            StartRoutine(Introduce());
    }

    public void TellMissing() => _MissingVO.Play(Owner);

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null || widget.pData is not AssignmentPicture picture)
            return;
        ((UIToggleButton)widget).pChecked = true;
        OnAssignmentSelected?.Invoke(picture.pAssignment);
        m_PlayButton.pState = WidgetState.INTERACTIVE;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // A second tap on the chosen lesson starts it, too.
        if (widget == m_PlayButton || widget == m_AssignmentsMenu.pSelectedWidget)
            OnPlay?.Invoke();
        else
            SayName(widget);
    }

    private IEnumerator Introduce()
    {
        // After the village has said hello.
        yield return Wait.Seconds(1);
        while (Speech.pIsSpeaking)
            yield return null;
        if (_OtherHand != null)
            _OtherHand.Active = false;
        yield return Speech.End(_IntroVO.Play(Owner) as SoundChannel);
        if (!Speech.pIsSpeaking)
            SayName(m_AssignmentsMenu.pSelectedWidget);
    }

    private static void SayName(UIWidget? widget)
    {
        if (widget.OrNull()?.pData is AssignmentPicture picture)
            Speech.Say(picture.pRollOverVO);
    }

    /// <summary>Where the child meets it on its way; later only old things are played again.</summary>
    private static UserProductMap? FindLesson(string? standard) =>
        UserProductMap
            .pProductMapData?.SubGroup?.SelectMany(map => map.SubGroup ?? [])
            .FirstOrDefault(lesson =>
                lesson.SubGroup?.Exists(game => game.Skill?.Exists(skill => skill.Standard == standard) == true) == true
            );

    private sealed class AssignmentPicture : UserWidgetData
    {
        public AssignmentPicture(UIWidget widget, UserAssignment assignment, UserProductMap? lesson)
            : base(
                lesson?.GetAttributeValue(UserProductMap.KeyLessonIcon) ?? "",
                lesson?.GetAttributeValue(UserProductMap.KeyLessonVo) ?? ""
            )
        {
            _Widget = widget;
            pAssignment = assignment;
            widget.pData = this;
        }

        public UserAssignment pAssignment { get; }
    }
}
