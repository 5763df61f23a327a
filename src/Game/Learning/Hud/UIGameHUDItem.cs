namespace DEZidaz;

/// <summary>The parts of a game's display; each may be missing.</summary>
[SceneRecord]
public class UIGameHUDItem
{
    public UIWidget? _HelpBtn, _FireBtn, _CountDown, _MessageText, _ScoreGroup, _ScoreItem, _AccuracyItem, _TimerGroup, _TimerText;
    public UIWidget? _GoalGroup, _GoalText, _GoalCountText, _GoalTargetText, _GoalDescGroup, _GoalDescText;
    public UIWidget? _HealthGroup, _HealthItem, _LivesGroup, _LivesItem, _QuestionGroup, _QuestionText, _QuestionIcon;
    public UIWidget? _GameOver, _PowerUpItem, _SpeakerBtn, _NextBtn;
}
