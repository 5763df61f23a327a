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

        // On a slow computer, both digits come in the same tick.
        Inputs.ReportKey(KeyCode.Digit6, true);
        Inputs.ReportKey(KeyCode.Digit0, true);
        Finger.Ticks(1);
        Assert.That(gate.m_AnswerText.Select(digit => digit.pText), Is.EqualTo(new[] { "0", "6" }));
        Inputs.ReportKey(KeyCode.Digit6, false);
        Inputs.ReportKey(KeyCode.Digit0, false);
        Finger.Strike(KeyCode.Backspace);
        Finger.Strike(KeyCode.Backspace);

        foreach (var key in gate.m_ArithmeticOperation.pAnswer.ToString("00") + "7")
            Finger.Strike((key % 2 == 0 ? KeyCode.Digit0 : KeyCode.Keypad0) + (key - '0'));
        Finger.Strike(KeyCode.KeypadEnter);
        Assert.That(answers, Is.EqualTo(new[] { false, true }));
        Assert.That(gate == null);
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
