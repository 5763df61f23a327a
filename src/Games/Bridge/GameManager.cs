namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Collections;

/// <summary>
/// Manager of the bridge game: pets want to cross a stream, and the child measures pencils to lay as many inches on the bridge as are
/// missing.
/// </summary>
public partial class GameManager : QuestionGame
{
    private const string Game = "Bridge";
    private const string Unit = "in";

    /// <summary>Time for the pets' dance on the far bank, in seconds.</summary>
    private const float DanceTime = 2.5f;

    public BridgeBuilderRuler m_Ruler;
    public Bridge m_Bridge;
    public PencilManager m_PencilManager;
    public PetManager m_PetManager;
    public UIBridgeBuilder m_UIMain;

    /// <summary>Surface of the water, into which pets fall.</summary>
    public SceneObject m_FloorObj;

    /// <summary>Pets in each round; one is lost with each failed try.</summary>
    public int m_TotalLives = 3;

    /// <summary>One entry per bridge. Loaded from the levels of the child's grade unless the scene sets them.</summary>
    public List<RoundInfo> _RoundInfo = [];

    private int mCurrentRound = 1;
    private int mLivesLeft;
    private bool mHasCrossed;

    public RoundInfo pCurrentRoundInfo => _RoundInfo[mCurrentRound - 1];

    protected override void Start()
    {
        m_UIMain.OnFinalize += OnFinalized;
        PencilManager.OnPencilDropped += ProcessObjectDrop;
        base.Start();
        EnableInput(false);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_UIMain.OnFinalize -= OnFinalized;
        PencilManager.OnPencilDropped -= ProcessObjectDrop;
    }

    protected override List<Question> MakeQuestions()
    {
        if (_RoundInfo.Count == 0)
            _RoundInfo = RoundInfo.Read(
                GameLevels.Get(Game, nameof(RoundInfo._BlockInfo)),
                GameLevels.Get(Game, nameof(RoundInfo._PencilMeasures))
            );
        return NumberedQuestions(_RoundInfo.Count);
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        ShowRound();
        base.OnContentLoaded(inQuestionResponse);
    }

    protected override IEnumerator Ask(Question question)
    {
        mHasCrossed = false;
        mHasFaded = false;
        StartRound();
        yield return Answered();
        while (!mHasCrossed)
            yield return null;
        m_PetManager.Cheer();
        yield return Wait.Seconds(DanceTime);
        if (mCurrentRound < _RoundInfo.Count)
        {
            mCurrentRound++;
            m_PetManager.MovePetsToOffScreenPosition();
        }
        m_PencilManager.Clear();
    }

    public int CalculateBridgeMeasure() => pCurrentRoundInfo._BlockInfo.Sum(block => block._BlockLength);

    public void StartRound()
    {
        mLivesLeft = m_TotalLives;
        EnableInput(false);
        m_UIMain.UpdateLives(mLivesLeft);
        ShowRound();
        CreateCollectibles();
        if (mHasFaded)
            HideOthers();
        ConstructBridge();
        m_PetManager.CreatePets(m_TotalLives, OnPetsReady);
    }

    public void CreateCollectibles()
    {
        m_PencilManager.Clear();
        m_Ruler.pSnapedObj = null;
        foreach (var measure in pCurrentRoundInfo._PencilMeasures)
            m_PencilManager.CreatePencil(measure, measure * m_Bridge.pPlankWidth, Unit);
    }

    public void ConstructBridge() =>
        m_Bridge.ConstructBridge(
            pCurrentRoundInfo._BlockInfo.ConvertAll(block => new BridgeBlock(block._BlockLength, block._PreConstructed))
        );

    public void ProcessObjectDrop(SceneObject dropped, SceneObject? on)
    {
        var pencil = dropped.Get<Pencil>()!;
        // The ruler holds a single pencil, so one that lies there already returns to the stack.
        if (on == m_Ruler.Owner || on != null && on == m_Ruler.pSnapedObj)
        {
            if (m_Ruler.pSnapedObj is var other && other != null && other != dropped)
                m_PencilManager.Return(other.Get<Pencil>()!);
            m_Ruler.Measure(dropped, pencil.pLength);
            Speech.Say(Library.Load<SoundClip>($"number-{pencil.pLength}"));
            return;
        }
        var held = m_PencilManager.m_DragDropController.pGrip.X;
        if (on != m_Bridge.m_Collider.Owner || !m_Bridge.SnapObject(dropped, held))
            m_PencilManager.Return(pencil);
    }

    public void EnableInput(bool isEnabled)
    {
        m_PencilManager.m_DragDropController.Owner.Active = isEnabled;
        m_UIMain._BtnBuild.pState = isEnabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    /// <summary>Shows the number of the round, and the length of its bridge on the sign and the ruler.</summary>
    private void ShowRound()
    {
        m_UIMain.UpdateRound(mCurrentRound, _RoundInfo.Count);
        var inches = CalculateBridgeMeasure();
        m_Ruler.SetLength(inches, m_Bridge.pBridgeWidthInWorld);
        m_Bridge.pBridgeMeasure = inches;
    }

    private void OnPetsReady() => EnableInput(true);

    private void OnFinalized()
    {
        EnableInput(false);
        var edge = m_Bridge.GetEdgePosition();
        if (m_Bridge.TryBuildingBridge())
        {
            Take(mQuestion!.Answers![0]);
            StartRoutine(Cross());
            return;
        }
        Miss(new object());
        m_UIMain.UpdateLives(--mLivesLeft);
        StartRoutine(Drop(edge));
    }

    private IEnumerator Cross()
    {
        while (m_Bridge.pIsBuilding)
            yield return null;
        m_PetManager.CrossBridge(OnBridgeCrossed);
    }

    private void OnBridgeCrossed() => mHasCrossed = true;

    private IEnumerator Drop(Vector3 edge)
    {
        while (m_Bridge.pIsBuilding)
            yield return null;
        m_Bridge.DropAttatchments();
        m_PetManager.DropPet(edge, MathF.Abs(edge.Y - m_FloorObj.Transform.Position.Y), OnPetDropped);
    }

    /// <summary>Allows another try with the same pencils. After the last pet, the round starts again.</summary>
    private void OnPetDropped()
    {
        if (mLivesLeft < 1)
        {
            StartRoutine(StartAgain());
            return;
        }
        m_PencilManager.RevertAll();
        m_Ruler.pSnapedObj = null;
        if (mHasFaded)
            HideOthers();
        ConstructBridge();
        EnableInput(true);
    }

    private IEnumerator StartAgain()
    {
        yield return m_PetManager.HideSwimmingPets();
        StartRound();
    }
}
