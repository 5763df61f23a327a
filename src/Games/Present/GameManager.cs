namespace ZVQMiniGames.PresentFinder.Pet;

using System.Collections;

/// <summary>Present: the child follows the directions of a toy mouse from pet to pet until it finds the one with the present.</summary>
public class GameManager : QuestionGame
{
    private const int Presents = 5;

    public UIMain _UIMain;
    public MouseBehavior _Mouse;

    /// <summary>
    /// Spoken lines: the task, the call for the next present, the replies of pets on the right way that have none, and the words before the
    /// surprise.
    /// </summary>
    public SoundClip? _PromptVO;
    public SoundClip? _NextVO;
    public SoundClip[] _LooseVOs;
    public SoundClip[] _WinVOs;

    /// <summary>Stars above the pet that has the present.</summary>
    public Particles _WinParticle;

    /// <summary>Toys for the presents. Each returns to the end of the queue, so it comes again only after all others.</summary>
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
        // No direction is shown before the search begins.
        _Mouse.Show(Direction.None);
        _UIMain.OnTapped += AskPet;
        PictureWord[] toys = [.. PictureWord.All.Where(word => word.Category == "toys")];
        Utilities.Shuffle(toys);
        mSurprises = new Queue<PictureWord>(toys);
    }

    /// <summary>Lets the space key skip the introduction.</summary>
    protected override void Update()
    {
        base.Update();
        if (!mIsNext && ZVInput.GetKeyDown(KeyCode.Space))
            SkipIntro();
    }

    /// <summary>Repeats the task and the direction that the mouse gives, unless the present has just been found.</summary>
    public override void OnSpeakerClick()
    {
        _ContentManager.SetInterventionUsed(mQuestion);
        if (pIsBetweenTasks)
            return;
        ShowSpeaking(true);
        StartRoutine(After(Speech.Say(_PromptVO, _Mouse.mCurrentMouseVO), () => ShowSpeaking(false)));
    }

    /// <summary>Every pet is an answer; which one is right is decided with the first tap.</summary>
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

    /// <summary>Puts the pets in all other directions to sleep.</summary>
    protected override void FadeWrong()
    {
        foreach (var pet in _UIMain.pPets)
            if (!pet.mClicked && !_UIMain.Follows(pet))
                pet.Sleep();
    }

    /// <summary>Asks the next pet. The child searches on from there by itself, so a present that it finds is its own.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        AskPet(move.What.Get<PetBehavior>()!);
        ForgetMistakes();
    }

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
        // A pet on the right way that has no present is neither a right answer nor a wrong one.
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

    /// <summary>
    /// Coroutine: the search goes on from a pet that lies in the right direction; any other falls asleep, and the mouse repeats the
    /// direction.
    /// </summary>
    private IEnumerator LookFurther(PetBehavior pet, bool isRightWay, Wait? voice)
    {
        yield return voice ?? Wait.While(() => Speech.pIsSpeaking);
        if (isRightWay)
            _UIMain.GoOn(pet);
        else
            pet.Sleep();
        ShowWay();
    }

    /// <summary>The mouse gives the direction, and the pets that lie there light up.</summary>
    private void ShowWay()
    {
        _Mouse.PlayCurrentMouseVO(_UIMain.pDirection);
        _UIMain.hiliteValidBoxes();
    }
}
