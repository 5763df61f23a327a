namespace ZVQMiniGames.PresentFinder.Pet;

using System.Collections;

/// <summary>One of the pets has a present. A mouse says where to look, from the pet that was asked last.</summary>
public class GameManager : QuestionGame
{
    private const int Presents = 5;

    public UIMain _UIMain;
    public MouseBehavior _Mouse;

    /// <summary>What to do, that there is another present, that a pet on the right way has none, and what comes before the surprise.</summary>
    public SoundClip? _PromptVO;
    public SoundClip? _NextVO;
    public SoundClip[] _LooseVOs;
    public SoundClip[] _WinVOs;

    /// <summary>Stars above the pet that has the present.</summary>
    public Particles _WinParticle;

    /// <summary>What is in the presents. A toy comes again only after all others.</summary>
    private Queue<PictureWord> mSurprises = [];
    private bool mIsOpen;
    private bool mIsNext;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!mIsOpen || _UIMain.blockSquares)
            return null;
        var from = _UIMain.mLastProcessedPet;
        var pet = _UIMain
            .pPets.Where(pet => !pet.mClicked && (from == null || _UIMain.Follows(pet) == isRight))
            .MinBy(pet => from == null ? 0 : PetGrid.Distance(from.petId, pet.petId));
        return pet == null ? null : (pet.Owner, null);
    }

    protected override void Start()
    {
        base.Start();
        _UIMain.InitialSlotSetUp();
        _UIMain.Begin();
        // Shows no way before the search begins.
        _Mouse.Show(Direction.None);
        _UIMain.OnTapped += AskPet;
        PictureWord[] toys = [.. PictureWord.All.Where(word => word.Category == "toys")];
        Utilities.Shuffle(toys);
        mSurprises = new Queue<PictureWord>(toys);
    }

    /// <summary>The space key skips the introduction.</summary>
    protected override void Update()
    {
        base.Update();
        if (!mIsNext && ZVInput.GetKeyDown(KeyCode.Space))
            SkipIntro();
    }

    /// <summary>What to do, and where the mouse points.</summary>
    public override void OnSpeakerClick()
    {
        _ContentManager.SetInterventionUsed(mQuestion);
        ShowSpeaking(true);
        StartRoutine(After(Speech.Say(_PromptVO, _Mouse.mCurrentMouseVO), () => ShowSpeaking(false)));
    }

    /// <summary>Which pet is the right one turns out with the first tap.</summary>
    protected override List<Question> MakeQuestions() =>
        [
            .. Enumerable
                .Range(1, Presents)
                .Select(number => new Question
                {
                    Id = $"present-{number}",
                    Answers =
                    [
                        .. Enumerable
                            .Range(0, PetGrid.Count)
                            .Select(pet => new Answer { Id = $"present-{number}-{pet}" }),
                    ],
                }),
        ];

    protected override IEnumerator Ask(Question question)
    {
        _UIMain.Begin();
        _Mouse.Show(Direction.None);
        Speech.Say(mIsNext ? _NextVO : _PromptVO);
        mIsNext = mIsOpen = true;
        yield return Answered();
        var surprise = mSurprises.Dequeue();
        mSurprises.Enqueue(surprise);
        _UIMain.pPets[_UIMain.petWithPresent].Open(surprise.Picture);
        yield return Admire(Speech.Say(Speech.OneOf(_WinVOs), surprise.Voice));
    }

    /// <summary>Only pets that lie the right way stay awake.</summary>
    protected override void FadeWrong()
    {
        foreach (var pet in _UIMain.pPets)
            if (!pet.mClicked && !_UIMain.Follows(pet))
                pet.Sleep();
    }

    protected override void Make((SceneObject What, SceneObject? Where) move) => AskPet(move.What.Get<PetBehavior>()!);

    private static void SkipIntro() => SoundChannel.StopPool(Speech.Pool);

    private void AskPet(PetBehavior pet)
    {
        if (!mIsOpen)
            return;
        ResetIdle();
        _UIMain.blockSquares = true;
        if (!_UIMain.questionStarted)
        {
            _UIMain.HidePresent(pet);
            mQuestion!.Answers![_UIMain.petWithPresent].IsCorrectAnswer = true;
            ShowWay();
            return;
        }
        var answer = mQuestion!.Answers![pet.petId];
        var isRightWay = _UIMain.Follows(pet);
        if (answer.IsCorrectAnswer)
        {
            mIsOpen = false;
            Take(answer);
            Celebrate(pet);
            return;
        }
        // A step on the right way is neither a right answer nor a wrong one.
        var voice = isRightWay ? Speech.SayOneOf(_LooseVOs) : null;
        if (!isRightWay)
            Take(answer);
        pet.Deny(isRightWay);
        StartRoutine(LookFurther(pet, isRightWay, voice));
    }

    private void Celebrate(PetBehavior winner)
    {
        winner.Win();
        _WinParticle.Transform.Position = winner.Transform.Position + new Vector3(0, 1.2f, -6);
        _WinParticle.Play();
        _Mouse.Rejoice();
        foreach (var pet in _UIMain.pPets)
            if (pet != winner)
                pet.PlayCheer();
    }

    /// <summary>After a wrong way the pet falls asleep and the mouse repeats the question; after a right one it looks on from there.</summary>
    private IEnumerator LookFurther(PetBehavior pet, bool isRightWay, Wait? voice)
    {
        yield return voice ?? Wait.While(() => Speech.pIsSpeaking);
        if (isRightWay)
            _UIMain.GoOn(pet);
        else
            pet.Sleep();
        ShowWay();
    }

    /// <summary>The mouse says where to look.</summary>
    private void ShowWay()
    {
        _Mouse.PlayCurrentMouseVO(_UIMain.pDirection);
        _UIMain.hiliteValidBoxes();
    }
}
