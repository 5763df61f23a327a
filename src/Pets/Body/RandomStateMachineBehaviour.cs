namespace DEZidaz.Pet;

/// <summary>Stands in a group of states: the lot decides which of them comes.</summary>
public class RandomStateMachineBehaviour : StateBehaviour
{
    /// <summary>A number of the state machine, which its ways ask for.</summary>
    public string _Parameter = "";

    /// <summary>How likely each one is, compared with the others.</summary>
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
