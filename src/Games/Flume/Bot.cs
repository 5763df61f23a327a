namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>A tug with a raft behind it, and on the raft a card to deliver.</summary>
public class Bot : Component
{
    /// <summary>Metres: from the tug to its raft, and up to the card.</summary>
    private const float Rope = .55f, CardHeight = .75f;

    /// <summary>Metres a second.</summary>
    public float _Speed = 1.7f;
    public SceneObject _Engine, _Compartment;

    private readonly Track mTrack = new();
    private float mDistance, mGoal, mRocking;

    public Answer? pAnswer { get; private set; }
    public UIWidget? pCard { get; private set; }

    /// <summary>It lies where it was sent.</summary>
    public bool pHasArrived => mDistance >= mGoal;

    public void Init(Answer answer, UIWidget card, IEnumerable<Vector3> way)
    {
        (pAnswer, pCard) = (answer, card);
        answer.ShowOn(card.FindWidget("Shown")!);
        card.pData = this;
        mTrack.Add(way);
        Place();
    }

    /// <summary>Further on, until it is so far from the end of its way.</summary>
    public void Sail(IEnumerable<Vector3> way, float rest = 0)
    {
        mTrack.Add(way);
        mGoal = mTrack.pLength - rest;
    }

    /// <summary>The wrong direction: it doesn't want to go there.</summary>
    public void Rock() => mRocking = 1;

    protected override void Update()
    {
        if (pAnswer == null) return;
        if (!pHasArrived) mDistance = Math.Min(mDistance + _Speed * Clock.Delta, mGoal);
        mRocking = Math.Max(0, mRocking - Clock.Delta);
        Place();
    }

    protected override void OnDestroy()
    {
        if (pCard != null) pCard.pParentUI.OrNull()?.RemoveWidget(pCard, true);
    }

    private void Place()
    {
        Lay(_Engine, mDistance);
        Lay(_Compartment, mDistance - Rope);
        if (pCard != null && !pCard.pIsAttachedToPointer) pCard.pPosition = Camera.Main!.WorldToScreen(_Compartment.Transform.Position + new Vector3(0, CardHeight, 0)) with { Z = 0 };
    }

    private void Lay(SceneObject part, float distance)
    {
        part.Transform.Position = mTrack.At(distance) + new Vector3(0, MathF.Sin((float)Clock.Game * 3) * .012f, 0);
        part.Transform.Rotation = Maths.Look(mTrack.DirectionAt(distance)) * Maths.Turn(new Vector3(0, 0, MathF.Sin(mRocking * 25) * 14 * mRocking));
    }
}
