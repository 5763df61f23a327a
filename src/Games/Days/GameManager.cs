namespace ZVQMiniGames.Calendar.Bosko;

using System.Collections;

/// <summary>The child fills a page with the days of its month, and plans on it what it is going to do.</summary>
public class GameManager : PlannerGame
{
    public UIMain m_UIMain;
    public ActivityQuestions _Questions;

    /// <summary>Said before the first part, and for each sticker.</summary>
    public SoundClip _BuildPrompt, _QuestionIntro, _QuestionPrompt;

    protected override void Start()
    {
        m_UIMain.Checked += OnChecked;
        base.Start();
        m_UIMain.pState = WidgetState.NOT_INTERACTIVE;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_UIMain.Checked -= OnChecked;
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => m_UIMain.FindMove(isRight);

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        if (inQuestion != null && inQuestion != mBuild) m_UIMain.DoNextQuestion();
        base.OnQuestionLoaded(inQuestion);
    }

    public override void LoadPromptVO(List<DEZidaz.Content.Asset>? inParts, bool inIncludeBase) =>
        mPromptVos = m_UIMain.pMode == 1 ? [_BuildPrompt] : [_QuestionPrompt, .. m_UIMain.GetActivityVo() is var name && name != null ? [name] : Array.Empty<SoundClip>(), .. _Questions.pQuestionVO];

    protected override List<Question> MakeQuestions() =>
        [mBuild, .. Enumerable.Range(1, m_UIMain.pNumQuestions).Select(number => new Question { Id = $"{number}", Answers = [new Answer { Id = $"{number}-1", IsCorrectAnswer = true }] })];

    protected override IEnumerator Ask(Question question)
    {
        m_UIMain.pState = WidgetState.INTERACTIVE;
        yield return Answered();
        if (question != mBuild) yield break;
        m_UIMain.StartMode2();
        yield return Speech.Say(_QuestionIntro);
    }

    /// <summary>All at once.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        m_UIMain.PlaceCorrectActivitiyStickers();
        m_UIMain.CheckAnswer();
    }

    private void OnChecked(bool isRight)
    {
        if (isRight)
        {
            if (!Take(mQuestion!.Answers![0])) return;
            m_UIMain.pState = WidgetState.NOT_INTERACTIVE;
            if (m_UIMain.pMode == 2) m_UIMain.StopSlotAndStickerFlash();
            return;
        }
        Miss(new object());
        if (m_UIMain.pMode == 1 && mMisses == 2) m_UIMain.LoadShadows();
        else if (m_UIMain.pMode == 1 && mMisses > 2) m_UIMain.ApplyShadows();
        else if (mMisses >= 2) m_UIMain.FlashSlotAndSticker();
    }
}
