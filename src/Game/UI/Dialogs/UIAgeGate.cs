namespace DEZidaz;

using System.Globalization;

/// <summary>Screen of the age gate: a sum on a keypad that is too hard for children keeps them out of the parents' area.</summary>
public class UIAgeGate : UI
{
    public UIMenu m_InputMenu;
    public UIButton m_ClearButton;
    public UIButton m_SubmitButton;
    public QuestionEquationText m_QuestionEquationText = new();

    /// <summary>Labels of the typed digits, starting with the last digit.</summary>
    public List<UIWidget> m_AnswerText;
    public ArithmeticOperation? m_ArithmeticOperation;
    public string m_DefaultCharacter = "0";
    public int m_MaxAllowedCharacter = 2;

    private Action<bool>? mOnSubmit;
    private Action? mOnClose;
    private string mAnswerString = "";

    /// <summary>Opens the gate. <paramref name="onSubmit"/> receives whether an answer was right; a right one closes it.</summary>
    public static void Init(Action<bool>? onSubmit, Action? onClose)
    {
        var template = ResourceManager.LoadAssetFromResources<Template>("PfUIAgeGate");
        if (template == null || template.Copy().Get<UIAgeGate>() is not { } gate)
            return;
        gate.mOnSubmit = onSubmit;
        gate.mOnClose = onClose;
        gate.SetExclusive();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Ask();
    }

    /// <summary>Reads the digits of a keyboard, which work like those of the keypad.</summary>
    protected override void Update()
    {
        base.Update();
        // Reads single keys, because the window reports typed text only while a text field is being edited.
        foreach (var key in Inputs.PressedKeys)
            if (key is >= KeyCode.Digit0 and <= KeyCode.Digit9)
                Add($"{key - KeyCode.Digit0}");
            else if (key is >= KeyCode.Keypad0 and <= KeyCode.Keypad9)
                Add($"{key - KeyCode.Keypad0}");
        if (Inputs.IsPressed(KeyCode.Backspace))
            OnClick(m_ClearButton, null);
        else if (Inputs.IsPressed(KeyCode.Return) || Inputs.IsPressed(KeyCode.KeypadEnter))
            OnClick(m_SubmitButton, null);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget != null && fromUI == m_InputMenu)
            Add(widget.Name);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_ClearButton && mAnswerString.Length > 0)
        {
            mAnswerString = mAnswerString[..^1];
            ShowAnswer();
        }
        else if (
            widget == m_SubmitButton
            && int.TryParse(mAnswerString, NumberStyles.Integer, CultureInfo.InvariantCulture, out var answer)
        )
        {
            Submit(answer == m_ArithmeticOperation!.pAnswer);
        }
        else if (widget == _BackButton)
        {
            mOnClose?.Invoke();
            Exit();
        }
    }

    private void Add(string digit)
    {
        if (mAnswerString.Length < m_MaxAllowedCharacter)
            mAnswerString += digit;
        ShowAnswer();
    }

    private void Submit(bool isRight)
    {
        mOnSubmit?.Invoke(isRight);
        if (isRight)
            Exit();
        else
            Ask();
    }

    private void Ask()
    {
        mAnswerString = "";
        ShowAnswer();
        if (m_ArithmeticOperation == null)
            return;
        var question = m_ArithmeticOperation.GetRandomQuestionEquation();
        var widgets = new[]
        {
            m_QuestionEquationText.m_LeftHandOprand,
            m_QuestionEquationText.m_Operator,
            m_QuestionEquationText.m_RightHandOprand,
        };
        for (var i = 0; i < widgets.Length; i++)
            if (widgets[i] != null)
                widgets[i]!.pText = question[i] switch
                {
                    "*" => "×",
                    "/" => "÷",
                    var text => text,
                };
    }

    private void ShowAnswer()
    {
        for (var i = 0; i < m_AnswerText.Count; i++)
            m_AnswerText[i].pText = i < mAnswerString.Length ? mAnswerString[^(i + 1)].ToString() : m_DefaultCharacter;
    }

    private void Exit()
    {
        RemoveExclusive();
        Destroy(Owner);
    }

    /// <summary>Labels that show the question.</summary>
    [SceneRecord]
    public class QuestionEquationText
    {
        public UIWidget? m_LeftHandOprand;
        public UIWidget? m_Operator;
        public UIWidget? m_RightHandOprand;
    }
}
