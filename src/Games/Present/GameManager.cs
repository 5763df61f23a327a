namespace ZVQMiniGames.PresentFinder.Pet;

using System.Collections;

/// <summary>One of the pets has a present. A mouse says where to look, from the pet that was asked last.</summary>
public class GameManager : QuestionGame
{
    private const int Presents = 5;

    public UIMain _UIMain;
    public MouseBehavior _Mouse;

    /// <summary>Said for the next present, when a pet has none, and before what was in it.</summary>
    public SoundClip? _PromptVO;
    public SoundClip[] _LooseVOs, _WinVOs;

    private bool mIsOpen, mIsNext;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!mIsOpen) return null;
        var from = _UIMain.mLastProcessedPet;
        var pet = _UIMain.pPets.Where(pet => !pet.mClicked && (from == null || _UIMain.Follows(pet) == isRight)).MinBy(pet => from == null ? 0 : PetGrid.Distance(from.petId, pet.petId));
        return pet == null ? null : (pet.Owner, null);
    }

    protected override void Start()
    {
        base.Start();
        _UIMain.InitialSlotSetUp();
        _UIMain.Begin();
        _UIMain.OnTapped += ProcessDirection;
    }

    /// <summary>Which pet is the right one turns out with the first tap.</summary>
    protected override List<Question> MakeQuestions() =>
        [.. Enumerable.Range(1, Presents).Select(number => new Question { Id = $"present-{number}", Answers = [.. Enumerable.Range(0, PetGrid.Count).Select(pet => new Answer { Id = $"present-{number}-{pet}" })] })];

    protected override IEnumerator Ask(Question question)
    {
        _UIMain.Begin();
        _Mouse.Show(Direction.None);
        if (mIsNext) Speech.Say(_PromptVO);
        mIsNext = mIsOpen = true;
        yield return Answered();
        var surprises = PictureWord.All.Where(word => word.Category == "toys").ToArray();
        var surprise = surprises[Chance.Range(0, surprises.Length)];
        _UIMain.pPets[_UIMain.petWithPresent].Open(surprise.Picture);
        foreach (var pet in _UIMain.pPets)
            if (!pet.mClicked) pet.PlayCheer();
        yield return Admire(Speech.Say(OneOf(_WinVOs), surprise.Voice));
    }

    /// <summary>Only pets that lie the right way stay awake.</summary>
    protected override void FadeWrong()
    {
        foreach (var pet in _UIMain.pPets)
            if (!pet.mClicked && !_UIMain.Follows(pet)) pet.Sleep();
    }

    protected override void Make((SceneObject What, SceneObject? Where) move) => ProcessDirection(move.What.Get<PetBehavior>()!);

    private void ProcessDirection(PetBehavior pet)
    {
        if (!mIsOpen || pet.mClicked) return;
        ResetIdle();
        if (_UIMain.mLastProcessedPet == null)
        {
            _UIMain.HidePresent(pet);
            mQuestion!.Answers![_UIMain.petWithPresent].IsCorrectAnswer = true;
            AnalyzePresentLocation(null);
            return;
        }
        var answer = mQuestion!.Answers![pet.petId];
        if (answer.IsCorrectAnswer)
        {
            mIsOpen = !Take(answer);
        }
        else if (_UIMain.Follows(pet))
        {
            _UIMain.GoOn(pet);
            AnalyzePresentLocation(OneOf(_LooseVOs));
        }
        else if (Take(answer))
        {
            pet.Refuse();
            StartRoutine(Repeat(pet));
        }
    }

    private static SoundClip? OneOf(SoundClip[] clips) => clips.Length == 0 ? null : clips[Chance.Range(0, clips.Length)];

    /// <summary>The mouse says where to look.</summary>
    private void AnalyzePresentLocation(SoundClip? before)
    {
        _Mouse.Show(_UIMain.pDirection);
        Speech.Say(before, _Mouse.mCurrentMouseVO);
        _UIMain.hiliteValidBoxes();
    }

    private IEnumerator Repeat(PetBehavior pet)
    {
        while (Speech.pIsSpeaking) yield return null;
        if (!mIsOpen || !pet.mClicked) yield break;
        pet.Sleep();
        AnalyzePresentLocation(null);
    }
}
