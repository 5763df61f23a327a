namespace DEZidaz;

using System.Globalization;

/// <summary>Generator of random arithmetic questions.</summary>
public class ArithmeticOperation : Component
{
    public string m_AllowedOperators = "*";
    public MinMax m_Operand1 = new();
    public MinMax m_Operand2 = new();

    private int mLeftHandOperand;
    private int mRightHandOperand;
    private string mOperator = "";

    public int pAnswer { get; private set; }

    /// <summary>Returns a new question: left operand, operator and right operand.</summary>
    public string[] GetRandomQuestionEquation()
    {
        mLeftHandOperand = m_Operand1.GetRandomInt();
        mOperator = m_AllowedOperators[Chance.Range(0, m_AllowedOperators.Length)].ToString();
        mRightHandOperand = m_Operand2.GetRandomInt();
        // No negative answers and no divisions with a remainder, since the keypad only has digits.
        if (mOperator == "-" && mRightHandOperand > mLeftHandOperand)
            (mLeftHandOperand, mRightHandOperand) = (mRightHandOperand, mLeftHandOperand);
        if (mOperator == "/")
            mLeftHandOperand *= mRightHandOperand = Math.Max(1, mRightHandOperand);
        pAnswer = GetCorrectAnswer();
        return
        [
            mLeftHandOperand.ToString(CultureInfo.InvariantCulture),
            mOperator,
            mRightHandOperand.ToString(CultureInfo.InvariantCulture),
        ];
    }

    public int GetCorrectAnswer() =>
        mOperator switch
        {
            "+" => mLeftHandOperand + mRightHandOperand,
            "-" => mLeftHandOperand - mRightHandOperand,
            "*" => mLeftHandOperand * mRightHandOperand,
            "/" => mLeftHandOperand / mRightHandOperand,
            _ => 0,
        };
}
