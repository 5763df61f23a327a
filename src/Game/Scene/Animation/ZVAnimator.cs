/*
 * Controls an Animator by the names of states and parameters. OnCreate caches the kind of each
 * parameter, and the typed getters and setters consult this cache through Knows before they touch
 * the animator. The Play overloads lead either to a state or to a parameter, and Remember notes
 * the name and tick that IsPlaying later compares. Loading a state machine ends in
 * UpdateAnimatorController, which must rebuild the cache because parameters belong to the machine.
 * The first machine seen is kept so that UseDefaultAnimatorController can return to it.
 */
namespace DEZidaz;

/// <summary>
/// Wrapper of the <see cref="Animator"/> for the game's figures: checks that a parameter exists before setting it, reports an animation as
/// playing in the very tick that starts it, plays named sets of parameters with a sound, and loads other state machines from archives.
/// </summary>
[Needs(typeof(Animator))]
public class ZVAnimator : Component
{
    /// <summary>
    /// Numbers by which callers and the entries of AnimationInfo name a parameter's kind. In
    /// Contains and the longest Play, 0 means a state instead, so no kind may use it.
    /// </summary>
    private const int Float = 1;
    private const int Int = 3;
    private const int Bool = 4;
    private const int Trigger = 9;

    private List<AnimationInfo> m_Animations;

    /// <summary>
    /// Kinds of the current machine's parameters by name. It is a copy, so it must be rebuilt
    /// whenever the machine changes.
    /// </summary>
    private readonly Dictionary<string, AnimatorParameterKind> mParameters = [];
    private Animator? mAnimator;
    private StateMachine? mDefaultAnimatorController;
    /// <summary>
    /// Tick of the last Remember, or -1 after the cache was cleared.
    /// </summary>
    private int mAnimStartFrameCount = -1;

    public Animator? pAnimator
    {
        get
        {
            if (mAnimator != null)
                return mAnimator;
            // The default machine is captured together with the animator. Later reads return early
            // above, so a machine swapped in afterwards doesn't replace the default.
            mAnimator = Get<Animator>();
            mDefaultAnimatorController = mAnimator == null ? null : mAnimator.Machine;
            return mAnimator;
        }
    }

    /// <summary>Name of the state or parameter that was last played.</summary>
    public string pCurrentAnimName { get; private set; } = "";

    protected override void OnCreate()
    {
        base.OnCreate();
        CacheAnimatorParam();
    }

    /// <summary>
    /// Must run after each change of the state machine, as UpdateAnimatorController does. Without
    /// an animator, it logs an error and leaves the old cache as it was.
    /// </summary>
    public void CacheAnimatorParam()
    {
        if (pAnimator == null)
        {
            Log.Error("Animator component not found on this objcet:  " + Name);
            return;
        }
        ClearCachedParams();
        foreach (var parameter in pAnimator.Parameters)
            mParameters[parameter.Name] = parameter.Kind;
    }

    /// <summary>
    /// Forgets the last played name as well, so that IsPlaying doesn't report an animation of the
    /// previous machine as started in this tick.
    /// </summary>
    public void ClearCachedParams()
    {
        mParameters.Clear();
        mAnimStartFrameCount = -1;
        pCurrentAnimName = "";
    }

    public bool GetBool(string id) => Knows(id, AnimatorParameterKind.Bool) && pAnimator!.GetBool(id);

    /// <summary>
    /// A parameter that is unknown or of another kind gives -1 and a logged error; the value alone
    /// doesn't tell this from a real -1. GetFloat does the same, and GetBool gives false.
    /// </summary>
    public int GetInt(string id) => Knows(id, AnimatorParameterKind.Int) ? pAnimator!.GetInt(id) : -1;

    public float GetFloat(string id) => Knows(id, AnimatorParameterKind.Float) ? pAnimator!.GetFloat(id) : -1;

    public void SetBool(string id, bool value)
    {
        if (Knows(id, AnimatorParameterKind.Bool))
            pAnimator!.Set(id, value);
    }

    public void SetInteger(string id, int value)
    {
        if (Knows(id, AnimatorParameterKind.Int))
            pAnimator!.Set(id, value);
    }

    public void SetFloat(string id, float value)
    {
        if (Knows(id, AnimatorParameterKind.Float))
            pAnimator!.Set(id, value);
    }

    /// <summary>
    /// With reset, withdraws the trigger instead of firing it.
    /// </summary>
    public void SetTrigger(string id, bool reset = false)
    {
        if (!Knows(id, AnimatorParameterKind.Trigger))
            return;
        if (reset)
            pAnimator!.Untrigger(id);
        else
            pAnimator!.Trigger(id);
    }

    /// <summary>
    /// Compares the cached kind with the number given: HasParameter("Speed", 1) is true only if
    /// "Speed" is a float. Unlike Knows, it logs nothing, so it suits a mere query.
    /// </summary>
    public bool HasParameter(string id, int parameterType) =>
        mParameters.TryGetValue(id, out var kind)
        && parameterType
            == kind switch
            {
                AnimatorParameterKind.Float => Float,
                AnimatorParameterKind.Int => Int,
                AnimatorParameterKind.Bool => Bool,
                _ => Trigger,
            };

    public bool HasState(int layerIndex, string stateName) =>
        pAnimator != null && pAnimator.HasState(stateName, layerIndex);

    /// <summary>Looks for a state if the type is 0, otherwise for a parameter.</summary>
    public bool Contains(string name, int layer, int parameterType) =>
        parameterType == 0 ? HasState(layer, name) : HasParameter(name, parameterType);

    /// <summary>Checks a state by its name or tag. An animation that was started in this tick counts as playing already.</summary>
    public bool IsPlaying(string stateName, int animLayer = 0)
    {
        // After Play("Jump", 0), a check for "Jump" in the same tick is answered here, without
        // asking the animator. From the next tick on, the animator's own state decides.
        if (stateName == pCurrentAnimName && mAnimStartFrameCount == Clock.Tick)
            return true;
        if (pAnimator == null)
            return false;
        var state = pAnimator.GetState(animLayer);
        // Time counts runs, so a state that doesn't loop is over at 1, while a looping one still
        // plays at 3.4.
        if (state.Name == stateName)
            return state.Loops || state.Time < 1;
        return stateName.Length > 0 && pAnimator.GetState().Tag == stateName;
    }

    /// <summary>Number of times that a playing state has run through.</summary>
    public int LoopCount(string stateName, int animLayer = 0) =>
        IsPlaying(stateName, animLayer) && pAnimator != null ? (int)pAnimator.GetState(animLayer).Time : 0;

    public float GetStateClipLength(string clipName, int layerIndex) =>
        FindClip(layerIndex, clipName) is var clip && clip != null ? clip.Length : 0;

    /// <summary>
    /// Passing null as the name makes FindClip take the first clip of the layer; the result is 0 if
    /// there is none.
    /// </summary>
    public float GetStateClipLength(int layerIndex) =>
        FindClip(layerIndex, null) is var clip && clip != null ? clip.Length : 0;

    /// <summary>
    /// Time counts runs, not seconds: a clip of 2 s at 1.5 gives 3 s. For a looping state, the
    /// result therefore grows beyond the clip's length.
    /// </summary>
    public float GetClipCurrentTime(int layerIndex) =>
        pAnimator == null ? 0 : GetStateClipLength(layerIndex) * pAnimator.GetState(layerIndex).Time;

    /// <summary>Plays a state, or an entry of the list of animations.</summary>
    public void Play(string name, bool useAnimationList)
    {
        if (!useAnimationList)
        {
            Play(name, 0);
            return;
        }
        if (IsPlaying(name))
            return;
        if (GetAnimationInfo(name) is not { } animation)
        {
            Log.Info("Animation Name not found");
            return;
        }
        // Applies each parameter in list order. A trigger carries no value and gets null. Each
        // call also passes through Remember, so pCurrentAnimName ends up as the last parameter's
        // name, not the entry's.
        foreach (var info in animation.pAnimatorInfo.m_ParamInfo)
            Play(
                info._Name,
                info._Type,
                info._Type switch
                {
                    Float => info._FloatValue,
                    Int => info._IntValue,
                    Bool => info._BoolValue,
                    _ => null,
                }
            );
        animation.pAnimatorInfo.m_Audio.Play(null);
    }

    public void Play(string animName, int layer) => Play(animName, layer, 0f);

    /// <summary>
    /// Plays a state, unless it is already playing, from a point between its start (0) and its end (1). If the layer is the type of a
    /// numeric parameter with this name, sets that instead: <c>Play("Speed", 1, .5f)</c>.
    /// </summary>
    public void Play(string animName, int layer, float offset)
    {
        // A state of this name on layer 1 or 3 takes precedence; only without one is the layer
        // read as a parameter type.
        if (layer is Float or Int && HasParameter(animName, layer) && !HasState(layer, animName))
        {
            // The cast to object selects the overload that sets parameters. Without it, both
            // branches would become float and this method would call itself endlessly. For an
            // integer, the fraction is dropped: 2.7 sets 2.
            Play(animName, layer, layer == Int ? (object)(int)offset : offset);
            return;
        }
        // A state that is still playing isn't restarted, so this may be called on every tick.
        if (pAnimator == null || IsPlaying(animName, layer))
            return;
        Remember(animName);
        pAnimator.Play(animName, layer, offset);
    }

    public void Play(string animName, int layer, float offset, int parameterType, object? val)
    {
        // The check covers parameters too: a name already remembered in this tick counts as
        // playing, and a second call for it does nothing.
        if (IsPlaying(animName, layer))
            return;
        if (parameterType == 0)
            Play(animName, layer, offset);
        else
            Play(animName, parameterType, val);
    }

    /// <summary>Sets a parameter, or fires a trigger.</summary>
    public void Play(string animName, int parameterType, object? val)
    {
        // The name is remembered whether or not a value gets set. The value's type must match
        // exactly: a boxed int for a Float parameter sets nothing, as no conversion takes place.
        Remember(animName);
        if (parameterType == Float && val is float number)
            SetFloat(animName, number);
        else if (parameterType == Int && val is int count)
            SetInteger(animName, count);
        else if (parameterType == Bool && val is bool on)
            SetBool(animName, on);
        else if (parameterType == Trigger)
            SetTrigger(animName);
    }

    /// <summary>
    /// Names aren't checked for duplicates; GetAnimationInfo returns the first match, so an earlier
    /// entry hides a later one of the same name.
    /// </summary>
    public void AddAnimInfo(AnimationInfo animInfo) => m_Animations.Add(animInfo);

    /// <summary>Finds an animation by name, ignoring case.</summary>
    public AnimationInfo? GetAnimationInfo(string name) =>
        m_Animations.Find(info => string.Equals(info.pName, name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Reading pAnimator first ensures that the default machine has been captured before it is
    /// passed on.
    /// </summary>
    public void UseDefaultAnimatorController() =>
        UpdateAnimatorController(pAnimator == null ? null : mDefaultAnimatorController);

    public void UpdateAnimatorController(StateMachine? runtimeAnimatorController)
    {
        if (pAnimator != null)
            pAnimator.Machine = runtimeAnimatorController;
        // The new machine may have other parameters, so the old cache would let Knows accept or
        // refuse the wrong names.
        CacheAnimatorParam();
    }

    public void LoadAnimatorController(
        string type,
        AnimationBundleData[]? datas,
        Action? animatorControllerLoadEvent
    ) => LoadAnimatorController(AnimationBundleData.Find(type, datas), animatorControllerLoadEvent);

    /// <summary>
    /// A missing entry, such as for an unknown type, or an empty path counts as nothing to load:
    /// the machine stays and the callback runs at once.
    /// </summary>
    public void LoadAnimatorController(AnimationBundleData? data, Action? animatorControllerLoadEvent)
    {
        if (string.IsNullOrEmpty(data?._Path))
            animatorControllerLoadEvent?.Invoke();
        else
            LoadAnimatorController(data._Path, animatorControllerLoadEvent);
    }

    /// <summary>Loads another state machine. The callback is always called; after a failure, the old state machine stays.</summary>
    public void LoadAnimatorController(string url, Action? animatorControllerLoadEvent)
    {
        // The address must have exactly three parts: "a/b/c" passes, "a/b" is refused before the
        // loading gear appears.
        if (url.Split('/').Length != 3)
        {
            ZVDebug.LogError("Invalid resource path..! " + url);
            animatorControllerLoadEvent?.Invoke();
            return;
        }
        // Shown only once a load really starts; OnControllerLoaded hides it again, so each call
        // here needs that answer.
        UICursorManager.ShowExclusiveLoadingGear(true);
        ResourceManager.LoadAssetFromBundle(
            url,
            Loaded<StateMachine>.Then(machine => OnControllerLoaded(machine, animatorControllerLoadEvent)),
            typeof(StateMachine)
        );
    }

    private void OnControllerLoaded(StateMachine? machine, Action? then)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        // The component may have been destroyed while the machine was loading, so it is checked
        // along with the result. The callback runs in either case.
        if (machine != null && this != null)
            UpdateAnimatorController(machine);
        else
            ZVDebug.LogError("Animator controller not fornd");
        then?.Invoke();
    }

    private Clip? FindClip(int layer, string? name) =>
        pAnimator == null ? null : pAnimator.GetClips(layer).FirstOrDefault(clip => name is null || clip.Name == name);

    /// <summary>
    /// Gate for the typed getters and setters. A parameter of the right name but another kind is
    /// refused and logged just like a missing one.
    /// </summary>
    private bool Knows(string id, AnimatorParameterKind kind)
    {
        if (pAnimator != null && mParameters.TryGetValue(id, out var known) && known == kind)
            return true;
        Log.Error($"{Name}: Parameter {id} not found");
        return false;
    }

    /// <summary>
    /// Name and tick belong together, since IsPlaying compares both; set them only through this
    /// method when something is played.
    /// </summary>
    private void Remember(string name)
    {
        pCurrentAnimName = name;
        mAnimStartFrameCount = Clock.Tick;
    }

    /// <summary>Named set of animator parameters, with a sound.</summary>
    [SceneRecord]
    public class AnimationInfo
    {
        private string m_Name = "";
        private AnimatorInfoExt m_AnimatorInfo = new();

        public AnimationInfo() { }

        public AnimationInfo(string name, AnimatorInfoExt animatorInfo)
        {
            m_Name = name;
            m_AnimatorInfo = animatorInfo;
        }

        public string pName => m_Name;
        public AnimatorInfoExt pAnimatorInfo => m_AnimatorInfo;

        [SceneRecord]
        public class AnimatorInfoExt
        {
            /// <summary>
            /// Play applies these in order, so a later entry for the same parameter overrides an
            /// earlier one.
            /// </summary>
            public List<AnimatorInfo> m_ParamInfo = [];
            public AudioSequencer m_Audio = new();
        }
    }
}
