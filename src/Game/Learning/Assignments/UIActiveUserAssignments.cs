namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>
/// Panel with the lessons that parents gave, as pictures, and a button that plays the selected one. The rest of the scene stays usable.
/// </summary>
public class UIActiveUserAssignments : UI
{
    /// <summary>Voice-over for when there is a lesson to play; the name of the selected one follows.</summary>
    public AudioSequencer _IntroVO;

    /// <summary>Voice-over for when a lesson can't be played now.</summary>
    public AudioSequencer _MissingVO;

    /// <summary>Guide hand that points elsewhere in the scene; switched off once this panel speaks.</summary>
    public SceneObject? _OtherHand;

    /// <summary>Guide hand on the play button, shown with each invitation until the next input.</summary>
    public SceneObject? _Hand;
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
            new AssignmentPicture(item, assignment, FindPicture(assignment)).LoadResource();
        }
        pVisible = assignments.Count > 0;
        m_PlayButton.pState = WidgetState.DISABLED;
        m_AssignmentsMenu.pSelectedWidget = m_AssignmentsMenu.pChildWidgets.FirstOrDefault();
        if (pVisible)
            Invite();
    }

    /// <summary>Invites the child to the selected lesson.</summary>
    public void Invite() => StartRoutine(Introduce());

    public void TellMissing() => _MissingVO.Play(Owner);

    protected override void Update()
    {
        base.Update();
        if (_Hand != null && Inputs.AnyBusy)
            _Hand.Active = false;
    }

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
        // A second tap on the selected lesson also starts it.
        if (widget == m_PlayButton || widget == m_AssignmentsMenu.pSelectedWidget)
            OnPlay?.Invoke();
        else
            SayName(widget);
    }

    private IEnumerator Introduce()
    {
        // Waits for the greeting in the village.
        yield return Wait.Seconds(1);
        while (Speech.pIsSpeaking)
            yield return null;
        if (_OtherHand != null)
            _OtherHand.Active = false;
        if (_Hand != null)
            _Hand.Active = true;
        yield return Speech.End(_IntroVO.Play(Owner) as SoundChannel);
        if (!Speech.pIsSpeaking)
            SayName(m_AssignmentsMenu.pSelectedWidget);
    }

    private static void SayName(UIWidget? widget)
    {
        if (widget.OrNull()?.pData is AssignmentPicture picture)
            Speech.Say(picture.pRollOverVO);
    }

    /// <summary>
    /// Returns the addresses of a picture and a spoken name: those of the first lesson on the map that teaches the skill, since later ones
    /// only revise it. If that lesson is mainly about something else, they are those of its only game for the skill.
    /// </summary>
    private static (string Icon, string Voice) FindPicture(UserAssignment assignment)
    {
        var lesson = UserProductMap
            .pProductMapData?.SubGroup?.SelectMany(map => map.SubGroup ?? [])
            .FirstOrDefault(lesson => lesson.SubGroup?.Exists(Teaches) == true);
        if (lesson == null)
            return ("", "");
        if (lesson.Name == assignment.pName)
            return (
                lesson.GetAttributeValue(UserProductMap.KeyLessonIcon),
                lesson.GetAttributeValue(UserProductMap.KeyLessonVo)
            );
        // Dressing the avatar, which can't be assigned, comes before the other game.
        var game = lesson.SubGroup!.FindLast(Teaches)!;
        return (game.GetAttributeValue(UserProductMap.KeyGameIcon), game.GetAttributeValue(UserProductMap.KeyGameVO));

        bool Teaches(UserProductMap game) => game.Skill?.Exists(skill => skill.Standard == assignment.Standard) == true;
    }

    /// <summary>Widget data of an assignment: its picture and its spoken name.</summary>
    private sealed class AssignmentPicture : UserWidgetData
    {
        public AssignmentPicture(UIWidget widget, UserAssignment assignment, (string Icon, string Voice) picture)
            : base(picture.Icon, picture.Voice)
        {
            _Widget = widget;
            pAssignment = assignment;
            widget.pData = this;
        }

        public UserAssignment pAssignment { get; }
    }
}
