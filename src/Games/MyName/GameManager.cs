namespace ZVQMiniGames.Sequence.NameMatch;

using System.Collections;
using DEZidaz.Tween;
using ZVQMiniGames.Util;

/// <summary>MyName: the child spells its own name by putting letter blocks in their places.</summary>
public partial class GameManager : Sequence.GameManager
{
    private const int LongestName = 12;

    /// <summary>Seconds that a block takes to slip into its place.</summary>
    private const float SlipTime = .12f;
    public const string DefaultTrim =
        @"[^A-Za-z\u00C0-\u00D6\u00D8-\u00F6\u00F8-\u017E\u018F\u01A0\u01A1\u01AF\u01B0\u0218-\u021B\u0259\u1E80-\u1E85\u1EA0-\u1EF9]";
    private const string TargetName = "PfWaterMarkedLetter";
    private const string DraggableName = "PfDraggableLetter";

    public Color[] _Colors;
    public Color _HightlightColor = Color.White;

    /// <summary>Ranges of the blocks' random rotation, in degrees.</summary>
    public MinMax _LetterXRotation = new(-4, 4);
    public MinMax _LetterYRotation = new(-14, 14);
    public MinMax _LetterZRotation = new(-7, 7);
    public Template _WaterMarkedLetterTemplate;
    public Template _LetterTemplate;

    /// <summary>Regular expression for what is removed from the name; accented letters stay.</summary>
    public string _UserNameTrimRegex = DefaultTrim;

    /// <summary>Scene actions that run after a letter is dropped on a right or wrong place.</summary>
    public LetterMatchEffect _LetterMatchEffects = new();

    /// <summary>Gap between two blocks, as a fraction of their width.</summary>
    public float _SpaceBetweenLetters = .2f;

    /// <summary>Width of a block by the length of the name; reduced if the row would be too long.</summary>
    public RangeMap m_BlockSizeMap;
    public float _RowWidth = 10;

    /// <summary>Positions of the row of places and of the row of blocks.</summary>
    public Vector3 _TargetRow;
    public Vector3 _DraggableRow;
    public Particles? m_ParticleSystemObj;

    /// <summary>Duration of the closing balloon effect in seconds.</summary>
    public float m_ballonparticleAnimDuration = 3;

    private readonly List<Letter> mWaterMarkedLetters = [];
    private readonly List<Letter> mDraggableLetters = [];
    private readonly List<SceneObject> mPlacedSeqLetters = [];
    private string mUserName = "";
    private Grade mGrade;
    private int mCurrentIndexToBeFilled;

    /// <summary>Next block to be placed, and its place; null when the name is complete.</summary>
    public (Letter Block, Letter Place)? pNext =>
        mCurrentIndexToBeFilled < mWaterMarkedLetters.Count && FindBlock() is { } block
            ? (block, mWaterMarkedLetters[mCurrentIndexToBeFilled])
            : null;

    public string pUserName => mUserName;

    /// <summary>
    /// Returns the name as the game spells it: letters only, with one capital, and just the first part of a very long name.
    /// </summary>
    public static string MakeName(string userName, string trimmed)
    {
        var name = userName.TrimUsingRegex(trimmed);
        if (name.Length > LongestName)
            name = userName.FirstPart().TrimUsingRegex(trimmed);
        if (name.Length == 0)
            return "Child";
        if (name.Length > LongestName)
            name = name[..LongestName];
        return char.ToUpperInvariant(name[0]) + name[1..].ToLowerInvariant();
    }

    protected override void Start()
    {
        base.Start();
        mGrade = ProductSettingsZVQ.pGrade;
        mUserName = MakeName(LoginManager.GetUserName(), _UserNameTrimRegex);
        InitialSlotSetUp();
        PlayBackgroundMusic();
        ResourceManager.DestroyLoadScreen();
        PlayTutorial();
        TouchManager.OnFingerDownEvent += OnFingerDown;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= OnFingerDown;
    }

    /// <summary>
    /// Loads no questions, as the name is enough. In a lesson the content manager starts all the same, so that the report names the
    /// question set.
    /// </summary>
    public override void InitializeContent()
    {
        if (OrvaloContentManager.pSelectedGameID != null)
            _ContentManager.Init(null);
    }

    public override void InitialSlotSetUp()
    {
        mPlacedSeqLetters.Clear();
        mSrcItemsList = new List<int>?[mUserName.Length];
        mDestItemsList = new List<int>?[mUserName.Length];
        CreateLetters(mWaterMarkedLetters, _WaterMarkedLetterTemplate, _TargetRow, TargetName);
        CreateLetters(mDraggableLetters, _LetterTemplate, _DraggableRow, DraggableName);
        if (mGrade == Grade.Preschool)
            foreach (var letter in mDraggableLetters.Skip(1))
                SetPickable(letter, false);
        else
            ShuffleBlocks();
        AddMultipleDestToSrctItems([.. mUserName.Select(letter => (object)$"{letter}")]);
        StartIdle();
    }

    public override bool CompareObjects(object inA, object inB) => (string)inA == (string)inB;

    public override void OnItemPick3D(SceneObject inObject)
    {
        // The block may still be gliding back.
        Tween.Stop(inObject);
        if (GetLetter(mDraggableLetters, inObject) is { } letter)
            SoundChannel.Play(VoiceOf(letter._Value), Speech.Pool, true);
        ResetIdle();
    }

    public override void OnItemDrop3D(SceneObject? inObject, SceneObject? inTarget)
    {
        if (GetLetter(mDraggableLetters, inObject) is not { } dropped)
            return;
        var target = GetLetter(mWaterMarkedLetters, inTarget);
        if (target != null && IsLetterPlacedOnCorrectSpot(dropped, target))
        {
            PlaceLetter(dropped, target);
            _LetterMatchEffects.DoAction(true);
            _CorrectSFX.Play(null);
            if (dropped._Object.GetBelow<Particles>(inactive: true) is { } stars)
                stars.Play();
            return;
        }
        Tween.MoveTo(
            dropped._Object,
            dropped._Object.Transform.Position,
            dropped._Position,
            new TweenParam(.3f, EaseType.EaseOutBack)
        );
        // The letter belongs there, but another one comes first: that is no mistake.
        if (target != null && BelongsTo(dropped, target) && pNext is var (next, _))
        {
            HighlightPlacedHolderAndDraggableLetter();
            SoundChannel.Play(VoiceOf(next._Value), Speech.Pool, true);
            return;
        }
        _WrongSFX.Play(null);
        if (target == null || mMistakes.IsEcho(dropped))
            return;
        _WrongVO.Play(null);
        _LetterMatchEffects.DoAction(false);
        AddMistake(dropped);
    }

    public Letter? GetLetter(List<Letter> letters, SceneObject? block) =>
        block == null ? null : letters.Find(letter => letter._Object == block);

    /// <summary>Returns true if the target is the next place and takes this letter.</summary>
    public bool IsLetterPlacedOnCorrectSpot(Letter dropped, Letter target) =>
        target._Index == mCurrentIndexToBeFilled && BelongsTo(dropped, target);

    private bool BelongsTo(Letter dropped, Letter target) =>
        mSrcItemsList[GetSrcIndexFromName(dropped.pName)]!.Contains(target._Index);

    /// <summary>X coordinate of the first block in a row that is centered on 0.</summary>
    public static float GetLeftMostPosition(float width, float space, int count) => -(width + space) * (count - 1) / 2;

    private static SoundClip? VoiceOf(char letter) =>
        Library.Load<SoundClip>($"letter-{StringUtil.PlainLetter(letter)}");

    private static void SetPickable(Letter letter, bool isPickable)
    {
        if (letter._Collider != null)
            letter._Collider.Enabled = isPickable;
    }

    private void CreateLetters(List<Letter> letters, Template template, Vector3 row, string name)
    {
        letters.Clear();
        var parent = new SceneObject(name + "s");
        var width = Math.Min(
            m_BlockSizeMap.GetMappedValue(mUserName.Length),
            _RowWidth / mUserName.Length / (1 + _SpaceBetweenLetters)
        );
        var isDraggable = name == DraggableName;
        var color = Chance.Range(0, _Colors.Length);
        for (var i = 0; i < mUserName.Length; i++)
        {
            var block = template.Copy(parent);
            block.Name = name + i;
            var letter = new Letter
            {
                _Object = block,
                _Index = i,
                _Value = mUserName[i],
                _Position = row with
                {
                    X =
                        GetLeftMostPosition(width, width * _SpaceBetweenLetters, mUserName.Length)
                        + width * (1 + _SpaceBetweenLetters) * i,
                },
                _Collider = block.Get<Collider>(),
                _BlockRenderer = block.FindBelow("AlphabetBlockMesh")?.GetBelow<Renderer>(),
                _LetterRenderer = block.FindBelow("AlphabetLetterMesh")?.Get<TextMesh>(),
            };
            block.Transform.Position = letter._Position;
            block.Transform.LocalScale = new Vector3(width);
            letter._LetterRenderer!.Content =
                $"{(i == 0 ? char.ToUpperInvariant(letter._Value) : char.ToLowerInvariant(letter._Value))}";
            letters.Add(letter);
            if (isDraggable)
            {
                letter._BlockRenderer!.Material!.Color = _Colors[(color + i) % _Colors.Length];
                block.Transform.LocalEuler = new Vector3(
                    _LetterXRotation.GetRandomValue(),
                    _LetterYRotation.GetRandomValue(),
                    _LetterZRotation.GetRandomValue()
                );
                mSrcItemsNameList.Add(block.Name);
                AddSrcItemAtIndex(i, i);
            }
            else
            {
                mDestItemsNameList.Add(block.Name);
                AddDestItemAtIndex(i, Empty);
            }
        }
    }

    private void ShuffleBlocks()
    {
        var places = mDraggableLetters.Select(letter => letter._Position).ToArray();
        Utilities.Shuffle(places);
        for (var i = 0; i < places.Length; i++)
            mDraggableLetters[i]._Object.Transform.Position = mDraggableLetters[i]._Position = places[i];
    }

    private void PlaceLetter(Letter dropped, Letter target)
    {
        ForgetMistakes();
        OnItemDrop(dropped.pName, target.pName);
        Tween.Stop(dropped._Object);
        var turn = dropped._Object.Transform.Euler;
        turn = new Vector3(Maths.AngleBetween(0, turn.X), Maths.AngleBetween(0, turn.Y), Maths.AngleBetween(0, turn.Z));
        dropped._Object.GlideTo(target._Position, SlipTime);
        Tween.RotateTo(dropped._Object, turn, Vector3.Zero, new TweenParam(SlipTime, EaseType.EaseOutQuad));
        mPlacedSeqLetters.Add(dropped._Object);
        mDraggableLetters.Remove(dropped);
        SetPickable(dropped, false);
        target._Object.Active = false;
        mCurrentIndexToBeFilled++;
        if (IsSequenceFilled())
        {
            StopIdle();
            EnableHint(false);
            BeginPraise();
            StartRoutine(PlayNameVO());
        }
        else if (mGrade == Grade.Preschool)
        {
            SetPickable(mDraggableLetters[0], true);
        }
    }

    private Letter? FindBlock() =>
        mDraggableLetters.Find(letter => letter._Value == mUserName[mCurrentIndexToBeFilled]);

    /// <summary>Coroutine: spells the finished name aloud while each letter grows in turn, then lets balloons fly.</summary>
    private IEnumerator PlayNameVO()
    {
        AnalyticAgent.LogEvent(
            "AppsFlyer",
            "af_level_achieved",
            new Dictionary<string, object> { ["af_level"] = "Name Sequence" }
        );
        yield return Wait.Seconds(.6f);
        for (var i = 0; i < mPlacedSeqLetters.Count; i++)
        {
            var block = mPlacedSeqLetters[i];
            var voice = VoiceOf(mUserName[i]);
            var size = block.Transform.LocalScale;
            Tween.ScaleTo(
                block,
                size,
                size * 1.2f,
                new TweenParam((voice == null ? .5f : voice.Length) / 2, true, EaseType.EaseInOutSine)
            );
            yield return Speech.Say(voice);
        }
        if (m_ParticleSystemObj != null)
            m_ParticleSystemObj.Play();
        _CorrectVO.Play(null);
        yield return Wait.Seconds(m_ballonparticleAnimDuration);
        if (FUEManager.OnStepComplete())
            yield break;
        if (OrvaloContentManager.pSelectedGameID == null)
            Map.OnGameComplete();
        else
            OnGameComplete();
    }
}
