namespace DEZidaz.Pet;

/// <summary>Animator behavior that picks a random state of its group, by weight.</summary>
public class RandomStateMachineBehaviour : StateBehaviour
{
    /// <summary>Animator parameter for the chosen index, which the transitions test.</summary>
    public string _Parameter = "";

    /// <summary>Relative weight of each state.</summary>
    public float[] _Probability = [];

    public override void OnGroupEnter(Animator animator) =>
        animator.Set(_Parameter, Draw(Chance.Range(0f, _Probability.Sum()), _Probability));

    public static int Draw(float inLot, float[] inWeights)
    {
        for (var i = 0; i < inWeights.Length; i++)
        {
            if (inLot < inWeights[i])
                return i;
            inLot -= inWeights[i];
        }
        return Math.Max(inWeights.Length - 1, 0);
    }
}
