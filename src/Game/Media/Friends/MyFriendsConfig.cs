namespace MyFriends;

using DEZidaz;

/// <summary>Settings of the story's films: for each school year by land, with a voice-over for each actor.</summary>
public class MyFriendsConfig : SettingsAsset
{
    public GradeCutsceneData[] _GradeCutsceneData;
    public ActorRollOverVO[] _ActorRollOverVos;

    /// <summary>Films for the child's school year.</summary>
    public GradeCutsceneData? pCurGradeCutsceneData { get; private set; }

    public GradeCutsceneData? GetCurGradeData(Grade grade) =>
        Array.Find(_GradeCutsceneData, data => data._Grade == grade);

    public string GetParsedCutsceneURL(string url) => ResourceManager.ParseURL(url);

    /// <summary>Returns the voice-over for an actor, or null if there is none.</summary>
    public SoundClip? GetActorRollOverVo(string actor) =>
        Array.Find(_ActorRollOverVos, voice => voice._Actor == actor)?._RollOverVo;

    protected override void OnEnable()
    {
        base.OnEnable();
        ReadGrade();
    }

    /// <summary>Updates the films, since children of the same family can be in different school years.</summary>
    internal void ReadGrade() => pCurGradeCutsceneData = GetCurGradeData(ProductSettingsZVQ.pGrade);
}
