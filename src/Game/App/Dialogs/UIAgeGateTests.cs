namespace Zidaz.Tests;

using DEZidaz;

public class UIAgeGateTests
{
    [Test]
    public void OnlyTheRightAnswerOpensTheDoor()
    {
        Stage.Reset();
        new SceneObject("UIManager").Add<UIManager>();
        var answers = new List<bool>();
        UIAgeGate.Init(answers.Add, null);
        Stage.Tick();
        var gate = Stage.FindFirst<UIAgeGate>()!;

        Submit(gate, "");
        Submit(gate, gate.m_ArithmeticOperation!.pAnswer == 12 ? "13" : "12");
        Assert.That(gate.m_AnswerText.Select(digit => digit.pText), Is.All.EqualTo("0"));
        foreach (var key in gate.m_ArithmeticOperation.pAnswer.ToString("00") + "7")
            Finger.Strike((key % 2 == 0 ? KeyCode.Digit0 : KeyCode.Keypad0) + (key - '0'));
        Finger.Strike(KeyCode.KeypadEnter);
        Assert.That(answers, Is.EqualTo(new[] { false, true }));
        Assert.That(gate == null);
    }

    /// <summary>A child that guesses isn't any faster with another gate.</summary>
    [Test]
    public void ThreeWrongAnswersLockTheDoorForAWhile()
    {
        Stage.Reset();
        new SceneObject("UIManager").Add<UIManager>();
        var gate = Open();
        for (var i = 0; i < 3; i++)
        {
            Assert.That(gate.m_SubmitButton.pState, Is.EqualTo(WidgetState.INTERACTIVE));
            Submit(gate, "1");
            Stage.Tick();
        }
        gate.pEventReceiver.TriggerOnClick(gate._BackButton!, null);
        Stage.Tick();
        gate = Open();
        Answer(gate);
        Assert.That((gate != null, gate!.m_SubmitButton.pText), Is.EqualTo((true, "20")));
        for (var i = 0; i < 20 * Clock.Rate; i++)
            Stage.Tick();
        Assert.That(gate.m_SubmitButton.pText, Is.EqualTo("OK"));
        Finger.Strike(KeyCode.Return);
        Assert.That(gate == null);

        static UIAgeGate Open()
        {
            UIAgeGate.Init(null, null);
            Stage.Tick();
            return Stage.FindFirst<UIAgeGate>()!;
        }
    }

    private static void Answer(UIAgeGate gate)
    {
        foreach (var key in gate.m_ArithmeticOperation!.pAnswer.ToString("00"))
            Finger.Strike(KeyCode.Digit0 + (key - '0'));
        Finger.Strike(KeyCode.Return);
    }

    private static void Submit(UIAgeGate gate, string keys)
    {
        foreach (var key in keys)
            gate.m_InputMenu!.pSelectedWidget = gate.m_InputMenu.pChildWidgets.Find(widget =>
                widget.Name == key.ToString()
            );
        gate.pEventReceiver.TriggerOnClick(gate.m_SubmitButton!, null);
    }
}
